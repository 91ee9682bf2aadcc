// A class of which one object is reached from anywhere. Nothing is made here: its owner makes and ends it.
#pragma once
#include "prelude.h"

template<class T> class vqSingleton {
public:
    static T& the() { // must be there
        if (!s_one) {
            std::fprintf(stderr, "%s: used before it was made, or after its end\n", __PRETTY_FUNCTION__);
            std::abort();
        }
        return static_cast<T&>(*s_one);
    }
    static T* ifAny() { return static_cast<T*>(s_one); } // of what comes and goes
    vqSingleton(const vqSingleton&) = delete;
    vqSingleton& operator=(const vqSingleton&) = delete;

protected:
    vqSingleton() { s_one = this; }
    ~vqSingleton() {
        if (s_one == this) // the next one is often made while the last one lives
            s_one = nullptr;
    }

private:
    static inline vqSingleton* s_one = nullptr;
};
