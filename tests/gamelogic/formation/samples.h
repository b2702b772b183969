#pragma once
#include "../story/story_state.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/peerage.h"
#include "gamecore/player/zhanhun.h"
#include "gamecore/tables/formations.h"
#include "gamelogic/formation/placing.h"

// States of formations and war souls for tests without a server.
namespace kx::formation {

inline constexpr int kWind = 2, kForest = 1;  // the first two formations

inline void haveRank(int peerageId) {
    PeerageInfo info;
    info.BaseInfo.PeerageId = peerageId;
    story::have(std::move(info));
}

// The wind formation is in use; the forest formation is activated as well.
inline void haveWind(int level, int grade, int skillLevel = 4) {
    FormationDetail wind{kWind, level, grade, {201, skillLevel, 300}, {}};
    for (int passive = 1; passive <= std::min(level / 10, 8); ++passive) wind.PasSkill.push_back(201 + passive);
    story::have(FormationInfo{{wind, {kForest, 7, 1, {101, 0}, {}}}, {}});
    story::have(BattleLayout{.ZhanweiId = 1, .FormationId = kWind});
}

// The server's answer to a layout that it accepts.
inline void confirmLayout(int zhanweiId = 1) {
    BattleLayout layout{kFormation.slots, zhanweiId, kWind};
    story::answer(MSG_ID::GS_Formation_SetLayout_Ack, str(R"({"BattleTeam":{},"BattleLayout":)", toJson(layout), '}'));
}

inline void haveFullLayout(int roleLevel) {
    story::setPlayerLevel(roleLevel);
    haveWind(34, 4);
    kFormation.slots = autoLayout(*kxZhanweiCsvTable.getRecord(1));
    confirmLayout();
}

// Every talent up to this id at its highest level.
inline void haveTalents(int lastId) {
    ZhanhunList list;
    for (const Zhanhun& talent : kxZhanhunTable)
        if (talent.id <= lastId)
            list.push_back({talent.id, talent.maxLvl, {talent.attrType, EAttrAdditionType::Fixed, 1}});
    story::have(std::move(list));
}

}  // namespace kx::formation
