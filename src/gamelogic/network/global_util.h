#pragma once
#include <string>

namespace kx {

// What a phone's channel SDK would be: who is signed in, and what the channel is told of the player. On the desktop
// the account service signs players in, and there is no channel to tell.
class kxGlobalUtil {
public:
    bool getLoginState() const { return m_loggedIn; }
    void setLoginState(bool loggedIn) { m_loggedIn = loggedIn; }
    const std::string& getUserId() const { return m_userId; }
    const std::string& getUserToken() const { return m_token; }
    void setLoginUserData(std::string token, std::string userId) {
        m_token = std::move(token);
        m_userId = std::move(userId);
    }
    std::string channelType;   // the name of the channel that the build is for; "": the game's own
    int payOrderState = 0;     // of the store; 0: no order is under way
    std::string realNameInfo;  // a notice for the player: what confirming it does, "|", its text; read once

private:
    bool m_loggedIn = false;
    std::string m_userId, m_token;
};
inline kxGlobalUtil g_GlobalUtil;

}  // namespace kx
