#include "platform/desktop/game_service.h"
#include "canvas/files.h"
#include "canvas/json.h"
#include "platform/desktop/desk.h"
#include "platform/desktop/sheets.h"

using canvas::Json;

namespace platform {
namespace {
const std::string recordsFile = "game_service.json"; // a number for each id

Json readRecords() {
    const auto text = canvas::files::readWhole(canvas::files::writableFolder() + recordsFile);
    return Json::parse(text.value_or("")).value_or(Json::object());
}

void keepIfBetter(const std::string& id, const Json& value) {
    Json records = readRecords();
    if (value.real() > records[id].real())
        canvas::files::replaceSafely(recordsFile, records.set(id, value).dump());
}
}

DesktopGameService::DesktopGameService(Desk& desk)
    : m_desk(desk)
    , m_account(desk, "game_service", sheets::gameServiceSignIn) {}

void DesktopGameService::signIn(Account::Manner manner) {
    using Listener = vqGameCenterListener;
    m_desk.journal.note("gcSignIn");
    m_account.signIn(manner, [](bool isIn) {
        tell(&Listener::processGameCenterAuth, isIn ? Listener::SignedIn : Listener::NotSignedIn);
    });
}

void DesktopGameService::reportScore(int64_t score, const std::string& leaderboard) {
    m_desk.journal.note("gcReportScore", {score, leaderboard});
    keepIfBetter(leaderboard, score);
}

void DesktopGameService::submitAchievement(const std::string& achievement, double percent) {
    m_desk.journal.note("gcSubmitAchievement", {achievement, percent});
    keepIfBetter(achievement, percent);
}

void DesktopGameService::showAchievements() {
    m_desk.journal.note("gcShowAchievement");
    if (std::exchange(m_isShowing, true))
        return;
    const Json kept = readRecords();
    sheets::Records records;
    for (int i = 0; i < achievementCount; ++i)
        records.percent[size_t(i)] = std::clamp(kept[achievementId(i)].real(), 0., 100.);
    for (int i = 0; i < leaderboardCount; ++i)
        records.best[size_t(i)] = kept[getLeaderBoardGamecenterId(i)].number();
    m_desk.open(sheets::achievements(records, [this](bool signsOut) {
        m_isShowing = false;
        if (signsOut) {
            signOut();
            signedOutOfGameService();
        }
    }));
}
}
