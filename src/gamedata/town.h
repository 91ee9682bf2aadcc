// The town's decorations and buildings: which layers of the map show them, when they open, what they bring in.
#pragma once
#include "engine/types.h"
#include "gamedata/assets.h"
#include "gamedata/table.h"
#include <set>

struct vqGameDataDeco : vqGameDataCommon {
    enum Type { Unknown = -1, Property, Decoration };
    std::string descId, decoId, mapLayerId, buildingSetId, objectSetId, objectIconName;
    bool selectEffectLayer = false, selectable = false;
    int openedEpisode = 0; // the story that opens it; 0: open from the start
    bool notOpenWindow = false;
    int mapLayerType = 0; // bits, see getMapLayerTypeByTypeStringList()
    int decoType = Unknown;
    std::string mapSpriteId, iconSpriteId;
    CVector2<int> tile;                      // (0, 0): none
    int setId = 0, level = 0, variation = 0; // below 0: any
    std::string tag;
    bool defaultInvisible = false;
    int installTime = 0, changeTime = 0;
    vqGameResourceData unlockCoin, changeCoin;

    std::string getLayerName() const;
    std::string getCloudLayerName() const { return "Cloud_" + buildingSetId; } // spare; covers it until it opens
};

class vqGameDataDecoManager : public gamedata::Table<vqGameDataDeco>, public vqSingleton<vqGameDataDecoManager> {
public:
    using Rows = std::vector<const vqGameDataDeco*>;
    vqGameDataDecoManager();
    void init() override;

    Rows getGameDataDeco(int setId, int level, int variation) const;
    Rows getGameDataDeco(int setId) const;
    Rows getGameDecoDataListByBuildingSetId(std::string_view id) const;
    Rows getGameDecoDataListByMapLayerId(std::string_view id) const;
    // The first row of what is asked for; null when there is none.
    const vqGameDataDeco* getGameDecoDataByDecoSetId(int setId) const;
    const vqGameDataDeco* getGameDecoDataByBuildingSetId(std::string_view id) const;
    const vqGameDataDeco* getGameDecoDataByLayerName(std::string_view layerName) const;
    const vqGameDataDeco* getGameDecoDataOpenEpisode(int story) const;
    int getGameDataDecoType(int setId) const;
    std::string getMapLayerId(int setId) const;
    int getMapLayerType(int setId) const;
    int getDecoSetIdByTilePos(CVector2<int> tile) const; // spare; -1: none
    std::string getBuildingSetIdByLayerName(std::string_view layerName) const;

    int getOpenedBuildingCount() const; // without those that were open from the start
    const std::set<int>& getUniqueSetIdList() const { return m_sets; }
    const std::set<std::string>& getUniqueBuildingSetIdList() const { return m_buildings; }

private:
    void rowRead(vqGameDataDeco&, int row) override;
    std::set<int> m_sets;
    std::set<std::string> m_buildings;
    std::map<std::string, std::string, std::less<>> m_buildingOfLayer;
    std::map<std::string, int, std::less<>> m_rowOfLayer;
};

struct vqGameDataBuildReward : vqGameDataCommon {
    std::string buildingLayerId;
    int rewardType = 0; // as vqGameDataReward::Kind
    std::string value1;
    int value2 = 0;
    vqGameResourceData asset;
    int slot = -1;
    int waitingTime = 0; // in minutes
    std::string rewardIcon;
    CVector2<int> tile;
};

class vqGameDataBuildRewardManager : public gamedata::Table<vqGameDataBuildReward>,
                                     public vqSingleton<vqGameDataBuildRewardManager> {
public:
    vqGameDataBuildRewardManager();
    const vqGameDataBuildReward* getGameDataBuildingReward(std::string_view layerId) const;

private:
    void rowRead(vqGameDataBuildReward&, int row) override;
};

int getMapLayerTypeByTypeStringList(std::string_view list); // bits: "Ground" 1, "Office" 2, "Wall" 4 ...
