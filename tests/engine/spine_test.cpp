/*
 * Checks figures that play skeleton animations, and the menu whose buttons carry such figures. The
 * fixture starts an engine, points the package at the test figures and builds sprites from
 * limb.json. Time moves only through engine.pilot.steps(), 60 steps to a second, so a test can
 * stop just before or after an animation's end.
 */
#include "engine/menu_for_spine.h"
#include "engine/spine_sprite.h"
#include "support/engine_fixture.h"
#include "support/figures.h"

using canvas::build;

namespace {

struct SpineSprites : testing::Test {
    Engine engine;
    SpineSprites() { canvas::files::setPackage(figures()); }
    static canvas::Ptr<vqSpineSprite> limb(const char* file = "limb.json") {
        return vqSpineSprite::createSpriteWithBinaryFile(file, "limb.atlas", 1);
    }
    static void expectRect(vqRect<float> is, vqRect<float> should) {
        EXPECT_NEAR(is.x1, should.x1, 0.01f);
        EXPECT_NEAR(is.y1, should.y1, 0.01f);
        EXPECT_NEAR(is.x2, should.x2, 0.01f);
        EXPECT_NEAR(is.y2, should.y2, 0.01f);
    }
};

TEST_F(SpineSprites, the_same_state_goes_on_and_another_loop_flag_starts_it_again) {
    auto* sprite = canvas::app::scene()->add(limb());
    EXPECT_FALSE(sprite->isEndAnimation());
    sprite->setSpriteState("lift");
    // Fifteen steps are 0.25 s, half of the lift. Asking for the same state with true keeps that
    // time, so fifteen more reach the end; false later sets the time back to 0.
    engine.pilot.steps(15);
    sprite->setSpriteState("lift", true);
    EXPECT_NEAR(sprite->getAnimationTime(), 0.25f, 0.001f);
    engine.pilot.steps(15);
    EXPECT_TRUE(sprite->isEndAnimation());
    sprite->resetAnimation();
    EXPECT_FALSE(sprite->isEndAnimation());
    engine.pilot.steps(15);
    sprite->setSpriteState("lift", false);
    EXPECT_EQ(sprite->getAnimationTime(), 0);
    const std::string jump = newName("jump");
    sprite->setSpriteState(jump);
    engine.pilot.steps(100);
    // This state does not end even after 100 steps. It is still reported as the current one, and
    // leaves a single error however long it runs.
    EXPECT_FALSE(sprite->isEndAnimation());
    EXPECT_EQ(sprite->getCurrentSpriteState(), jump);
    EXPECT_EQ(engine.errors.size(), 1u);
}

TEST_F(SpineSprites, an_effect_leaves_after_one_pass_and_at_once_when_its_state_is_missing) {
    for (auto [state, steps] : {std::pair{"lift", 30}, {"dance", 1}}) {
        // The test keeps its own Ptr, so the sprite can still be asked for its parent after it has
        // left the scene.
        auto sprite = limb();
        canvas::app::scene()->add(sprite);
        sprite->setSelfRemoveWhenEndAnimation(true);
        engine.pilot.steps(40); // nothing plays yet
        sprite->setSpriteState(state);
        // One step short of the end the sprite must still be there: 29 of 30 for the lift, none
        // for the missing state.
        engine.pilot.steps(steps - 1);
        EXPECT_TRUE(sprite->parent()) << state;
        engine.pilot.steps(1);
        EXPECT_FALSE(sprite->parent()) << state;
    }
}

TEST_F(SpineSprites, flipping_evens_its_scales_and_one_figure_looks_the_other_way) {
    auto sprite = limb();
    sprite->setScale({0.5f, 0.8f});
    sprite->setFlipX(true);
    // The height takes over the width's 0.5 in place of 0.8, and only the width turns negative.
    EXPECT_EQ(sprite->scale(), canvas::Scale(-0.5f, 0.5f));

    // The copy differs from limb.json in nothing but its name, so the turned direction hangs on
    // the name. A state ending in _Back turns it round once more.
    std::filesystem::copy_file(figures() + "/limb.json", figures() + "/Chr_036.json",
                               std::filesystem::copy_options::overwrite_existing);
    auto other = limb("Chr_036.json");
    other->setFlipX(false);
    EXPECT_EQ(other->scale().x, -1);
    other->setSpriteState("lift_Back");
    other->setFlipX(false);
    EXPECT_EQ(other->scale().x, 1);
}

TEST_F(SpineSprites, rectangles_grow_around_its_origin) {
    auto sprite = limb(); // two pictures of 70 x 70, 20 units apart, the upper one at 100
    // Across, 100 ± 35 gives 65 to 135. Upwards, the lower picture starts at 80 - 35 = 45 and the
    // upper one ends at 100 + 35 = 135, hence 145 to 235. A scale of 2 doubles these offsets but
    // not the origin: 100 + 90 = 190 and 100 + 270 = 370.
    expectRect(sprite->getSpriteRect({100, 100}), {65, 145, 135, 235});
    expectRect(sprite->getCollisionRect({100, 100}, 2), {30, 190, 170, 370});
}

TEST_F(SpineSprites, a_button_with_a_figure_is_hit_around_its_corner) {
    auto* menu = canvas::app::scene()->add(vqMenuForSpine::make());
    auto face = build<canvas::Node>();
    face->setSize({100, 50});
    auto* button = menu->add(build<canvas::Button>(face, nullptr, nullptr, nullptr));
    // The area is centred on the button's corner, so x runs from -50 to 50: -40 hits although it
    // is left of the face, and 60 misses although it is on it.
    EXPECT_EQ(menu->hit(button->toWorld({-40, 20})), button);
    EXPECT_FALSE(menu->hit(button->toWorld({60, 20})));
    button->setEnabled(false);
    EXPECT_FALSE(menu->hit(button->toWorld({-40, 20})));
}
}
