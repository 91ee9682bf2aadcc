#include "gamedata/assets.h"

namespace {
// Saves hold amounts under this mask: it must stay as it is, and below 2^31.
constexpr int64_t mask(int slot) { return 0x2b3c5a69 ^ (int64_t(slot) * 0x01030507); }
}

void vqGameResourceData::init() {
    for (int slot = 0; slot < Slots; ++slot)
        m_masked[slot] = mask(slot);
}

int64_t vqGameResourceData::getValue(int slot) const {
    return slot >= 0 && slot < Slots ? m_masked[slot] ^ mask(slot) : 0;
}

void vqGameResourceData::setValue(int slot, int64_t amount) {
    if (slot >= 0 && slot < Slots)
        m_masked[slot] = amount ^ mask(slot);
}

vqGameResourceData& vqGameResourceData::operator+=(const vqGameResourceData& o) {
    for (int slot = 0; slot < Slots; ++slot)
        addValue(slot, o.getValue(slot));
    return *this;
}

vqGameResourceData& vqGameResourceData::operator-=(const vqGameResourceData& o) {
    for (int slot = 0; slot < Slots; ++slot)
        addValue(slot, -o.getValue(slot));
    return *this;
}

int vqGameResourceData::getHasValueType() const {
    for (int slot = 0; slot < Slots; ++slot)
        if (getValue(slot) > 0)
            return slot;
    return -1;
}

canvas::Json vqGameResourceData::makeJsonValue() const {
    auto amounts = canvas::Json::array();
    for (int slot = 0; slot < Slots; ++slot)
        amounts.push(getValue(slot));
    return amounts;
}

bool vqGameResourceData::initFromJsonValue(const canvas::Json& amounts) {
    auto items = amounts.items();
    for (size_t slot = 0; items.size() <= Slots && slot < items.size(); ++slot)
        setValue(int(slot), std::clamp<int64_t>(items[slot].number(), INT32_MIN, INT32_MAX)); // so that sums hold
    return items.size() <= Slots;
}

canvas::Json vqGameResourceData::makeSavedValue() const {
    auto amounts = canvas::Json::array();
    for (auto masked : m_masked)
        amounts.push(masked);
    return amounts;
}

bool vqGameResourceData::initFromSavedValue(const canvas::Json& amounts) {
    auto items = amounts.items();
    if (items.size() != Slots)
        return false;
    std::transform(items.begin(), items.end(), m_masked.begin(), [](auto& item) { return item.number(); });
    return true;
}
