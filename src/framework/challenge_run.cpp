/*
 * Keeps the players' challenge runs, with their stage, moves and points, across restarts. The
 * records are loaded at the first look-up, and most calls go through mine(), which asks find() for
 * the record that counts. start() and goOn() use play() to put a run at the end of the player's
 * list and switch it on; leave() switches it off. keep() writes the records' own file at once,
 * keepAfterStep() once for a whole step, and save() also copies the run into the progress.
 */
#include "framework/challenge_run.h"
#include "canvas/app.h"
#include "engine/file.h"
#include "engine/lib.h"
#include "framework/challenge.h"
#include "net/network.h"
#include "progress/game_progress.h"
#include "progress/json_fields.h"
#include "progress/save.h"
#include "progress/save_after_step.h"
#include "progress/save_file.h"

namespace framework {
struct ChallengeRun::Record {
    int season = 0; // as the server counts them; 0: not known yet
    // Stage 0 means that the next one has yet to be drawn.
    int stage = 0, deal = 0;
    int movesLeft = 0, movesGiven = 0; // those since the last win
    int points = 0, pointsReported = 0;
    bool isPaid = false, hasBegun = false; // it begins with its first move
};

namespace {
using progress::json;

int drawDeal() { return vqLib::nextRandom(0, std::numeric_limits<int>::max()); }

const vqGameEventData& season() { return player().getGameEventData(Challenge::event); }
}

// Each move changes them, and the progress with all that is in it would take a frame to save. Those who share the
// device have their own, and one for each season: a clock that is wrong for a while shows another one.
struct ChallengeRun::Records {
    static constexpr size_t mostOfAPlayer = 4;
    std::map<std::string, std::vector<Record>> runs; // by player; the one that was played last is the last
    bool isLoaded = false, isKeptSoon = false;

    // Reading and writing share this list; a changed name would lose that value from files already
    // saved.
    static constexpr progress::JsonField<Record> fields[] = {
        json<&Record::season>("season"),
        json<&Record::stage>("stage"),
        json<&Record::deal>("deal"),
        json<&Record::movesLeft>("moves_left"),
        json<&Record::movesGiven>("moves_given"),
        json<&Record::points>("points"),
        json<&Record::pointsReported>("points_reported"),
        json<&Record::isPaid>("is_paid"),
        json<&Record::hasBegun>("has_begun"),
    };

    void load() {
        // Set before reading, so that a missing or unreadable file is tried once and not at each
        // look-up.
        isLoaded = true;
        const std::optional<canvas::Json> saved = vqFile::isExistFile(file) ? progress::readSave(file) : std::nullopt;
        if (!saved)
            return takeFromProgress();
        for (const auto& [player, his] : saved->members()) {
            for (const canvas::Json& run : his.items())
                progress::readFields(run, runs[player].emplace_back(), fields);
            if (his.isObject()) // of older versions, which kept one
                progress::readFields(his, runs[player].emplace_back(), fields);
        }
    }
    // Of an old save, or of one that a power cut has left alone.
    void takeFromProgress() {
        const vqGameProgressData& saved = player();
        // An end of 0 is unknown and does not count as over.
        const bool isOver = saved.challengeSeasonEnds != 0 && saved.challengeSeasonEnds < vqLib::getTimeSec();
        // The season stays 0 here, which lets find() accept the run for whichever season is on. A
        // full pool without points is taken as not yet begun.
        if (saved.challengeCurrentTurn > 0 && !isOver)
            runs[saved.userId] = {
                {.stage = saved.challengeCurrentLevel,
                 .movesLeft = saved.challengeCurrentTurn,
                 .points = saved.challengeCurrentScore,
                 .isPaid = true,
                 .hasBegun = saved.challengeCurrentTurn != wholePool || saved.challengeCurrentScore > 0}};
    }
    void write() {
        // Cleared first: a write still posted for the end of the step then finds nothing left to
        // do.
        isKeptSoon = false;
        canvas::Json all = canvas::Json::object();
        for (const auto& [player, his] : runs)
            for (const Record& run : his) {
                canvas::Json one = canvas::Json::object();
                progress::writeFields(one, run, fields);
                all.at(player).push(std::move(one));
            }
        progress::writeQuickly(file, all.dump());
    }
};

// Shared, so that a posted write can notice when the run has gone.
ChallengeRun::ChallengeRun()
    : m_records(std::make_shared<Records>()) {}

// The run that counts now. One of another season is only passed over; a start that was paid and not played counts in
// each.
ChallengeRun::Record* ChallengeRun::find() const {
    if (!m_records->isLoaded)
        m_records->load();
    std::vector<Record>& his = m_records->runs[player().userId];
    const auto fits = [now = season().season](const Record& run) { return run.season == now; };
    const auto isOfNoSeason = [](const Record& run) { return run.season == 0 || (run.isPaid && !run.hasBegun); };
    // The last record counts while a run is on or no season is running. Otherwise the newest of
    // this season is sought, and failing that the newest without a season or with an unplayed paid
    // start.
    auto found = his.rbegin();
    if (!m_isOn && season().isRunning()) {
        found = std::find_if(his.rbegin(), his.rend(), fits);
        if (found == his.rend())
            found = std::find_if(his.rbegin(), his.rend(), isOfNoSeason);
    }
    // Points into the player's list, so it is valid only until a record is added or removed there.
    return found == his.rend() ? nullptr : &*found;
}

// Reading must not create a record, so an empty one stands in; the other mine() appends one to be
// changed.
const ChallengeRun::Record& ChallengeRun::mine() const {
    static const Record none;
    const Record* found = find();
    return found ? *found : none;
}

ChallengeRun::Record& ChallengeRun::mine() {
    Record* found = find();
    return found ? *found : m_records->runs[player().userId].emplace_back();
}

// It takes the place of the one that counted.
void ChallengeRun::play(Record run) {
    std::vector<Record>& his = m_records->runs[player().userId];
    if (const Record* before = find())
        his.erase(his.begin() + (before - his.data()));
    his.push_back(run);
    if (his.size() > Records::mostOfAPlayer)
        his.erase(his.begin());
    m_isOn = true;
}

int ChallengeRun::stage() const { return mine().stage; }
int ChallengeRun::movesLeft() const { return mine().movesLeft; }
int ChallengeRun::points() const { return mine().points; }
// The deal fills the upper half and the moves the lower: deal 5 with 30 moves gives 21474836510.
// It thus changes with each move, yet is the same after a restart. The moves must not be negative,
// or their sign would spill into the upper half.
uint64_t ChallengeRun::deal() const { return uint64_t(mine().deal) << 32 | uint64_t(mine().movesLeft); }
bool ChallengeRun::isNextStageDue() const { return m_isOn && mine().stage == 0; }
bool ChallengeRun::isSeasonOver() const {
    return !season().isRunning() || (m_isOn && season().season != mine().season);
}

// Without moves nothing waits. An unplayed run counts as paid also when moves were given to it.
ChallengeRun::Waiting ChallengeRun::waiting() const {
    const Record& run = mine();
    const bool isPaid = run.isPaid || run.movesGiven > 0;
    return run.movesLeft < 1 ? Nothing : run.hasBegun ? BegunRun : isPaid ? PaidStart : Nothing;
}

// The old stage is read before play() removes its record. For coins it becomes 0, so goOn() draws
// a new one; otherwise it is kept if it still fits.
void ChallengeRun::start(Price price) {
    play({.season = season().season,
          .stage = price == Coins ? 0 : mine().stage,
          .deal = drawDeal(),
          .movesLeft = wholePool,
          .isPaid = price != Free});
    goOn();
}

void ChallengeRun::goOn() {
    // A run that is resumed moves to the end of the list and joins the running season; start() has
    // already done this through play().
    if (!m_isOn) {
        Record run = mine();
        run.season = season().isRunning() ? season().season : run.season;
        play(run);
    }
    const int stage = mine().stage;
    const std::vector<int> fit = challengeStages(player().currentStage);
    changeStage(std::ranges::count(fit, stage) ? stage : drawChallengeStage(player().currentStage));
}

// A new deal is drawn only if the stage really changes, so that resuming the same stage keeps its
// deal. It is saved either way.
void ChallengeRun::changeStage(int stage) {
    if (Record& run = mine(); std::exchange(run.stage, stage) != stage)
        run.deal = drawDeal();
    save();
}

void ChallengeRun::leave() {
    m_isOn = false;
    save();
}

// While a run is on, moves can be given once per stage: winStage() sets the count back to 0.
bool ChallengeRun::takesMoreMoves() const { return !m_isOn || mine().movesGiven == 0; }

void ChallengeRun::giveMoves(int count) {
    if (!takesMoreMoves())
        return;
    mine().movesLeft += count;
    mine().movesGiven += count;
    keep();
}

void ChallengeRun::makeMove() {
    Record& run = mine();
    run.movesLeft = std::max(run.movesLeft - 1, 0);
    // The first move turns a waiting start into a begun run and goes into the progress too; later
    // ones write the small file alone.
    std::exchange(run.hasBegun, true) ? keep() : save();
}

// Points may come many times in a step, so they share one write at its end.
void ChallengeRun::addPoints(int count) {
    mine().points += count;
    keepAfterStep();
}

void ChallengeRun::winStage(int bonus) {
    Record& run = mine();
    run.points += bonus;
    run.stage = run.movesGiven = 0;
    save();
}

// Marks the points as told before any answer comes. After the season they are noted apart from the
// record, so that they can be told again if the season proves to be running.
int ChallengeRun::report(vqNetworkListener* listener) {
    Record& run = mine();
    (isSeasonOver() ? m_pointsToldLate : run.pointsReported) = run.points; // the clock may be wrong
    keep();
    return netSendChallengeScore(run.points, player().currentStage, listener, run.season);
}

void ChallengeRun::reportNews() {
    // find() and not mine(), which would add an empty record. With 900 points told and 1200
    // reached a report goes out; with 1200 told it does not.
    const Record* run = find();
    if (run && run->points > run->pointsReported && !(isSeasonOver() && run->points == m_pointsToldLate))
        report(nullptr);
}

void ChallengeRun::keep() const { m_records->write(); }

void ChallengeRun::keepAfterStep() const {
    // The flag lets the first call in a step post the write and the others pass.
    if (!std::exchange(m_records->isKeptSoon, true))
        canvas::app::post([records = std::weak_ptr(m_records)] {
            // Skipped if the records are gone or a direct write has come in between.
            if (const auto kept = records.lock(); kept && kept->isKeptSoon)
                kept->write();
        });
}

void ChallengeRun::save() const {
    keep();
    const Record& run = mine();
    // A run without moves is over, so the progress gets no score or stage from it.
    const bool waits = run.movesLeft > 0;
    vqGameProgressData& saved = player();
    saved.challengeCurrentTurn = run.movesLeft;
    saved.challengeCurrentScore = waits ? run.points : 0;
    saved.challengeCurrentLevel = waits ? run.stage : 0;
    // The seconds left become a point in time, which takeFromProgress() compares with the clock.
    saved.challengeSeasonEnds = vqLib::getTimeSec() + int64_t(season().expireSeconds);
    progress::saveAfterStep();
}
}

int netSendChallengeScore(int score, int level, vqNetworkListener* listener, int season) {
    canvas::Json request = net::action("register_score").set("score", score).set("level", level);
    // Season 0 is not known yet and is left out of the request.
    if (season > 0)
        request.set("season", season);
    return vqNetwork::the().connect(net::Request::Ranking, request, listener, listener != nullptr);
}
