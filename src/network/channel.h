#pragma once
#include "gamecore/enums.h"

#include <string>
#include <string_view>

namespace kx {

// A channel is the store or partner through which a build is published. It signs its players in; on the game's own
// channel the account service does.
inline constexpr int OWN_CHANNEL = 60001, PARTNER_CHANNEL = 61001;

namespace kxChannelUtil {
bool isKXChannel(int channel);
void onSetChannelTypeByChanelType(std::string_view name);  // an unknown name changes nothing
}  // namespace kxChannelUtil

namespace kxChannelUtil_Login {
void onSdkLogin();                // Renews the stored login, or else opens the account window.
void onLoginReqByChanelType();    // Sends the signed-in user to the login server.
void initSdkLoginState();         // Runs when the login server has accepted the user.
void onLoginGameSdkReq();         // Connects to the game server, unless the user has changed.
void checkSdkLoginStateChange();  // Returns to the login screen if the user has signed out or changed.
}  // namespace kxChannelUtil_Login

namespace kxChannelUtil_Report {
void reportGameData(int logType);
}  // namespace kxChannelUtil_Report

}  // namespace kx
