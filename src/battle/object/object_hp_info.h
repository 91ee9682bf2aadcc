#pragma once
#include "battle/object/unit_component.h"
#include "canvas/text.h"

// The health above a head: always in numbers, and for five seconds after a hit as a bar.
class vqObjectHpInfo : public battle::UnitComponent {
public:
    static constexpr const char* name = "hp_info";
    vqObjectHpInfo()
        : UnitComponent(name, battle::MindQueue) {}
    void initComponent();
    void update(float dt) override;
    void handleMessage(const vqMessage&) override;
    void updateHpBar();
    void updateHpText();
    bool isBarShown() const { return m_frame->visible(); }
    canvas::Rect usualRoom() const;            // of its numbers, on the map
    void liftNumbers(std::optional<float> by); // out of the others' way; none: there is no room for them

private:
    canvas::Node* m_frame = nullptr;
    canvas::Gauge* m_gauge = nullptr;
    canvas::Text* m_text = nullptr;
    std::optional<std::pair<int64_t, int64_t>> m_written;
    canvas::Vec2 m_aboveHead; // where the numbers usually stand
    float m_shownFor = 0;
};
