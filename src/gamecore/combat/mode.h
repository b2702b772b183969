#pragma once
#include <span>
#include <string_view>

namespace kx {

// The client's own ids of the battle modes.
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

// How a mode treats the units that the server marks as bosses.
struct BossRule {
    double damage = 0;    // added to the ratio of what it deals
    double hp = 1;        // a factor; 0: endless
    bool all = false;     // every enemy, marked or not
    bool big = false;     // immune to some buffs; takes at most 5 times a hit's plain value
    bool capped = false;  // loses at most 5 % of its HP at once
};

enum class Balance { Standard, Boss, Grade };  // the result window

// Everything in which the modes' battles differ, one row for each. What a mode asks of the server is its row in
// gamelogic/battle/fight_modes.cpp.
struct BattleMode {
    int id = COMBAT_TYPE_UNKNOWN;
    bool pvp = false;
    int skipAfter = 0;        // may be skipped once this story chapter is passed; 0: always
    std::string_view noSkip;  // the refusal, in modes that can never be skipped
    BossRule boss;
    Balance window = Balance::Standard;

    bool canPause() const { return !pvp && !boss.big; }
};
std::span<const BattleMode> battleModes();
const BattleMode& battleMode(int combatType);  // an empty row for an unknown type

}  // namespace kx
