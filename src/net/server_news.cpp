#include "net/server_news.h"

void vqRewardDataFromServer::initFromJsonValue(const canvas::Json& json) {
    type = json["type"].text();
    data_index = int(json["data_index"].number());
    reward_index_list = json["reward_index_list"].numbers();
}

void parseGiftListFromServer(const canvas::Json& gifts) {
    g_news.giftList.clear();
    for (const canvas::Json& gift : gifts.items())
        g_news.giftList.push_back({.db_key = gift["db_key"].text(),
                                   .sender_user_id = gift["sender_user_id"].text(),
                                   .nickname = gift["nickname"].text(),
                                   .msg = gift["msg"].text(),
                                   .gift_type = int(gift["gift_type"].number()),
                                   .gift_amount = int(gift["gift_amount"].number()),
                                   .expire = int(gift["expire"].number()),
                                   .reg_after = int(gift["reg_after"].number())});
}

void sortGiftList(std::vector<vqGiftData>& gifts) {
    std::ranges::reverse(gifts);
    std::ranges::stable_sort(gifts, {}, &vqGiftData::reg_after);
}
