/*
 * Plays the store from settings: a payment without a price or in mode refuse is turned down at
 * once, any other ends through endPayment, by the player's choice on a sheet or by the mode.
 */
#include "platform/desktop/store.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "platform/desktop/desk.h"
#include "platform/desktop/sheets.h"

namespace platform {

std::string DesktopStore::priceText(const std::string& productId) {
    return engine::settings::text("price." + productId);
}

bool DesktopStore::startPayment(const std::string& productId) {
    const std::string mode = engine::settings::text("store", "ask"), price = priceText(productId);
    if (price.empty())
        vqLogger::the().log(vqLogger::Error, "the store has no price for '%s'", productId);
    if (price.empty() || mode == "refuse")
        return false;
    m_desk.journal.note("pay", {productId});
    // productId is copied, as the reference may be gone by the time the sheet answers.
    const auto end = [=, this](Outcome outcome) { m_desk.later([=, this] { endPayment(productId, outcome); }); };
    if (mode == "ask")
        m_desk.open(sheets::payment(productId, price, [=](bool buys) { end(buys ? Outcome::Paid : Outcome::Failed); }));
    else
        end(mode == "pay" ? Outcome::Paid : mode == "restore" ? Outcome::PaidUnheard : Outcome::Failed);
    return true;
}
}
