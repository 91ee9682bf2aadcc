// Reminders and simple requests, by the device. What else it does is asked through vqEngineRoot.
#pragma once
#include "prelude.h"

void scheduleNotificationWithItem(int id, const std::string& title, const std::string& text, const std::string& item,
                                  int seconds);
void cancelNotification(int id);
constexpr int heartReminder = 1000; // that hearts are full

// The game stands still until these return; its own traffic goes through canvas/http.h. A failure is "" or false.
std::string connectHttpServerAndReceiveStringViaGet(const std::string& url);
std::string connectHttpServerAndReceiveStringViaPost(const std::string& url, const std::string& body);
void connectHttpServerViaGet(const std::string& url);
void connectHttpServerViaPost(const std::string& url, const std::string& body);
bool downloadFileFromUrl(const std::string& url, const std::string& file); // into the writable folder
