#include "app/command_line.h"
#include "app/running_game.h"
#include "app/script.h"
#include "canvas/files.h"
#include "devtools/battle_start.h"
#include "devtools/data_words.h"
#include "devtools/gallery.h"
#include "engine/folder_lock.h"
#include <cinttypes>
#include <filesystem>
#include <iostream>

namespace app {
namespace {

struct Wishes {
    canvas::Options options;
    net::ServerChoice server;
    std::string script, page;
    std::optional<canvas::Vec2> size;
    std::vector<std::string> data; // words that print or change data instead of starting the game
    bool gallery = false, battle = false, help = false;
};

std::string folderFor(const Wishes& wishes) {
    if (!wishes.options.writable.empty())
        return wishes.options.writable;
    const char *share = std::getenv("XDG_DATA_HOME"), *home = std::getenv("HOME");
    const std::string all = share && *share ? share : std::string(home ? home : ".") + "/.local/share";
    return all + (wishes.battle ? "/lumo-battle" : "/lumo");
}

// The id that opens the player's account lies there: it is for him alone, unless he has made the folder himself.
std::error_code makeFolder(const std::string& folder, bool isHisOwn) {
    namespace fs = std::filesystem;
    std::error_code problem, ignored;
    if (fs::create_directories(folder, problem) || !isHisOwn)
        fs::permissions(folder, fs::perms::owner_all, ignored);
    return problem;
}

// Answers what is wrong. The lock keeps other games out of the folder.
std::string takeFolder(Wishes& wishes, std::optional<engine::FolderLock>& lock) {
    std::string& folder = wishes.options.writable;
    if (const bool isNamed = !folder.empty(); isNamed || wishes.script.empty()) {
        folder = std::filesystem::absolute(folderFor(wishes)); // what is downloaded is searched beside the package
        std::error_code problem = makeFolder(folder, isNamed);
        if (wishes.gallery) // its pages save: not over the player's own game
            problem = makeFolder(folder += "/gallery", isNamed);
        if (problem)
            return "the folder " + folder + " can't be made: " + problem.message();
    }
    const bool usesProgress = wishes.data.empty() ? !wishes.gallery : wishes.data[0] == "progress";
    if (usesProgress && lock.emplace(folder).isTakenByAnother())
        return "another game uses " + folder + ". With --data this one takes another folder.";
    return "";
}

constexpr std::string_view withValue[] = {"--script", "--data", "--seed", "--size", "--server", "--answers-after"};

// Screens are laid out for phones and tablets that lie on their side: from unfolded ones to the longest.
bool isShapeOfPhone(int w, int h) { return 5 * w >= 6 * h && 9 * w <= 25 * h; }

std::string understand(const std::vector<std::string>& words, Wishes& wishes) { // answers what is wrong
    canvas::Options& options = wishes.options;
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string& word = words[i];
        const std::string value = i + 1 < words.size() ? words[i + 1] : "";
        char more = 0;
        int w = 0, h = 0;
        if (devtools::isDataWord(word) || (!wishes.data.empty() && !word.starts_with("--")))
            wishes.data.push_back(word);
        else if (word == "--help" || word == "-h")
            wishes.help = true;
        else if (word == "--headless")
            options.headless = true;
        else if (word == "--offline")
            wishes.server.offline = true;
        else if (word == "--dev")
            wishes.server.developer = true;
        else if (word == "battle")
            wishes.battle = wishes.server.offline = true;
        else if (word == "gallery") {
            wishes.gallery = true;
            if (!value.empty() && value[0] != '-')
                wishes.page = words[++i];
        } else if (!std::ranges::count(withValue, word))
            return "'" + word + "' is unknown";
        else if (value.empty())
            return word + " needs something behind it";
        else if (++i; word == "--script")
            wishes.script = value;
        else if (word == "--data")
            options.writable = value;
        else if (word == "--answers-after") {
            if (std::sscanf(value.c_str(), "%f%c", &wishes.server.answersAfter, &more) != 1)
                return "--answers-after needs seconds, not '" + value + "'";
        } else if (word == "--server") {
            if (!value.starts_with("http://") && !value.starts_with("https://"))
                return "--server needs an address like http://127.0.0.1:8470, not '" + value + "'";
            wishes.server.address = value.substr(0, value.find_last_not_of('/') + 1);
        } else if (word == "--seed") {
            if (std::sscanf(value.c_str(), "%" SCNu64 "%c", &options.seed, &more) != 1 || value[0] == '-')
                return "--seed needs a number, not '" + value + "'";
        } else if (std::sscanf(value.c_str(), "%dx%d%c", &w, &h, &more) != 2 || std::min(w, h) < 16 ||
                   std::max(w, h) > 8192)
            return "--size needs WIDTHxHEIGHT, not '" + value + "'";
        else if (!isShapeOfPhone(w, h))
            return "no phone has the shape " + value + ": --size takes those from 6:5 to 25:9";
        else
            wishes.size = {float(w), float(h)};
    }
    if (wishes.size || wishes.script.empty())
        options.window = wishes.size.value_or(canvas::Vec2{});
    const bool playsNothing = wishes.script.empty() && wishes.data.empty();
    return options.headless && playsNothing ? "--headless needs a --script, since nobody could play" : "";
}

int endWithoutWindow() { // why there is none has been said
    std::cerr << "lumo: with --headless --script FILE it plays without a window.\n";
    return 1;
}

int playScript(const Wishes& wishes, const std::function<canvas::Ptr<canvas::Scene>()>& first) {
    const auto text = canvas::files::readWhole(wishes.script);
    std::string reason = "the script " + wishes.script + " can't be read";
    const auto script = text ? Script::read(wishes.script, *text, reason) : std::nullopt;
    if (!script) {
        std::cerr << reason << "\n";
        return 2;
    }
    canvas::Options options = canvas::Pilot::headless(wishes.options.window);
    options.headless = wishes.options.headless;
    options.package = wishes.options.package;
    options.writable = wishes.options.writable;
    if (wishes.options.seed)
        options.seed = wishes.options.seed;
    canvas::Pilot pilot(first, options);
    return pilot.ended() ? endWithoutWindow() : script->play(pilot);
}
}

std::string packFolder() {
    std::error_code ignored;
    const auto beside = std::filesystem::read_symlink("/proc/self/exe", ignored).parent_path();
    for (const auto& folder : {beside / "pack", beside / "../release/pack"})
        if (std::filesystem::is_directory(folder, ignored))
            return folder;
    return beside / "pack";
}

int start(const std::vector<std::string>& words) {
    Wishes wishes;
    if (const std::string wrong = understand(words, wishes); !wrong.empty()) {
        std::cerr << "lumo: " << wrong << ". ./play --help lists what it takes.\n";
        return 2;
    }
    if (wishes.help) {
        std::cout << Script::help() << "\nThese print or change data instead of starting the game:\n"
                  << devtools::dataHelp;
        return 0;
    }
    wishes.options.package = packFolder();
    wishes.options.icon = "res/logo/icon.png";
    std::optional<engine::FolderLock> lock;
    if (const std::string wrong = takeFolder(wishes, lock); !wrong.empty()) {
        std::cerr << "lumo: " << wrong << "\n";
        return 1;
    }
    if (!wishes.data.empty()) {
        wishes.options.headless = true;
        canvas::Pilot silent({}, wishes.options);
        return devtools::runDataWords(wishes.data, wishes.server);
    }
    std::unique_ptr<RunningGame> game;
    bool hasWindow = false;
    const auto first = [&]() -> canvas::Ptr<canvas::Scene> {
        hasWindow = true;
        if (wishes.gallery)
            return devtools::galleryPage(wishes.page);
        game = std::make_unique<RunningGame>(wishes.server);
        canvas::Ptr<canvas::Scene> scene = game->firstScene(); // which tells where the sheets are
        if (wishes.battle)
            devtools::prepareBattle();
        return scene;
    };
    if (!wishes.script.empty())
        return playScript(wishes, first);
    const int result = canvas::app::run(wishes.options, first);
    return hasWindow ? result : endWithoutWindow();
}
}
