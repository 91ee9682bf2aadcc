#include "net/server_settings.h"
#include "engine/settings.h"

void vqShopEventData::initFromJsonValue(const canvas::Json& json) {
    title = json["title"].text();
    desc = json["desc"].text();
    bottom_desc = json["bottom_desc"].text();
    desc_resource = json["desc_resource"].text();
    shop_icon = json["shop_icon"].text();
    shop_title = json["shop_title"].text();
    iap_index = json["iap_index"].numbers();
}

void initServerConfiguration() {
    VENDOR_ID = engine::settings::number("vendor_id");
    PLATFORM_ID = engine::settings::number("platform_id");
    UPDATE_URL = engine::settings::text("update_url");
}
