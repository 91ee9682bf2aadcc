#pragma once
#include "canvas/motion.h"
#include "engine/menu_item.h"

// The plain button of tests and of leaving a stage.
vqMenuItemSprite* addTextButton(canvas::Menu* menu, int z, std::string_view text, CVector2<float> position,
                                vqMenuItemSprite::Clicked clicked, float opacity = 1);
void pauseRecursive(canvas::Node* node); // motions, updates and timers of it and all below it
void resumeRecursive(canvas::Node* node);
using canvas::secondsOfDoubleTap;
// Buttons that have just come: a finger that comes now still means what stood there, and would buy or leave.
void waitForDoubleTap(canvas::Node& on, float seconds = secondsOfDoubleTap);
void restButton(canvas::Button& clicked); // a switch, which the second of two taps would turn back
// An impatient back key would close a present that has only just opened. What rests it can take fingers, too.
canvas::Node& restBackKey(canvas::Node& scene, float seconds = secondsOfDoubleTap);
// What hid a scene fades and leaves. Taps reach the scene at once, the back key when it has been seen for a moment.
void uncover(canvas::Node& cover, float seconds);
canvas::Motion getCommonClickAction(); // a short dip, as an answer to a tap
canvas::Motion springOpen();           // of what opens: short, since nobody wants to wait for it

float getAngleRad(CVector2<float> from, CVector2<float> to); // clockwise from the right
// Where the lines from a1 to a2 and from b1 to b2 cross, in whole points.
std::optional<CVector2<float>> lineOverlapPoint(CVector2<float> a1, CVector2<float> a2, CVector2<float> b1,
                                                CVector2<float> b2);
