// The door through which the device's answers come in. Each kind of listener has one place, which a listener leaves by
// itself when it ends.
#pragma once
#include "prelude.h"

namespace platform {

template<class L> inline L* listening = nullptr; // game thread only

template<class L> class Listener {
protected:
    ~Listener() {
        if (listening<L> == this)
            listening<L> = nullptr;
    }
};

void toGameThread(std::function<void()>); // from any thread; in the order of the calls

// From any thread. Who listens is looked up on the game thread, when the answer is due.
template<class L, class... P> void tell(void (L::*what)(P...), std::decay_t<P>... values) {
    toGameThread([=] {
        if (L* listener = listening<L>)
            (listener->*what)(values...);
    });
}
}
