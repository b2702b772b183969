/*
 * Keeps the player's sign-in, from the values stored at the last run to the choice of a server. A
 * new sign-in replaces the session, hands user and token to g_GlobalUtil, and then saves both;
 * saving reads from both places, so they must be filled first. Accounts used on this device are
 * also kept in an encrypted file, newest first. Errors from the server come in here too and may
 * sign the player out or restart a connection.
 */
#include "network/login.h"

#include "gamecore/bubble.h"
#include "gamecore/config_keys.h"
#include "gamecore/game_part.h"
#include "network/channel.h"
#include "network/global_util.h"
#include "network/http_msg_handler.h"
#include "network/msg_login.h"
#include "network/net_url.h"
#include "network/network_windows.h"
#include "network/ws_msg_handler.h"
#include "platform/log.h"
#include "platform/stage.h"
#include "platform/sys/crypto.h"
#include "platform/sys/files.h"
#include "platform/sys/random.h"
#include "platform/sys/store.h"

#include <algorithm>
#include <charconv>
#include <cstdio>

namespace kx {

namespace {

const GamePart kPart({.name = "g_Login", .start = [] { g_Login.start(); }});

constexpr std::size_t MAX_LOCAL_ACCOUNTS = 5;

std::string accountFile() { return writableFolder() + "/xxxac.txt"; }

// A damaged file makes room for a new one. Returns nothing if that is impossible.
std::optional<std::vector<LocalAccount>> readAccounts() {
    std::string file = accountFile(), aside = file + ".damaged";
    // A missing file counts as an empty list, so a first start reports no damage.
    auto text = fileExists(file) ? readFile(file) : "[]";
    if (auto accounts = fromJson<std::vector<LocalAccount>>(text.value_or(""))) return accounts;
    bool moved = std::rename(file.c_str(), aside.c_str()) == 0;
    echoError(file, " is damaged or cannot be read; ", moved ? "it is now " + aside : "it is left as it is");
    // Nothing is returned only if the damaged file is still in place; writeAccounts() then refuses
    // to overwrite it.
    return moved ? std::optional(std::vector<LocalAccount>()) : std::nullopt;
}

// Passwords and tokens are encrypted on disk.
void writeAccounts(std::vector<LocalAccount> accounts) {
    // The file is read once more because getLocalAccount() returns an empty list for an unreadable
    // file too. Writing that list back would destroy accounts that might still be recovered.
    if (!readAccounts() || seal("probe").empty()) return;  // Without the key the secrets would be lost.
    for (LocalAccount& entry : accounts) {
        entry.pwd = seal(entry.pwd);
        entry.token = seal(entry.token);
    }
    writeFile(accountFile(), toJson(accounts));
}

}  // namespace

void kxLogin::start() {
    appsecret = loadNetUrl();
    sms_appkey = store().get("SMS_APPKEY");
    platform = g_playformType;
    channel = ml_channel = OWN_CHANNEL;
    // The id is made anew at each start. The pieces are joined as text: a date of 5 and the random
    // number 123456789 give "50000.123456789".
    device_uuid = str(std::int64_t(stage().date()) * 1000, "0.", randomBetween(100'000'000, 999'999'999));
    store().set(CONFIG_KEY_WIN32_UUID, device_uuid);

    session = {.account = store().get(CONFIG_KEY_ACCOUNT),
               .pwd = unseal(store().get(CONFIG_KEY_PWD)),
               .username = store().get(CONFIG_KEY_USERNAME)};
    std::string server = store().get(CONFIG_KEY_LAST_SERVERID);
    // If the stored text is not a number, lastServerId keeps its default.
    std::from_chars(server.data(), server.data() + server.size(), session.lastServerId);
}

void kxLogin::begin(std::string name, std::string password, JsonView granted) {
    g_HttpMsgHandler.free();  // Answers that are still on their way are for the one before.
    std::string user = granted["userid"].text().value_or("");
    // Whoever signs in again may have chosen a server meanwhile. Somebody else's choice does not count.
    bool again = user == store().get(CONFIG_KEY_USERID);
    // The new session is built completely before it is assigned, so the old server choices can
    // still be read here. What is not listed, such as ticketUser, the bindings and the server
    // list, returns to its default.
    session = {.account = std::move(name),
               .pwd = std::move(password),
               .lastServerId = again ? session.lastServerId : -1,
               .selectServerId = again ? session.selectServerId : -1};
    g_GlobalUtil.setLoginState(false);
    g_GlobalUtil.setLoginUserData(granted["token"].text().value_or(""), user);
    // Must follow setLoginUserData(), because the displayed name falls back to the user id, and
    // come before saving, which stores that name.
    setBindInfo(granted);
    saveAccountInfo();
}

void kxLogin::beginStored(JsonView granted) {
    begin(store().get(CONFIG_KEY_ACCOUNT), unseal(store().get(CONFIG_KEY_PWD)), granted);
}

void kxLogin::setBindInfo(JsonView data) {
    if (!data) return;
    readJson(data["bind_name"], session.bind_name);
    readJson(data["bind_email"], session.bind_email);
    readJson(data["bind_phone"], session.bind_phone);
    session.username = g_GlobalUtil.getUserId();
    // The last binding that is not empty wins: the name before the phone, the phone before the
    // email, and the user id if there is none. With an email and a phone but no name, the phone is
    // shown.
    for (const auto* bound : {&session.bind_email, &session.bind_phone, &session.bind_name})
        if (!bound->value_or("").empty()) session.username = **bound;
}

void kxLogin::saveAccountInfo() {
    store().set({{std::string(CONFIG_KEY_USERID), g_GlobalUtil.getUserId()},
                 {std::string(CONFIG_KEY_ACCOUNT), session.account},
                 {std::string(CONFIG_KEY_USERNAME), session.username},
                 {std::string(CONFIG_KEY_LAST_SERVERID), str(session.lastServerId)},
                 {std::string(CONFIG_KEY_TOKEN), seal(g_GlobalUtil.getUserToken())},
                 {std::string(CONFIG_KEY_PWD), seal(session.pwd)}});
    // Only an account with a bound name or phone enters the list on this device. One with just an
    // email, or with no binding, is kept only as the last login.
    if (!session.bind_name.value_or("").empty() || !session.bind_phone.value_or("").empty())
        saveLocalAccount({session.account, session.pwd, g_GlobalUtil.getUserToken()});
}

bool kxLogin::isLocalLogin() {
    std::string token = unseal(store().get(CONFIG_KEY_TOKEN)), user = store().get(CONFIG_KEY_USERID);
    // The renewal starts only if both the token and the user are known.
    return !token.empty() && !user.empty() && g_NetworkWindows.renewLogin(token, user);
}

// The secrets come back in plain text, ready for use. writeAccounts() encrypts its own copy, so a
// caller can change this list and pass it on.
std::vector<LocalAccount> kxLogin::getLocalAccount() const {
    auto accounts = readAccounts();
    if (!accounts) return {};
    for (LocalAccount& entry : *accounts) {
        entry.pwd = unseal(entry.pwd);
        entry.token = unseal(entry.token);
    }
    return *accounts;
}

void kxLogin::saveLocalAccount(LocalAccount entry) {
    auto accounts = getLocalAccount();
    // An account may have been used under its name and under its phone number.
    std::erase_if(accounts, [&](const LocalAccount& old) {
        // A binding that is not set equals no name. The test for an empty token keeps accounts
        // without one from being taken for the same account.
        return old.account == entry.account || old.account == session.bind_name || old.account == session.bind_phone ||
               (!old.token.empty() && old.token == entry.token);
    });
    accounts.insert(accounts.begin(), std::move(entry));
    // The new entry is at the front, so the cut removes the one unused for longest: with five
    // other accounts stored, the last of the six goes.
    if (accounts.size() > MAX_LOCAL_ACCOUNTS) accounts.resize(MAX_LOCAL_ACCOUNTS);
    writeAccounts(std::move(accounts));
}

void kxLogin::delLocalAccount(std::string_view name) {
    auto accounts = getLocalAccount();
    std::erase_if(accounts, [&](const LocalAccount& old) { return old.account == name; });
    writeAccounts(std::move(accounts));
    if (store().get(CONFIG_KEY_ACCOUNT) != name) return;
    // It would sign in by itself at the next start.
    session = {};
    // User and token must be emptied before saving, or they would be stored again. The cleared
    // session has no bindings, so saving does not put the deleted account back into the list.
    g_GlobalUtil.setLoginState(false);
    g_GlobalUtil.setLoginUserData("", "");
    saveAccountInfo();
}

void kxLogin::reqAreaList() {
    // Until the new list arrives, getServerById() finds nothing and checkServer() changes nothing.
    session.areaInfo.reset();
    send(identified<AS_Server_List_Req>());
}

// The pointer leads into the session's list and is valid only until that list or the session is
// replaced, so do not keep it.
const ServerEntry* kxLogin::getServerById(int id) const {
    if (!session.areaInfo) return nullptr;
    auto found = std::ranges::find(session.areaInfo->ServerList, id, &ServerEntry::ServerId);
    return found == session.areaInfo->ServerList.end() ? nullptr : &*found;
}

// A choice that is in the list stays. Otherwise, for example when the server is gone or none was
// chosen yet, the list's default becomes both the current and the last server. Unlike
// enterServer(), this does not write to the store.
void kxLogin::checkServer() {
    if (session.areaInfo && !getCurServer())
        session.selectServerId = session.lastServerId = session.areaInfo->DefaultSid;
}

void kxLogin::enterServer(int id) {
    session.selectServerId = session.lastServerId = id;
    store().set(CONFIG_KEY_LAST_SERVERID, str(id));
}

void kxLogin::errMsgHandle(EErrorCode code, MSG_ID request) {
    std::string text = errorText(code);
    g_Bubble.bubbleErrorCode(text, int(code));
    echoWarning("error ", int(code), ": ", text);
    switch (code) {
        case EErrorCode::SDKTokenError:
        case EErrorCode::NotLoginGame:
        // Signing out here is enough to leave the game: checkSdkLoginStateChange() notices it and
        // returns from the Main state to the login screen.
        case EErrorCode::GameTicketError: g_GlobalUtil.setLoginState(false); break;
        // The account is still in the game elsewhere, so a kick is requested.
        case EErrorCode::AlreadyLoginGame:
            // Answering a refused kick with another kick would loop for ever.
            if (request != MSG_ID::GL_Game_Kick_Req) send(identified<GL_Game_Kick_Req>());
            break;
        case EErrorCode::AlreadyExists:
            // The answer to an earlier try may have been lost. The reconnection finds the role, if there is one.
            if (request == MSG_ID::RS_Role_Create_Req) g_WsMsgHandler.free();
            break;
        default: break;
    }
}

}  // namespace kx
