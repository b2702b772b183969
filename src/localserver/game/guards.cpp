#include "localserver/game/guards.h"

#include "gamecore/constants.h"
#include "localserver/game/making.h"
#include "localserver/world/reply.h"

#include <random>

namespace kx {

BattleTeam guardTeam(unsigned seed, int level, double strength) {
    constexpr std::size_t kCells[] = {4, 0, 2, 6, 8};  // the leader stands in the middle cell
    std::vector<const Hero*> heroes;
    for (const Hero& hero : kxHeroTable)
        if (hero.munualShow) heroes.push_back(&hero);
    require(heroes.size() >= std::size(kCells), EErrorCode::ConfigAbnormal);

    std::mt19937 dice(seed);
    LineUp lineUp{.lv = std::min(level, MAX_ROLE_LEVEL), .diff = strength};
    const Hero* leader = nullptr;
    for (std::size_t cell : kCells) {
        const Hero* hero = heroes[dice() % heroes.size()];
        std::erase(heroes, hero);
        lineUp.p[cell] = hero->id;
        if (!leader) leader = hero;
    }
    BattleTeam guards = team(lineUp);
    guards.RoleBaseInfo->HeadId = leader->id;
    guards.RoleBaseInfo->RoleName = leader->name;
    return guards;
}

}  // namespace kx
