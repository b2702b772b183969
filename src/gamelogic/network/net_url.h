#pragma once
#include <string>

namespace kx {

// Where the servers are, and the secret that signs what we tell them, are settings of the machine: the file that
// $KX_NETWORK names, else config/network.json. Read once at start.
inline std::string g_apiServer_url;  // the login server; the query follows
inline std::string g_reportServer_url;
inline std::string kx_account_api;  // the account service; the path of the request follows
inline int g_playformType = 0;      // the stage that we announce, an EPlatformType
inline std::string g_privacyPage, g_helpPage;

std::string loadNetUrl();  // gives the application secret

}  // namespace kx
