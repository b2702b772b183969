#include "localserver/game/guards.h"

#include "gamecore/constants.h"
#include "gamecore/tables/force.h"
#include "localserver/game/making.h"
#include "localserver/world/reply.h"

#include <random>

namespace kx {

// The mean of the story's line-ups around this level.
static double storyStrength(int level) {
    constexpr int kAround = 2;
    level = std::min(level, kxForceNpcTable.records().back().lv);
    double sum = 0, count = 0;
    for (const LineUp& lineUp : kxForceNpcTable)
        if (std::abs(lineUp.lv - level) <= kAround) {
            sum += lineUp.diff;
            ++count;
        }
    require(count > 0, EErrorCode::ConfigAbnormal);
    return sum / count;
}

BattleTeam guardTeam(LineUp lineUp) {
    lineUp.diff *= storyStrength(lineUp.lv);
    lineUp.bossDiff *= storyStrength(lineUp.bossLvl);
    return team(lineUp);
}

BattleTeam guardTeam(unsigned seed, int level) {
    constexpr std::size_t kCells[] = {4, 0, 2, 6, 8};  // the leader stands in the middle cell
    std::vector<const Hero*> heroes;
    for (const Hero& hero : kxHeroTable)
        if (hero.munualShow) heroes.push_back(&hero);
    require(heroes.size() >= std::size(kCells), EErrorCode::ConfigAbnormal);

    std::mt19937 dice(seed);
    LineUp lineUp{.lv = std::min(level, MAX_ROLE_LEVEL), .diff = 1};
    const Hero* leader = nullptr;
    for (std::size_t cell : kCells) {
        const Hero* hero = heroes[dice() % heroes.size()];
        std::erase(heroes, hero);
        lineUp.p[cell] = hero->id;
        if (!leader) leader = hero;
    }
    BattleTeam guards = guardTeam(lineUp);
    guards.RoleBaseInfo->HeadId = leader->id;
    guards.RoleBaseInfo->RoleName = leader->name;
    return guards;
}

}  // namespace kx
