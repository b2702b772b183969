#pragma once
#include "gamecore/enums.h"
#include "platform/record.h"

namespace kx {

// Who a player is to everybody.
struct RoleBaseInfo {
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

// Another player, as lists tell of him.
struct Guest {
    kx::RoleBaseInfo RoleBaseInfo;
};
RECORD(Guest, RoleBaseInfo)

// What the server settles for each player of his own.
struct RoleCommonInfo {
    double NextRefresh = 0;    // when his next day begins
    std::int64_t RoleExp = 0;  // gathered since the last level
    int RolenameChange = 0;    // how often he has changed his name
};
RECORD(RoleCommonInfo, NextRefresh, RoleExp, RolenameChange)

struct VipExpInfo {
    std::int64_t VipExp = 0, NextExp = 0;  // held; where the next VIP level begins
};
RECORD(VipExpInfo, VipExp, NextExp)

struct HeadFrameList : std::vector<int> {};  // frames unlocked

struct FuncAwardInfo {
    std::vector<EFuncType> FuncList;  // functions whose award for their opening is taken
};
RECORD(FuncAwardInfo, FuncList)

}  // namespace kx
