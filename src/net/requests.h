// Requests that several places make. Those that answer a number give that of the request, or -1 when it isn't sent.
#pragma once
#include "canvas/json.h"
#include <set>

class vqGameResourceData;
class vqNetworkListener;

inline int64_t g_appStartTime = 0; // in ms; a return from the background counts as a start

// Tells the server of what the game has added or used already. The reason is a word like "use_item" or "buy_hearts".
void netSendAddAsset(const vqGameResourceData& asset, bool isUse, vqNetworkListener* listener, std::string_view reason,
                     int event = -1);
int netOpenBuff(int reward, vqNetworkListener* listener); // a listener waits behind the busy circle
int netSendGameEventForReward(int64_t gameEvent, vqNetworkListener* listener);                    // the same here
int netRequestRanking(int listLimit, std::string_view rankingIndex, vqNetworkListener* listener); // busy circle
int netRequestPastRankingList(int listLimit, vqNetworkListener* listener);                        // busy circle
int netChangeLoginType(int loginType, vqNetworkListener* listener); // to an account that is signed in
void netSendChangePuzzleCharacter(int character);                   // also sets it here
void netSendCharacterSkin(int character, std::string_view skin);
void netSendActionUpdate(std::string_view what);
void netShopLog(std::string_view event, std::string_view name, std::string_view text, int number);
void netRequestGiftSize();
void netSendConnectionLog();
void netUpdateVendorId();

canvas::Json getJsonArray(const std::vector<int>& numbers);
canvas::Json getJsonArray(const std::set<int>& numbers);
