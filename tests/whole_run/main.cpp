// lumo-whole-run: a player who goes from the first start to the last story, by taps on what is on the screen.
#include "canvas/files.h"
#include "support/own_process.h"
#include "whole_run/cuts.h"
#include "whole_run/diary.h"
#include "whole_run/sitting.h"
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <iomanip>
#include <iostream>

using namespace whole_run;
namespace fs = std::filesystem;

namespace {
constexpr const char* help = R"(lumo-whole-run plays the whole game. The exit code says whether all went well.
  --offline          without a server
  --server MOOD      fine, killed or nonsense
  --answers-after SECONDS
  --first-chapter    only until its reward
  --days N           a newcomer who looks in once or twice a day, and sees few of the moves
  --language XX      of the device: en, ko or ja
  --size WxH         of the window
  --seed N           other chances
  --pictures DIR     a picture of every screen and window that it passes
  --saves DIR        a copy of the game's folder whenever it is closed
  --data DIR         the game's folder, which stays; with one of those copies it goes on from there
  --cut DEED         no whole game: the connection ends at each request of this deed, or of "all"
)";

// A word without a value is handled before ++i; each later branch reads words[i], which by then is
// the value. For "--days 3", i moves from 0 to 1 and atoi reads "3". A last word that lacks its
// value makes this false. So does an unknown word or an unknown mood, since both fall through to
// the --size test.
bool understand(std::span<char*> words, Plan& plan) {
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string_view word = words[i];
        if (word == "--offline")
            plan.isOffline = true;
        else if (word == "--first-chapter")
            plan.endsWithFirstChapter = true;
        else if (++i == words.size())
            return false;
        else if (word == "--language")
            setenv("LC_ALL", words[i], 1);
        else if (word == "--days")
            plan.days = std::atoi(words[i]);
        else if (word == "--cut")
            plan.cutDeed = words[i];
        else if (word == "--answers-after")
            plan.answersAfter = std::strtof(words[i], nullptr);
        else if (word == "--server" && FailingServer::moodNamed(words[i]))
            plan.server = *FailingServer::moodNamed(words[i]);
        else if (word == "--seed")
            plan.seed = std::strtoull(words[i], nullptr, 10);
        else if (word == "--pictures" || word == "--saves" || word == "--data") {
            // The folder is made at once and kept as an absolute path, so that it still holds if
            // the working directory changes. One that exists already is no error.
            fs::create_directories(words[i]);
            (word == "--data" ? plan.data : word == "--saves" ? plan.saves : plan.pictures) = fs::absolute(words[i]);
        } else if (word != "--size" || std::sscanf(words[i], "%fx%f", &plan.window.x, &plan.window.y) != 2)
            return false;
    }
    return true;
}

// Game and server write nothing but errors, after one line that names the build.
bool isClean(const std::string& log, bool heardNonsense) {
    // All unexpected lines are printed, not just the first, so the loop runs on after it has found
    // one. The lines about nonsense are excused only when the server was told to send it.
    std::ifstream lines(log);
    bool isClean = true;
    for (std::string line; std::getline(lines, line);)
        if (!line.starts_with("TRACE: ") && !(heardNonsense && FailingServer::isAboutNonsense(line))) {
            std::cout << line << "\n";
            isClean = false;
        }
    return isClean;
}

bool playInOwnProcess(const Plan& plan) {
    // creat empties an older log, so each start is judged by its own errors alone. The log lies in
    // the game's folder and is therefore part of the copies that keepCopy makes.
    const std::string log = plan.data + "/errors.log";
    const Ending ending = inOwnProcess([&] {
        dup2(creat(log.c_str(), S_IRUSR | S_IWUSR), STDERR_FILENO); // the server inherits it
        return playSitting(plan);
    });
    if (ending.signal)
        std::cout << "The game died of signal " << ending.signal << "\n";
    // isClean stands first because && would otherwise skip it after a failed sitting, and the
    // logged errors would not be printed just when they are wanted.
    return isClean(log, plan.server == FailingServer::Nonsense) && ending.isWell;
}

void keepCopy(const Plan& plan, const Diary& diary) {
    const std::string copy = plan.saves + (plan.isOffline ? "/offline-" : "/online-") + std::to_string(diary.stage);
    // The name holds the stage, so a second closing before the same stage replaces the first copy.
    // Without the removal, fs::copy would fail on files that are already there.
    fs::remove_all(copy);
    fs::copy(plan.data, copy, fs::copy_options::recursive);
    // The format below drops the seconds, so a minute is added to stay later than the closing:
    // 10:15:40 becomes 10:16:40 and is written as 10:16. The time is UTC.
    const std::time_t nextMinute = diary.clockMs / 1000 + 60;
    std::ofstream(copy + "/clock.txt") << std::put_time(std::gmtime(&nextMinute),
                                                        "date %Y-%m-%d %H:%M\n"); // for scripts
}
}

int main(int count, char** words) {
    Plan plan;
    // Set before the words are read, so that --language can still replace it.
    setenv("LC_ALL", "en", 1);
    if (count == 2 && std::string_view(words[1]) == "--help")
        return std::cout << help, 0;
    if (!understand({words + 1, size_t(count - 1)}, plan))
        return std::cerr << help, 2;
    // Remembered now, because plan.data is filled in next. Only a folder made here is deleted at
    // the end; one given with --data stays. mkdtemp writes the real name over the six X in place,
    // so plan.data is right afterwards.
    const bool hasOwnFolder = plan.data.empty();
    if (hasOwnFolder)
        plan.data = fs::temp_directory_path() / "lumo-whole-run-XXXXXX";
    if (hasOwnFolder && !mkdtemp(plan.data.data()))
        return std::perror(plan.data.c_str()), 1;
    if (!plan.cutDeed.empty())
        return surviveCuts(plan.data, plan.cutDeed == "all" ? "" : plan.cutDeed) ? 0 : 1;
    // The flag is read before the start, so the start that finishes the game is followed by one
    // more. With a diary that is finished from the beginning, there is a single start.
    for (bool isLastStart = false; !isLastStart;) { // which only finds everything again
        isLastStart = Diary::read(plan.diaryFile()).isFinished;
        if (!playInOwnProcess(plan))
            return std::cout << "The game's folder, perhaps with a failure.png: " << plan.data << "\n", 1;
        // Read from the file again, because the sitting ran in another process and its diary
        // reaches this one only that way.
        const Diary diary = Diary::read(plan.diaryFile());
        std::cout << "Start " << diary.starts << " ends before stage " << diary.stage << ", after " << diary.games
                  << " games and " << diary.seen.size() << " different screens.\n";
        if (!plan.saves.empty())
            keepCopy(plan, diary);
    }
    // Reached only when every start went well. After a failure the folder is kept, and its path
    // has been printed.
    if (hasOwnFolder)
        fs::remove_all(plan.data);
}
