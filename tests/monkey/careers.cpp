/*
 * Brings a role to the state in which the monkey takes it over. Level and chapter come first; a
 * career with wealth then gets belongings chosen by the dice, full purses, grown heroes and, if it
 * asks for one, a guild. Currencies are filled up again after the heroes have grown, because that
 * spends them.
 */
#include "careers.h"

#include "gamecore/tables/legion.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/city/new_functions.h"
#include "localserver/commands.h"
#include "monkey.h"
#include "month_of_play/habits.h"
#include "network/msg_bar.h"
#include "network/msg_legion.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

std::vector<Award> belongings(const Career& career, MonkeyDice& dice) {
    constexpr int kItems = 50, kFragments = 300, kVipExp = 200'000;
    std::vector<Award> all;
    for (const Item& row : kxItemTable) {
        // Where a box was the last of its kind, the next one takes its place.
        bool isSingle = row.type == EItemType::RandBox && row.quality > static_cast<int>(EQuality::Golden);
        all.push_back({EResourceType::Item, row.id, isSingle ? 1 : kItems});
    }
    for (const Hero& row : kxHeroTable) {
        if (!row.munualShow) continue;
        // The two rolls are independent, so a role can get a hero, his fragments, both or neither.
        if (dice.oneIn(3)) all.push_back({EResourceType::Hero, row.id, 1});
        if (dice.oneIn(2)) all.push_back({EResourceType::HeroFrag, row.id, kFragments});
    }
    for (const Equip& row : kxEquipTable) {
        if (dice.oneIn(4)) all.push_back({EResourceType::Equip, row.id, 1});
        if (dice.oneIn(8)) all.push_back({EResourceType::EquipFrag, row.id, kFragments});
    }
    if (career.vip) all.push_back(money(EMoneyType::VipExp, kVipExp));
    return all;
}

}  // namespace

void knowAllFunctions() {
    for (const FunctionUnlock& function : kxFunctionUnlockTable) g_NewFunctions.announced(function);
}

void replenish(const Career& career, const Caller& caller) {
    month::Player player(caller);
    std::vector<Award> missing;
    for (const Money& row : kxMoneyTable) {
        auto type = static_cast<EMoneyType>(row.id);
        // Role experience is left out because it would raise the level that the career sets. Other
        // currencies are only topped up: with a wealth of 1000 and 400 held, 600 are given, and a
        // larger sum stays as it is.
        if (type != EMoneyType::RoleExp && type != EMoneyType::VipExp && player.held(type) < career.wealth)
            missing.push_back(money(type, career.wealth - player.held(type)));
    }
    commands::give(player.role().id(), missing);
}

void pursue(const Career& career, const Caller& caller, MonkeyDice& dice) {
    month::Player player(caller);
    std::int64_t role = player.role().id();
    commands::setLevel(role, career.level);
    commands::setChapter(role, career.chapter);
    // Without wealth the role keeps just its level and chapter, and the career's vip and guild
    // have no effect.
    if (career.wealth == 0) return;

    commands::give(role, belongings(career, dice));
    replenish(career, caller);
    player.ask(GS_Bar_Draw_Req{EBarType::Normal, 1});  // always the same hero
    month::growHeroes(player);
    replenish(career, caller);
    if (career.guild == Career::Guild::Member) {
        EXPECT_TRUE(player.ask(GS_Legion_JoinQuick_Req{}));
    }
    if (career.guild == Career::Guild::Leader) {
        // The role's id in the name keeps the guilds of several leaders apart.
        EXPECT_TRUE(player.ask(
            GS_Legion_Create_Req{.Icon = kLegionBaseTable->icon.iconList.front(), .LegionName = str("花果山", role)}));
    }
}

}  // namespace kx
