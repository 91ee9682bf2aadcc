#include "progress/deadline.h"
#include "engine/lib.h"

Deadline::Deadline(double secondsFromNow)
    : m_atMs(vqLib::getTimeMilliSec() + int64_t(secondsFromNow * 1000)) {}

Deadline::operator double() const { return double(m_atMs - vqLib::getTimeMilliSec()) / 1000; }

bool Deadline::initFromJsonValue(const canvas::Json& seconds) {
    *this = Deadline(seconds.real());
    return seconds.isNumber();
}
