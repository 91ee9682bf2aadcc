#include "battle/stage/stage_progress_defense.h"
#include "battle/arsenal/weapon.h"
#include "battle/behaviour/carriers.h"
#include "battle/object/effects.h"
#include "canvas/app.h"
#include "canvas/format.h"
#include "canvas/motion.h"
#include "engine/logger.h"
#include "framework/game.h"
#include "framework/kit/heights.h"
#include "framework/scenes/game_result.h"
#include "gamedata/config.h"
#include "gamedata/string_table.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace battle;
using namespace canvas;
using Work = vqGameDataStageDefenseWork;

namespace {

const vqGameDataUnit* unitRow(int index) {
    const vqGameDataUnit* unit = vqGameDataUnitManager::the().getCommonGameDataByIndex(index);
    if (!unit)
        complain("there is no unit " + std::to_string(index));
    return unit;
}

int sizeOf(const Work& work) { // some sheet may ask for a pile without end
    constexpr int largestPile = 50;
    return std::clamp(work.workSpawnSize, 0, largestPile);
}

float secondsOfTick(float minutes) { return std::trunc(minutes) * vqStageTime::realSecondsOfAMinute; }
}

vqStageProgressDefense::~vqStageProgressDefense() {
    if (m_accelerated)
        app::setTimeScale(1);
}

// --- the start ---

void vqStageProgressDefense::initStage() {
    const vqGame& game = vqGame::the();
    const vqGameDataStageDefense& stage = *game.getCurrentStageDataDefense();
    initStage(stage, vqGameDataStageDefenseWorkManager::the().getStageWorkList(stage.index));
    setFirstPlay(!player().isClearedStage(game.getCurrentStageIndex()));
}

void vqStageProgressDefense::initStage(const vqGameDataStageDefense& stage, std::vector<Work> works) {
    vqStageProgress::initStage();
    if ((m_accelerated = isSwitchedOn(vqSave::Accelerates)))
        app::setTimeScale(float(ACCELERATION_RATIO));
    g_useMainWeapon = g_useSubWeapon = false;
    loadSprites();
    m_stage = stage;
    checkStageData();
    m_works = std::move(works);
    for (const Work& work : m_works)
        m_workCount += sizeOf(work);
    m_time = {.day = stage.startDayofweek, .hour = stage.startHour};
    for (const vqDefenseBossInfo& boss : m_stage.bosses)
        m_bosses.emplace_back(boss, *parent());
}

void vqStageProgressDefense::checkStageData() {
    constexpr int most = vqGameDataStageDefense::mostLines;
    if (m_stage.deckLines < 1 || m_stage.deckLines > most) {
        complain(
            formatText("stage_defense %d: a line_size of %d counts as %d", {m_stage.index, m_stage.deckLines, most}));
        m_stage.deckLines = most;
    }
    if (getCheckRealTickInMap() <= 0 || getCheckRealTickInInventory() <= 0)
        complain("config: a check_tick below one minute ticks in each step");
}

void vqStageProgressDefense::initTestSpawnNpc() {
    Work work;
    work.stageIndex = m_stage.index;
    work.spawnTime = 10;
    work.bossIndex = 20005;
    work.lineChangeType = vqStageBossData::AnyLineToo;
    work.workIndex = 11010;
    work.workSpawnSize = 1;
    m_works = {work};
}

void vqStageProgressDefense::addWorkListForStartStart() {
    constexpr float small = 0.5f; // so that they stand side by side, and none beyond the window
    removeWorkListForStartStart();
    for (const vqStageBossData& boss : m_bosses) {
        int nth = 0;
        for (const Work& work : vqGameDataStageDefenseWorkManager::the().getStageWorkUniqueListByBoss(
                 m_stage.index, boss.getBossIndex())) {
            const vqGameDataUnit* unit = unitRow(work.workIndex);
            const Figure figure = unit ? makeFigure(*unit) : Figure{};
            if (!figure.node)
                continue;
            if (unit->isSpine)
                figure.sprite->setSpriteState("Run");
            figure.node->setScale(unit->spriteScale * small);
            figure.node->setPosition(boss.getPos() + Vec2{100 + 50 * float(nth), 0});
            parent()->add(m_preview.emplace_back(figure.node), previewHeight - nth++);
        }
    }
}

void vqStageProgressDefense::removeWorkListForStartStart() {
    for (const Ptr<Node>& figure : std::exchange(m_preview, {}))
        figure->leave();
}

// --- each step ---

void vqStageProgressDefense::update(float dt) {
    vqStageProgress::update(dt);
    if (m_allWorksSpawned && tick(m_clearCheck, dt, 1) && registry().getFactionObjectSize(Enemy, false) == 0)
        stageClear();
    for (vqStageBossData& boss : m_bosses)
        boss.update();
}

void vqStageProgressDefense::updateStageProgressMain(float dt) {
    vqStageProgress::updateStageProgressMain(dt);
    if (isCinemaScene() || isStopStageMode())
        return;
    registry().update(dt);
    if (!isStageEventMode() && !isEndStage())
        updateStageProgress(dt);
}

void vqStageProgressDefense::updateStageProgress(float dt) {
    vqStageProgress::updateStageProgress(dt);
    if (!std::exchange(m_started, true))
        registry().sendMessage(command(CMD_STAGE_STARTED), EveryFaction);
    m_time.update(dt);
    while (!m_works.empty() && m_works.front().spawnTime <= float(m_time.gameMinutes)) {
        spawnUnit(m_works.front());
        m_works.erase(m_works.begin());
        m_allWorksSpawned = m_works.empty();
    }
}

float vqStageProgressDefense::getCheckRealTickInMap() {
    return secondsOfTick(vqGameDataConfig::the().checkTickInMapMin);
}
float vqStageProgressDefense::getCheckRealTickInInventory() {
    return secondsOfTick(vqGameDataConfig::the().checkTickInInvenMin);
}

void vqStageProgressDefense::timeStop(float seconds) {
    vqStageProgress::timeStop(seconds);
    registry().sendMessage(command(CMD_STOP_ACTION, seconds), Enemy);
    setSpawnMainNpc(false);
}

void vqStageProgressDefense::setSpawnMainNpc(bool on) {
    vqLogger::the().log(vqLogger::Debug, "vqStageProgressDefense::setSpawnMainNpc %d", on);
    m_spawnsMainNpc = on;
}

// --- new objects ---

vqStageBossData* vqStageProgressDefense::getStageBossData(int bossIndex) {
    const auto found = std::ranges::find(m_bosses, bossIndex, &vqStageBossData::getBossIndex);
    return found == m_bosses.end() ? nullptr : &*found;
}

void vqStageProgressDefense::spawnUnit(const Work& work) {
    if (vqStageBossData* boss = getStageBossData(work.bossIndex))
        boss->take(work);
    else
        complain(formatText("stage_defense %d has no boss %d", {m_stage.index, work.bossIndex}));
}

void vqStageProgressDefense::doSpawnUnit(const Work& work, int line) {
    constexpr float throwSpeed = 960;
    const vqGameDataUnit* unit = unitRow(work.workIndex);
    const int count = sizeOf(work);
    if (count != work.workSpawnSize)
        complain(formatText("stage_defense_work %d: a work_spawn_size of %d counts as %d",
                            {work.index, work.workSpawnSize, count}));
    const int column = work.spawnColumn >= 0 ? work.spawnColumn : m_stage.deckColumns - 1;
    for (int nth = 0; unit && nth < count; ++nth) {
        vqDefaultObject* object = createNpc(*unit, Enemy, m_stage.getRandomSpawnPos(line, column, nth));
        object->setCurrentLine(line);
        object->send(CMD_PLACED);
        if (unit->isExistThrowWork())
            object->addComponent<vqThrowWorkComponent>().initThrow(unit->getThrowPosition(m_stage, line), throwSpeed);
    }
}

vqDefaultObject* vqStageProgressDefense::createNpc(int unitIndex, int faction, Vec2 pos, const Spawn& spawn) {
    const vqGameDataUnit* unit = unitRow(unitIndex);
    return unit ? createNpc(*unit, faction, pos, spawn) : nullptr;
}

vqDefaultObject* vqStageProgressDefense::createNpc(const vqGameDataUnit& unit, int faction, Vec2 pos,
                                                   const Spawn& spawn) {
    vqDefaultObject* object = parent()->add(build<vqDefaultObject>());
    if (isBattleFaction(faction))
        object->setDefaultMoveDir(faction == Team ? vqDefaultObject::ToTheRight : vqDefaultObject::ToTheLeft);
    object->setBoss(spawn.boss);
    object->initObject(unit, faction, pos, spawn.tower, spawn.hatchery);
    object->updateDrawPriority(false);
    if (spawn.health > 0) {
        object->setHealth(spawn.health);
        object->setMaxHealth(spawn.health);
    }
    if (spawn.stageData) {
        object->setHealth(spawn.stageData->health);
        object->setSpawnUnitStageData(spawn.stageData);
    }
    if (object->isUnit() && object->hasMoveType(vqGameDataUnit::Fly))
        showArrival(*object);
    return object;
}

void vqStageProgressDefense::showArrival(vqDefaultObject& flyer) {
    constexpr float seconds = 0.875f, drawnForWidth = 70;
    if (const auto whirl = makeSprite("effect_300")) {
        whirl->setScale(std::max(flyer.getBodySize().x / drawnForWidth, 1.f));
        whirl->setPosition(flyer.getPos());
        whirl->start(inOrder({wait(seconds), leaveParent()}));
        parent()->add(whirl, flyer.getDrawPriority() + 1);
    }
    flyer.send(CMD_FORCE_WAIT, seconds);
}

// --- the end ---

bool vqStageProgressDefense::isExistEmployeeInMap() const { return registry().getFactionObjectSize(Team, true) > 0; }

void vqStageProgressDefense::killObject(const vqDefaultObject* object) {
    if (!object || !isBattleFaction(object->getFaction()))
        return;
    const bool enemy = object->getFaction() == Enemy;
    ++(enemy ? m_killedEnemies : m_killedTeam);
    if (enemy && (object->isBoss() || object->isTower()))
        stageClear();
    else if (object->isTower())
        stageFail();
}

void vqStageProgressDefense::stageClearAction() {
    if (vqGame::the().getCurrentStageProgress() == this)
        vqGame::the().recordClear(); // who leaves while they still cheer has won too
    playSound("sound/snd_clear");
    registry().sendMessage(command(CMD_STAGE_CLEAR), EveryFaction);
}

void vqStageProgressDefense::stageFailAction() {
    const Objects works = registry().getFactionObjectList(Enemy);
    const auto first =
        std::ranges::min_element(works, {}, [](const vqDefaultObject* work) { return work->getPos().x; });
    if (first != works.end())
        m_verdict =
            formatText(textOf("msg_battle_lost"), {(*first)->getGameObjectData().getUnitName(), getWorksLeft()});
    registry().sendMessage(command(CMD_STAGE_FAIL), EveryFaction);
}

void vqStageProgressDefense::endStageAction() {
    app::scene()->add(build<vqGameResult>(), framework::coverHeight)->initResult(isCleared());
}
