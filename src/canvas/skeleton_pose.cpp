#include "canvas/skeleton_data.h"
#include <numbers>

namespace canvas {
namespace {

// The last entry that began before or at this time; null before the first.
template<class T> const T* current(const std::vector<T>& entries, float time) {
    auto next = std::upper_bound(entries.begin(), entries.end(), time, [](float t, const T& e) { return t < e.time; });
    return next == entries.begin() ? nullptr : &*(next - 1);
}

float valueAt(const std::vector<SkeletonData::Key>& keys, float time) {
    const SkeletonData::Key* key = current(keys, time);
    if (!key)
        return keys.front().value;
    const float t = time - key->time;
    return key->value + t * (key->b + t * (key->c + t * key->d));
}
}

void SkeletonPose::take(const SkeletonData& data, const SkeletonData::State& state, float time) {
    using What = SkeletonData::What;
    m_own.assign(data.bones.begin(), data.bones.end());
    slots.resize(data.slots.size());
    for (size_t i = 0; i < slots.size(); ++i)
        slots[i] = {data.slots[i].part, data.slots[i].color};

    for (const SkeletonData::Curve& curve : state.curves) {
        const float value = valueAt(curve.keys, time);
        const size_t target = size_t(curve.target);
        switch (curve.what) {
        case What::Turn: m_own[target].turn += value; break;
        case What::X: m_own[target].at.x += value; break;
        case What::Y: m_own[target].at.y += value; break;
        case What::Wide: m_own[target].size.x *= value; break;
        case What::Tall: m_own[target].size.y *= value; break;
        default: slots[target].color[size_t(curve.what) - size_t(What::Red)] *= value;
        }
    }
    for (const SkeletonData::Switch& one : state.switches)
        if (const SkeletonData::Change* change = current(one.changes, time))
            slots[size_t(one.slot)].part = change->part;
    const SkeletonData::Order* now = current(state.orders, time);
    order = now ? std::span(now->slots) : std::span<const uint16_t>();

    bones.resize(m_own.size());
    for (size_t i = 0; i < bones.size(); ++i) {
        const SkeletonData::Bone& bone = m_own[i];
        Affine place{bone.size.x, 0, 0, bone.size.y, bone.at.x, bone.at.y};
        if (bone.turn != 0) {
            const float angle = bone.turn * (std::numbers::pi_v<float> / 180);
            const float sine = std::sin(angle), cosine = std::cos(angle);
            place = {cosine * bone.size.x, -sine * bone.size.x, sine * bone.size.y,
                     cosine * bone.size.y, bone.at.x,           bone.at.y};
        }
        bones[i] = bone.parent < 0 ? place : bones[size_t(bone.parent)] * place;
    }
}
}
