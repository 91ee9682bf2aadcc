/*
 * Allows one payment at a time: pay() raises the flag if startPayment() accepts, and endPayment()
 * lowers it and passes the result to the listener or the reserve.
 */
#include "platform/store.h"
#include "engine/device.h"

namespace platform {

Store& Store::the() { return engine::Device::the().store(); }

bool Store::pay(const std::string& productId) {
    if (m_isPaying)
        return false;
    // Assigned after startPayment() returns, so an endPayment() from inside it would be
    // overwritten and the flag would stay up.
    m_isPaying = startPayment(productId);
    return m_isPaying;
}

void Store::endPayment(const std::string& productId, Outcome outcome) {
    // Lowered before the callbacks, so a listener may call pay() again from within them.
    m_isPaying = false;
    // PaidUnheard counts as having no listener, which sends the product to the reserve. A failure
    // without a listener is dropped.
    vqPurchaseListener* listener = outcome == Outcome::PaidUnheard ? nullptr : listening<vqPurchaseListener>;
    if (outcome == Outcome::Failed) {
        if (listener)
            listener->purchaseFail(productId);
    } else if (listener)
        listener->purchaseSuccess(productId);
    else {
        m_reserved.push_back({productId});
        if (onReserved)
            onReserved();
    }
}
}
