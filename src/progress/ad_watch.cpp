/*
 * Keeps today's views for each ad slot and a promotion count, and tells the server of each
 * addition. The JSON form uses slot numbers as keys, and reading it replaces the local counts.
 * isCanSeeAd() weighs a count against the limits in the slot's shop row.
 */
#include "progress/ad_watch.h"
#include "gamedata/shop.h"
#include "net/network.h"
#include "platform/analytics.h"
#include "progress/game_progress.h"
#include "progress/save.h"

canvas::Json vqAdWatchData::makeJsonValue() const {
    auto json = canvas::Json::object().set("promotion_see_cnt", m_promotionSeeCnt);
    for (const auto& [slot, count] : m_counts)
        if (count > 0)
            json.set(std::to_string(slot), count);
    return json;
}

void vqAdWatchData::initFromJsonValue(const canvas::Json& json) {
    m_counts.clear();
    // Only the slots in `counted` are read back; a count under another key is ignored.
    for (int ad : counted)
        m_counts[ad] = int(json[std::to_string(ad)].number());
    m_promotionSeeCnt = int(json["promotion_see_cnt"].number());
    auto all = json["all_watch_count"].number();
    // Runs from the highest step down and returns at the first one reached, so one load reports at
    // most one step: 45 gives "adwatch30", 0 gives none.
    for (int step : {90, 60, 30, 10, 1})
        if (all >= step) {
            const std::string name = "adwatch" + std::to_string(step);
            appsfly_setRichEvent(name);
            return trackFunnel(name);
        }
}

void vqAdWatchData::addAdWatchCount(int ad) {
    // Slots above lastCounted get no local count, but the server still hears of them.
    if (ad <= ad::lastCounted)
        ++m_counts[ad];
    vqNetwork::the().connect(net::Request::AdCounters, net::action("see_ad").set("ad_index", ad).set("add_count", 1));
}

bool vqAdWatchData::isCanSeeAd(int ad) const {
    auto offer = vqGameDataShopManager::the().getCommonGameDataByIndex(ad);
    if (!offer)
        return false;
    auto& save = vqSave::the();
    // Comes after the row lookup, so an unknown ad is refused even with this setting on.
    if (save.isShowDebug(vqSave::AllowsAllAds))
        return true;
    if (offer->spawnCondition1 > 0 && !player().isClearedStageByStageOrder(offer->spawnCondition1))
        return false;
    // A limit below 1 means no limit. With a limit of 3, counts 0 to 2 allow another view and 3
    // doesn't.
    return offer->adLimitNumDay < 1 || getAdWatchCount(ad) < offer->adLimitNumDay;
}

int vqAdWatchData::getAdWatchCount(int ad) const {
    auto found = m_counts.find(ad);
    return found == m_counts.end() ? 0 : found->second;
}

void vqAdWatchData::addSeePromotionSeeCnt() {
    ++m_promotionSeeCnt;
    vqNetwork::the().connect(net::Request::AdCounters, net::action("add_promotion_see_cnt"));
}
