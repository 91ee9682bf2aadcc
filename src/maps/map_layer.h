// One tile layer of a map: its tiles, and what stands on the screen for them.
#pragma once
#include "canvas/picture.h"
#include "engine/types.h"
#include "tiled/map.h"

enum WeatherMode {
    WEATHER_MODE_MORNING = 1,
    WEATHER_MODE_DAYTIME = 2,
    WEATHER_MODE_EVENING = 4,
    WEATHER_MODE_NIGHT = 8
};
int getCurrentWeatherMode(int gameHour); // 0: no such hour

class vqMapLayer {
public:
    struct Tile {
        int column = 0, row = 0;
        tiled::Gid gid = 0;
        int zOrder = 0;
    };
    static constexpr int noZOrder = 10000; // of a cell without a tile

    std::string name, decoTag; // the tag: of the decoration that the layer was loaded for
    std::string tilesFrom;     // the layer of the file whose tiles came last
    int decoSetId = -1;
    int layerIndex = -1; // later layers stand in front
    bool visible = true; // as written in the file; nothing hides for it
    bool ignoreZOrder = false;

    void init(int width, int height) { m_size = {width, height}; } // in tiles; those that it has stay
    bool isInited() const { return m_size.has_value(); }           // spare
    void clear();                                                  // of its tiles and its size; what is shown stays

    tiled::Gid getTile(int column, int row) const;                 // 0: none
    void setTile(int column, int row, tiled::Gid gid, bool force); // spare; 0 only by force, and then the z-order stays
    int getZOrder(int column, int row) const;
    void setZOrder(int column, int row, int zOrder);                       // spare; of a tile that is there
    std::span<const Tile> getTilesMap() const { return m_tiles; }          // column by column
    void putTiles(std::vector<Tile> tiles) { m_tiles = std::move(tiles); } // column by column; the old ones go

    // --- what is shown. The nodes belong to the scene and may be gone. ---
    void setGameLayer(canvas::Node* node) { m_gameLayer = node; }
    canvas::Node* getGameLayer() const { return m_gameLayer.get(); }
    void addMapLayerTile(canvas::Picture* node, std::string_view objectId);
    void removeMapTile(bool removeNodes);
    canvas::Rect area() const;           // that its pictures cover, on the map
    void showSelectEffectToLayerTiles(); // they jump a little
    void setVisible(bool visible);

    void setOpen(bool open);          // a closed building is dark, an open one shows the weather
    void showOpening(float progress); // of a closed one: from its look (0) to that of an open one (1)
    bool isOpen() const { return m_open; }
    // The lowest bit counts. A closed layer only gets darker with it, and lights no lamp; -1 lets the next mode apply
    // even when it is the same. With `seconds` the light changes little by little, as updateWeather passes them;
    // without, also a change that is under way ends.
    void setWeatherMode(int mode, float seconds = 0);
    void updateWeather(float dt);
    int getWeatherMode() const { return m_weather; }                                // spare
    const vqColorF& getThisLayerCharacterColor() const { return m_characterColor; } // of people who stand on it

    // What the sheet of decorations says. `except`: all others.
    std::string getDecoLayerId() const;
    void setWeatherModeByLayerId(int mode, std::string_view layerId, bool except, float seconds = 0);
    void setWeatherModeByLayerType(int mode, int typeBits, bool except, float seconds = 0);

private:
    enum class Fixture { None, StreetLamp, TableSteam, StallSteam }; // what a tile shows besides its picture
    struct Placed {
        canvas::Weak<canvas::Picture> node;
        canvas::Weak<canvas::Node> effect;
        Fixture fixture;
    };
    const Tile* find(int column, int row) const;
    Tile* find(int column, int row) { return const_cast<Tile*>(std::as_const(*this).find(column, row)); }
    struct Dusk { // from one weather to the next
        canvas::Rgb tint;
        vqColorF people; // both as it begins
        float seconds = 0, left = 0;
    };
    float shareOfBefore() const { return m_dusk.left > 0 ? m_dusk.left / m_dusk.seconds : 0; }
    canvas::Rgb skyTint() const;
    void lightPeople();
    void showWeather();
    void showDimmed(double level);
    static void showEffect(Placed&, bool lampsOn);
    static void dropEffect(Placed&);

    std::optional<CVector2<int>> m_size;
    std::vector<Tile> m_tiles; // sorted
    std::vector<Placed> m_placed;
    canvas::Weak<canvas::Node> m_gameLayer;
    int m_weather = -1; // that it shows
    int m_sky = -1;     // the last one that it was told, also while it was closed
    Dusk m_dusk;
    vqColorF m_characterColor{1, 1, 1, 1};
    bool m_open = true;
};
