/*
 * Holds the running game in memory and moves it to and from the device's files. The constructor
 * takes just the device's language and the debug switches; settings, login and progress keep their
 * defaults until loadConfig(), loadLoginData() and loadGame() are called. Asset changes touch
 * memory alone and reach the file through saveGame(), called directly or once per step through
 * saveAfterStep(). Single mode and online play have separate progress files, and loadGame() falls
 * back on an older copy. Settings are stored as raw bytes, progress and login as JSON.
 */
#include "progress/save.h"
#include "canvas/app.h"
#include "canvas/files.h"
#include "engine/engine_root.h"
#include "engine/file.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "framework/challenge_run.h"
#include "framework/tutorial.h"
#include "gamedata/rewards.h"
#include "gamedata/string_table.h"
#include "gamedata/town.h"
#include "maps/map_data.h"
#include "net/outbox.h"
#include "net/requests.h"
#include "progress/game_progress.h"
#include "progress/save_after_step.h"
#include "progress/save_file.h"

namespace {
constexpr const char *configFile = "config.vq", *debugFile = "dc.vq", *signInFile = "gcsign.vq", *loginFile = "gld.vq",
                     *offlineFile = "gp.vq", *onlineFile = "gpn.vq";
const char* progressFile() { return IS_SINGLE_MODE ? offlineFile : onlineFile; }

void toast(const char* what) { // for developers who switched it on
    if (auto root = vqEngineRoot::ifAny(); root && vqSave::the().isShowDebug(vqSave::ShowsToasts))
        root->showToast(what, 2);
}

void tellPlayer(const char* message) {
    if (auto root = vqEngineRoot::ifAny())
        root->addMessageBox(textOf("msg_information"), textOf(message), textOf("msg_ok"));
}

// The callback that saveAfterStep() posts owns the token, so this expires once that callback is
// gone.
std::weak_ptr<int> stepsEnd; // a save is due then
bool isFailing = false;      // the last save

// False: it is set aside, or there is none.
bool readInto(vqGameProgressData& progress, const std::string& name) {
    if (!vqFile::isExistFile(name))
        return false;
    auto document = progress::readSave(name);
    // Online, a readable document goes straight into the running progress. An unreadable one falls
    // through and is set aside like an offline one.
    if (document && !IS_SINGLE_MODE)
        return progress.initFromJsonValue(*document); // a few flags; the server has the rest
    // Starting from a new game also gives fields that an old save lacks their new-game values, not
    // those of the game now running.
    auto game = vqGameProgressData::newGame();        // so that a damaged file changes nothing
    if (!document || !game.initFromJsonValue(*document)) {
        progress::setAside(name);
        return false;
    }
    progress = std::move(game);
    return true;
}

template<class T> bool write(const char* name, const T& raw) {
    return canvas::files::replaceSafely(name, {reinterpret_cast<const char*>(&raw), sizeof raw});
}

// Bytes beyond the size of raw are ignored. On failure raw stays untouched, so callers keep the
// defaults they put there.
template<class T> bool read(const char* name, T& raw) { // a file that is too short counts as none
    auto bytes = vqFile::isExistFile(name) ? vqFile::getAppFileData(name) : std::nullopt;
    if (!bytes || bytes->size() < sizeof raw)
        return false;
    std::memcpy(&raw, bytes->data(), sizeof raw);
    return true;
}
}

vqSave::vqSave()
    : m_progress(std::make_unique<vqGameProgressData>())
    , m_map(std::make_unique<vqMapData>()) {
    auto device = canvas::app::language();
    // A first choice for players without a settings file; loadConfig() replaces it when there is
    // one.
    setLanguage(device == "ko" ? Korean : device == "ja" ? Japanese : English);
    if (int32_t saved; read(debugFile, saved))
        m_debug = saved;
    // Set after the file is read, so that saved switches can't take it away.
    if (IS_GOOGLE_FEATURE_VERSION)
        m_debug |= lesson::NoneAtAll;
    updateInfoByDebugConfig();
}

vqSave::~vqSave() = default;

int vqSave::getLanguage() const { return IS_ENGLISH_TEST_SERVER ? English : m_settings.language; }

// The choice is stored as given, but the engine gets getLanguage(), which is English on the test
// server. The player's own setting thus survives there.
void vqSave::setLanguage(int language) {
    m_settings.language = language;
    engine::setLanguage(getLanguage());
}

bool vqSave::saveConfig() {
    // The struct is the file format: 4 switches, 4 bytes of language, 4 more switches and 8 spare
    // bytes make 20. If it grew, existing files would be too short and read() would refuse them.
    static_assert(sizeof(Settings) == 20);
    return write(configFile, m_settings);
}

bool vqSave::loadConfig() {
    const bool isSound = read(configFile, m_settings);
    setLanguage(m_settings.language);
    return isSound;
}

// The file holds 32 bits, while the switches are 64 in memory. The highest one now, 0x20000000, is
// bit 29; one from bit 32 up would be lost here.
void vqSave::saveDebugConfig() { write(debugFile, int32_t(m_debug)); }

void vqSave::updateInfoByDebugConfig() {
    canvas::app::showStatistics(isShowDebug(ShowsStatistics));
    if (auto root = vqEngineRoot::ifAny())
        root->setIdleTimerDisabled(!isEnabledIdleTimer());
}

void vqSave::initGame() {
    m_progress->sendGameDataToServer();
    *m_progress = vqGameProgressData::newGame();
}

bool vqSave::isExistSaveFile() const {
    return vqFile::isExistFile(progressFile()) || vqFile::isExistFile(progress::olderName(progressFile()));
}

// Tries the newest file, then the older copy. In single mode the player hears of it when the
// newest file was there but failed: damaged if the older copy took its place, lost if that failed
// too.
bool vqSave::loadGame() {
    if (!isExistSaveFile()) {
        toast("loadGame not exist");
        return false;
    }
    // Leaves before readInto(), so that no file is set aside just because the key is not there.
    if (!progress::hasSaveKey())
        return false;
    const std::string newest = progressFile(), older = progress::olderName(newest);
    // isMissing has to be taken first: readInto() may set a damaged file aside, which would then
    // pass for a missing one.
    const bool isMissing = !vqFile::isExistFile(newest), isNewest = readInto(*m_progress, newest);
    const bool isLoaded = isNewest || readInto(*m_progress, older);
    if (!isNewest && !isMissing && IS_SINGLE_MODE)
        tellPlayer(isLoaded ? "msg_save_damaged" : "msg_save_lost");
    toast(isLoaded ? "loadGame success" : "loadGame fail");
    return isLoaded;
}

// The guard turns away a call that comes in while a save is under way. A refused call leaves a
// pending or reserved save as it was; one that goes on clears both, even if writing then fails.
bool vqSave::saveGame(bool force) {
    if (m_isSaving || (!force && vqTutorial::isRunning()))
        return false;
    m_isSaving = true;
    stepsEnd.reset(); // whoever waits for it is saved, too
    m_progress->sendGameDataToServer();
    if (!IS_SINGLE_MODE)
        netRequestGiftSize();
    m_reservedSaveTimeMs = -1;
    bool saved =
        progress::writeSave(progressFile(), progress::seal(m_progress->makeJsonValue().dump()), progress::Older::Stays);
    m_lastSaveGameMs = vqLib::getTimeMilliSec(); // after a failure, too: the next try comes in a minute, not at once
    m_isSaving = false;
    // Tells the player at the first failure of a row: fail, fail, success, fail gives two
    // messages, as the success resets isFailing.
    if (!std::exchange(isFailing, !saved) && !saved && IS_SINGLE_MODE)
        tellPlayer("msg_save_failed");
    return saved;
}

// The answer goes directly into the running progress. False may also mean that it was taken over
// but not written, since saveGame(false) refuses during a tutorial.
bool vqSave::saveServerGame(const std::string& text) {
    auto answer = canvas::Json::parse(text);
    return answer && m_progress->initFromJsonValue((*answer)["save_gameprogress"]) && saveGame(false);
}

void progress::saveAfterStep() {
    if (!stepsEnd.expired())
        return;
    const auto end = std::make_shared<int>();
    stepsEnd = end;
    canvas::app::post([end] {
        // If saveGame() ran meanwhile, it has reset stepsEnd and this callback does nothing. If a
        // later change then posted a new token, the comparison fails here and just the newer
        // callback saves.
        if (vqSave* save = vqSave::ifAny(); save && stepsEnd.lock() == end)
            save->saveGame(false);
    });
}

// Notes when a save is due and does not save by itself. A further call moves the time: calls at
// 1000 and 2500 ms leave 5500.
void vqSave::reserveSaveGame() {
    m_reservedSaveTimeMs = vqLib::getTimeMilliSec() + 3000;
    vqLogger::the().log(vqLogger::Debug, "vqSave::reserveSaveGame = %lld", m_reservedSaveTimeMs);
}

void vqSave::loadGameMap() {
    auto& decos = vqGameDataDecoManager::the();
    std::vector<vqLoadLayerInfo> layers;
    // The player's level and variation pick the rows of each set; rows of another type than
    // Decoration add no layer.
    for (int set : decos.getUniqueSetIdList()) {
        auto now = m_progress->getDecoData(set);
        for (auto* deco : decos.getGameDataDeco(set, now.level, now.variation))
            if (deco->decoType == vqGameDataDeco::Decoration)
                layers.push_back({deco->getLayerName(), set, deco->tag});
    }
    m_map->clear();
    m_map->setShowLayerList(std::move(layers));
    m_map->loadMapDataFromFile("Marro_Town_New2.tmx");
    m_map->initPathMap();
}

int64_t vqSave::getAsset(int slot) const { return m_progress->asset.getValue(slot); }
const vqGameResourceData& vqSave::getAsset() const { return m_progress->asset; }
void vqSave::setAsset(const vqGameResourceData& bundle) { m_progress->asset = bundle; }
void vqSave::setAsset(int slot, int64_t amount) { m_progress->asset.setValue(slot, amount); }

// Also counts towards assetSum. Rewards come in through the bundle overload and leave that sum
// alone.
void vqSave::addAsset(int slot, int64_t amount) {
    m_progress->asset.addValue(slot, amount);
    m_progress->assetSum.addValue(slot, amount);
}

void vqSave::addAsset(const vqGameResourceData& bundle) { m_progress->asset += bundle; }

// With 30 owned, using 50 leaves 0 and no error, so ask isCanUseAsset() first where a shortage
// must stop the purchase.
void vqSave::useAsset(int slot, int64_t amount) {
    m_progress->asset.setValue(slot, std::max<int64_t>(getAsset(slot) - amount, 0));
    m_progress->assetUse.addValue(slot, amount);
}

void vqSave::useAsset(const vqGameResourceData& bundle) {
    for (int slot = 0; slot < vqGameResourceData::Slots; ++slot)
        useAsset(slot, bundle.getValue(slot));
}

bool vqSave::isCanUseAsset(const vqGameResourceData& bundle) const {
    for (int slot = 0; slot < vqGameResourceData::Slots; ++slot)
        if (getAsset(slot) < bundle.getValue(slot))
            return false;
    return true;
}

void vqSave::addReward(std::span<const int> rewards) {
    for (int index : rewards)
        addReward(vqGameDataRewardManager::the().getCommonGameDataByIndex(index));
}

void vqSave::addReward(const vqGameDataReward* row) {
    // An index without a row, or a row of another kind, gives nothing.
    if (row && row->kind == vqGameDataReward::Asset)
        addAsset(row->asset);
}

void vqSave::setCurrentLoginType(int type) {
    m_login.currentLoginType = type;
    saveLoginData();
}

bool vqSave::saveLoginData() { return progress::writeSave(loginFile, m_login.makeJsonValue().dump()); }

bool vqSave::loadLoginData() {
    auto document = vqFile::isExistFile(loginFile) ? progress::readSave(loginFile) : std::nullopt;
    return document && m_login.initFromJsonValue(*document);
}

void vqSave::setGCSignIn(bool on) { write(signInFile, uint8_t(on)); }

// No file means not asked yet. A file holding 0, or an empty one, means asked but not signed in.
bool vqSave::isGCSignInSuccess(bool& notAskedYet) const {
    uint8_t on = 0;
    notAskedYet = !vqFile::isExistFile(signInFile);
    return read(signInFile, on) && on;
}

bool vqSave::deleteAllSaveFile() {
    for (auto name : {configFile, debugFile, signInFile, loginFile, net::Outbox::file, framework::ChallengeRun::file})
        vqFile::deleteFile(name);
    for (auto name : {offlineFile, onlineFile}) {
        vqFile::deleteFile(name);
        vqFile::deleteFile(progress::olderName(name));
        // Files set aside are numbered from 1; the loop ends at the first number that can't be
        // deleted, so it relies on there being no gaps.
        for (int n = 1; vqFile::deleteFile(progress::asideName(name, n));)
            ++n;
    }
    return true;
}
