#pragma once
#include "platform/store.h"

namespace platform {

class Desk;

// Nothing is paid. The setting `store`: ask (the player decides), pay, cancel, refuse (doesn't take the payment),
// restore (it is paid, but nobody hears of it).
class DesktopStore final : public Store {
public:
    explicit DesktopStore(Desk& desk)
        : m_desk(desk) {}
    std::string priceText(const std::string& productId) override;

private:
    bool startPayment(const std::string& productId) override;
    Desk& m_desk;
};
}
