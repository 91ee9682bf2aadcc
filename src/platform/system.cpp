/*
 * Passes reminders, web requests and downloads on to the current device. The web helpers come in
 * pairs that differ in the last flag: true returns the answer, false ignores it.
 */
#include "platform/system.h"
#include "engine/device.h"

using engine::Device;

void scheduleNotificationWithItem(int id, const std::string& title, const std::string& text, const std::string& item,
                                  int seconds) {
    // The braces fill the Reminder by position, so this order must follow its fields.
    Device::the().scheduleReminder({id, title, text, item, seconds});
}

void cancelNotification(int id) {
    // Cancelling without a device does nothing, whereas the other functions here go through
    // Device::the().
    if (Device* device = Device::ifAny())
        device->cancelReminder(id);
}

std::string connectHttpServerAndReceiveStringViaGet(const std::string& url) { return Device::the().httpGet(url, true); }
std::string connectHttpServerAndReceiveStringViaPost(const std::string& url, const std::string& body) {
    return Device::the().httpPost(url, body, true);
}
void connectHttpServerViaGet(const std::string& url) { Device::the().httpGet(url, false); }
void connectHttpServerViaPost(const std::string& url, const std::string& body) {
    Device::the().httpPost(url, body, false);
}
bool downloadFileFromUrl(const std::string& url, const std::string& file) { return Device::the().download(url, file); }
