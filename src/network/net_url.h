#pragma once
#include <string>

namespace kx {

// The servers' addresses and the signing secret are read once at start-up, from the file that $KX_NETWORK names or else
// from config/network.json.
inline std::string g_apiServer_url;  // the login server; the query follows
inline std::string g_reportServer_url;
inline std::string kx_account_api;  // the account service; the path of the request follows
inline int g_playformType = 0;      // the EPlatformType that is sent to the servers
inline std::string g_privacyPage, g_helpPage;
inline std::string COMMUNITY_GROUP_LINK;  // where players join the community group
inline std::string g_smsCode;             // what the account service accepts if it sends no text messages, else ""

std::string loadNetUrl();  // Returns the application secret.

}  // namespace kx
