#include "maps/map_layer.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "canvas/skeleton.h"

using namespace canvas;

namespace {

constexpr double closedLevel = 0.4;                 // of the light around it
constexpr std::string_view lampLayer = "Lamplight"; // where the street lamps shine on people
constexpr vqColorF lampLight{0.92f, 0.8f, 0.64f, 1};

struct Weather {
    Rgb tint;
    float light; // on people, times the tint; 0: as before
    bool lampsOn;
};

Weather weatherOf(int mode) {
    switch (mode) {
    case WEATHER_MODE_MORNING: return {{114, 150, 172}, 1.2f, false};
    case WEATHER_MODE_DAYTIME: return {{255, 255, 255}, 1, false};
    case WEATHER_MODE_EVENING: return {{102, 97, 44}, 1.2f, true};
    case WEATHER_MODE_NIGHT: return {{33, 60, 101}, 1.5f, true};
    default: return {{0, 0, 0}, 0, false};
    }
}

bool isBefore(const vqMapLayer::Tile& a, const vqMapLayer::Tile& b) {
    return a.column != b.column ? a.column < b.column : a.row < b.row;
}
}

int getCurrentWeatherMode(int hour) {
    if (hour < 0 || hour > 23)
        return 0;
    return hour < 6 || hour > 20 ? WEATHER_MODE_NIGHT
           : hour < 9            ? WEATHER_MODE_MORNING
           : hour < 18           ? WEATHER_MODE_DAYTIME
                                 : WEATHER_MODE_EVENING;
}

// --- tiles ---

const vqMapLayer::Tile* vqMapLayer::find(int column, int row) const {
    const Tile wanted{column, row, 0, 0};
    const auto at = std::lower_bound(m_tiles.begin(), m_tiles.end(), wanted, isBefore);
    return at != m_tiles.end() && at->column == column && at->row == row ? &*at : nullptr;
}

void vqMapLayer::clear() {
    m_tiles.clear();
    m_size.reset();
}

tiled::Gid vqMapLayer::getTile(int column, int row) const {
    const Tile* tile = find(column, row);
    return tile ? tile->gid : 0;
}

void vqMapLayer::setTile(int column, int row, tiled::Gid gid, bool force) {
    if (gid == 0 && !force)
        return;
    const Tile fresh{column, row, gid, noZOrder};
    if (Tile* tile = find(column, row))
        tile->gid = gid;
    else
        m_tiles.insert(std::ranges::lower_bound(m_tiles, fresh, isBefore), fresh);
}

int vqMapLayer::getZOrder(int column, int row) const {
    const Tile* tile = find(column, row);
    return tile ? tile->zOrder : noZOrder;
}

void vqMapLayer::setZOrder(int column, int row, int zOrder) {
    if (Tile* tile = find(column, row))
        tile->zOrder = zOrder;
}

// --- nodes ---

void vqMapLayer::addMapLayerTile(Picture* node, std::string_view objectId) {
    const Fixture fixture = objectId == "streetlamp_0" ? Fixture::StreetLamp
                            : objectId == "desk_gogi"  ? Fixture::TableSteam
                            : objectId == "pocha_base" ? Fixture::StallSteam
                                                       : Fixture::None;
    m_placed.push_back({node, nullptr, fixture});
}

void vqMapLayer::removeMapTile(bool removeNodes) {
    const std::vector<Placed> placed = std::move(m_placed);
    m_placed.clear();
    for (const Placed& tile : placed)
        if (removeNodes && tile.node)
            tile.node->leave();
}

void vqMapLayer::setVisible(bool visible) {
    for (const Placed& tile : m_placed) {
        if (tile.node)
            tile.node->setVisible(visible);
        if (tile.effect)
            tile.effect->setVisible(visible);
    }
}

Rect vqMapLayer::area() const {
    std::optional<Rect> all;
    for (const Placed& tile : m_placed)
        if (tile.node)
            all = all ? all->around(tile.node->bounds()) : tile.node->bounds();
    return all.value_or(Rect{});
}

void vqMapLayer::showSelectEffectToLayerTiles() {
    const float seconds = 0.16f * app::timeScale();
    for (const Placed& tile : m_placed) {
        if (!tile.node)
            continue;
        if (tile.node->anchor() == Vec2{}) { // it grows from its middle and stays where it was
            tile.node->setAnchor({0.5f, 0.5f});
            tile.node->setPosition(tile.node->position() + tile.node->bounds().size() * 0.5f);
        }
        tile.node->start(inOrder({easeIn(scaleTo(1.05f, seconds), 2), easeIn(scaleTo(1, seconds), 2)}));
    }
}

void vqMapLayer::setOpen(bool open) {
    m_open = open;
    if (open && m_sky != -1)
        return showWeather();
    if (!open) // nothing burns or cooks there
        std::ranges::for_each(m_placed, dropEffect);
    showDimmed(open ? 1 : closedLevel);
}

void vqMapLayer::showOpening(float progress) {
    m_open = false;
    showDimmed(closedLevel + (1 - closedLevel) * std::clamp(progress, 0.f, 1.f));
}

void vqMapLayer::showDimmed(double level) {
    const Rgb sky = skyTint();
    const Rgb color{uint8_t(level * sky.r), uint8_t(level * sky.g), uint8_t(level * sky.b)};
    for (const Placed& tile : m_placed)
        if (tile.node)
            tile.node->setColor(color);
}

Rgb vqMapLayer::skyTint() const {
    const Rgb now = weatherOf(m_sky == -1 ? WEATHER_MODE_DAYTIME : m_sky).tint, &before = m_dusk.tint;
    const auto mixed = [share = shareOfBefore()](uint8_t a, uint8_t b) { return uint8_t(a + (b - a) * share); };
    return {mixed(now.r, before.r), mixed(now.g, before.g), mixed(now.b, before.b)};
}

// Behind a closed house it gets dark, too.
void vqMapLayer::lightPeople() {
    const Weather weather = weatherOf(m_sky);
    if (weather.light <= 0)
        return;
    const float light = weather.light / 255;
    const vqColorF now = weather.lampsOn && name.starts_with(lampLayer)
                             ? lampLight
                             : vqColorF{weather.tint.r * light, weather.tint.g * light, weather.tint.b * light, 1};
    const auto mixed = [share = shareOfBefore()](float after, float before) {
        return after + (before - after) * share;
    };
    const vqColorF& before = m_dusk.people;
    m_characterColor = {mixed(now.r, before.r), mixed(now.g, before.g), mixed(now.b, before.b), 1};
}

void vqMapLayer::setWeatherMode(int mode, float seconds) {
    if (mode == -1) {
        if (m_open)
            m_weather = -1;
        return;
    }
    mode &= 15;
    mode &= -mode;
    const bool isNew = mode != m_sky || (seconds <= 0 && m_dusk.left > 0);
    if (isNew) {
        m_dusk = {skyTint(), m_characterColor, seconds, m_sky == -1 ? 0 : seconds};
        m_sky = mode;
        lightPeople();
    }
    if (m_open && mode != m_weather)
        showWeather();
    else if (isNew)
        showDimmed(m_open ? 1 : closedLevel);
}

void vqMapLayer::updateWeather(float dt) {
    if (m_dusk.left <= 0)
        return;
    m_dusk.left -= dt;
    lightPeople();
    showDimmed(m_open ? 1 : closedLevel);
}

void vqMapLayer::showWeather() {
    m_weather = m_sky;
    showDimmed(1);
    for (Placed& tile : m_placed)
        if (tile.node)
            showEffect(tile, weatherOf(m_weather).lampsOn);
}

void vqMapLayer::dropEffect(Placed& tile) { takeAway(tile.effect); }

void vqMapLayer::showEffect(Placed& tile, bool lampsOn) {
    dropEffect(tile);
    if (tile.fixture == Fixture::StreetLamp && lampsOn) {
        tile.effect = tile.node->add(Picture::load("ui/LightGlow.png"));
        tile.effect->setPosition({68, 218});
    } else if (tile.fixture == Fixture::TableSteam || tile.fixture == Fixture::StallSteam) {
        const bool isTable = tile.fixture == Fixture::TableSteam;
        Skeleton* steam = tile.node->add(Skeleton::load("Fog.json", "BG_FX.atlas"));
        steam->play("Fog", true);
        steam->setPosition(isTable ? Vec2{94, 154} : Vec2{254, 160});
        steam->setScale(isTable ? 1.2f : 1.5f);
        tile.effect = steam;
    }
    if (tile.effect)
        tile.effect->setVisible(tile.node->visible());
}
