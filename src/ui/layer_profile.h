#pragma once
#include "framework/kit/widgets.h"

// The player as the main screen shows him: the character that stands for him, his name, the badge of the last season,
// and how long the boost of that character's outfit lasts. It looks for changes once a second.
class vqLayerProfile : public canvas::Node {
public:
    bool init();
    void updateLayer();

private:
    struct Shown {
        int character = -1;
        std::string nickname, skin;
        int ranking = -1;
        bool operator==(const Shown&) const = default;
    };
    static Shown wanted();
    void addPortrait(const struct vqGameDataUnit& row);
    void checkAndUpdateProfile();
    void updateBoostTimer();
    void playBurst();

    canvas::Node* m_panel = nullptr;
    framework::Widgets m_widgets;
    Shown m_shown;
};
