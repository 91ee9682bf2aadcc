#pragma once
#include "canvas/picture.h"
#include "canvas/sound.h"
#include "net/network.h"
#include "net/server_settings.h"
#include "progress/game_progress.h"
#include "support/game_fixture.h"
#include <gtest/gtest.h>

// A new game without a server, whose sounds and requests are noted. Windows go on `layer`, as they do in the town.
struct Screen : Game {
    canvas::Node* layer = scene()->add(canvas::build<canvas::Layer>());
    std::vector<std::string> sounds, sent;

    explicit Screen(canvas::Vec2 window = {1920, 1080}, int language = vqSave::English)
        : Game(window, language) {
        game.resetGameData();
        save.initGame();
        canvas::effects::onPlay = [this](canvas::Name file) { sounds.emplace_back(file); };
        vqNetwork::the().onRequest = [this](net::Request request, const canvas::Json& what) {
            sent.push_back(std::to_string(int(request)) + " " + what.dump());
        };
    }
    ~Screen() {
        IS_SINGLE_MODE = true;
        canvas::effects::onPlay = {};
        vqNetwork::the().onRequest = {};
    }

    void goOnline() { // for what needs an account; no server has an address, so nothing leaves
        IS_SINGLE_MODE = false;
        SERVER_URL.clear();
    }
    void seconds(float time) { pilot.steps(int(std::lround(time * 60))); }
    bool says(std::string_view key) { // in a label that can be seen
        std::string first = texts.getString(key);
        first = first.substr(0, first.find('|'));
        return !first.empty() &&
               !all<canvas::Text>([&](auto& label) { return label.text().starts_with(first); }).empty();
    }
    size_t pictures(std::string_view file) {
        return all<canvas::Picture>([&](auto& one) { return one.texture() && one.texture()->name() == file; }).size();
    }
    canvas::Button* button(int number) {
        const auto found = all<canvas::Button>([&](auto& one) { return one.z() == number; });
        return found.empty() ? nullptr : found.back();
    }
    template<class T> T* one() {
        const auto found = all<T>([](T&) { return true; });
        return found.empty() ? nullptr : found.back();
    }
    template<class T, class Test> std::vector<T*> all(const Test& test, canvas::Node* below = nullptr) { // that show
        std::vector<T*> found;
        for (const canvas::Ptr<canvas::Node>& child : (below ? below : scene())->children()) {
            if (!child->visible())
                continue;
            if (auto* node = dynamic_cast<T*>(child.get()); node && test(*node))
                found.push_back(node);
            std::ranges::copy(all<T>(test, child.get()), std::back_inserter(found));
        }
        return found;
    }
};

using Lines = std::vector<std::string>;
inline const std::string tabSound = "sound/UI_General_Tab.mp3", refusingSound = "sound/snd_menu_disable.wav";
