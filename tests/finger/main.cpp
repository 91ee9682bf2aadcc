// lumo-finger: a random finger plays the game. The same words give the same run, step for step.
#include "app/command_line.h"
#include "canvas/pilot.h"
#include "devtools/data_words.h"
#include "finger/sitting.h"
#include "support/own_process.h"
#include <filesystem>
#include <fstream>
#include <iomanip>
#include <iostream>
#include <sys/mman.h>

using namespace finger;
namespace fs = std::filesystem;

namespace {
constexpr const char* help = R"(lumo-finger plays at random. The exit code says whether the game stood it.
  --seed N  --actions N  --size WxH
  --language XX    of the device: en, ko or ja
  --stage N        the player begins there, with some coins and stars
  --from DIR       or with a copy of this game's folder
  --offline        without a server
  --battle         offline, and each start leads into the defense battle
  --server MOOD    fine, killed or nonsense
  --answers-after SECONDS
  --tell           prints each action
)";

struct Wishes {
    Plan plan;
    std::string stage, from;
};

bool understandPair(std::string_view word, const char* value, Wishes& wishes) {
    Plan& plan = wishes.plan;
    if (word == "--seed")
        plan.seed = std::strtoull(value, nullptr, 10);
    else if (word == "--actions")
        plan.actions = std::atoi(value);
    else if (word == "--language")
        setenv("LC_ALL", value, 1);
    else if (word == "--stage")
        wishes.stage = value;
    else if (word == "--from")
        wishes.from = value;
    else if (word == "--answers-after")
        plan.answersAfter = std::strtof(value, nullptr);
    else if (word == "--server" && FailingServer::moodNamed(value))
        plan.server = *FailingServer::moodNamed(value);
    else
        return word == "--size" && std::sscanf(value, "%fx%f", &plan.window.x, &plan.window.y) == 2;
    return true;
}

bool understand(std::span<char*> words, Wishes& wishes) {
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string_view word = words[i];
        if (word == "--offline")
            wishes.plan.isOffline = true;
        else if (word == "--battle")
            wishes.plan.isBattle = wishes.plan.isOffline = true;
        else if (word == "--tell")
            wishes.plan.tellsAll = true;
        else if (++i == words.size() || !understandPair(word, words[i], wishes))
            return false;
    }
    return true;
}

bool survives(const std::function<bool()>& work) {
    const Ending ending = inOwnProcess(work);
    if (ending.signal)
        std::cout << (ending.signal == SIGVTALRM ? "FOUND a hang\n" : "FOUND a crash\n");
    return ending.isWell;
}

bool moveOn(const Plan& plan, const std::string& stage) {
    const std::vector<std::string> changes[] = {
        {"progress", "stage", stage}, {"progress", "coin", "30000"}, {"progress", "star", "12"}};
    return std::ranges::all_of(changes, [&](const auto& words) {
        return survives([&] {
            canvas::Options options = canvas::Pilot::headless(plan.window);
            options.package = app::packFolder();
            options.writable = plan.data;
            canvas::Pilot pilot({}, options);
            std::cout.setstate(std::ios::failbit); // it would print the player
            return devtools::runDataWords(words, {.offline = plan.isOffline}) == 0;
        });
    });
}

int64_t clockOf(const std::string& folder) { // where the run that left it had come to; else 0
    std::tm date{};
    std::ifstream file(folder + "/clock.txt");
    return file >> std::get_time(&date, "date %Y-%m-%d %H:%M") ? int64_t(timegm(&date)) * 1000 : 0;
}
}

int main(int count, char** words) {
    Wishes wishes;
    Plan& plan = wishes.plan;
    setenv("LC_ALL", "en", 1);
    if (count == 2 && std::string_view(words[1]) == "--help")
        return std::cout << help, 0;
    if (!understand({words + 1, size_t(count - 1)}, wishes))
        return std::cerr << help, 2;
    if (!mkdtemp((plan.data = fs::temp_directory_path() / "lumo-finger-XXXXXX").data()))
        return std::perror(plan.data.c_str()), 1;
    if (!wishes.from.empty())
        fs::copy(wishes.from, plan.data, fs::copy_options::recursive);
    void* shared = mmap(nullptr, sizeof(Tally), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    Tally& tally = *new (shared) Tally{.clockMs = clockOf(plan.data), .atTheEnd = {}};

    bool stands = wishes.stage.empty() || moveOn(plan, wishes.stage);
    while (stands && tally.actions < plan.actions)
        stands = survives([&] { return playSitting(plan, tally); });

    std::cout << tally.actions << " actions in " << tally.starts << " starts; " << tally.waysToTown
              << " ways to the town, " << tally.comparisons << " comparisons with the server, " << tally.serverFailures
              << " failures of it\n";
    if (!stands)
        return std::cout << "The game's folder, perhaps with a found.png: " << plan.data << "\n", 1;
    fs::remove_all(plan.data);
}
