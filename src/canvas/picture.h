// Pictures from files, and what is cut, stretched, filled or clipped out of them.
#pragma once
#include "canvas/node.h"

namespace canvas {

class Texture : public Counted { // owned by the cache and by the pictures that show it
public:
    ~Texture() override;
    const std::string& name() const { return m_name; }
    Vec2 size() const { return m_size; } // in pixels

private:
    friend class TextureStore;
    friend Ptr<Texture> build<Texture>();
    Texture() = default;
    std::string m_name, m_path;
    Vec2 m_size;
    struct Place {
        int page = -1;
        Rect pixels;
    };
    std::vector<Place> m_places; // on the renderer's pages, once drawn: the picture, its half, its quarter
    unsigned m_generation = 0;
    std::vector<uint32_t> m_pixels; // premultiplied; only of textures made from memory
};

namespace textures {
Ptr<Texture> get(Name file); // null when it is missing or broken: one log line, the first time
Ptr<Texture> make(Name name, int w, int h, std::span<const uint32_t> rgba); // from memory: red in the lowest byte
const Texture& white();
void preload(Name file); // decoded and sent to the renderer now instead of at the first drawing
void drop(Name file);
void dropUnused();
}

class Picture : public Node { // anchor (0.5, 0.5); setSize() stretches it
public:
    Picture();
    static Ptr<Picture> load(Name file);             // never null: a placeholder when it is missing
    static Ptr<Picture> find(Name file);             // null when it is missing
    static Ptr<Picture> cut(Name file, Rect pixels); // y counts from the top; never null
    static Ptr<Picture> cut(Ptr<Texture>, Rect pixels);

    const Ptr<Texture>& texture() const { return m_texture; }
    Rect pixels() const { return m_pixels; }
    void show(Ptr<Texture>, Rect pixels);                      // takes the new natural size
    void showOrPlaceholder(Ptr<Texture>, Rect pixels);         // the same; the texture may be missing
    void setFlip(bool x, bool y) { m_flipX = x, m_flipY = y; } // only the picture: children and anchor stay
    bool flipX() const { return m_flipX; }
    bool flipY() const { return m_flipY; }

protected:
    void paint(Painter&) override;

private:
    Ptr<Texture> m_texture;
    Rect m_pixels;
    bool m_flipX = false, m_flipY = false;
};

class NineSlice : public Node { // anchor (0.5, 0.5)
public:
    NineSlice();
    // `pixels` is the used part of the file, `inner` the part of it that stretches, both from the top left.
    static Ptr<NineSlice> find(Name file, Rect pixels, Rect inner);  // null when the file is missing
    static Ptr<NineSlice> of(Ptr<Texture>, Rect pixels, Rect inner); // null of null
    void setInner(Rect inner) { m_inner = inner; }
    void setFlip(bool x, bool y) { m_flipX = x, m_flipY = y; }

protected:
    void paint(Painter&) override;

private:
    Ptr<Texture> m_texture;
    Rect m_pixels, m_inner;
    bool m_flipX = false, m_flipY = false;
};

class Gauge : public Node { // anchor (0.5, 0.5), as large as its picture
public:
    Gauge();
    // Grows from the point `from` (0..1 of the picture) along the axes where `grow` is 1.
    static Ptr<Gauge> bar(Ptr<Picture>, Vec2 from, Vec2 grow);
    static Ptr<Gauge> ring(Ptr<Picture>); // from twelve o'clock, clockwise
    void setPercent(float percent);       // clamped to 0..100
    float percent() const { return m_percent; }

protected:
    void paint(Painter&) override;

private:
    Ptr<Picture> m_picture;
    Vec2 m_from, m_grow;
    bool m_ring = false;
    float m_percent = 0;
};

class ClipBox : public Node { // cuts its children at a rectangle of its own space
public:
    void setRegion(Rect region);
    Rect region() const { return m_region; }

protected:
    void open(Painter&) override;
    void close(Painter&) override;

private:
    Rect m_region;
};

class HoleLayer : public ColorLayer { // covers all but the places where a picture is not transparent
public:
    void setHole(Ptr<Picture>);

protected:
    void paint(Painter&) override;

private:
    Ptr<Picture> m_hole;
};

class RippleNode : public Node { // everything below it sways like water
public:
    void ripple(Vec2 centre, float seconds); // in its own space
    void calm();
    void update(float dt) override;

protected:
    void open(Painter&) override;
    void close(Painter&) override;

private:
    Vec2 m_centre;
    float m_seconds = 0, m_age = 0;
};
}
