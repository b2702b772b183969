#pragma once
#include "gamecore/enums.h"
#include "gamecore/error_code.h"
#include "network/message_id.h"
#include "platform/record.h"

namespace kx {

struct ServerEntry {
    int ServerId = 0, SortId = 0;
    std::string ServerName;
    EServerState Status{};
};
RECORD(ServerEntry, ServerId, SortId, ServerName, Status)

struct ServerRole {  // this account's role on one server
    int ServerId = 0;
    std::string RoleName;
    int Level = 0, HeadId = 0, HeadFrameId = 0;
};
RECORD(ServerRole, ServerId, RoleName, Level, HeadId, HeadFrameId)

struct AreaInfo {
    int DefaultSid = 0;
    std::vector<ServerEntry> ServerList;
    std::vector<ServerRole> RoleList;
};
RECORD(AreaInfo, DefaultSid, ServerList, RoleList)

struct Notice {
    int SortId = 0;
    std::string SubTitle, Content;
};
RECORD(Notice, SortId, SubTitle, Content)

struct LocalAccount {
    std::string account, pwd, token;
};
RECORD(LocalAccount, account, pwd, token)

// A generated account that the account service has reserved for a visitor.
struct VisitorAccount {
    std::string userid, fast_name;
};
RECORD(VisitorAccount, userid, fast_name)

// The player who has signed in, with everything that is his alone. Each sign-in replaces all of it at once, so nothing
// of one player is left for the next. What somebody is still typing belongs to the account window.
struct kxSession {
    // ---- The account service ----
    std::string account, pwd;                                      // as the service has accepted them
    std::string username;                                          // what the player is called before he has a role
    std::optional<std::string> bind_name, bind_email, bind_phone;  // unset while unknown; "" if not bound
    std::optional<VisitorAccount> visitor_use;                     // on offer for a registration

    // ---- The login server ----
    bool bSendLoginServer = false;  // The sign-in has been sent to the login server.
    std::string ticketUser;         // the user id for which it gave the ticket
    std::int64_t guid = 0;
    std::string ticket;
    std::optional<AreaInfo> areaInfo;
    int lastServerId = -1, selectServerId = -1;
};

// The login controller: what the servers are told of this client, the session, and the accounts that are remembered on
// this device.
class kxLogin {
public:
    void start();

    // ---- The client ----
    std::string appid = "577224", appsecret, sms_appkey;
    int platform = 0, channel = 0, ml_channel = 0;  // The servers are sent ml_channel.
    std::string os = "Win32", device_uuid, device, os_vers, source, resVersion = "1.1";

    // ---- The account ----
    kxSession session;
    // Begins the session of a player whom the account service has accepted, and stores it for the next start.
    void begin(std::string account, std::string pwd, JsonView granted);
    void setBindInfo(JsonView data);
    void saveAccountInfo();
    bool isLocalLogin();                 // Starts to renew the stored login; false if there is none.
    void beginStored(JsonView granted);  // The stored login has been renewed.

    // The accounts used last on this device, the newest first.
    std::vector<LocalAccount> getLocalAccount() const;
    void saveLocalAccount(LocalAccount);
    void delLocalAccount(std::string_view account);  // The player has to sign in again, too.

    // ---- The login server ----
    std::vector<Notice> noticeData;

    void reqAreaList();
    void checkServer();  // Replaces a chosen server that the list does not contain by the default one.
    const ServerEntry* getServerById(int id) const;
    const ServerEntry* getCurServer() const { return getServerById(session.selectServerId); }
    void enterServer(int id);  // Remembers it as the player's last one.

    // Fills in whichever identity fields the request has.
    template<class T> T identified(T request = {}) const {
        if constexpr (requires { request.ChannelId; }) request.ChannelId = ml_channel;
        if constexpr (requires { request.Platform; }) request.Platform = platform;
        if constexpr (requires { request.Guid; }) request.Guid = session.guid;
        if constexpr (requires { request.Ticket; }) request.Ticket = session.ticket;
        if constexpr (requires { request.ServerId; }) request.ServerId = session.lastServerId;
        return request;
    }

    // Shows a server's error code as a toast, and handles the codes that concern the sign-in.
    void errMsgHandle(EErrorCode, MSG_ID request);
};
inline kxLogin g_Login;

}  // namespace kx
