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

struct ServerRole {  // of this account, on one of the servers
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

// Who the player is, from the account typed in to the ticket that the game server takes.
class kxLogin {
public:
    void start();

    // ---- The client ----
    std::string appid = "577224", appsecret, sms_appkey;
    int platform = 0, channel = 0, ml_channel = 0;  // ml_channel is what the servers are told
    std::string os = "Win32", device_uuid, device, os_vers, source, resVersion = "1.1";

    // ---- The account ----
    std::string account, pwd, username, userId;
    std::string check_code, phoneregAc;  // typed in while an account is made or mended
    E_AccountType account_type = E_AccountType::E_USER_NAME;
    E_AccountCheckType accountCheckType = E_AccountCheckType::E_NONE;
    E_AccountUpPhone accountUp_type = E_AccountUpPhone::E_NAME;
    std::optional<std::string> bind_name, bind_email, bind_phone;  // "" is known not to be bound
    bool visitor_use = false;                                      // a generated visitor account waits to be taken
    int tokenRefresh_ret = 0;

    void setBindInfo(JsonView data);
    void saveAccountInfo();
    bool isLocalLogin();  // a stored login is being renewed

    // The accounts used last on this device, the newest first.
    std::vector<LocalAccount> getLocalAccount() const;
    void saveLocalAccount(LocalAccount);
    void delLocalAccount(std::string_view account);

    // ---- The login server ----
    bool bSendLoginServer = false;  // told of the present sign-in
    std::int64_t guid = 0;
    std::string ticket;
    std::optional<AreaInfo> areaInfo;
    std::vector<Notice> noticeData;
    int lastServerId = -1, selectServerId = -1;

    void reqAreaList();
    const ServerEntry* getServerById(int id) const;
    const ServerEntry* getCurServer() const { return getServerById(selectServerId); }

    // A request with all it must say of who asks.
    template<class T> T identified(T request = {}) const {
        if constexpr (requires { request.ChannelId; }) request.ChannelId = ml_channel;
        if constexpr (requires { request.Platform; }) request.Platform = platform;
        if constexpr (requires { request.Guid; }) request.Guid = guid;
        if constexpr (requires { request.Ticket; }) request.Ticket = ticket;
        if constexpr (requires { request.ServerId; }) request.ServerId = lastServerId;
        return request;
    }

    // Tells the player that a request was refused, and acts where the sign-in is concerned.
    void errMsgHandle(EErrorCode, MSG_ID request);
};
inline kxLogin g_Login;

}  // namespace kx
