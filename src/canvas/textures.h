// Inside of the layer: where the pixels of textures stand. Small pictures and glyphs share pages, so that a whole
// screen needs only a few draw calls.
#pragma once
#include "canvas/picture.h"

namespace canvas {

struct Page {
    unsigned texture = 0; // the renderer's name for it
    int w = 0, h = 0;
    bool shared = false;
    int uses = 0;                // textures that stand on it
    int x = 0, y = 0, shelf = 0; // the next free place, and the height of the row it is in
};

// One decoded picture: premultiplied, red in the lowest byte.
struct Pixels {
    int w = 0, h = 0;
    std::vector<uint32_t> rgba;
};
std::optional<Pixels> decodePicture(std::string_view bytes, std::string& reason);
std::optional<Vec2> pictureSize(std::string_view bytes);
bool encodePicture(const std::string& path, int w, int h, const uint32_t* rgba); // rows from the top
void premultiply(std::span<uint32_t> rgba);

class TextureStore {
public:
    static TextureStore& the();
    Ptr<Texture> get(Name file);
    Ptr<Texture> make(Name name, Pixels pixels); // premultiplied already
    void drop(Name file);
    void dropUnused();
    void forget(Texture&); // in its destructor

    // Only while the renderer runs: where the texture stands; it is sent there at first use. Drawn at `shrink` of its
    // size, it is taken from the copy that stays sharp without sparkling.
    const Texture::Place& place(const Texture&, float shrink);
    void refill(Texture&, std::span<const uint32_t> rgba); // of what changes all the time: it has no smaller copies
    const Page& pageAt(int index) const { return m_pages[size_t(index)]; }
    void forgetPages(); // the renderer is gone

    const Texture& white();

    // Every shared page has a white corner, so that plain colours never end a batch.
    static constexpr Vec2 whiteCorner{3, 3};

private:
    using Place = Texture::Place;
    void leave(const Place&);
    std::optional<Pixels> pixelsOf(const Texture&) const;
    Place put(const Pixels&);
    Place putShared(const Pixels&);
    Place putAlone(const Pixels&);
    int newPage(int w, int h, bool shared);

    std::unordered_map<std::string, Ptr<Texture>> m_byName; // null: known to be missing
    std::vector<Page> m_pages;
    Ptr<Texture> m_white;
    unsigned m_generation = 1;  // every place from another one is void
    unsigned m_searchOrder = 0; // in which the names were looked up
};
}
