// Inside of the layer: textures by their names, and the way of their pixels to the renderer. A picture gets there only
// in the sizes in which it is drawn (whole, halved, halved again), and files are decoded side by side on other threads.
#pragma once
#include "canvas/pages.h"
#include "canvas/picture.h"
#include "canvas/pixels.h"

namespace canvas {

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
    enum class Need { Now, Later };
    void order(const Texture&, int halvings, Need); // returns at once
    void receive();                                 // some of what has been decoded goes to the renderer
    // Waits for the copy, unless a similar one is there and may stand in for a frame or two.
    enum class StandIn { Allowed, Never };
    Place place(const Texture&, int halvings, StandIn);
    void refill(Texture&, std::span<const uint32_t> rgba); // of what changes all the time: it has no smaller copies
    const Page& pageAt(int index) const { return m_pages[index]; }
    void forgetPages(); // the renderer is gone

private:
    struct Order;
    std::span<Place> placesOf(const Texture&); // by halvings
    Order* orderOf(const Texture&, int halvings) const;
    void receive(size_t mostPixels);
    void put(const Texture&, int halvings, const TextureCopy&);

    std::unordered_map<std::string, Ptr<Texture>> m_byName; // null: known to be missing
    std::vector<std::shared_ptr<Order>> m_orders;
    Pages m_pages;
    Ptr<Texture> m_white;
    unsigned m_generation = 1;  // every place from another one is void
    unsigned m_searchOrder = 0; // in which the names were looked up
};
}
