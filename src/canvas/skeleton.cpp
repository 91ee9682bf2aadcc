/*
 * Plays and draws a figure from data that it shares with other nodes. play() picks a state and a
 * track, update() only moves the track's time, and the pose is worked out afresh whenever
 * something asks for the pieces that show. Drawing and the exact box both go through eachPiece(),
 * so they agree on what is hidden, which skin is worn and how large it is. The state is never null
 * after init(): without an animation it is the figure at rest.
 */
#include "canvas/skeleton.h"
#include "canvas/log.h"
#include "canvas/paint.h"
#include "canvas/picture.h"
#include "canvas/rehearsal.h"
#include "canvas/skeleton_data.h"
#include <set>

namespace canvas {

struct Skeleton::Look {
    Ptr<Texture> texture;
    const SkeletonData::State* state = nullptr; // that of the track, or the figure at rest
    size_t skin = 0;
    float scale = 1;
    std::vector<bool> hidden; // by part; empty: none
};

namespace {
// One pose serves all figures, so the result holds only until the next call, and a visitor of
// eachPiece() must not ask for another figure's pieces.
SkeletonPose& posed(const SkeletonData& data, const SkeletonData::State& state, const Track* track) {
    static SkeletonPose pose;
    pose.take(data, state, track ? track->time : 0);
    return pose;
}
}

void Track::advance(float dt) {
    time += dt * speed;
    passed += dt * speed;
    // With a length of 1.2 a loop goes from 1.3 to 0.1, while passed stays at 1.3 and lets
    // complete() be true.
    if (time >= length)
        time = loop ? std::fmod(time, length) : length;
}

Skeleton::Skeleton()
    : m_look(std::make_unique<Look>()) {
    updateEachStep();
}
// Stands here because Look must be fully known where its unique_ptr deletes it.
Skeleton::~Skeleton() = default;

Ptr<Skeleton> Skeleton::load(Name file, Name atlas, float scale) {
    // The constructor is protected; this heir has one that build() can call.
    struct Made : Skeleton {};
    return build<Made>(file, atlas, scale);
}

bool Skeleton::init(Name file, Name atlas, float scale) {
    // Never null: a figure that can't be read gives an empty one, which has a state at rest but no
    // picture, so paint() draws nothing.
    m_data = skeletonData(file, atlas);
    m_look->scale = scale;
    m_look->state = &m_data->states.front();
    if (!m_data->picture.empty())
        m_look->texture = textures::get(m_data->picture);
    setSize(m_data->size * scale);
    return true;
}

// --- states ---

Ptr<Track> Skeleton::play(Name animation, bool loop) {
    const SkeletonData::State* state = m_data->state(animation);
    // An unknown name puts the figure at rest. The state is set before placeChanged(), as ink()
    // depends on it.
    m_look->state = state ? state : &m_data->states.front();
    placeChanged();
    if (!state) {
        static auto& told = *new std::set<std::string>;
        const std::string line = "skeleton " + m_data->file + " has no state " + std::string(animation);
        // Told once for each figure and name. An empty file name means that loading already failed
        // and was reported.
        if (!m_data->file.empty() && told.insert(line).second)
            reportError(line);
        return m_track = nullptr;
    }
    // A track that others still hold is left to them as it is. One that is used again gets all its
    // fields set below, so nothing of the last playing remains.
    if (!m_track.alone()) // who walks round a corner asks for no memory
        m_track = build<Track>();
    m_track->setTime(0);
    m_track->speed = 1;
    m_track->animation = animation;
    m_track->length = state->length;
    m_track->loop = loop;
    return m_track;
}

bool Skeleton::has(Name animation) const { return m_data->state(animation); }

float Skeleton::length(Name animation) const {
    const SkeletonData::State* state = m_data->state(animation);
    return state ? state->length : 0;
}

std::vector<std::string> Skeleton::animations() const {
    std::vector<std::string> names;
    // The first state is the one at rest, which is no animation.
    for (const SkeletonData::State& state : std::span(m_data->states).subspan(1))
        names.push_back(state.name);
    return names;
}

void Skeleton::update(float dt) {
    if (m_track)
        m_track->advance(dt);
}

// --- looks ---

std::vector<std::string> Skeleton::skins() const { return m_data->skins; }
bool Skeleton::hasSkin(Name skin) const { return std::ranges::find(m_data->skins, skin) != m_data->skins.end(); }

// An unknown skin changes nothing. ink() stays right without more work, since the reach of a part
// covers its boxes in all skins.
void Skeleton::setSkin(Name skin) {
    const auto found = std::ranges::find(m_data->skins, skin);
    if (found == m_data->skins.end())
        return;
    m_skin = skin;
    m_look->skin = size_t(found - m_data->skins.begin());
}

// The callers give m_look->hidden its full length first. Slot and name must both fit, since two
// slots may have parts of the same name; a pair that isn't found is passed over.
void Skeleton::markParts(Parts parts, bool hidden) {
    for (const PartName& wanted : parts)
        for (size_t i = 0; i < m_data->parts.size(); ++i) {
            const SkeletonData::Part& part = m_data->parts[i];
            if (part.name == wanted.attachment && m_data->slots[size_t(part.slot)].name == wanted.slot)
                m_look->hidden[i] = hidden;
        }
}
void Skeleton::hideParts(Parts parts) {
    // Keeps what was hidden before, so calls add up; showOnlyParts() starts afresh.
    m_look->hidden.resize(m_data->parts.size(), false);
    markParts(parts, true);
}
void Skeleton::showOnlyParts(Parts parts) {
    m_look->hidden.assign(m_data->parts.size(), true);
    markParts(parts, false);
}
void Skeleton::showAllParts() { m_look->hidden.clear(); }

// Visits what shows now, from back to front: its piece, the way from its space to the node's, and its colour.
template<class Visit> void Skeleton::eachPiece(const Visit& visit) const {
    const SkeletonPose& pose = posed(*m_data, *m_look->state, m_track.get());
    const Affine whole{m_look->scale, 0, 0, m_look->scale, 0, 0};
    for (size_t i = 0; i < pose.slots.size(); ++i) {
        const size_t slot = pose.slotAt(i);
        const SkeletonPose::Shown& shown = pose.slots[slot];
        if (shown.part < 0 || shown.color[3] <= 0 || (!m_look->hidden.empty() && m_look->hidden[size_t(shown.part)]))
            continue;
        // A skin that lacks this part has an empty piece in its place. The bone's transform comes
        // first, then the scale of the whole figure.
        if (const SkeletonData::Piece& piece = m_data->piece(m_look->skin, shown.part); piece.from.w > 0)
            visit(piece, whole * pose.bones[size_t(m_data->slots[slot].bone)], shown.color);
    }
}

Rect Skeleton::partsBox() const {
    std::optional<Rect> all;
    eachPiece([&](const SkeletonData::Piece& piece, const Affine& place, const auto&) {
        const Rect box = place(piece.box);
        all = all ? all->around(box) : box;
    });
    return all.value_or(Rect{});
}

Rect Skeleton::bounds() const { return placement()(partsBox()); }

// Covers the whole animation and not just this moment, hidden parts included, so it stays the same
// while the track runs.
Rect Skeleton::ink() const {
    const Rect reach = m_data->reachOf(*m_look->state);
    const float s = m_look->scale;
    return {reach.x * s, reach.y * s, reach.w * s, reach.h * s};
}

void Skeleton::paint(Painter& painter) {
    const Rgba all = tint();
    if (!m_look->texture || (all.a == 0 && !isRehearsal(painter))) // who is indoors may come out
        return;
    static std::vector<Vertex> corners; // keeps its memory from drawing to drawing
    corners.clear();
    eachPiece([&](const SkeletonData::Piece& piece, const Affine& place, const std::array<float, 4>& color) {
        // Curves may leave 0..1, so the value is clamped before it becomes a byte; 0.5 of 255
        // rounds to 128.
        auto share = [](float part, uint8_t whole) { return uint8_t(std::clamp(part, 0.f, 1.f) * whole + 0.5f); };
        const Rgba tinted{share(color[0], all.r), share(color[1], all.g), share(color[2], all.b),
                          share(color[3], all.a)};
        const Rect &to = piece.box, &from = piece.from;
        const Vec2 low = to.origin(), high{to.right(), to.top()};
        // The lower corners take the larger y of the picture, as its rows count downwards.
        corners.push_back({place(low), {from.x, from.top()}, tinted});
        corners.push_back({place(Vec2{high.x, low.y}), {from.right(), from.top()}, tinted});
        corners.push_back({place(Vec2{low.x, high.y}), {from.x, from.y}, tinted});
        corners.push_back({place(high), {from.right(), from.y}, tinted});
    });
    // All pieces lie on one texture, so the figure goes out in one call, and the order of the
    // corners keeps back before front.
    if (!corners.empty())
        painter.quads(*m_look->texture, corners, shade());
}
}
