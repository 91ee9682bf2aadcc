/*
 * Answers tracking and sign-in calls with a debug log line made of the call's name and its first
 * argument, or a fixed phrase for gcSignIn(). Further arguments are dropped, and
 * cancelNotification() does nothing.
 */
#include "platform/services.h"
#include "engine/logger.h"

namespace {
void note(std::string_view what, std::string_view name) { vqLogger::the().log(vqLogger::Debug, "%s %s", what, name); }
}

void trackFunnel(std::string_view step) { note("trackFunnel", step); }
void trackGameEvent(std::string_view event, std::string_view, std::string_view, int64_t) {
    note("trackGameEvent", event);
}
void trackEventLog(std::string_view event, std::span<const std::string>) { note("trackEventLog", event); }
void analyticsTrackPage(std::string_view scene) { note("analyticsTrackPage", scene); }
void gcSignIn() { note("gcSignIn", "asked for"); }
void cancelNotification(int) {}
