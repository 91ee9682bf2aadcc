// The tree: place, order, time and listeners of everything that is shown.
#pragma once
#include "canvas/geometry.h"
#include "canvas/ref.h"
#include "canvas/touch.h"

namespace canvas {

class Motion;
class Painter;
struct Running; // the motions of one node, in machine.h

enum class Shade : uint16_t { None }; // a fragment program, see paint.h

// Ends with its node, or when stopped. A copy means the same timer.
class Timer {
public:
    Timer() = default;
    void stop();
    explicit operator bool() const; // still running

private:
    friend class Node;
    explicit Timer(unsigned id)
        : m_id(id) {}
    unsigned m_id = 0;
};

class Node : public Counted {
public:
    Node();
    ~Node() override;

    // Takes the child in and answers it; one with another parent moves over. Null: one log line.
    template<class T> T* add(Ptr<T> child) {
        T* raw = child.get();
        addNode(Ptr<Node>(std::move(child)), std::nullopt);
        return raw;
    }
    template<class T> T* add(Ptr<T> child, int z) {
        T* raw = child.get();
        addNode(Ptr<Node>(std::move(child)), z);
        return raw;
    }
    // Out of the parent. Its own motions and timers end, those below it wait. Override for farewell duties.
    virtual void leave();
    void clear();                                                      // drops all children, without their leave()
    Node* parent(int up = 1) const;                                    // parent(2) is the grandparent
    std::span<const Ptr<Node>> children() const { return m_children; } // in drawing order; gone with the next change
    int z() const { return m_z; } // below 0: drawn behind the parent's own picture. Equal: order of adding
    void setZ(int z);
    void drawLast(bool on) { m_drawLast = on; } // spare; above everything else on the screen

    // The position is where the anchor goes; of layers it is where the lower left corner goes, and the anchor is only
    // the pivot of scale and angle. A child counts from the lower left corner of its parent's box.
    Vec2 position() const { return m_position; }
    void setPosition(Vec2 p);
    Scale scale() const { return m_scale; }
    virtual void setScale(Scale s);
    float angle() const { return m_angle; }
    virtual void setAngle(float clockwise);
    Vec2 skew() const { return m_skew; } // spare
    virtual void setSkew(Vec2 degrees);
    Vec2 anchor() const { return m_anchor; }
    virtual void setAnchor(Vec2 share);
    Vec2 size() const { return m_size; }
    virtual void setSize(Vec2 size);

    // None of these reaches the children, but for hiding.
    bool visible() const { return m_visible; } // its own flag; see shown()
    virtual void setVisible(bool on) { m_visible = on; }
    bool shown() const; // visible, and all above it too
    uint8_t opacity() const { return m_opacity; }
    virtual void setOpacity(uint8_t o) { m_opacity = o; }
    Rgb color() const { return m_color; }
    virtual void setColor(Rgb c) { m_color = c; }
    Shade shade() const { return m_shade; }
    virtual void setShade(Shade s) { m_shade = s; }

    virtual Rect bounds() const; // in the parent's space, after scale and angle
    Vec2 toWorld(Vec2 own) const;
    Vec2 toLocal(Vec2 world) const;
    const Affine& placement() const; // own space to the parent's
    Affine worldPlacement() const;

    void updateEachStep(bool on = true);
    virtual void update(float dt) { (void)dt; } // only when switched on, and while running
    Timer every(float seconds, Task);           // the first call comes after `seconds`
    Timer after(float seconds, Task);
    void start(const Motion&);                 // beside those that run already
    void stopMotions();                        // without their last calls
    void setPaused(bool on) { m_paused = on; } // own motions, updates and timers
    bool paused() const { return m_paused; }
    bool running() const { return m_running; } // in the scene that runs

    // Registering is fine before the node is added; listeners answer only while it is running.
    void listen(Finger);
    void listen(Fingers);
    void listen(Wheel);
    void listen(KeyUp);
    void ignoreInput(); // drops all listeners

    void drawTree(Painter&, const Affine& parentWorld, bool parentMoved);

protected:
    virtual void paint(Painter&) {}                                 // in own coordinates
    virtual void entered() {}                                       // the node is part of the running scene from now on
    virtual void exited() {}                                        // not any more; also for scenes that are replaced
    virtual Rect ink() const { return {0, 0, m_size.x, m_size.y}; } // all that paint() can touch, for culling
    Rgba tint() const { return {m_color, uint8_t(m_opacity * m_fade / 255)}; }
    void placeChanged() { m_placeDirty = true; } // also when ink() changed
    // Around the drawing of the node and all below it; only called where m_wraps is set.
    virtual void open(Painter&) {}
    virtual void close(Painter&) {}
    bool m_wraps = false;
    bool m_cornerPlaced = false; // layers

private:
    friend class Machine; // steps, input and scene change
    friend class Button;
    friend struct Running;

    void addNode(Ptr<Node> child, std::optional<int> z);
    size_t indexOf(const Node* child) const;
    size_t insertionPlace(int z, uint32_t order) const;
    Ptr<Node> take(Node* child);
    void setRunning(bool on);

    // What drawing reads of every node on its way stands first.
    bool m_visible = true, m_running = false, m_paused = false, m_drawLast = false;
    mutable bool m_placeDirty = true;
    uint8_t m_opacity = 255;
    uint8_t m_fade = 255; // a button's opacity, shared with its faces
    Rgb m_color;
    Shade m_shade = Shade::None;
    int m_z = 0;
    uint32_t m_order = 0;
    std::vector<Ptr<Node>> m_children;
    Rect m_reach; // ink() in the window
    Affine m_world;
    mutable Affine m_place;
    Vec2 m_position, m_size, m_anchor, m_skew;
    Scale m_scale = 1;
    float m_angle = 0;
    Node* m_parent = nullptr;
    int m_updateSlot = -1;
    bool m_hasTimers = false;
    std::unique_ptr<Running> m_motions;
    struct Listeners;
    std::unique_ptr<Listeners> m_listeners;
};

class Layer : public Node { // as large as the window
public:
    Layer();
};

class ColorLayer : public Layer {
public:
    bool init(Rgb color = {}, uint8_t opacity = 0);

protected:
    void paint(Painter&) override;
};

class Scene : public Layer {};

// Takes a remembered node out of the tree, if it is still there, and forgets it.
template<class T> void takeAway(Weak<T>& node) {
    if (T* shown = std::exchange(node, nullptr).get())
        shown->leave();
}
}
