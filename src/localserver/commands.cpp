/*
 * Changes a role from outside its client's requests. The other commands end up in edit, which
 * opens a transaction, lets the role catch up before the change and syncs it afterwards. An
 * exception from the change therefore skips the sync.
 */
#include "localserver/commands.h"

#include "gamecore/constants.h"
#include "gamecore/tables/player.h"
#include "localserver/game/story.h"

namespace kx::commands {

void edit(std::int64_t id, const std::function<void(Role&)>& change) {
    world().transact([&] {
        Role& role = world().role(id);
        role.catchUp();
        change(role);
        role.sync(MSG_ID::GS_Game_Data_Req);
    });
}

void give(std::int64_t id, const std::vector<Award>& awards) {
    edit(id, [&](Role& role) {
        Holdings holdings(role);
        holdings.give(awards);
        holdings.settle();
    });
}

// Adds up the experience of the levels in between, less what the role already holds. If levels 1
// and 2 need 100 and 200, a role at level 1 with 30 gets 270 to reach level 3.
void setLevel(std::int64_t id, int level) {
    const Role& role = world().role(id);
    std::int64_t missing = -role.read<RoleCommonInfo>().RoleExp;
    for (int passed = role.level(); passed < std::min(level, MAX_ROLE_LEVEL); ++passed)
        missing += kxPlayerUpgradeTable.getExpNeed(passed);
    give(id, {money(EMoneyType::RoleExp, missing)});
}

void setChapter(std::int64_t id, int chapter) {
    constexpr int kAllStars = 3;
    edit(id, [&](Role& role) {
        for (const ForceLevel& level : kxForceLevelTable)
            if (level.fid < chapter) passLevel(role.record<ForceInfo>(), level, kAllStars);
    });
}

}  // namespace kx::commands
