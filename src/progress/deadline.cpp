#include "progress/deadline.h"
#include "engine/lib.h"

Deadline::Deadline(double secondsFromNow) {
    constexpr double longest = 1e11; // some thousand years: a server may tell anything
    m_atMs = vqLib::getTimeMilliSec() + int64_t(std::clamp(secondsFromNow, -longest, longest) * 1000);
}

Deadline::operator double() const { return double(m_atMs - vqLib::getTimeMilliSec()) / 1000; }

bool Deadline::initFromJsonValue(const canvas::Json& seconds) {
    *this = Deadline(seconds.real());
    return seconds.isNumber();
}
