// Inside of the layer: what a skeleton file and its atlas say, once for all figures made from them.
#pragma once
#include "canvas/geometry.h"

namespace canvas {

struct SkeletonData {
    struct Bone {
        int parent; // stands before its children; -1 for the first
        Vec2 at;
        float turn; // degrees clockwise
        Vec2 size;
    };
    struct Slot { // in drawing order
        std::string name;
        int bone;
        int part; // that it shows at first; -1 for nothing
        std::array<float, 4> color;
    };
    struct Part { // one thing that a slot can show
        std::string name;
        int slot;
        Rect reach; // of its pictures in all skins
    };
    struct Piece { // a part in one skin
        Rect box;  // in the bone's space
        Rect from; // 0..1 over the texture, y down; empty: nothing to see
    };
    enum class What : uint8_t { Turn, X, Y, Wide, Tall, Red, Green, Blue, Alpha, End };
    struct Key { // from here on: value + t*(b + t*(c + t*d)), t in seconds since the key
        float time, value, b, c, d;
    };
    struct Curve { // places and turns are added to those of the bone, all others are factors
        What what;
        int target;
        std::vector<Key> keys;
    };
    struct Change {
        float time;
        int part;
    };
    struct Switch {
        int slot;
        std::vector<Change> changes;
    };
    struct Order {
        float time;
        std::vector<uint16_t> slots;
    };
    struct State {
        std::string name;
        float length;
        std::vector<Curve> curves;
        std::vector<Switch> switches;
        std::vector<Order> orders;
        mutable std::optional<Rect> reach; // see reachOf()
    };

    std::string file; // empty: it could not be read
    Vec2 size;        // what buttons and cards count with
    std::vector<Bone> bones;
    std::vector<Slot> slots;
    std::vector<Part> parts;
    std::vector<std::string> skins;
    std::vector<Piece> pieces; // of the first skin, then of the next ...
    std::vector<State> states; // the first has no name: the figure at rest
    std::string picture;       // of the atlas

    const State* state(Name name) const;
    Rect reachOf(const State&) const; // of everything that it draws from start to end; worked out when first asked for
    const Piece& piece(size_t skin, int part) const { return pieces[skin * parts.size() + size_t(part)]; }
};

// The same data for the same two files. An empty one when something is missing or broken: one log line.
std::shared_ptr<const SkeletonData> skeletonData(Name file, Name atlas);
std::shared_ptr<const SkeletonData> emptySkeleton();

// A figure at one moment. One is enough for all, since nothing of it is needed after the drawing.
struct SkeletonPose {
    struct Shown {
        int part = -1;
        std::array<float, 4> color{};
    };
    std::vector<Affine> bones; // to the figure's space
    std::vector<Shown> slots;
    std::span<const uint16_t> order; // empty: as the slots stand

    void take(const SkeletonData&, const SkeletonData::State&, float time);
    size_t slotAt(size_t place) const { return order.empty() ? place : order[place]; }

private:
    std::vector<SkeletonData::Bone> m_own;
};
}
