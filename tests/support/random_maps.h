// Maps that nobody would draw: every tile, anywhere, with any character.
#pragma once
#include "puzzle/board/player/player.h"
#include "tiled/map.h"

namespace boards {
inline tiled::Map openMap() { // any colours, and generators above
    tiled::Map map;
    map.tilesets = {{.name = "block", .image = {}, .firstGid = 1, .columns = 8, .rows = 6, .notes = {}},
                    {.name = "wall2", .image = {}, .firstGid = 89, .columns = 8, .rows = 5, .notes = {}}};
    for (const tiled::Gid gid : {35, 103}) {
        tiled::Layer layer;
        layer.width = puzzle::columns;
        layer.height = puzzle::rows;
        layer.cells.assign(size_t(puzzle::columns) * puzzle::rows, gid == 35 ? gid : 0);
        std::fill_n(layer.cells.begin(), puzzle::columns, gid);
        map.layers.push_back(layer);
    }
    return map;
}

inline tiled::Map randomMap(puzzle::Chance& chance) {
    constexpr tiled::Gid anyColour = 35, generator = 103, lastTile = 128, firstCover = 49, firstEdge = 89;
    constexpr tiled::Gid turns[] = {0, 0xA0000000, 0xC0000000, 0x60000000};
    tiled::Map map;
    for (const auto& [name, first, rows] : {std::tuple{"block", 1, 6}, {"wall", 49, 5}, {"wall2", 89, 5}})
        map.tilesets.push_back({.name = name, .image = {}, .firstGid = first, .columns = 8, .rows = rows, .notes = {}});
    const int width = chance.between(3, puzzle::columns), height = chance.between(3, puzzle::rows);
    const auto addLayer = [&](int percent, auto&& tileAt) {
        tiled::Layer& layer = map.layers.emplace_back();
        layer.width = width;
        layer.height = height;
        for (int i = 0; i < width * height; ++i)
            layer.cells.push_back(chance.between(0, 99) < percent ? tileAt(i / width) : 0);
    };
    const auto addAny = [&](int most, tiled::Gid first, tiled::Gid last) {
        addLayer(chance.between(0, most),
                 [&](int) { return tiled::Gid(chance.between(int(first), int(last))) | turns[chance.between(0, 3)]; });
    };
    addLayer(93, [&](int) { return anyColour; });
    addLayer(100, [&](int row) { return row ? 0 : generator; });
    for (const tiled::Gid tile : {5u, 38u}) // belts and lines need neighbours
        addLayer(chance.between(0, 1) * 40, [&](int) { return tile | turns[chance.between(0, 3)]; });
    addLayer(chance.between(0, 6), [&](int) { return 27u; });  // documents
    addLayer(chance.between(0, 15), [&](int) { return 37u; }); // cats
    addAny(40, 1, firstCover - 1);
    addAny(50, firstCover, firstEdge - 1);
    addAny(20, firstEdge, lastTile);
    return map;
}

inline puzzle::Stage anyStage(uint64_t seed, puzzle::Chance& chance) {
    puzzle::Stage stage;
    stage.hasHints = false;
    stage.hasSkills = true;
    stage.colours = chance.between(4, 5);
    stage.character = puzzle::characterOf(int(seed % puzzle::characterCount));
    stage.gaugeRate = float(chance.between(1, 3));
    stage.gauge = puzzle::fullGauge;
    stage.hasStrongHammer = stage.hasWideRockets = stage.helperStays = chance.between(0, 1);
    stage.skillBoost.fill(stage.helperStays);
    for (int i = 0; i < 2; ++i)
        stage.progress.required[size_t(chance.between(1, puzzle::goalCount - 1))] = chance.between(1, 50);
    stage.progress.garbageToFeed = chance.between(0, 9);
    return stage;
}

// What went wrong in so many turns; empty: nothing.
inline std::string playRandomMap(uint64_t seed, int turns) {
    puzzle::Chance chance(seed);
    const tiled::Map map = randomMap(chance);
    const puzzle::Stage stage = anyStage(seed, chance);
    std::string complaint;
    puzzle::Player player(map, stage, seed, true, [&](const std::string& line) { complaint = line; });
    return player.playRandomly(turns) ? "" : complaint;
}
}
