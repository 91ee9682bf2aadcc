/*
 * Loads the sheets for company levels, products, goods and departments, and offers a few searches
 * over them. Each column table ties a sheet heading to a field, and the manager's constructor
 * hands it to the shared Table together with the sheet's name. Goods depend on another sheet,
 * because their difficulty is turned into a row number while they are being read.
 */
#include "gamedata/company.h"
#include "gamedata/stages.h"
#include "gamedata/string_table.h"
#include "progress/inventory.h"

namespace {
using gamedata::into, gamedata::Column;

using Company = vqGameDataCompany;
constexpr Column<Company> companyColumns[] = {
    {"level", into<&Company::level>},
    {"storage_capacity", into<&Company::storageCapacity>},
    {"max_produce", into<&Company::maxProduce>},
    {"max_sell", into<&Company::maxSell>},
    {"max_employee", into<&Company::maxEmployee>},
};

using Product = vqGameDataProduct;
constexpr Column<Product> productColumns[] = {
    {"name", into<&Product::name>},
    {"icon", into<&Product::icon>},
    {"require_company_level", into<&Product::requireCompanyLevel>},
    {"produce_time_sec", into<&Product::produceTimeSec>},
    {"sell_time_sec", into<&Product::sellTimeSec>},
    {"sell_price", into<&Product::sellPrice>},
    {"voulme", into<&Product::volume>},
    {"max_employee", into<&Product::maxEmployee>},
    {"require_condition_set_index_produce", into<&Product::requireConditionSetIndexProduce>},
    {"require_condition_set_index_sell", into<&Product::requireConditionSetIndexSell>},
};

using Goods = vqGameDataGoods;
// The cell holds the id of a difficulty, but the field keeps that row's index. An id that isn't
// found gives 0, which is also what happens to goods read before the difficulties are loaded.
void difficulty(Goods& goods, std::string_view id) {
    auto row = vqGameDataDifficultyManager::the().getCommonGameDataById(id);
    goods.difficulty = row ? row->index : 0;
}
constexpr Column<Goods> goodsColumns[] = {
    {"icon_id", into<&Goods::iconId>},
    {"name", into<&Goods::name>},
    {"difficulty", difficulty},
    {"budget", into<&Goods::budget>},
    {"req_employee", into<&Goods::reqEmployee>},
    {"req_team_dev", into<&Goods::reqTeamDev>},
    {"req_team_marketing", into<&Goods::reqTeamMarketing>},
    {"req_dev_point", into<&Goods::reqDevPoint>},
};
}

vqGameDataCompanyManager::vqGameDataCompanyManager()
    : Table("company", companyColumns) {}
// Searches by the level column and not by the row's index; the first match wins.
const Company* vqGameDataCompanyManager::getCompanyDataByLevel(int level) const {
    return first([=](auto& row) { return row.level == level; });
}

vqGameDataProductManager::vqGameDataProductManager()
    : Table("product", productColumns) {}
// Gives indexes and not rows, in sheet order. With level 3, products that require 3 or 5 are
// listed and one that requires 2 is not.
std::vector<int> vqGameDataProductManager::getProductIndexListRequireCompanyLevelGT(int level) const {
    std::vector<int> list;
    for (auto& product : *this)
        if (product.requireCompanyLevel >= level)
            list.push_back(product.index);
    return list;
}

std::string Product::getProductDesc() const { return textOf("desc_product_" + std::to_string(index)); }

// Builds four pairs of title and value. Only the second pair varies: a product being sold shows
// its stock under msg_40, otherwise the required company level stands under msg_22. The record may
// be null, as it is read only once onSale holds.
std::vector<std::string> Product::getProductInfo(const vqGameProgressDataProduct* record) const {
    bool onSale = record && record->produceType == vqGameProgressDataProduct::Selling;
    return {textOf("msg_21"),
            name,
            textOf(onSale ? "msg_40" : "msg_22"),
            std::to_string(onSale ? record->stockSize : requireCompanyLevel),
            textOf("msg_23"),
            std::to_string(volume),
            textOf("msg_24"),
            std::to_string(sellPrice)};
}

vqGameDataGoodsManager::vqGameDataGoodsManager()
    : Table("goods", goodsColumns) {}

// No columns of its own are named, so the rows carry just the common fields.
vqGameDataProductCategoryManager::vqGameDataProductCategoryManager()
    : Table("department", {}) {}
