#pragma once
#include "framework/kit/back_button.h"
#include "framework/kit/widgets.h"
#include "framework/talk_window_listener.h"

class vqSpineSprite;

// One line of talk, with a speaker on either side of it. Its maker puts it at getBasePos(), at the windows' scale, and
// calls createMessage() before he adds the speakers. A tap anywhere goes on.
class vqLayerTalkWindow : public canvas::ColorLayer, public vqBackbuttonAction {
public:
    enum Slot { Left, Right };
    enum TextAlign { FromLeft, Centred };

    bool init();
    static canvas::Vec2 getBasePos();
    static constexpr float getDefaultPortraitSpriteScale() { return 0.65f; }

    void setListener(vqLayerTalkWindowListener* listener, int value) { m_listener = listener, m_value = value; }
    void setDuration(float seconds) { m_duration = seconds; } // after which a fast cutscene goes on by itself
    void createMessage(std::string_view text, int align, bool showFinger);

    // The state is one of the town's words: "smile". Files are named without their endings.
    void addPortrait(std::string_view sprite, std::string_view atlas, std::string_view skin, int slot,
                     std::string_view state, std::string_view suffix);
    void addPortraitTitle(std::string_view name, int slot);
    void addTopIcon(std::string_view figure, int slot);
    vqSpineSprite* getPortrait(int slot) const;
    canvas::Node* getPortraitTitle(int slot) const; // spare

    void clickNext();
    void showReservedMessage();
    void clickBackbutton() override { clickNext(); }
    int getBackButtonPriority() const { return z(); }
    void update(float dt) override;

private:
    framework::Widgets m_widgets;
    vqLayerTalkWindowListener* m_listener = nullptr;
    int m_value = -1;
    float m_duration = -1;
};

namespace story {
canvas::Ptr<vqSpineSprite> makeTappingHand(float effectScale);
}
