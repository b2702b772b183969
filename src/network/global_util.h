#pragma once
#include <string>

namespace kx {

// Holds the sign-in state that a channel's SDK would hold on a phone. On the desktop the account service fills it.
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
    std::string channelType;   // the name of the build's channel; empty for the game's own
    int payOrderState = 0;     // 0 while no store order is in progress
    std::string realNameInfo;  // a pending notice, as "action|text"

private:
    bool m_loggedIn = false;
    std::string m_userId, m_token;
};
inline kxGlobalUtil g_GlobalUtil;

}  // namespace kx
