// Films, slides, and words on pictures.
#include "canvas/files.h"
#include "canvas/film_decoder.h"
#include "engine/sprite.h"
#include "story/image_subtitle_data_manager.h"
#include "story/layer_movie.h"
#include "story/layer_play_video.h"
#include "support/game_fixture.h"
#include <dlfcn.h>
#include <gtest/gtest.h>

using namespace canvas;

namespace {
struct Films : testing::Test, Game {
    const std::string whole = *files::read("movie/intro_en.mp4");
    Films() { files::setSearchPaths({files::writableFolder(), "res/"}); }

    vqLayerPlayVideo& play(const std::string& bytes, bool skippable = true) {
        scene()->clear();
        files::replaceSafely(files::writableFolder() + "test.mp4", bytes);
        auto* film = scene()->add(build<vqLayerPlayVideo>());
        film->initLayer("test.mp4", "", skippable);
        return *film;
    }
    int stepsOf(const vqLayerPlayVideo& film) {
        int steps = 0;
        pilot.until([&] { return ++steps, film.isEnd(); });
        return steps;
    }
    std::string picture() {
        const std::string file = files::writableFolder() + "shot.png";
        return pilot.shot(file) ? *files::readWhole(file) : "";
    }
};
}

TEST_F(Films, follow_the_steps_and_a_tap_ends_only_one_that_may_be_skipped) {
    const vqLayerPlayVideo& film = play(whole, false);
    const std::string first = picture();
    pilot.tap({100, 100});
    pilot.steps(58);
    const std::string afterASecond = picture();
    EXPECT_NE(first, afterASecond);
    EXPECT_NEAR(stepsOf(film), 8 * 60, 3);

    const vqLayerPlayVideo& again = play(whole);
    pilot.steps(60);
    EXPECT_TRUE(picture() == afterASecond);
    pilot.tap({100, 100});
    EXPECT_TRUE(again.isEnd());
}

TEST_F(Films, that_are_damaged_end_early_or_play_on) {
    EXPECT_LT(stepsOf(play(whole.substr(0, whole.size() / 2))), 8 * 60);
    std::string flipped = whole;
    for (size_t at = whole.size() / 20; at < whole.size(); at += 997)
        flipped[at] = char(~flipped[at]);
    const vqLayerPlayVideo& film = play(flipped);
    pilot.steps(60);
    picture();
    EXPECT_NEAR(stepsOf(film), 8 * 60, 3);

    for (const std::string& bytes :
         {whole.substr(0, 500), std::string("#EXTM3U\n#EXTINF:1,\nhttp://127.0.0.1/a.ts\n")}) {
        errors.clear();
        EXPECT_LE(stepsOf(play(bytes)), 2);
        EXPECT_EQ(errors.size(), 1u);
    }
}

TEST_F(Films, have_their_whole_sound_or_none) {
    const auto module = std::filesystem::read_symlink("/proc/self/exe").replace_filename("liblumo-film.so");
    auto* open = reinterpret_cast<OpenFilm*>(dlsym(dlopen(module.c_str(), RTLD_LAZY), "lumoOpenFilm"));
    std::string reason, mute = whole;
    mute.replace(mute.find("esds"), 4, "free").replace(mute.find("mp4a"), 4, "none"); // a kind that nobody knows

    const std::unique_ptr<FilmDecoder> loud(open(std::string(whole), reason)), silent(open(std::move(mute), reason));
    ASSERT_TRUE(loud && silent) << reason;
    EXPECT_NEAR(double(loud->sound().size()) / 2 / filmSoundRate, loud->seconds(), 0.1);
    EXPECT_TRUE(silent->sound().empty() && silent->seconds() == loud->seconds());
}

TEST_F(Films, slides_fade_and_wait_a_second_before_they_take_a_tap) {
    struct Audience : Node, vqLayerMovieListener {
        int ends = 0;
        void endMovie() override { ++ends; }
    } audience;
    const auto first = build<vqVwSprite>(), second = build<vqVwSprite>();
    scene()
        ->add(build<vqLayerMovie>())
        ->initLayer({{vqMovieSceneData::FadeIn, first.get(), 1}, {0, second.get(), -1}}, &audience);
    pilot.steps(30);
    EXPECT_NEAR(first->getAlpha(), 0.5f, 0.02f);
    pilot.steps(40);
    pilot.tap({100, 100});
    EXPECT_TRUE(second->visible() && !first->visible() && audience.ends == 0);
    pilot.steps(60);
    pilot.tap({100, 100});
    pilot.tap({100, 100});
    EXPECT_EQ(audience.ends, 1);
}

TEST_F(Films, of_two_lists_of_subtitles_for_a_picture_the_first_counts) {
    files::replaceSafely(
        files::writableFolder() + "image_subtitle.xml",
        R"(<data><image src="a"><subtitle msg="msg_77" font_size="40" font_width="300" pos="5,6"/></image>
                            <image src="a"><subtitle/><subtitle/></image></data>)");
    vqImageSubtitleDataManager& subtitles = vqImageSubtitleDataManager::the();
    subtitles.init();
    subtitles.addSubtitle("a", scene());
    subtitles.addSubtitle("b", scene());
    ASSERT_EQ(scene()->children().size(), 1u);
    const Node& words = *scene()->children()[0];
    EXPECT_FLOAT_EQ(words.size().x * words.scale().x, 300);
    EXPECT_TRUE(words.angle() == -1 && words.position() == (Vec2{5, 6}));
}
