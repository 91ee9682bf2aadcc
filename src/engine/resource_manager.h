// What the resource lists of the pack define, by id: sprites, fonts and sounds.
#pragma once
#include "engine/singleton.h"
#include "engine/types.h"

namespace tinyxml2 {
class XMLElement;
}

struct vqFontData {
    std::string id, name, clone;
    int size = -1;
    CVector2<float> scale{1, 1};
};

struct vqSoundData {
    std::string id, path, type;
};

struct vqResourceSpriteData { // a part of a texture
    std::string texturename, blend;
    int sx = 0, sy = 0;   // its top left corner
    int sw = -1, sh = -1; // -1: as large as the texture
    int cx = 0, cy = 0;   // the pixel that is its anchor, from the top left; -1: the middle, -2: the far edge
    bool flip_lr = false, flip_ud = false;
    CVector2<float> scale{1, 1};
    float rotate = 0; // radians
    bool forTile = false;
};

struct vqAniData { // one picture of an animation
    std::string sprite;
    float frame = 0; // when it starts, in seconds
    CVector2<float> scale{1, 1}, pos;
    float rotate = 0, alpha = 1;
    bool center = false;
};

struct vqResourceAniSpriteData {
    float start = 0, end = 0;
    bool isloop = false;
    int framesize = -1, fps = -1; // from a framesize of 1 on, the frames' times come from their sequence
    int firstRepeated = 0, lastRepeated = 0;
    std::vector<vqAniData> frames;
};

struct vqResourceSpriteListData { // shows one of its sprites, by the name of a state
    struct Entry {
        std::string id, sprite;
    };
    std::string defaultState;
    std::vector<Entry> entries;
};

struct vqResourceSpriteFrameData { // shows all of its sprites
    struct Part {
        std::string id;
        CVector2<float> pos, scale{1, 1};
        float alpha = 1; // only kept
    };
    int main = 0;                // the part that answers for the whole
    CVector2<float> scale{1, 1}; // only kept
    std::vector<Part> parts;
};

struct vqResourceSpriteDataFrame {
    std::string id;
    vqRect<float> collision = noRect;
    std::array<vqRect<float>, 3> rects{noRect, noRect, noRect};
    std::variant<vqResourceSpriteData, vqResourceAniSpriteData, vqResourceSpriteListData, vqResourceSpriteFrameData>
        what;
};

class vqResourceManager : public vqSingleton<vqResourceManager> {
public:
    using Progress = std::function<void(const std::string& file, int index, int count)>; // before each entry

    void setRootPath(std::string path) { m_rootPath = std::move(path); } // spare; before names that are not plain
    void setFontScale(float scale) { m_fontScale = scale; }              // spare
    float getFontScale() const { return m_fontScale; }                   // spare
    static void setSoundExtension(const std::string& extension);         // spare

    // A list that was read before is skipped unless forced; that and a broken one answer false.
    bool loadResourceFile(const std::string& file, bool preload = false, bool plainNames = true, bool force = false,
                          const Progress& progress = {});

    const vqResourceSpriteDataFrame* getSpriteData(std::string_view id) const;
    const vqFontData* getFontData(std::string_view id) const;   // spare
    const vqSoundData& getSoundData(std::string_view id) const; // spare; an empty one for an unknown id
    void clearSpriteDataMap() { m_sprites.clear(); }            // spare

private:
    using Element = tinyxml2::XMLElement;
    void read(const Element*);
    void loadFont(const Element*);
    void loadSound(const Element*);
    void keepSprite(const Element*, decltype(vqResourceSpriteDataFrame::what));
    vqResourceSpriteData loadSprite(const Element*) const;
    std::string nameOf(const std::string& name) const { return m_plainNames ? name : m_rootPath + "/" + name; }

    std::map<std::string, vqFontData, std::less<>> m_fonts;
    std::map<std::string, vqSoundData, std::less<>> m_sounds;
    std::map<std::string, vqResourceSpriteDataFrame, std::less<>> m_sprites;
    std::vector<std::string> m_files;
    std::string m_rootPath;
    float m_fontScale = 1;
    bool m_preload = false, m_plainNames = false, m_forTile = false;
};

inline std::string WAV_EXTENSION = ".wav";
