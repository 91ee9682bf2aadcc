// Inside of the layer: the window with its GL context, or an off-screen one for screenshots.
#pragma once
#include "canvas/geometry.h"

namespace canvas::window {

enum class Place { Screen, OffScreen };
bool open(const std::string& title, Vec2 size, Place); // {}: as the desktop has room. One log line when it fails
void close();
void setIcon(std::string_view picture); // the bytes of its file
bool isOpen();
Vec2 sizeForScene(); // for which the next one is laid out: somebody may have given the window another shape
void pump();         // hands what the player did to the machine
void draw();         // one picture of the scene; not shown yet
void present();
void showInTime(); // a picture, and what is left of 1/60 s
bool shot(const std::string& png);
bool hidden();   // minimised
int drawCalls(); // of the last picture
}
