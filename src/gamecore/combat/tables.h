#pragma once
#include "gamecore/combat/define.h"
#include "gamecore/enums.h"

#include <array>
#include <map>
#include <string>
#include <unordered_map>
#include <vector>

namespace kx {

// What the rules need of the design tables. The game fills it from its tables; a test fills it by hand.

struct SkillData {
    std::string name;
    double baseVar = 0, growthVar = 0;
    Point flyFrom;           // where its missiles start, beside the thrower's feet
    bool flyToFeet = false;  // false: at the target's chest
};

struct HeroData {
    int id = 0, avatarId = 0;
    std::string name;
    ERarityType rarity = ERarityType::B;
    EHeroType type = EHeroType::STR;
    EAttackType attack = EAttackType::Physic;
    ECountryType country = ECountryType::Wei;
    double str = 0, strGrowth = 0, intelligence = 0, intGrowth = 0, vit = 0, vitGrowth = 0;
    std::array<int, 5> skillIds{};
    std::vector<int> rotation;  // slots, one after the other turn by turn
};

// How long a unit's clips play, and where its chest is. Skills are timed by these, so they belong to the rules.
struct AvatarData {
    Time show = 1.1, revive = 1.5, die = 0.9;
    std::array<Time, 5> skills{1.9, 2.5, 1.7, 0.9, 0.9};
    Point chest{0, 90};
    bool rides = false;
    double front = 0;  // how far its body reaches before its feet
    // How far its weapon reaches when a clip's blow falls; none for those who keep their distance.
    std::map<std::string, double, std::less<>> reach = {};
};

struct BuffData {
    std::string name;
    double param1 = 0, param2 = 0;
    int round = 1;  // turns of its carrier
    bool bossImmune = false, canClear = true;
    int replaceadd = 1;  // 1: a new one replaces every buff of the id, 2: only the same giver's
};

struct CombatTables {
    std::unordered_map<int, HeroData> heroes;
    std::unordered_map<int, AvatarData> avatars;
    std::unordered_map<int, SkillData> skills;
    std::unordered_map<int, BuffData> buffs;
    std::unordered_map<int, std::array<double, 2>> legendSkills;  // value at level 0, and its growth
};

// From the game's design tables, which must be loaded, and the clips of its figures.
const CombatTables& combatTables();

// The row, or an empty one.
template<class Row> const Row& rowOf(const std::unordered_map<int, Row>& table, int id) {
    static const Row none{};
    auto found = table.find(id);
    return found == table.end() ? none : found->second;
}

}  // namespace kx
