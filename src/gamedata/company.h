// The player's company: its levels, what it makes and sells.
#pragma once
#include "gamedata/table.h"

// Describes the rows of the company's sheets and the managers that hold them. A manager is a
// singleton table of one row type, filled from its sheet and then searched by level, id or index.
// Products refer to conditions by set number, and a product's progress record is needed only as a
// pointer, so its class is just announced here.
class vqGameProgressDataProduct;

struct vqGameDataCompany : vqGameDataCommon {
    int level = 0, storageCapacity = 0, maxProduce = 0, maxSell = 0, maxEmployee = 0;
};

class vqGameDataCompanyManager : public gamedata::Table<vqGameDataCompany>,
                                 public vqSingleton<vqGameDataCompanyManager> {
public:
    vqGameDataCompanyManager();
    // Null when the sheet has no row for that level, so callers must check.
    const vqGameDataCompany* getCompanyDataByLevel(int level) const;
};

struct vqGameDataProduct : vqGameDataCommon {
    std::string name, icon;
    int requireCompanyLevel = 0, produceTimeSec = 0, sellTimeSec = 0;
    int64_t sellPrice = 0;
    int volume = 0, maxEmployee = 0;
    // Numbers of condition sets, matched against set_index and not against a row's index.
    int requireConditionSetIndexProduce = 0, requireConditionSetIndexSell = 0;

    std::string getProductDesc() const; // spare
    // The product is formed in 64 bits before it becomes a float: 100000 pieces at 86400 seconds
    // make 8640000000, which an int can't hold.
    float getProduceTime(int count) const { return float(int64_t(count) * produceTimeSec); }
    float getSellTime(int count) const { return float(int64_t(count) * sellTimeSec); }
    std::vector<std::string> getProductInfo(const vqGameProgressDataProduct*) const; // spare; titles and values in turn
};

class vqGameDataProductManager : public gamedata::Table<vqGameDataProduct>,
                                 public vqSingleton<vqGameDataProductManager> {
public:
    vqGameDataProductManager();
    std::vector<int> getProductIndexListRequireCompanyLevelGT(int level) const; // of that level, too
    static std::string getRequireConditionFieldName(int n) { return "require_condition_" + std::to_string(n); } // spare
};

struct vqGameDataGoods : vqGameDataCommon {
    std::string iconId, name;
    int difficulty = 0; // the row of its sheet
    int64_t budget = 0;
    int reqEmployee = 0, reqTeamDev = 0, reqTeamMarketing = 0, reqDevPoint = 0;
};

class vqGameDataGoodsManager : public gamedata::Table<vqGameDataGoods>, public vqSingleton<vqGameDataGoodsManager> {
public:
    vqGameDataGoodsManager(); // to be read after the difficulties
};

class vqGameDataProductCategoryManager : public gamedata::Table<vqGameDataCommon>,
                                         public vqSingleton<vqGameDataProductCategoryManager> {
public:
    vqGameDataProductCategoryManager();
};
