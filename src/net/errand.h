#pragma once
#include "net/network.h"

namespace net {

// A request whose answer a window waits for behind the busy circle. One that can't be sent has failed at once, so
// nobody waits for ever. The answer is dropped when the errand is gone.
class Errand final : public vqNetworkListener {
public:
    using Answered = std::function<void(bool ok)>;
    void send(Request request, const canvas::Json& parameters, Answered answered);
    void await(int sequence, Answered answered); // of a request that was made with this as its listener
    bool isUnderWay() const { return m_sequence >= 0; }
    bool isPatient() const override { return canWait; }

    bool canWait = false; // while the player has something else to see

private:
    void connectResult(int sequence, bool ok, const std::string&, const std::string&, const canvas::Json&) override;
    int m_sequence = -1;
    Answered m_answered;
};
}
