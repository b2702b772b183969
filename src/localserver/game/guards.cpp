/*
 * Builds enemy teams whose strength follows the story's line-ups of a similar level. The seeded
 * overload draws five different heroes into a line-up with a share of 1 and passes it to the other
 * overload. That one turns shares into strengths by multiplying them with the story's mean, then
 * has the team made.
 */
#include "localserver/game/guards.h"

#include "gamecore/constants.h"
#include "gamecore/tables/force.h"
#include "localserver/game/making.h"
#include "localserver/world/reply.h"

#include <random>

namespace kx {

// The mean of the story's line-ups that are nearest in level. There are about eight to a chapter.
static double storyStrength(int level) {
    constexpr std::size_t kCompared = 24;
    std::vector<std::pair<int, double>> all;
    for (const LineUp& lineUp : kxForceNpcTable) all.push_back({std::abs(lineUp.lv - level), lineUp.diff});
    // The sum below reads kCompared entries without a bounds check.
    require(all.size() >= kCompared, EErrorCode::ConfigAbnormal);
    std::ranges::stable_sort(all, {}, &std::pair<int, double>::first);
    double sum = 0;
    for (std::size_t i = 0; i < kCompared; ++i) sum += all[i].second;
    return sum / kCompared;
}

BattleTeam guardTeam(LineUp lineUp) {
    lineUp.diff *= storyStrength(lineUp.lv);
    lineUp.bossDiff *= storyStrength(lineUp.bossLvl);
    return team(lineUp);
}

BattleTeam guardTeam(unsigned seed, int passed) {
    constexpr int kFirstLevel = 16;
    constexpr double kLevelsPerGuard = 0.3;
    constexpr std::size_t kCells[] = {4, 0, 2, 6, 8};  // the leader stands in the middle cell
    std::vector<const Hero*> heroes;
    for (const Hero& hero : kxHeroTable)
        if (hero.munualShow) heroes.push_back(&hero);
    require(heroes.size() >= std::size(kCells), EErrorCode::ConfigAbnormal);

    std::mt19937 dice(seed);
    // The fraction is cut off: after 5 guards 1.5 becomes 1, so the level is 17.
    LineUp lineUp{.lv = std::min(kFirstLevel + static_cast<int>(passed * kLevelsPerGuard), MAX_ROLE_LEVEL), .diff = 1};
    const Hero* leader = nullptr;
    for (std::size_t cell : kCells) {
        // A plain remainder keeps the draw reproducible, since library distributions may differ
        // between platforms.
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
