/*
 * Checks sprites from their description in XML to what they show. The fixture writes list to a
 * file, loads it into vqResourceManager and lets vqSpriteManager build sprites by id. Tests then
 * drive time by hand with update() or through the scene with the pilot's steps, and compare
 * places, frames and logged errors.
 */
#include "engine/animation_sprite.h"
#include "engine/resource_manager.h"
#include "engine/sprite_list.h"
#include "engine/sprite_manager.h"
#include "support/engine_fixture.h"
#include <gtest/gtest.h>

namespace {
using Pair = CVector2<float>;
using Box = vqRect<float>;

// Some entries lead nowhere or back to themselves: "nobody" is not defined, "self" and "mirror"
// name themselves, and "broken" has no frame rate and a repeat range beyond its two frames.
// Changing an entry shifts the numbers expected below.
constexpr const char* list = R"(<resource>
<sprite id="a" texturename="none.png" sw="100" sh="60" cx="25" cy="15"/>
<sprite id="middle" texturename="none.png" sw="100" sh="60" cx="-1" cy="-1"/>
<sprite id="corner" texturename="none.png" sw="100" sh="60" cx="-2" cy="-2"/>
<anisprite id="timed" fps="10" framesize="3" framesequence="2/3/5"><anidata sprite="a"/><anidata sprite="a"/><anidata sprite="a"/></anisprite>
<anisprite id="line" startframe="0" endframe="4"><anidata sprite="a"/><anidata sprite="a" frame="1"/><anidata sprite="a" frame="2"/><anidata sprite="a" frame="3" linerPos="30,60"/></anisprite>
<anisprite id="walk" fps="2" framesize="3" framesequence="1/1/1" repeatframe="1,2" isloop="true">
  <anidata sprite="a"/><anidata sprite="middle" pos="10,0"/><anidata sprite="corner" pos="10,20"/></anisprite>
<anisprite id="broken" fps="0" framesize="2" framesequence="" repeatframe="9,9" isloop="true"><anidata sprite="a"/><anidata sprite="nobody"/></anisprite>
<spritelist id="person" default="idle"><listdata id="walk" sprite="walk"/><listdata id="idle" sprite="a"/></spritelist>
<spritelist id="self"><listdata id="x" sprite="self"/></spritelist>
<anisprite id="mirror"><anidata sprite="a"/><anidata sprite="mirror"/><anidata sprite="mirror"/><anidata sprite="mirror"/><anidata sprite="mirror"/></anisprite>
<spriteframe id="both" mainframe="middle"><sprite id="a" pos="5,5" scale="2,2"/><sprite id="middle"/></spriteframe>
</resource>)";

struct Sprites : testing::Test {
    Engine engine;
    Sprites() { EXPECT_TRUE(vqResourceManager::the().loadResourceFile(engine.write("list.xml", list))); }
    canvas::Ptr<vqVwSprite> make(const char* id) { return vqSpriteManager::the().makeVwsprite(id); }
};

TEST_F(Sprites, areAnchoredAtTheirPixel) {
    const auto a = make("a");
    // The list counts pixels from the top, the anchor from the bottom: 25 / 100 = 0.25 and 1 - 15
    // / 60 = 0.75. Flipping across mirrors the anchor to 1 - 0.25; flipping upright leaves it
    // alone.
    EXPECT_EQ(a->anchor(), (Pair{0.25f, 0.75f}));
    a->setFlipX(true);
    EXPECT_EQ(a->anchor(), (Pair{0.75f, 0.75f}));
    a->setFlipY(true);
    EXPECT_EQ(a->anchor(), (Pair{0.75f, 0.75f}));
    EXPECT_EQ(make("middle")->anchor(), (Pair{0.5f, 0.5f}));
    // A centre of -1 stands for the middle and -2 for the corner (1, 0), not for pixels.
    EXPECT_EQ(make("corner")->anchor(), (Pair{1, 0}));
    EXPECT_EQ(make("nobody"), nullptr);
    a->setAlpha(0.5f);
    // 0.5 * 255 = 127.5 is cut, not rounded.
    EXPECT_EQ(a->opacity(), 127);
}

TEST_F(Sprites, collideWhereTheirListSays) {
    const auto a = make("a");
    a->setBaseCollisionRect({-10, -40, 10, 0});
    // The list's y runs downwards, so -40 reaches up: 200 + 40 * 2 = 280, and across 100 ± 10 * 2.
    // Flipped, the box hangs below the origin, from 120 to 200.
    EXPECT_EQ(a->getCollisionRect({100, 200}, 2), (Box{80, 200, 120, 280}));
    a->setFlipY(true);
    EXPECT_EQ(a->getCollisionRect({100, 200}, 2), (Box{80, 120, 120, 200}));
}

TEST_F(Sprites, readTheirTimesAndPlaces) {
    const auto ani = [](const char* id) {
        return std::get<vqResourceAniSpriteData>(vqResourceManager::the().getSpriteData(id)->what);
    };
    const auto timed = ani("timed");
    // At 10 frames a second the counts 2, 3 and 5 last 0.2, 0.3 and 0.5 s, so the frames start at
    // 0, 0.2 and 0.5 and end at 1.
    EXPECT_FLOAT_EQ(timed.frames[1].frame, 0.2f);
    EXPECT_FLOAT_EQ(timed.frames[2].frame, 0.5f);
    EXPECT_FLOAT_EQ(timed.end, 1);
    EXPECT_EQ(timed.lastRepeated, 2);
    // Only the last frame gives a place, 30,60. The ones between get their share of the way: a
    // third is 10,20 and two thirds are 20,40.
    EXPECT_EQ(ani("line").frames[1].pos, (Pair{10, 20}));
    EXPECT_EQ(ani("line").frames[2].pos, (Pair{20, 40}));
    // The fixture has loaded this file already, and a second load is refused.
    EXPECT_FALSE(vqResourceManager::the().loadResourceFile(canvas::files::writableFolder() + "list.xml"));
}

TEST_F(Sprites, playAndRepeatARange) { // frames at 0, 0.5 and 1, end 1.5; the last two repeat
    const auto sprite = make("walk");
    auto& walk = static_cast<vqVwAnimationSprite&>(*sprite);
    const auto shownAt = [&] { return walk.getCurrentSprite()->position(); };
    // Places glide between frames. At 0.25 s the sprite is halfway from (0, 0) to (10, 0), and at
    // 0.75 s halfway from there to (10, 20).
    walk.update(0.25f);
    EXPECT_EQ(shownAt(), (Pair{5, 0}));
    walk.update(0.5f);
    EXPECT_EQ(shownAt(), (Pair{10, 10}));
    walk.setLoopCnt(2);
    // 0.75 + 0.8 = 1.55 is 0.05 past the end, and the repeated range starts at 0.5, so the time
    // becomes 0.55 in frame 1. The next 1.1 s pass the end again, which uses up the two loops and
    // stops at the last frame.
    walk.update(0.8f); // beyond the end: on with the second frame
    EXPECT_EQ(walk.getFrameId(), 1);
    EXPECT_FALSE(walk.isEndAnimation());
    walk.update(1.1f);
    EXPECT_TRUE(walk.isEndAnimation());
    EXPECT_EQ(walk.getFrameId(), 2);

    walk.setReverseAnimation(true);
    EXPECT_EQ(walk.getCurrentSprite()->getSpriteName(), "corner");
    walk.setFlipX(true);
    walk.update(0.25f);
    // A flip mirrors the path as well: the x of 5 seen after the first quarter second is now -5.
    EXPECT_EQ(shownAt(), (Pair{-5, 0}));
}

TEST_F(Sprites, leaveWhenTheyEnd) {
    canvas::Scene* scene = canvas::app::scene();
    vqVwSprite* sprite = scene->add(make("timed"));
    sprite->setSelfRemoveWhenEndAnimation(true);
    // The animation lasts 1 s, which is 60 steps: after 59 it is still in the scene, after 61 it
    // has gone.
    engine.pilot.steps(59);
    EXPECT_EQ(scene->children().size(), 1u);
    engine.pilot.steps(2);
    EXPECT_EQ(scene->children().size(), 0u);
}

TEST_F(Sprites, switchStates) {
    const auto sprite = make("person");
    auto& person = static_cast<vqVwSpriteList&>(*sprite);
    // The default attribute decides, although "walk" comes first in the list.
    EXPECT_EQ(person.getSpriteState(), "idle");
    person.setSpriteState("walk");
    person.update(0.6f);
    // Setting the state that is already playing does not restart it, so 0.6 s still means frame 1.
    // An unknown state is logged and leaves the walk as it was; only a detour through "idle"
    // starts it again.
    person.setSpriteState("walk");
    EXPECT_EQ(person.getFrameId(), 1);
    person.setSpriteState("run");
    EXPECT_EQ(engine.errors.back(), "vqSpriteList::setSpriteState(run) not exist sprite");
    EXPECT_EQ(person.getFrameId(), 1);
    person.setSpriteState("idle");
    person.setSpriteState("walk");
    EXPECT_EQ(person.getFrameId(), 0);
}

TEST_F(Sprites, handScalesToTheirParts) {
    const auto both = make("both");
    both->setScale(3);
    // The group itself stays at 1 and passes the 3 on. It replaces the 2,2 that the list gives the
    // part, and the part's place is not scaled.
    EXPECT_EQ(both->scale(), canvas::Scale(1));
    EXPECT_EQ(both->children()[0]->scale(), canvas::Scale(3));
    EXPECT_EQ(both->children()[0]->position(), (Pair{5, 5}));
    EXPECT_EQ(both->getCurrentSprite()->getSpriteName(), "middle");
}

TEST_F(Sprites, ofWrongDataDoNoHarm) {
    EXPECT_EQ(make("self"), nullptr);
    const auto broken = make("broken");
    ASSERT_TRUE(broken);
    // Fifty updates make 2.5 s, with no frame rate to divide by and a repeat range that does not
    // exist.
    for (int i = 0; i < 50; ++i)
        broken->update(0.05f);
    EXPECT_FALSE(engine.errors.empty());

    engine.errors.clear();
    EXPECT_TRUE(make("mirror")); // four of its frames are itself: following them would not end
    // Four branches at each level would give 4, 16, 64 messages and so on; fewer than ten show
    // that the descent is cut short.
    EXPECT_LT(engine.errors.size(), 10u);
    // Clearing by id has to come back as well for entries that contain themselves.
    for (const char* id : {"self", "mirror"})
        vqSpriteManager::the().clearVwSpriteTexture(id);
}
}
