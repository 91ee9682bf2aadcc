#include "net/errand.h"

namespace net {

void Errand::send(Request request, const canvas::Json& parameters, Answered answered) {
    await(vqNetwork::the().connect(request, parameters, this, true), std::move(answered));
}

void Errand::await(int sequence, Answered answered) {
    m_sequence = sequence;
    if (isUnderWay())
        m_answered = std::move(answered);
    else
        answered(false);
}

void Errand::connectResult(int sequence, bool ok, const std::string&, const std::string&, const canvas::Json&) {
    if (sequence != m_sequence)
        return;
    m_sequence = -1;
    std::exchange(m_answered, {})(ok);
}
}
