// Payments with money. A completed one is written to a file before anything else happens, with the id of the
// request that will bring its goods, and stays there until its goods are credited: whenever game or server are killed,
// it is paid once.
#pragma once
#include "engine/singleton.h"
#include "platform/store.h"

namespace shop {
struct Payment {
    std::string productId, requestId;
    std::string userId; // who paid; empty when nobody was logged in
};
}

class vqPurchase : public vqSingleton<vqPurchase>, public vqPurchaseListener {
public:
    vqPurchase();
    ~vqPurchase();
    void purchaseSuccess(const std::string& productId) override;
    void purchaseFail(const std::string& productId) override;
    void purchaseComplete(const shop::Payment& payment); // hands it to the shop; without one it waits

    bool isUsingStore() const { return platform::Store::the().isUsingStore(); }
    bool isExistReservedPurchase();            // spare
    void getReservedPurchase();                // grants the newest one
    void settle(const std::string& requestId); // its goods have come

private:
    shop::Payment reserve(const std::string& productId);
    void reserveUnheard();
    void grant(const shop::Payment& payment);
    std::vector<shop::Payment>& reserved();
    std::optional<shop::Payment> newestReserved();
    void write();
    std::optional<std::vector<shop::Payment>> m_reserved; // read when they are first needed
};
