// The stages in the player's order, and what each board asks for.
#pragma once
#include "gamedata/assets.h"
#include "gamedata/table.h"

struct vqGameDataStage : vqGameDataCommon {
    enum Kind { Defense, Puzzle };
    int kind = Defense;
    int stageIndex = 0; // its row among the puzzle or the defense stages
    int nextStage = 0, stageOrder = 0;
    std::string titleId, webtoonStartId, webtoonResultId;
    vqGameResourceData reward;

    std::string getStageName() const;
};

class vqGameDataStageManager : public gamedata::Table<vqGameDataStage>, public vqSingleton<vqGameDataStageManager> {
public:
    vqGameDataStageManager();
    void init() override;
    // Stages of a kind in the sheet's order, all of them for any other number. A repeated index stands here twice.
    const std::vector<int>& getStageIndexList(int kind) const;
    int getStageIndexByStageOrder(int order) const; // -1: none
    bool isOnTheWay(int stage) const; // a player's next one may be this: also what follows the last, without a row

private:
    void rowRead(vqGameDataStage&, int row) override;
    std::vector<int> m_puzzles, m_defenses, m_all;
};

struct vqGameDataStagePuzzle : vqGameDataCommon {
    std::string stageFile;
    int moveLimit = 0;
    // Goals; 0 where the stage doesn't ask for it.
    int reqBlock = 0, reqGarbage = 0, reqBriefcase = 0, reqOffWork = 0, reqApproval = 0, reqBuriedChar = 0, reqTurf = 0,
        reqCat = 0, reqCoffee = 0;
    int refDif = 0, regenOffwork = 0, regenGarbage = 0;
    struct Block {
        int type = 0, weight = 0;
        std::string iconId;
    };
    std::vector<Block> blocks; // only those that can fall

    int getRandomPuzzle() const; // spare; a type of block, by weight
};

class vqGameDataStagePuzzleManager : public gamedata::Table<vqGameDataStagePuzzle>,
                                     public vqSingleton<vqGameDataStagePuzzleManager> {
public:
    vqGameDataStagePuzzleManager();

private:
    void rowRead(vqGameDataStagePuzzle&, int row) override;
};

class vqGameDataDifficultyManager : public gamedata::Table<vqGameDataCommon>,
                                    public vqSingleton<vqGameDataDifficultyManager> {
public:
    vqGameDataDifficultyManager();
};

struct vqGameDataRecommendPuzzle : vqGameDataCommon { // offered to who keeps failing a stage
    int stageIndex = 0;
    std::vector<std::string> recomItems;
    std::string desc, packId;
    std::vector<std::string> salePackIds;
    float salePackProb = 0; // in percent

    std::string getRecommendPackage(bool& isSale) const;
};

class vqGameDataRecommendPuzzleManager : public gamedata::Table<vqGameDataRecommendPuzzle>,
                                         public vqSingleton<vqGameDataRecommendPuzzleManager> {
public:
    vqGameDataRecommendPuzzleManager();
    bool isExistRecommendPuzzleItem(int stage) const;
};
