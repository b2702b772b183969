/*
 * Loads the addresses, page links and codes of the network layer from one JSON record into
 * globals, and hands the secret back to the caller instead of storing it. The record lists several
 * environments and names the one in use: the two server addresses and the platform come from that
 * entry, everything else from the record itself.
 */
#include "network/net_url.h"

#include "platform/log.h"
#include "platform/record.h"
#include "platform/sys/files.h"

#include <algorithm>
#include <cstdlib>

namespace kx {

namespace {

struct Environment {
    std::string name, loginServer, reportServer;
    int platform = 0;
};
RECORD(Environment, name, loginServer, reportServer, platform)

struct NetworkSettings {
    std::string environment;  // the name of the one in use
    std::vector<Environment> environments;
    std::string accountService, privacyPage, helpPage, groupPage, secret;
    std::string smsCode;  // of an account service that sends no text messages
};
RECORD(NetworkSettings, environment, environments, accountService, privacyPage, helpPage, groupPage, secret, smsCode)

}  // namespace

std::string loadNetUrl() {
    const char* named = std::getenv("KX_NETWORK");
    std::string file = named ? named : "config/network.json", error;
    auto settings = fromJson<NetworkSettings>(readFile(file).value_or(""), &error);
    if (!settings) {
        // The globals keep the values they had, and the caller gets an empty secret.
        echoError("no network settings in ", file, ": ", error);
        return {};
    }
    // If two environments share the name, the first one counts.
    auto chosen = std::ranges::find(settings->environments, settings->environment, &Environment::name);
    if (chosen != settings->environments.end()) {
        g_apiServer_url = chosen->loginServer + "/api?";
        g_reportServer_url = chosen->reportServer;
        g_playformType = chosen->platform;
    } else {
        // This does not end the loading: the settings outside the environments still apply, and
        // the secret is still returned.
        echoError("no environment \"", settings->environment, "\" in ", file);
    }
    kx_account_api = settings->accountService;
    g_privacyPage = settings->privacyPage;
    g_helpPage = settings->helpPage;
    COMMUNITY_GROUP_LINK = settings->groupPage;
    g_smsCode = settings->smsCode;
    return settings->secret;
}

}  // namespace kx
