#include "script/script_api.h"
#include "canvas/files.h"
#include "engine/bgm.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/string_helper.h"
#include "framework/game.h"
#include "gamedata/config.h"
#include "gamedata/string_table.h"
#include "maps/map_data.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "script/game_script_manager.h"
#include "town/game_map.h"
#include "town/units/map_unit.h"
#include "town/units/npc_ai.h"

void RunLuaScriptFile(const std::string& name) {
    if (!canvas::files::isSafeName(name))
        return vqLogger::the().log(vqLogger::Error, "the script \"%s\" lies outside of action_script/", name);
    vqGameScriptManager::the().runScript("action_script/" + name + ".lua");
}

void SetGameTimeScale(float scale) {
    constexpr float fastest = 0.001f, slowest = 1000;
    if (scale > 0)
        g_gameTimeScale = std::clamp(scale, fastest, slowest);
}

namespace script {
namespace {

using Text = const std::string&;
using Tiles = std::vector<vqGameMap::Place>;

constexpr int mostMinutes = 30 * 24 * 60;
constexpr size_t mostUnits = 1000;
constexpr int priceOfASearch = 20'000, priceOfAMinute = 500; // in instructions of Lua

void spend(int64_t instructions) { vqGameScriptManager::the().getLuaState()->spend(instructions); }

vqMapUnit* findNpc(Text name) {
    const vqMapUnitManager* units = vqGame::the().getMapUnitManager();
    return units ? units->getMapUnitByObjectId(name) : nullptr;
}

// Naming somebody makes him.
vqMapUnit& npc(Text name) {
    if (vqMapUnit* known = findNpc(name))
        return *known;
    vqGameMap* town = vqGame::the().getCurrentGameMap();
    if (!town || town->getMapUnitManager()->getMapUnitList().size() >= mostUnits)
        throw Refusal{"the town has no room for him"};
    return town->getOrMakeMapUnit(name);
}

vqGameMap::Tile drawnTile(Text name) {
    const vqMapUnit* unit = findNpc(name);
    return unit ? vqGameMap::getMapData().getTilePosByMapPos(unit->getPos()) : vqGameMap::Tile{-1, -1};
}

// "x1,y1,x2,y2 ..."
Tiles tilesOf(Text list) {
    const std::vector<std::string> numbers = vqLib::Tokenize(list, ",");
    Tiles tiles;
    for (size_t i = 0; numbers.size() % 2 == 0 && i < numbers.size(); i += 2)
        tiles.push_back({vqStringHelper::parseFloat(numbers[i]), vqStringHelper::parseFloat(numbers[i + 1])});
    return tiles;
}

Tiles tilesToSearch(Text list) {
    Tiles tiles = tilesOf(list);
    spend(int64_t(tiles.size()) * priceOfASearch);
    return vqGameScriptManager::the().getLuaState()->isStopped() ? Tiles{} : tiles;
}

float secondsOf(int minutes) {
    const vqGameDataConfig& config = vqGameDataConfig::the();
    const int64_t secondsOfAnHour = config.getGameHourPerRealSec(player().currentDate.hour);
    return float(std::clamp(minutes, 0, mostMinutes) * secondsOfAnHour / 60);
}

int directionOf(Text see) { return town::parseSee(see).from; }

void catchUp(vqMapUnit& unit, int passedMinutes) {
    spend(int64_t(std::clamp(passedMinutes, 0, 24 * 60)) * priceOfAMinute);
    unit.forcePassTime(passedMinutes);
}

// --- people ---

void NpcSetPosition(Text name, int x, int y) {
    npc(name).setPos(vqGameMap::standingPlace(town::wholeTile({float(x), float(y)})));
}

void NpcSetSpriteState(Text name, Text state, int direction, Text suffix) {
    npc(name).setSpriteState(state, direction, suffix);
}

void NpcSetSpriteStateEx(Text name, Text state, int direction, Text suffix) {
    vqMapUnit& unit = npc(name);
    unit.cancelAllAction();
    unit.setSpriteState(state, direction, suffix);
    if (vqVwSpriteCommon* figure = unit.getSprite())
        figure->getThisNode()->setAngle(0);
}

std::string NpcGetAiState(Text name) {
    const vqNpcAi* ai = npc(name).getNpcAi();
    return ai ? ai->getAiState() : "";
}

void NpcSetAiState(Text name, Text state) {
    if (vqNpcAi* ai = npc(name).getNpcAi())
        ai->setAiState(state);
}

template<auto show> void showBubble(Text name, Text key, int untilMinute, int fromMinute) {
    vqMapUnit& unit = npc(name);
    if (const int minutes = untilMinute - fromMinute; minutes >= 1)
        (unit.*show)(textOf(key), std::max(secondsOf(minutes), 1.f));
}

// --- walks ---

void NpcSetWaypoint(Text name, Text tiles, int minutes, Text see, Text endState, int passedMinutes) {
    vqMapUnit& unit = npc(name);
    unit.setWaypoint(tilesToSearch(tiles), secondsOf(minutes), directionOf(see), endState, false);
    catchUp(unit, passedMinutes);
}

void NpcSetWaypointBySpeed(Text name, Text list, int speed, Text see, Text endState, int passedMinutes) {
    constexpr vqGameMap::Place whereHeStands{-1, -1};
    vqMapUnit& unit = npc(name);
    Tiles tiles = tilesToSearch(list);
    if (!tiles.empty() && tiles.front() == whereHeStands)
        tiles = {{float(unit.getTilePos().x), float(unit.getTilePos().y)}, tiles.back()};
    unit.setWaypoint(tiles, float(speed), directionOf(see), endState, true);
    catchUp(unit, passedMinutes);
}

void NpcMoveByPath(Text name, Text tiles, int minutes, Text see, Text endState, int passedMinutes) {
    vqMapUnit& unit = npc(name);
    unit.setMoveByPath(tilesOf(tiles), secondsOf(minutes), directionOf(see), endState, false);
    catchUp(unit, passedMinutes);
}

void NpcMoveTo(Text name, Text fromTo, int minutes, Text see, Text state) {
    Tiles tiles = tilesOf(fromTo);
    if (tiles.size() != 2)
        tiles.assign(2, {});
    npc(name).setMoveTo(tiles[0], tiles[1], secondsOf(minutes), directionOf(see), state);
}

int GetMoveMinuteTimeByPath(Text tiles, int speed) {
    if (speed <= 0)
        return 0;
    const auto points = vqGameMap::getWayPointList(vqGameMap::getPathList(tilesToSearch(tiles)));
    return vqGameDataConfig::the().getGameMinuteByRealSec(vqGameMap::getMoveDistanceByWayPoint(points) / float(speed));
}

// --- all of it ---

struct Entry {
    const char* name;
    LuaState::Function function;
    template<class F>
    Entry(const char* name, F plain)
        : name(name)
        , function(bound(+plain)) {}
};

void define(LuaState& lua, std::initializer_list<Entry> entries) {
    for (const Entry& entry : entries)
        lua.define(entry.name, entry.function);
}

// clang-format off
void defineWorld(LuaState& lua) {
    define(lua, {
        {"GetRandom",                 [](int a, int b) { return vqLib::nextRandom(a, b); }},
        {"RunLuaScriptFile",          RunLuaScriptFile},
        {"GetCurrentPuzzleStage",     [] { return player().currentStage; }},
        {"IsOpenedNpc",               [](int npc) { return player().isOpendNpc(npc); }},
        {"IsCompletedStory",          [](int story) { return player().isClearedStory(story); }},
        {"IsCompletedChapter",        [](int chapter) { return player().isClearedChapter(chapter); }},
        {"GetCurrentProgressChapter", [] { return player().getCurrentProgressChapter(); }},
        {"SetWeatherModeByLayerId",   [](int mode, Text id, bool except, float seconds) { vqGameMap::getMapDataRef().setWeatherModeByLayerId(mode, id, except, seconds); }},
        {"SetWeatherModeByLayerType", [](int mode, int types, bool except, float seconds) { vqGameMap::getMapDataRef().setWeatherModeByLayerType(mode, types, except, seconds); }},
        {"IsOpenedCharacter",         [](int) { return false; }},
        {"GetCurrentGameMonth",       [] { return int(player().currentDate.month); }},
        {"GetCurrentGameDay",         [] { return int(player().currentDate.day); }},
        {"GetCurrentGameHour",        [] { return int(player().currentDate.hour); }},
        {"GetCurrentGameMinute",      [] { return int(player().currentDate.minute); }},
        {"SetGameTimeScale",          SetGameTimeScale},
        {"GetCurrentWeatherMode",     [] { return getCurrentWeatherMode(player().currentDate.hour); }},
        {"PlaySound",                 [](Text name) { vqGame::the().playSound(name, "mp3"); }},
        {"PlayBgm",                   [](Text name, bool loop) { vqBGM::the().play(name + ".mp3", loop); }},
        {"StopBgm",                   [] { vqBGM::the().stop(); }},
        {"PauseBgm",                  [] { vqBGM::the().pause(); }},
        {"ResumeBgm",                 [] { vqBGM::the().resume(); }},
    });
}

void definePeople(LuaState& lua) {
    define(lua, {
        {"GetNpc",                         [](Text name) -> const void* { return &npc(name); }},
        {"getNpcTilePositionX",            [](Text name) { return drawnTile(name).x; }},
        {"getNpcTilePositionY",            [](Text name) { return drawnTile(name).y; }},
        {"IsExistNpc",                     [](Text name) { return findNpc(name) != nullptr; }},
        {"NpcSetPosition",                 NpcSetPosition},
        {"NpcSetSpriteState",              NpcSetSpriteState},
        {"NpcSetSpriteStateEx",            NpcSetSpriteStateEx},
        {"NpcCanAllAction",                [](Text name) { npc(name).cancelAllAction(); }},
        {"NpcGetSpriteState",              [](Text name) { return npc(name).getSpriteState(); }},
        {"NpcGetAiState",                  NpcGetAiState},
        {"NpcSetAiState",                  NpcSetAiState},
        {"NpcSetTalk",                     showBubble<&vqMapUnit::showTalkBubble>},
        {"NpcSetThink",                    showBubble<&vqMapUnit::showChatBubble>},
        {"NpcSetWaypoint",                 NpcSetWaypoint},
        {"NpcSetWaypointBySpeed",          NpcSetWaypointBySpeed},
        {"NpcIsEndWaypointMove",           [](Text name) { return npc(name).isEndWaypointMove(); }},
        {"GetMoveMinuteTimeByPath",        GetMoveMinuteTimeByPath},
        {"NpcMoveTo",                      NpcMoveTo},
        {"NpcIsEndMoveTo",                 [](Text name) { return npc(name).isEndMoveTo(); }},
        {"NpcMoveByPath",                  NpcMoveByPath},
        {"NpcIsEndMoveByPath",             [](Text name) { return npc(name).isEndMoveByPath(); }},
        {"NpcSetAlpha",                    [](Text name, float alpha) { npc(name).setSpriteAlpha(alpha); }},
        {"NpcSetForceExistLayerByLayerId", [](Text name, Text id) { npc(name).setForceUnitExistLayerByLayerId(id); }},
        {"NpcSetAnimationRatio",           [](Text name, float ratio) { npc(name).setAnimationRatio(ratio); }},
    });
}

constexpr std::pair<const char*, int> constants[] = {
    {"MAP_LAYER_TYPE_NONE", 0},      {"MAP_LAYER_TYPE_GROUND", 1},   {"MAP_LAYER_TYPE_OFFICE", 2},
    {"MAP_LAYER_TYPE_WALL", 4},      {"MAP_LAYER_TYPE_CORRIDOR", 8}, {"MAP_LAYER_TYPE_CONFROOM", 16},
    {"MAP_LAYER_TYPE_FUNI", 32},     {"MAP_LAYER_TYPE_DESK", 64},    {"MAP_LAYER_TYPE_CHAIR", 128},
    {"MAP_LAYER_TYPE_STAIR", 256},   {"MAP_LAYER_TYPE_LOUNGE", 512}, {"MAP_LAYER_TYPE_WORKSPACE", 1024},
    {"WEATHER_MODE_MORNING", WEATHER_MODE_MORNING}, {"WEATHER_MODE_DAYTIME", WEATHER_MODE_DAYTIME},
    {"WEATHER_MODE_EVENING", WEATHER_MODE_EVENING}, {"WEATHER_MODE_NIGHT", WEATHER_MODE_NIGHT},
    {"CINEMA_SEE_DIR_LEFT", CINEMA_SEE_DIR_LEFT},   {"CINEMA_SEE_DIR_RIGHT", CINEMA_SEE_DIR_RIGHT},
    {"CINEMA_SEE_DIR_FRONT", CINEMA_SEE_DIR_FRONT}, {"CINEMA_SEE_DIR_BACK", CINEMA_SEE_DIR_BACK},
};
// clang-format on
}

void defineApi(LuaState& lua) {
    lua.set("DEBUG", false);
    defineWorld(lua);
    definePeople(lua);
    for (const auto& [name, value] : constants)
        lua.set(name, value);
}
}
