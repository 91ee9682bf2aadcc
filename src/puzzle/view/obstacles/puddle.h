#pragma once
#include "puzzle/view/act.h"
#include "puzzle/view/stamp.h"
#include <bitset>

namespace puzzle {
// Spilled coffee: a blot in each cell, and joints that make one puddle of them.
class Puddle : public Act {
public:
    enum Picture : uint8_t { Between, Across, Bend, Middle, RightBank, LeftBank, PictureCount };
    struct Joint {
        Picture picture;
        canvas::Vec2 at;
        int turn;
    };

    using Act::Act;
    void prepare() override;
    void play(const Event& event) override;
    void show() override;
    std::span<const Joint> joints() const { return m_joints; } // spare
    void paint(canvas::Painter& painter) const override;

private:
    static size_t numberOf(Spot at) { return size_t(at.x * rows + at.y); }
    bool isWet(Spot at) const { return at.isOnBoard() && m_wet[numberOf(at)]; }
    void join();
    void joinCorner(int x, int y);

    std::bitset<size_t(columns) * rows> m_wet;           // as they are joined
    std::array<float, size_t(columns) * rows> m_grows{}; // seconds until a new blot has its size
    std::vector<Joint> m_joints;
    Stamp m_blot;
    std::array<Stamp, PictureCount> m_pictures;
};
}
