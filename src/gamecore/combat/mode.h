#pragma once
#include "gamecore/event.h"

#include <span>
#include <string>
#include <string_view>

namespace kx {

// The client's own ids of the ways to fight.
enum ECombatType {
    COMBAT_TYPE_UNKNOWN,
    COMBAT_TYPE_IDLE,
    COMBAT_TYPE_ARENA,
    COMBAT_TYPE_BGZ,
    COMBAT_TYPE_CAMPAIGN,
    COMBAT_TYPE_PATA = 7,
    COMBAT_TYPE_LOCALTEST,
    COMBAT_TYPE_TRIAL = 12,
    COMBAT_TYPE_FRIEND = 14,
    COMBAT_TYPE_LEGIONBOSS = 17,
    COMBAT_TYPE_WORLDBOSS = 21,
    COMBAT_TYPE_FRIENDBOSS,
    COMBAT_TYPE_FORCE = 37,
    COMBAT_TYPE_VISIT,
    COMBAT_TYPE_FORCEELITE,
    COMBAT_TYPE_GRADERACERANDOM,
    COMBAT_TYPE_GRADERACESELECT,
    COMBAT_TYPE_GRADERACEUPGRADE
};

// What a mode makes of the units that the server marks as bosses.
struct BossRule {
    double damage = 0;    // added to the ratio of what it deals
    double hp = 1;        // times; 0: without end
    bool all = false;     // every enemy, marked or not
    bool big = false;     // outlives the battle: immune to some buffs, at most 5 × a blow's value at once
    bool capped = false;  // loses at most 5 % of its HP at once
};

enum class Balance { Standard, Boss, Grade };  // the result window

// One row a mode. Nothing else in the game branches on the way to fight.
struct BattleMode {
    int id = COMBAT_TYPE_UNKNOWN;
    std::string_view name;              // of its messages: GS_<name>_FightResult_Req
    GameEvent event = GameEvent_Count;  // posted when the server has taken the result
    std::string_view back;  // fields of the start answer that the result returns; "A=B.C" takes A from there
    bool pvp = false;
    int scene = 1;            // 0: the level's
    int skipAfter = 0;        // may be skipped once this story chapter is passed; 0: the story is no matter
    std::string_view noSkip;  // what a refusal says where skipping is out of the question
    BossRule boss;
    Balance window = Balance::Standard;

    std::string resultRequest() const;
    bool canPause() const { return !pvp && !boss.big; }
};
std::span<const BattleMode> battleModes();
const BattleMode& battleMode(int combatType);  // the first row, which says nothing, for an unknown one

}  // namespace kx
