#include "shop/store/purchase.h"
#include "engine/engine_root.h"
#include "engine/file.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "gamedata/cipher.h"
#include "gamedata/shop.h"
#include "gamedata/string_table.h"
#include "net/px_log.h"
#include "net/requests.h"
#include "net/server_news.h"
#include "progress/game_progress.h"
#include "progress/json_fields.h"
#include "progress/save.h"
#include "progress/save_file.h"
#include "shop/store/window_shop.h"

using shop::Payment;

namespace {
const char* fileName() { return IS_SINGLE_MODE ? "rp.vq" : "rpn.vq"; } // as with saves, each mode has its own

using progress::json;
constexpr progress::JsonField<Payment> fields[] = {json<&Payment::productId>("product_id"),
                                                   json<&Payment::requestId>(net::requestId),
                                                   json<&Payment::userId>("user_id")};

std::vector<Payment> readPayments() {
    if (!vqFile::isExistFile(fileName()) || !progress::hasSaveKey())
        return {};
    const canvas::Json list = progress::readSave(fileName()).value_or(canvas::Json())["payments"];
    std::vector<Payment> payments;
    bool sound = list.isArray();
    for (const canvas::Json& item : list.items())
        sound &= progress::readFields(item, payments.emplace_back(), fields, progress::FromTheFirst(3)) &&
                 !payments.back().requestId.empty();
    if (sound)
        return payments;
    progress::setAside(fileName());
    return {};
}

const vqGameDataShop* productOf(const Payment& payment) {
    const vqGameDataShop* row = vqGameDataShopManager::the().getGameDataShopByIapId(payment.productId);
    if (!row)
        vqLogger::the().log(vqLogger::Error, "shop_ad.csv: no row sells \"%s\", its payment waits", payment.productId);
    return row;
}
}

vqPurchase::vqPurchase() {
    platform::Store::setListener(this);
    platform::Store::onReserved = [this] { reserveUnheard(); };
}

vqPurchase::~vqPurchase() { platform::Store::onReserved = {}; }

std::vector<Payment>& vqPurchase::reserved() {
    if (!m_reserved)
        m_reserved = readPayments();
    return *m_reserved;
}

void vqPurchase::write() {
    auto list = canvas::Json::array();
    for (const Payment& payment : reserved()) {
        auto item = canvas::Json::object();
        progress::writeFields(item, payment, fields);
        list.push(std::move(item));
    }
    if (!progress::writeSave(fileName(), progress::seal(canvas::Json::object().set("payments", list).dump())))
        vqLogger::the().log(vqLogger::Error, "%s can't be written", fileName());
}

Payment vqPurchase::reserve(const std::string& productId) {
    reserved().push_back({productId, randomSecret(), player().userId});
    write();
    return reserved().back();
}

void vqPurchase::reserveUnheard() {
    for (const vqReservedPurchase& unheard : platform::Store::the().takeReservedPurchases())
        reserve(unheard.productId);
}

void vqPurchase::settle(const std::string& requestId) {
    if (std::erase_if(reserved(), [&](const Payment& payment) { return payment.requestId == requestId; }))
        write();
}

void vqPurchase::purchaseSuccess(const std::string& productId) { grant(reserve(productId)); }

void vqPurchase::grant(const Payment& payment) {
    netShopLog("purchase", "purchaseSuccess", payment.productId, 1);
    vqPXLog::the().report({.code = "Purchase",
                           .value_str_1 = payment.productId,
                           .value_int_2 = player().getCurrentFirstOpenedStoryIndex(),
                           .value_int_3 = player().currentStage});
    purchaseComplete(payment);
}

void vqPurchase::purchaseComplete(const Payment& payment) {
    const vqGameDataShop* row = productOf(payment);
    if (!row)
        return;
    netShopLog("purchase", "purchaseComplete", row->iapId, 1);
    if (g_windowShop)
        g_windowShop->purchase(row, payment.requestId);
}

void vqPurchase::purchaseFail(const std::string&) {
    vqEngineRoot::the().addMessageBox(textOf("payment_note"), textOf("shopadd_desc_0"), textOf("msg_ok"));
    if (g_windowShop)
        g_windowShop->purchaseFailed();
}

std::optional<Payment> vqPurchase::newestReserved() {
    reserveUnheard();
    for (auto payment = reserved().rbegin(); payment != reserved().rend(); ++payment)
        if ((payment->userId.empty() || payment->userId == player().userId) && productOf(*payment) &&
            !g_news.refusedDeals.contains(payment->requestId)) // else the shop would end the game each time
            return *payment;
    return {};
}

bool vqPurchase::isExistReservedPurchase() { return newestReserved().has_value(); }

void vqPurchase::getReservedPurchase() {
    const std::optional<Payment> payment = newestReserved();
    if (!payment)
        return;
    grant(*payment);
    netShopLog("purchase", "restored", payment->productId, 1);
    vqEngineRoot::the().showToast(textOf("msg_iap_recharged"), 5);
}
