#pragma once
#include "gamecore/player/force_elite.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/player/world_boss.h"
#include "network/answer.h"
#include "network/login.h"
#include "network/ws_msg_handler.h"
#include "platform/text.h"

// States of the story for tests without a server.
namespace kx::story {

template<class T> void have(T record) { setGameData(std::make_shared<const T>(std::move(record))); }

inline void haveMoney(EMoneyType type, std::int64_t count) {
    std::string change = str(R"({"DataChange":{"Money":{"Update":[)", toJson(HeldMoney{type, count}), "]}}}");
    kDataChange.update(JsonDoc::parse(change)->root());
}

inline void setPlayerLevel(int level) {
    RoleBaseInfo role = *gameData<RoleBaseInfo>();
    role.Level = level;
    have(role);
}

// In the middle of the third chapter, with boxes and a target to claim.
inline void setState(int level = 3005, ForceMap map = {6010, {1, 2}}) {
    using enum ECommonState;
    ForceInfo info{.LevelId = level, .ForceMap = std::move(map), .ForceCount = {8, {8, 8, YES}}};
    info.ForceList = {{1, {{1002, 3}, {1004, 3}}, {{1, END}, {2, END}, {3, YES}}},
                      {2, {{2002, 3}, {2004, 2}}, {{1, END}, {2, YES}, {3, NO}}},
                      {3, {{3002, 3}, {3004, 2}}, {{1, YES}, {2, NO}, {3, NO}}}};
    have(std::move(info));
    setPlayerLevel(36);
}

inline void setNewcomerState() {
    have(ForceInfo{.ForceMap = {8001, {1}}, .ForceCount = {0, {4, 0}}});
    setPlayerLevel(1);
}

inline void setEliteState(int level = 2003) {
    using enum ECommonState;
    setState(8007);
    have(ForceEliteInfo{
        level, {{1, {{1, END}, {2, END}, {3, YES}}}, {2, {{1, END}, {2, YES}, {3, NO}}}}, {{2002, 5, 2}}});
}

// The world boss arrives in so many seconds and stays for an hour. The map shows it for two days before and after.
inline void setWorldBossState(double arrives) {
    double start = kTimeHandler.getServerTime() + arrives;
    have(WorldBossInfo{start - 172800, start + 172800, start, start + 3600});
}

inline void answer(MSG_ID id, std::string_view json) {
    g_WsMsgHandler.start();  // stops waiting for any earlier answer
    receiveFrame(packFrame(id, json, 3, g_Login.appsecret));
}

}  // namespace kx::story
