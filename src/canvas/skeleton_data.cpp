/*
 * Turns the bytes of a figure and the text of its atlas into data that the nodes share. The parts
 * of the file build on each other: bones, slots, parts, skins with their pieces, then states, and
 * each index is checked against what was read before it. Whatever is wrong throws, and
 * skeletonData() alone catches it, reports it and hands out an empty figure instead. Finished
 * figures stay in a table for good; only the reach of a state is worked out later, when first
 * asked for.
 */
#include "canvas/skeleton_data.h"
#include "canvas/files.h"
#include "canvas/log.h"
#include <sstream>

namespace canvas {
namespace {

// Moves nothing. Every figure gets a copy as its first state, so states is never empty and front()
// may be used unasked.
const SkeletonData::State atRest{"", 1, {}, {}, {}, {}};

// Reads what pack/builder/figures/binary.py wrote. What is cut, or points to what isn't there, throws.
class Reader {
public:
    explicit Reader(std::string_view bytes)
        : m_bytes(bytes) {}

    template<class T> T raw() {
        // m_at never passes the end, so the subtraction can't wrap; a sum with a large length
        // might.
        if (m_bytes.size() - m_at < sizeof(T))
            fail();
        T value;
        // Copied, since a number may begin at any byte and a cast pointer would need it aligned.
        std::memcpy(&value, m_bytes.data() + m_at, sizeof(T));
        m_at += sizeof(T);
        return value;
    }
    float real() {
        const float value = raw<float>();
        // Written with a not, so that NaN fails too: each comparison with it is false.
        if (!(std::abs(value) < 1e6f))
            fail();
        return value;
    }
    // x is read in a statement of its own before y; the order of reading is the order in the file.
    Vec2 pair() {
        const float x = real();
        return {x, real()};
    }
    Rect box() {
        const Vec2 corner = pair(), size = pair();
        return {corner.x, corner.y, size.x, size.y};
    }
    std::string text() {
        const size_t length = raw<uint8_t>();
        if (m_bytes.size() - m_at < length)
            fail();
        m_at += length;
        return std::string(m_bytes.substr(m_at - length, length));
    }
    // With 3 bones 0 to 2 pass; later code uses these numbers as indices without asking again.
    int index(size_t below) {
        const size_t value = raw<uint16_t>();
        if (value >= below)
            fail();
        return int(value);
    }
    int indexOrNone(size_t below) { // -1 for none
        const int value = raw<int16_t>();
        if (value < -1 || value >= int(below))
            fail();
        return value;
    }
    // Every entry takes a byte at least, so a false number never asks for much memory.
    template<class T> std::vector<T> list(auto&& read) {
        const size_t count = raw<uint16_t>();
        if (count > m_bytes.size() - m_at)
            fail();
        std::vector<T> all;
        all.reserve(count);
        for (size_t i = 0; i < count; ++i)
            all.push_back(read());
        return all;
    }
    // A list whose entries begin at rising times.
    template<class T> std::vector<T> timed(auto&& read) {
        std::vector<T> all = list<T>(read);
        // Never empty, so there is always a first entry. Two entries may have the same time.
        if (all.empty() ||
            !std::is_sorted(all.begin(), all.end(), [](const T& a, const T& b) { return a.time < b.time; }))
            fail();
        return all;
    }
    [[noreturn]] void fail() const { throw std::runtime_error("broken at byte " + std::to_string(m_at)); }
    bool atEnd() const { return m_at == m_bytes.size(); }

private:
    std::string_view m_bytes;
    size_t m_at = 0;
};

struct Atlas {
    std::string picture;
    std::unordered_map<std::string, Rect> parts; // 0..1 over the picture
};

// The text holds the picture's name and size, then a name and four numbers in pixels for each
// part. Names can't contain spaces, since those separate the words.
Atlas readAtlas(Name file) {
    const auto bytes = files::read(file);
    if (!bytes)
        throw std::runtime_error("its atlas " + std::string(file) + " is missing");
    std::istringstream text(*bytes);
    Atlas atlas;
    float w = 0, h = 0;
    text >> atlas.picture >> w >> h;
    std::string name;
    Rect r;
    while (text >> name >> r.x >> r.y >> r.w >> r.h)
        atlas.parts[name] = {r.x / w, r.y / h, r.w / w, r.h / h};
    // A word where a number belongs stops the loop before the end of the text. A size of 0 has
    // spoiled the divisions above, but then the atlas is thrown away here.
    if (!(w >= 1 && h >= 1) || !text.eof())
        throw std::runtime_error("its atlas " + std::string(file) + " is broken");
    const size_t folder = file.rfind('/') + 1; // 0 without one
    // The picture is looked for next to the atlas: figures/a.atlas with a.png gives figures/a.png.
    const std::string beside = std::string(file.substr(0, folder)) + atlas.picture;
    const std::string path = files::fullPath(beside); // so that two names of one file are one texture
    atlas.picture = path.empty() ? beside : path;
    return atlas;
}

SkeletonData::State readState(Reader& in, const SkeletonData& data) {
    SkeletonData::State state;
    state.name = in.text();
    state.length = in.real();
    // Must be above 0: a looping track takes its time modulo this length.
    if (state.length <= 0)
        in.fail();
    state.curves = in.list<SkeletonData::Curve>([&] {
        const auto what = SkeletonData::What(in.raw<uint8_t>());
        if (what >= SkeletonData::What::End)
            in.fail();
        // From Red on a curve changes the colour of a slot, before that a bone, so the target is
        // checked against the list it belongs to.
        const int target = in.index(what >= SkeletonData::What::Red ? data.slots.size() : data.bones.size());
        return SkeletonData::Curve{what, target, in.timed<SkeletonData::Key>([&] {
                                       const Vec2 start = in.pair(), rise = in.pair();
                                       return SkeletonData::Key{start.x, start.y, rise.x, rise.y, in.real()};
                                   })};
    });
    state.switches = in.list<SkeletonData::Switch>([&] {
        const int slot = in.index(data.slots.size());
        return SkeletonData::Switch{slot, in.timed<SkeletonData::Change>([&] {
                                        const float time = in.real();
                                        return SkeletonData::Change{time, in.indexOrNone(data.parts.size())};
                                    })};
    });
    state.orders = in.list<SkeletonData::Order>([&] {
        const float time = in.real();
        return SkeletonData::Order{time, in.list<uint16_t>([&] { return uint16_t(in.index(data.slots.size())); })};
    });
    // Each order must have a place for every slot, as drawing goes through as many places as there
    // are slots.
    for (const SkeletonData::Order& order : state.orders)
        if (order.slots.size() != data.slots.size())
            in.fail();
    return state;
}

SkeletonData read(std::string_view bytes, const Atlas& atlas) {
    Reader in(bytes);
    // The letters F, I, G, 1 in the file read as this number when the lowest byte comes first.
    if (in.raw<uint32_t>() != 0x31474946) // "FIG1"
        throw std::runtime_error("it is no skeleton");
    SkeletonData data;
    data.size = in.pair();
    // The bound is the bone's own index, so a parent comes before its children: the first bone can
    // only have -1, the third -1, 0 or 1. This rules out circles. The count lives in the lambda
    // and rises with each entry.
    data.bones = in.list<SkeletonData::Bone>([&, count = size_t(0)]() mutable {
        const int parent = in.indexOrNone(count++);
        const Vec2 at = in.pair();
        const float turn = in.real();
        return SkeletonData::Bone{parent, at, turn, in.pair()};
    });
    std::vector<int> firstParts; // they come after the slots
    data.slots = in.list<SkeletonData::Slot>([&] {
        SkeletonData::Slot slot{in.text(), in.index(data.bones.size()), -1, {}};
        // The number of parts isn't known yet, so this bound is only a loose one; the real check
        // follows once the parts are read.
        firstParts.push_back(in.indexOrNone(0x7FFF));
        for (float& channel : slot.color)
            channel = float(in.raw<uint8_t>()) / 255;
        return slot;
    });
    data.parts = in.list<SkeletonData::Part>([&] {
        std::string name = in.text();
        return SkeletonData::Part{std::move(name), in.index(data.slots.size()), {}};
    });
    // -1 passes and means that the slot starts without a part.
    for (size_t i = 0; i < data.slots.size(); ++i)
        if ((data.slots[i].part = firstParts[i]) >= int(data.parts.size()))
            in.fail();
    data.skins = in.list<std::string>([&] { return in.text(); });
    // A figure without skins still has one round of pieces, which counts as skin 0.
    for (size_t skin = 0; skin < std::max<size_t>(1, data.skins.size()); ++skin)
        for (SkeletonData::Part& part : data.parts) {
            SkeletonData::Piece piece;
            // An empty name means that this skin lacks the part. The empty piece is stored all the
            // same, so that each skin has as many pieces as there are parts.
            if (const std::string name = in.text(); !name.empty()) {
                piece.box = in.box();
                const auto from = atlas.parts.find(name);
                if (from == atlas.parts.end())
                    throw std::runtime_error("its atlas has no " + name);
                piece.from = from->second;
                // Grows over all skins, so that the reach of a state needs no skin.
                part.reach = part.reach.w > 0 ? part.reach.around(piece.box) : piece.box;
            }
            data.pieces.push_back(piece);
        }
    data.states = in.list<SkeletonData::State>([&] { return readState(in, data); });
    // Put in front only after reading, so the states of the file begin at 1.
    data.states.insert(data.states.begin(), atRest);
    // Bytes left over mean that something above was read wrongly.
    if (!in.atEnd())
        in.fail();
    data.picture = atlas.picture;
    return data;
}

// Looks at a few moments, and adds a little for those between.
Rect measureReach(const SkeletonData& data, const SkeletonData::State& state) {
    constexpr int moments = 16;
    // Not the pose that drawing uses, so measuring in between can't change that one.
    static SkeletonPose pose; // keeps its memory
    Rect all;
    for (int i = 0; i <= moments; ++i) {
        // Both ends count, which makes 17 moments: for 1.6 seconds one every 0.1.
        pose.take(data, state, state.length * float(i) / moments);
        for (size_t slot = 0; slot < data.slots.size(); ++slot)
            if (const int part = pose.slots[slot].part; part >= 0 && data.parts[size_t(part)].reach.w > 0) {
                const Rect one = pose.bones[size_t(data.slots[slot].bone)](data.parts[size_t(part)].reach);
                all = all.w > 0 ? all.around(one) : one;
            }
    }
    // A box of 100 by 40 gets 10 on each side and becomes 120 by 60.
    const float more = std::max(all.w, all.h) / 10;
    return {all.x - more, all.y - more, all.w + 2 * more, all.h + 2 * more};
}
}

Rect SkeletonData::reachOf(const State& state) const {
    // Measured once and kept in the state, though the data is const. All nodes of the figure share
    // it, so calls belong on one thread.
    if (!state.reach)
        state.reach = measureReach(*this, state);
    return *state.reach;
}

const SkeletonData::State* SkeletonData::state(Name name) const {
    // Starts at 1, so the state at rest isn't found by name. Of two equal names the first counts.
    for (size_t i = 1; i < states.size(); ++i)
        if (states[i].name == name)
            return &states[i];
    return nullptr;
}

std::shared_ptr<const SkeletonData> emptySkeleton() {
    // One for all failures, and never deleted. Its file and picture are empty, which tells
    // Skeleton that there is nothing to draw and nothing more to report.
    static const auto& empty = *new std::shared_ptr<const SkeletonData>([] {
        auto data = std::make_shared<SkeletonData>();
        data->states.push_back(atRest);
        return data;
    }());
    return empty;
}

std::shared_ptr<const SkeletonData> skeletonData(Name file, Name atlas) {
    static auto& known = *new std::unordered_map<std::string, std::shared_ptr<const SkeletonData>>;
    const std::string path = files::fullPath(file); // one file may have two names, and the search order may change
    // Figure and atlas together are the key, as one figure may come with several atlases. The
    // reference stays good while the table grows.
    auto& data = known[(path.empty() ? std::string(file) : path) + '\n' + files::fullPath(atlas)];
    if (data)
        return data;
    try {
        const auto bytes = files::read(file);
        if (!bytes)
            throw std::runtime_error("is missing");
        auto made = std::make_shared<SkeletonData>(read(*bytes, readAtlas(atlas)));
        made->file = file;
        data = made;
    } catch (const std::runtime_error& reason) {
        reportError("skeleton " + std::string(file) + ": " + reason.what());
        // The failure is remembered too, so the same pair isn't read or reported again.
        data = emptySkeleton();
    }
    return data;
}
}
