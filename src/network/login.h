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

// The login controller. It holds the player's identity, from the typed account to the game server's ticket.
class kxLogin {
public:
    void start();

    // ---- The client ----
    std::string appid = "577224", appsecret, sms_appkey;
    int platform = 0, channel = 0, ml_channel = 0;  // The servers are sent ml_channel.
    std::string os = "Win32", device_uuid, device, os_vers, source, resVersion = "1.1";

    // ---- The account ----
    std::string account, pwd, username, userId;
    std::string check_code, phoneregAc;  // the verification code and phone number being entered
    E_AccountType account_type = E_AccountType::E_USER_NAME;
    E_AccountCheckType accountCheckType = E_AccountCheckType::E_NONE;
    E_AccountUpPhone accountUp_type = E_AccountUpPhone::E_NAME;
    std::optional<std::string> bind_name, bind_email, bind_phone;  // unset while unknown; "" if not bound
    bool visitor_use = false;                                      // A generated visitor account is on offer.
    int tokenRefresh_ret = 0;

    void setBindInfo(JsonView data);
    void saveAccountInfo();
    bool isLocalLogin();  // Starts to renew the stored login; false if there is none.

    // The accounts used last on this device, the newest first.
    std::vector<LocalAccount> getLocalAccount() const;
    void saveLocalAccount(LocalAccount);
    void delLocalAccount(std::string_view account);

    // ---- The login server ----
    bool bSendLoginServer = false;  // The current sign-in has been sent to the login server.
    std::int64_t guid = 0;
    std::string ticket;
    std::optional<AreaInfo> areaInfo;
    std::vector<Notice> noticeData;
    int lastServerId = -1, selectServerId = -1;

    void reqAreaList();
    const ServerEntry* getServerById(int id) const;
    const ServerEntry* getCurServer() const { return getServerById(selectServerId); }

    // Fills in whichever identity fields the request has.
    template<class T> T identified(T request = {}) const {
        if constexpr (requires { request.ChannelId; }) request.ChannelId = ml_channel;
        if constexpr (requires { request.Platform; }) request.Platform = platform;
        if constexpr (requires { request.Guid; }) request.Guid = guid;
        if constexpr (requires { request.Ticket; }) request.Ticket = ticket;
        if constexpr (requires { request.ServerId; }) request.ServerId = lastServerId;
        return request;
    }

    // Shows a server's error code as a toast, and handles the codes that concern the sign-in.
    void errMsgHandle(EErrorCode, MSG_ID request);
};
inline kxLogin g_Login;

}  // namespace kx
