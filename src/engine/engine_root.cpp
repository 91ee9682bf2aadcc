/*
 * Creates the engine's managers, passes requests about the device to its back end, and remembers
 * who waits for the answer to a message box. The methods that show a box all end in the longest
 * showQuestionMessageBox, which files the listener in m_userValues under the id of the box.
 * answerMessageBox takes it out again and calls it, unless the listener was destroyed first and
 * removed itself.
 */
#include "engine/engine_root.h"
#include "canvas/app.h"
#include "canvas/log.h"
#include "engine/device.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/renderer.h"
#include "engine/resource_manager.h"
#include "engine/settings.h"
#include "engine/sprite_manager.h"
#include "engine/state_manager.h"
#include "engine/string_helper.h"

using engine::Device;

namespace {
// Sets the entries of boxes apart from others in m_userValues: box 12 is filed under "qmb:12".
const std::string boxKey = "qmb:";
std::mutex pushIdLock;
std::string pushId;

std::string ask(Device::Fact fact) { return Device::the().fact(fact); }
}

vqEnginePopupListener::~vqEnginePopupListener() {
    // A listener may go while its box is still open. Without this, the answer would be given to a
    // destroyed object. The root itself may be gone already, in which case there is nothing to
    // remove.
    if (vqEngineRoot* root = vqEngineRoot::ifAny())
        std::erase_if(root->m_userValues,
                      [this](auto& entry) { return entry.second == this && entry.first.starts_with(boxKey); });
}

vqEngineRoot::vqEngineRoot() {
    // The logger and the error hook come before the other managers, so that errors reported while
    // those are made already reach the log.
    m_logger = std::make_unique<vqLogger>();
    m_logger->setLogLevel(vqLogger::All);
    // Looks the logger up for each line instead of holding on to it, and drops the line when there
    // is none.
    canvas::onError([](std::string_view line) {
        if (vqLogger* logger = vqLogger::ifAny())
            logger->log(vqLogger::Error, line);
    });
    m_lib = std::make_unique<vqLib>();
    m_states = std::make_unique<vqStateManager>();
    m_resources = std::make_unique<vqResourceManager>();
    m_renderer = std::make_unique<vqRenderer>();
    m_sprites = std::make_unique<vqSpriteManager>();
}

// The body of a destructor runs before the members are destroyed, so the hook is off by the time
// the logger goes.
vqEngineRoot::~vqEngineRoot() { canvas::onError({}); }

void vqEngineRoot::setGCMID(std::string id) {
    std::lock_guard guard(pushIdLock);
    pushId = std::move(id);
}

std::string vqEngineRoot::getGCMID() {
    std::lock_guard guard(pushIdLock);
    // The copy is made while the lock is held; a reference would let the caller read the text
    // unguarded.
    return pushId;
}

CVector2<float> vqEngineRoot::getWindowSize() const { return canvas::app::window(); }
int vqEngineRoot::getCurrentFps() const {
    return canvas::app::statisticsShown() ? int(canvas::app::framesPerSecond()) : 0;
}

void vqEngineRoot::setRequireFps(int fps) {
    m_requiredFps = fps;
    canvas::app::setPicturesPerSecond(fps);
}

std::string vqEngineRoot::getDeviceID() const { return ask(Device::Fact::Id); }
std::string vqEngineRoot::getDeviceName() const { return ask(Device::Fact::Name); }
std::string vqEngineRoot::getDeviceModel() const { return ask(Device::Fact::Model); }
std::string vqEngineRoot::getDeviceInfo() const {
    return getDeviceModel() + "/" + getDeviceName() + "/" + getDeviceID();
}
std::string vqEngineRoot::getUUID() const { return ask(Device::Fact::UniqueId); }
std::string vqEngineRoot::getPhoneNumber() const { return ask(Device::Fact::PhoneNumber); }
std::string vqEngineRoot::getNetworkOperatorName() const { return ask(Device::Fact::NetworkOperator); }
std::string vqEngineRoot::getCountryCode() const {
    std::string code = ask(Device::Fact::Country);
    vqLogger::the().log(vqLogger::Debug, "country code : " + code);
    return code;
}
int vqEngineRoot::getNetworkStatus() const { return Device::the().networkStatus(); }
int vqEngineRoot::getAndroidSdkVersion() const { return Device::the().sdkVersion(); }

bool vqEngineRoot::isLowerModel() const {
    static constexpr std::string_view slow[] = {"iPhone1,1", "iPhone1,2", "iPhone2,1", "iPhone3,1", "iPhone3,3",
                                                "iPhone4,1", "iPhone5,1", "iPhone5,2", "iPhone5,3", "iPhone5,4",
                                                "iPhone6,1", "iPhone6,2", "iPhone7,2", "iPhone8,4"};
    // Only a whole model name matches, so a model that is not listed counts as fast enough.
    return std::ranges::find(slow, getDeviceModel()) != std::end(slow);
}

bool vqEngineRoot::isDevDevice() const {
    // The setting holds ids separated by semicolons, and one of them has to equal the unique id in
    // full.
    return std::ranges::count(vqLib::Tokenize(engine::settings::text("developer_devices"), ";"), getUUID()) > 0;
}

void vqEngineRoot::openUrl(const std::string& url) {
    const std::string target = url.substr(0, url.find('?')); // what follows may tell who the player is
    vqLogger::the().log(vqLogger::Debug, "vqOesRoot::openUrl(" + target + ")");
    // Without a colon, find returns npos, and adding 1 wraps it round to 0. The kind is then empty
    // and the address is refused. "HTTPS:" passes, since the kind is put in lower case before it
    // is compared.
    std::string kind = url.substr(0, url.find(':') + 1);
    vqLib::toLowerCase(kind);
    if (kind == "http:" || kind == "https:" || kind == "mailto:" || kind == "market:")
        Device::the().openUrl(url);
    else
        vqLogger::the().log(vqLogger::Error, "not opened, since only web, mail and store addresses are: " + target);
}

void vqEngineRoot::setIdleTimerDisabled(bool on) { Device::the().keepScreenOn(on); }
void vqEngineRoot::gc() { Device::the().collectGarbage(); }
float vqEngineRoot::getSystemVolume() const { return Device::the().volume(); }
void vqEngineRoot::setSystemVoulme(float volume) { Device::the().setVolume(volume); }
void vqEngineRoot::showToast(const std::string& text, int duration) { Device::the().showToast(text, duration); }
void vqEngineRoot::copyToClipboard(const std::string& text) { Device::the().copyToClipboard(text); }

void vqEngineRoot::initFirebaseRemoteConfig() { Device::the().startRemoteValues(); }
void vqEngineRoot::updateFirebaseRemoveConfigValue() { Device::the().refreshRemoteValues(); }
std::string vqEngineRoot::getFirebaseRemoveConfigValue(const std::string& key) const {
    return Device::the().remoteValue(key);
}
bool vqEngineRoot::getFirebaseRemoveConfigValueBoolean(const std::string& key) const {
    // Only the exact word counts. A key that nobody set gives an empty text and so false.
    return getFirebaseRemoveConfigValue(key) == "true";
}

int vqEngineRoot::addMessageBox(const std::string& title, const std::string& message, const std::string& button,
                                vqEnginePopupListener* listener) {
    // The empty second text leaves that button out, which turns the question into a notice with
    // one button.
    return showQuestionMessageBox(title, message, button, "", listener);
}

int vqEngineRoot::showQuestionMessageBox(const std::string& title, const std::string& message,
                                         vqEnginePopupListener* listener) {
    // "YES" is the first button here, so it is answered with 1. A caller with his own texts may
    // order them the other way round and has to check for the button accordingly.
    return showQuestionMessageBox(title, message, "YES", "NO", listener);
}

int vqEngineRoot::showQuestionMessageBox(const std::string& title, const std::string& message, const std::string& first,
                                         const std::string& second, vqEnginePopupListener* listener) {
    const int box =
        Device::the().showMessageBox({title, vqStringHelper::replaceEnterCodeToLineFeed(message), first, second});
    m_userValues[boxKey + std::to_string(box)] = listener; // an id that comes again belongs to the new box
    return box;
}

void vqEngineRoot::answerMessageBox(int box, int button) {
    // The entry is out before the listener is called, so a second answer for the same box finds
    // nothing, and the listener may open a new box from within clickPopupWindow even if that gets
    // the same id.
    const auto entry = m_userValues.extract(boxKey + std::to_string(box));
    // A box shown without a listener has an entry with null, and its answer ends here.
    if (entry && entry.mapped())
        static_cast<vqEnginePopupListener*>(entry.mapped())->clickPopupWindow(box, button);
}
