#pragma once
#include "gamecore/enums.h"

#include <string>
#include <string_view>

namespace kx {

// The store or partner that a build is published through signs its players in; on the game's own channel the account
// service does.
inline constexpr int OWN_CHANNEL = 60001, PARTNER_CHANNEL = 61001;

namespace kxChannelUtil {
bool isKXChannel(int channel);
void onSetChannelTypeByChanelType(std::string_view name);  // an unknown name changes nothing
}  // namespace kxChannelUtil

namespace kxChannelUtil_Login {
void onSdkLogin();                // from the start: the stored login, else the account window
void onLoginReqByChanelType();    // tells the login server who has signed in
void initSdkLoginState();         // it knows him now
void onLoginGameSdkReq();         // into the game, if it is still the same player
void checkSdkLoginStateChange();  // once a second: back to the login screen when he is not
}  // namespace kxChannelUtil_Login

namespace kxChannelUtil_Report {
void reportGameData(int logType);
void reportAdvice(const std::string& content);
}  // namespace kxChannelUtil_Report

}  // namespace kx
