#pragma once
#include "gamecore/enums.h"
#include "network/request.h"

// The requests of the login, up to the player's snapshot. `g_Login.identified<...>()` fills in their identity fields.
namespace kx {

// ---- To the login server ----
struct US_User_Login_Req {
    int ChannelId = 0, Platform = 0;
    std::string Token, IMEI;
};
REQUEST(US_User_Login_Req, ChannelId, Platform, Token, IMEI)
struct AS_Notice_List_Req {
    int ChannelId = 0, Platform = 0;
};
REQUEST(AS_Notice_List_Req, ChannelId, Platform)
struct AS_Server_List_Req {
    int ChannelId = 0, Platform = 0;
    std::int64_t Guid = 0;
};
REQUEST(AS_Server_List_Req, ChannelId, Platform, Guid)
struct US_User_Ready_Req {
    int ChannelId = 0, Platform = 0;
    std::int64_t Guid = 0;
    std::string Ticket;
};
REQUEST(US_User_Ready_Req, ChannelId, Platform, Guid, Ticket)

// ---- To the game server ----
struct GL_Game_Login_Req {
    int ChannelId = 0, Platform = 0, ServerId = 0;
    std::int64_t Guid = 0;
    std::string Ticket;
};
REQUEST(GL_Game_Login_Req, ChannelId, Platform, ServerId, Guid, Ticket)
struct GL_Game_Kick_Req {
    int ServerId = 0;
    std::int64_t Guid = 0;
    std::string Ticket;
};
REQUEST(GL_Game_Kick_Req, ServerId, Guid, Ticket)
struct GL_Game_LoginOut_Req {};
REQUEST(GL_Game_LoginOut_Req)
struct RS_Role_Create_Req {
    int AvatarId = 0, HeadId = 0;
    std::string RoleName;
};
REQUEST(RS_Role_Create_Req, AvatarId, HeadId, RoleName)
struct RS_Role_Ready_Req {};
REQUEST(RS_Role_Ready_Req)
struct HB_HeartBeat_Req {};
REQUEST(HB_HeartBeat_Req)

struct RoleState {
    ERoleState State{};
};
RECORD(RoleState, State)
inline RoleState g_GameRole;  // on the server entered last

}  // namespace kx
