// Who is in the town, and the ways that they take.
#include "engine/string_helper.h"
#include "maps/map_data.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "town/game_map.h"
#include "town/units/map_unit.h"

// Cuts the fraction off toward zero, so 3.9 becomes 3 and -3.9 becomes -3. NaN becomes 0 and
// anything beyond 10000 either way stops there, since turning a float that int cannot hold into an
// int is undefined.
CVector2<int> town::wholeTile(CVector2<float> tile) {
    static constexpr float farthest = 10000;
    const auto whole = [](float value) { return std::isnan(value) ? 0 : int(std::clamp(value, -farthest, farthest)); };
    return {whole(tile.x), whole(tile.y)};
}

vqMapUnit& vqGameMap::getOrMakeMapUnit(std::string_view objectId) {
    vqMapUnit* unit = m_units.getMapUnitByObjectId(objectId);
    if (!unit) {
        unit = add(canvas::build<vqMapUnit>());
        unit->initUnit(objectId);
    }
    return *unit;
}

// While the scripts are switched off, two people sit for the developers to look at.
void vqGameMap::initMapUnit() {
    if (!vqSave::the().isShowDebug(vqSave::RunsNoScripts))
        return;
    constexpr struct {
        std::string_view who;
        Tile tile;
        int direction;
    } sitters[] = {{"12", {184, 99}, town::frontRight}, {"40", {186, 98}, town::frontLeft}};
    for (const auto& [who, tile, direction] : sitters) {
        vqMapUnit& unit = getOrMakeMapUnit(who);
        // standingPlace() takes the tile one less in y, so {184, 99} sits at the map position of
        // {184, 98}.
        unit.setPos(standingPlace(tile));
        unit.setSpriteAlpha(1);
        unit.setSpriteState("idle_sit", direction, "");
        unit.setForceUnitExistLayerByLayerId("");
    }
}

void vqGameMap::removeMapUnit() {
    for (vqMapUnit* unit : m_units.getMapUnitList())
        unit->remove();
    // A step of no time, at once: startShowDailyReward() looks up unit "0" straight after the
    // removal.
    m_units.update(0);
}

void vqGameMap::doUpdateMapUnitSkin() {
    for (vqMapUnit* unit : m_units.getMapUnitList())
        unit->setSkin(player().getCharacterSkin(vqStringHelper::parseInt(unit->getObjectId())));
}

// --- ways ---

vqGameMap::Place vqGameMap::standingPlace(Tile tile) { return getMapData().getMapPosByTilePos(tile.x, tile.y - 1); }

// Joins the ways between neighbours: stops a, b, c give the path from a to b, followed by that
// from b to c. Fewer than two stops give an empty path.
std::vector<vqGameMap::Tile> vqGameMap::getPathList(std::span<const Place> tiles) {
    std::vector<Tile> path;
    for (size_t i = 1; i < tiles.size(); ++i)
        std::ranges::copy(getMapData().makePath(town::wholeTile(tiles[i - 1]), town::wholeTile(tiles[i])),
                          std::back_inserter(path));
    return path;
}

// Point i belongs to tile i. The vector has its full size beforehand because transform writes over
// existing elements.
std::vector<vqGameMap::Place> vqGameMap::getWayPointList(std::span<const Tile> tiles) {
    std::vector<Place> points(tiles.size());
    std::ranges::transform(tiles, points.begin(), standingPlace);
    return points;
}

// Adds up the straight pieces: (0,0), (3,4), (3,10) give 5 + 6 = 11. No point or a single one
// gives 0.
float vqGameMap::getMoveDistanceByWayPoint(std::span<const Place> points) {
    float distance = 0;
    for (size_t i = 1; i < points.size(); ++i)
        distance += (points[i] - points[i - 1]).length();
    return distance;
}
