// Inside of the layer: textures by their names, and the way of their pixels to the renderer. A picture gets there only
// in the sizes in which it is drawn (whole, halved, halved again), and files are decoded side by side on other threads.
#pragma once
#include "canvas/pages.h"
#include "canvas/paint.h"
#include "canvas/picture.h"
#include "canvas/pixels.h"

namespace canvas {

// The size on the screen of the quad that shrinks least, as a share of what it covers of the texture.
float shrink(const Affine& place, const Texture&, std::span<const Vertex> corners);

class TextureStore {
public:
    using Place = Texture::Place;
    static TextureStore& the();
    Ptr<Texture> get(Name file);
    Ptr<Texture> make(Name name, Pixels pixels); // premultiplied already
    const Texture& white();
    void drop(Name file);
    void dropUnused();
    void forget(Texture&); // in its destructor

    // Drawn at `shrink` of its size, this copy stays sharp without sparkling.
    static int halvingsFor(const Texture&, float shrink);

    // The rest only while the renderer runs.
    enum class Need { Now, Later, Surely };         // the last is later too, and keeps its room until it has been drawn
    void order(const Texture&, int halvings, Need); // returns at once
    void receive(); // once a frame: some of what has been decoded goes to the renderer, and old copies make room
    bool isDecoding() const; // something that was needed now, or would have been if nothing had covered it
    // Waits for the copy, unless a similar one is there and may stand in for a frame or two.
    enum class StandIn { Allowed, Never };
    Place place(const Texture&, int halvings, StandIn);
    void refill(Texture&, std::span<const uint32_t> rgba); // of what changes all the time: it has no smaller copies
    const Page& pageAt(int index) const { return m_pages[index]; }
    void forgetPages(); // the renderer is gone

    // Beyond so many pixels, the copies of files that were drawn longest ago leave the pages.
    size_t budget = 34 << 20;
    size_t pixelsOfFiles() const { return m_pixelsOfFiles; } // spare

private:
    struct Order;
    std::span<Place> placesOf(const Texture&); // by halvings
    Order* orderOf(const Texture&, int halvings) const;
    void receive(size_t mostPixels);
    void put(const Texture&, int halvings, const TextureCopy&);
    void remove(const Texture&, int halvings);
    void keepBudget();

    std::unordered_map<std::string, Ptr<Texture>> m_byName; // null: known to be missing
    std::vector<std::shared_ptr<Order>> m_orders;
    Pages m_pages;
    std::map<std::pair<const Texture*, int>, unsigned> m_drawnIn; // the last frame of each copy of a file, by halvings
    unsigned m_frame = 0;
    size_t m_pixelsOfFiles = 0;
    Ptr<Texture> m_white;
    unsigned m_generation = 1;  // every place from another one is void
    unsigned m_searchOrder = 0; // in which the names were looked up
};
}
