// Payments with money. Tests and scripts choose the outcome with the setting `store`; the desktop's prices are the
// settings "price.PRODUCT".
#pragma once
#include "platform/listener.h"

class vqPurchaseListener : public platform::Listener<vqPurchaseListener> { // hears in a later step
public:
    virtual void purchaseSuccess(const std::string& productId) = 0;
    virtual void purchaseFail(const std::string& productId) = 0; // also when the player cancelled

protected:
    ~vqPurchaseListener() = default;
};

struct vqReservedPurchase {
    std::string productId;
    int quantity = 1;
};

namespace platform {

class Store {
public:
    static Store& the(); // of the device
    static void setListener(vqPurchaseListener* listener) { listening<vqPurchaseListener> = listener; }

    virtual std::string priceText(const std::string& productId) = 0; // "": the store doesn't sell it
    bool pay(const std::string& productId);          // false: the store doesn't take it, and nothing will be heard
    bool isUsingStore() const { return m_isPaying; } // from pay() until just before its answer

    // What was paid while nobody listened, the oldest first; each is handed over once. Whoever waits for such a payment
    // hears nothing: isUsingStore() just turns false.
    std::vector<vqReservedPurchase> takeReservedPurchases() { return std::exchange(m_reserved, {}); }
    static inline std::function<void()> onReserved; // there is one more to take

protected:
    ~Store() = default;
    enum class Outcome { Paid, PaidUnheard, Failed };
    virtual bool startPayment(const std::string& productId) = 0;
    void endPayment(const std::string& productId, Outcome); // on the game thread, in a later step

private:
    bool m_isPaying = false;
    std::vector<vqReservedPurchase> m_reserved;
};
}
