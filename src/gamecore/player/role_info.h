#pragma once
#include "gamecore/enums.h"
#include "gamecore/event.h"
#include "platform/record.h"

namespace kx {

// A player's public profile.
struct RoleBaseInfo {
    static constexpr GameEvent event = Event_Update_BaseInfo;
    std::int64_t RoleId = 0;
    std::string RoleName;
    int ServerId = 0, Level = 0, VipLevel = 0;
    std::int64_t FV = 0;  // fight value
    int AvatarId = 0, HeadId = 0, HeadFrameId = 0, PeerageId = 0;
};
RECORD(RoleBaseInfo, RoleId, RoleName, ServerId, Level, VipLevel, FV, AvatarId, HeadId, HeadFrameId, PeerageId)

struct RoleStateInfo {
    ERoleState State{};
    double LoginTm = 0;
};
RECORD(RoleStateInfo, State, LoginTm)

struct RoleAuxInfo {
    std::string LegionName;
    int ForceLevel = 0;
};
RECORD(RoleAuxInfo, LegionName, ForceLevel)

// Another player, as an entry of a list.
struct Guest {
    kx::RoleBaseInfo RoleBaseInfo;
};
RECORD(Guest, RoleBaseInfo)

// The player's private counters.
struct RoleCommonInfo {
    static constexpr GameEvent event = Event_Update_BaseInfo;
    double NextRefresh = 0;    // server time of the next daily reset
    std::int64_t RoleExp = 0;  // gathered since the last level
    int RolenameChange = 0;    // number of renames so far
};
RECORD(RoleCommonInfo, NextRefresh, RoleExp, RolenameChange)

struct VipExpInfo {
    static constexpr GameEvent event = Event_Update_BaseInfo;
    std::int64_t VipExp = 0, NextExp = 0;  // held; needed for the next VIP level
};
RECORD(VipExpInfo, VipExp, NextExp)

// frames unlocked
struct HeadFrameList : std::vector<int> {
    static constexpr GameEvent event = Event_Update_BaseInfo;
};

struct FuncAwardInfo {
    std::vector<EFuncType> FuncList;  // functions whose unlock award is claimed
};
RECORD(FuncAwardInfo, FuncList)

}  // namespace kx
