#include "gamedata/config.h"
#include "gamedata/defense_stages.h"
#include "gamedata/organisation.h"
#include "gamedata/stages.h"
#include "gamedata/units.h"
#include "gamedata_fixture.h"

namespace {
TEST_F(GameData, theTownsClockFollowsTheSheet) {
    vqGameDataConfig config;
    struct Case {
        const char* day;
        float scale;
        int hour;
    };
    for (auto& want : {Case{"1440", 1, 60}, Case{"1450", 1, 60}, Case{"1440", 1 / 3.f, 20}, Case{"3", 1, 1}}) {
        write("config", std::string("index,id,value\nBEGIN\n1,main_day_per_real_sec,") + want.day + "\nEND\n");
        config.init();
        g_gameTimeScale = want.scale;
        EXPECT_EQ(config.getGameHourPerRealSec(), want.hour) << want.day;
    }
    g_gameTimeScale = 1;
    config.mainDayPerRealSec = 1440;
    EXPECT_EQ(config.getGameMinuteByRealSec(30), 30);
    EXPECT_EQ(config.getRealTimeByGameMinute(0, 90), 90);
    EXPECT_EQ(config.maxHeart, 5) << "what the sheet lacks keeps its value";
}

TEST_F(GameData, stagesKnowTheirBoardsAndOffers) {
    vqGameDataStageManager stages;
    vqGameDataStagePuzzleManager puzzles;
    vqGameDataRecommendPuzzleManager offers;
    write("stage", "index,stage_type,stage_index,stage_order,reward_star\nBEGIN\n"
                   "7,puzzle,70,1,2\n3,defense,30,2,0\n7,puzzle,71,3,0\n4,other,40,4,0\nEND\n");
    write("stage_puzzle", "index,puzzle_0,puzzle_1,puzzle_2,puzzle_3,puzzle_4,puzzle_5,puzzle_icon_id_2\nBEGIN\n"
                          "70,3,0,1,-1,0,0,ice\n71,0,0,0,0,0,0,\nEND\n");
    write("recom_puzzle", "index,stage_index,recom_item1,recom_item2,recom_item3,pack_id,sale_pack_id,sale_pack_prob\n"
                          "BEGIN\n1,7,a,,c,pack,x;y,0.9\n2,8,,,,pack,x,100\n3,9,,,,pack,,100\nEND\n");
    stages.init();
    stages.init();
    puzzles.init();
    offers.init();

    EXPECT_EQ(stages.getStageIndexList(1), (std::vector{7, 7}));
    EXPECT_EQ(stages.getStageIndexList(0), (std::vector{3, 4}));
    EXPECT_EQ(stages.getStageIndexList(9), (std::vector{7, 3, 7, 4}));
    EXPECT_EQ(stages.getStageIndexByStageOrder(1), 70);
    EXPECT_EQ(stages.getStageIndexByStageOrder(3), -1);
    EXPECT_EQ(stages.getCommonGameDataByIndex(7)->reward.getValue(vqGameResourceData::Star), 2);

    auto& board = *puzzles.getCommonGameDataByIndex(70);
    ASSERT_EQ(board.blocks.size(), 2u);
    EXPECT_EQ(board.blocks[1].iconId, "ice");
    int drawn[6] = {};
    for (int i = 0; i < 4000; ++i)
        ++drawn[board.getRandomPuzzle()];
    EXPECT_EQ(drawn[0] + drawn[2], 4000);
    EXPECT_NEAR(drawn[2], 1000, 150);
    EXPECT_EQ(puzzles.getCommonGameDataByIndex(71)->getRandomPuzzle(), 0);
    EXPECT_NE(log.find("stage 71"), log.npos);

    bool sale = true;
    EXPECT_EQ(offers.getCommonGameDataByIndex(1)->recomItems, (std::vector<std::string>{"a", "c"}));
    EXPECT_TRUE(offers.getCommonGameDataByIndex(1)->getRecommendPackage(sale) == "pack" && !sale);
    EXPECT_TRUE(offers.getCommonGameDataByIndex(2)->getRecommendPackage(sale) == "x" && sale);
    EXPECT_TRUE(offers.getCommonGameDataByIndex(3)->getRecommendPackage(sale) == "pack" && !sale);
    EXPECT_TRUE(offers.isExistRecommendPuzzleItem(7) && !offers.isExistRecommendPuzzleItem(1));
}

TEST_F(GameData, worksOfADefenseStageComeInOrder) {
    vqGameDataStageDefenseManager stages;
    vqGameDataStageDefenseWorkManager works;
    vqGameDataStageSpawnPatternDataManager patterns;
    write("stage_defense",
          "index,line_size,boss_batch_0,boss_batch_1,boss_batch_2,boss_batch_3,boss_batch_4,boss_batch_5\n"
          "BEGIN\n1,5,9,-1,4,9,-1,-1\nEND\n");
    write("stage_defense_work", "index,stage_index,spawn_time,boss_index,work_index\nBEGIN\n"
                                "4,1,2.5,9,5\n2,1,2.5,9,2\n3,1,0.5,9,5\n5,2,0,9,1\nEND\n");
    write("stage_spawn_pattern", "index,pattern_0,pattern_1,pattern_2,pattern_3\nBEGIN\n"
                                 "1,1;2.5;3,7,,4;4;4\n2,1;1;1,2;2;2,3;3;3,4;4;4\nEND\n");
    stages.init();
    works.init();
    patterns.init();
    auto& bosses = stages.getCommonGameDataByIndex(1)->bosses;
    ASSERT_EQ(bosses.size(), 2u);
    EXPECT_EQ(bosses[1].lines, (std::vector{0, 3}));
    std::vector<int> order;
    for (auto& work : works.getStageWorkList(1))
        order.push_back(work.index);
    for (auto& work : works.getStageWorkUniqueListByBoss(1, 9))
        order.push_back(work.workIndex);
    EXPECT_EQ(order, (std::vector{3, 2, 4, 2, 5}));
    auto& spawns = patterns.getCommonGameDataByIndex(1)->spawns;
    ASSERT_EQ(spawns.size(), 2u);
    EXPECT_TRUE(spawns[0].second == 2.5f && spawns[1].first == -1);
    EXPECT_EQ(patterns.getCommonGameDataByIndex(2)->spawns.size(), 3u);
}

TEST_F(GameData, peopleFindTheirRankWeaponAndSkills) {
    vqGameDataSexManager sexes;
    vqGameDataDepartmentManager departments;
    vqGameDataEmployeeRankManager ranks;
    vqGameDataEmployeePromotionManager promotions;
    vqGameDataUnitWeaponManager weapons;
    vqGameDataUnitSkillManager skills;
    vqGameDataUnitManager units;
    write("string", "index,en\nBEGIN\nsex_f,Woman\nemployee_name_3,Ada|Lee\nstat_title_6,Attack\nEND\n");
    write("sex", "index,id,string_id,min_string_id\nBEGIN\n0,m,sex_m,\n1,f,sex_f,\nEND\n");
    write("department", "index,id,string_id\nBEGIN\n0,,nobody\nEND\n");
    write("employee_rank", "index,id,string_id,next_rank_index\nBEGIN\n100,junior,,101\nEND\n");
    write("employee_promotion",
          "index,employee_index,rank_index,cost_levelup,stat_0,stat_1,stat_2,stat_3,stat_4,stat_5\n"
          "BEGIN\n8,3,101,1,1,1,1,1,1,1\n5,3,101,8000000000,2,2,2,2,2,2\nEND\n");
    write("unit_weapon", "index,attack_frame,firepos_x,firepos_y,attack_sprite_state,weapon_type\nBEGIN\n"
                         "0,1;2,10;20,30;40,,melee\n1,,10;20,5,hit,laser\nEND\n");
    write("unit_skill", "index,effect_index,value1\nBEGIN\n7,18,40\n12,3,0\nEND\n");
    write("employee", "index,sex,department,default_rank,type,move_type,is_spine,profile_selectable,puzzle_skill,"
                      "stat_attack,stat_attack_speed,weapon_index,skill_0,skill_1,skill_2,skill_3\nBEGIN\n"
                      "3,f,,junior,Unit;WORK,ground;bee;x,true,2,3.9,31,-4,0,0,12,-1,7\n"
                      "4,x,x,x,,,1,0,-1,0,0,-1,0,0,0,0\n5,,,,,,,,,,,1,,,,\nEND\n");
    texts.initString(0);
    for (vqKQSheetManager* table :
         std::initializer_list<vqKQSheetManager*>{&sexes, &departments, &ranks, &promotions, &weapons, &skills, &units})
        table->init();

    auto &ada = *units.getCommonGameDataByIndex(3), &other = *units.getCommonGameDataByIndex(4);
    EXPECT_TRUE(ada.sex == 1 && ada.department == -1 && ada.defaultRank == 100 && other.sex == -1);
    EXPECT_EQ(sexes.getSexTitle(ada.sex) + sexes.getSexTitle(5), "Woman");
    EXPECT_TRUE(ada.type == 17 && ada.moveType == 65 && !ada.isSpine && other.isSpine && ada.profileSelectable);
    EXPECT_EQ(ada.getStatString(vqGameDataStat::Attack), "Attack : 31");
    EXPECT_EQ(ada.stat.getValue(14), -4);
    EXPECT_EQ(ada.skills, (std::vector{12, 7}));
    EXPECT_TRUE(ada.isExistThrowWork() && !other.isExistThrowWork());
    EXPECT_EQ(ada.getUnitName(), "Ada\nLee");
    EXPECT_TRUE(ada.puzzleSkill == 3 && other.getPuzzleSkillDesc() == "-");
    EXPECT_TRUE(ada.weapon.firePositions.at(1) == (CVector2<float>{20, 40}) && ada.weapon.attackSpriteState == "");
    EXPECT_TRUE(other.weapon.weaponKind == -1 && other.weapon.attackSpriteState == "attack");
    EXPECT_TRUE(weapons.getUnitSkillData(1).firePositions.empty() && weapons.getUnitSkillData(1).weaponKind == 255);
    auto promotion = promotions.getGameDataEmployeePromotion(3, 101);
    EXPECT_TRUE(promotion->costLevelup == 8000000000 && promotion->stat.getValue(5) == 2 &&
                !promotion->stat.getValue(6));
}

TEST(Stat, countsInWholeNumbers) {
    vqGameDataStat two(2), three(3);
    two.setValue(0, 2), two.setValue(1, -3), two.setValue(2, 9);
    EXPECT_TRUE((two * 1.5f).getValue(0) == 3 && (two * 0.5f).getValue(1) == -1 && two.getValue(2) == 0);
    three.init(3);
    EXPECT_TRUE(three.isZero());
    three.setValue(2, 5);
    two = three + two;
    EXPECT_TRUE(two.getValue(0) == 2 && two.getValue(1) == -3 && two.getValue(2) == 0);
    two.setValue(0, 0x7fffffff);
    two.addValue(0, 1);
    EXPECT_EQ(two.getValue(0), -0x7fffffff - 1);
}

TEST(Assets, keepTheirAmounts) {
    vqGameResourceData bundle, copy;
    bundle.setValue(vqGameResourceData::Coin, 20);
    bundle.addValue(vqGameResourceData::Coin, -30);
    bundle.addValue(vqGameResourceData::Nothing, 5);
    bundle.setValue(13, 4294967301);
    EXPECT_TRUE(bundle.getValue(2) == -10 && bundle.getValue(101) == 0 && bundle.getHasValueType() == 13);
    EXPECT_EQ(bundle.makeJsonValue().dump(), "[0,0,-10,0,0,0,0,0,0,0,0,0,0,4294967301]");
    EXPECT_TRUE(copy.initFromSavedValue(bundle.makeSavedValue()));
    EXPECT_EQ(copy, bundle);
    EXPECT_TRUE(copy.initFromJsonValue(*canvas::Json::parse("[5,0,7]")));
    EXPECT_TRUE(copy.getValue(0) == 5 && copy.getValue(2) == 7 && copy.getValue(13) == 4294967301);
    EXPECT_FALSE(copy.initFromJsonValue(*canvas::Json::parse("[1,1,1,1,1,1,1,1,1,1,1,1,1,1,1]")));
    EXPECT_EQ(copy.getValue(0), 5);
}
}
