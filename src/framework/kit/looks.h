// What many windows have in common: sounds, inks, and pieces of their tables.
#pragma once
#include "framework/kit/widgets.h"

namespace framework {

enum class Sound { Tab, Open, Close, Reward, Gain, Pay, Refused };
void play(Sound sound);

// Stands in the middle of the screen and is scaled for it, so that places on it are pixels from the middle.
canvas::Node* addCentre(canvas::Node& window, int z);
// For what is laid out from the screen's edges, in the pixels of the design. Both answer the screen's size in those.
canvas::Vec2 addScreen(Widgets& widgets, canvas::Node& window, int z, Widgets::Clicked clicked);
canvas::Vec2 screenSize();
void stretchTo(canvas::Node& label, float width); // also one that is narrower

void showNextTownPopup(); // after a window that the town may have opened

constexpr Ink amountInk{{254, 233, 201}, {115, 62, 12}, 3};
constexpr Ink onShade{{255, 255, 255}, {0, 0, 0}, 2}; // over the darkened screen
constexpr uint8_t shadeOpacity = 178;

constexpr int ribbonId = titleId - 1;
constexpr auto ribbon(const char* title, float x, float y) {
    return table(picture("ui/Title_N_B.png").at(x, y).anchor(0.5f, 0).scale(1.015f).z(2).as(ribbonId),
                 label(title, 66, onTitle).at(514, 99).fit(700).in(ribbonId).as(titleId));
}

constexpr Widget rays() { return figure("Reward_Idle", "Images_FX", "Reward_Idle"); }
constexpr Widget clockFace() { return figure("Icn_Clock", "Spine_Gui", "Icn_Clock"); }

// The large buttons that lead on, with their words.
enum class Tint { Orange, Blue };
constexpr int largeCaptionId = ribbonId - 1;
constexpr auto largeButton(int number, Tint tint, const char* key, float x, float y, float scale = 1) {
    const bool blue = tint == Tint::Blue;
    const Ink ink{{255, 255, 255}, blue ? canvas::Rgb{18, 92, 134} : canvas::Rgb{151, 73, 10}, 3};
    return table(
        pictureButton(number, blue ? "ui/Btn_stagestart_02.png" : "ui/Btn_stagestart_01.png").at(x, y).scale(scale),
        label(key, 56, ink).at(190, 76).fit(300).in(number).as(largeCaptionId));
}
}
