#include "platform/desktop/film.h"
#include "canvas/motion.h"
#include "engine/spine_sprite.h"
#include "platform/desktop/sheet.h"

using namespace canvas;

namespace platform {
using namespace look;
namespace {

constexpr float pavement = 110; // where the feet are
constexpr float arrival = 1.7f, served = 2.2f, titleTime = 2.9f;
constexpr Vec2 counter{960, 470};

struct Guest {
    const char* figure;
    float from, to;
};
constexpr Guest guests[] = {{"spine_data/Chr_001", 60, 470}, {"spine_data/Chr_002", 1770, 1450}};

Motion popUp(float seconds) { return inOrder({easeOut(scaleTo(1.12f, seconds), 2), scaleTo(1, seconds / 2)}); }

Node* addHidden(Node& film, Ptr<Node> part, Vec2 at) {
    part->setScale(0);
    return put(film, std::move(part), at);
}

// Walks up to the stall, gets a cup, and jumps for joy.
void addGuest(Node& film, const Guest& guest) {
    const std::string name = guest.figure;
    Ptr<vqSpineSprite> made = vqSpineSprite::createSpriteWithBinaryFile(name + ".json", name + ".atlas", 0.7f);
    if (!made)
        return;
    vqSpineSprite* figure = film.add(std::move(made));
    const auto plays = [figure](const char* state) { return call([=] { figure->setSpriteState(state); }); };
    const bool walksRight = guest.to > guest.from;
    figure->setFlipX(walksRight);
    figure->setPosition({guest.from, pavement});
    figure->setSpriteState("Walk_Front");
    figure->start(inOrder(
        {moveTo({guest.to, pavement}, arrival), plays("Idle_Front"), wait(served - arrival), plays("Happy_Front")}));

    const float side = walksRight ? -1 : 1;
    const Vec2 home{guest.to + side * 290, 560};
    const Motion flight = curveTo(counter + Vec2{side * 100, 520}, home + Vec2{-side * 120, 420}, home, 0.7f);
    const Motion hover = forever(inOrder({moveTo(home + Vec2{0, 22}, 0.4f), moveTo(home, 0.4f)}));
    addHidden(film, Picture::load("device/film_cup.png"), counter)
        ->start(inOrder({wait(arrival), together({popUp(0.25f), flight, turnBy(side * 360, 0.7f)}), hover}));
}

void addTitle(Node& film) {
    Ptr<Picture> sign = Picture::load("device/film_sign.png");
    const Vec2 middle = sign->size() * 0.5f;
    const float room = sign->size().x - 140;
    put(*sign, line(wordsOf("stand_in_ad_name"), 76, room, brown), middle + Vec2{0, 34});
    put(*sign, line(wordsOf("stand_in_ad_motto"), 38, room, softBrown), middle - Vec2{0, 42});
    addHidden(film, sign, {filmSize.x / 2, 840})->start(inOrder({wait(titleTime), popUp(0.25f)}));
}
}

Ptr<Node> makeFilm() {
    Ptr<Node> film = build<Node>();
    put(*film, Picture::load("device/film_street.png"), filmSize * 0.5f)->setSize(filmSize);
    for (const Guest& guest : guests)
        addGuest(*film, guest);
    addTitle(*film);
    return film;
}
}
