/*
 * Sells guild blessings, which raise a role's attributes by a percentage until they run out, and
 * turns them into bonuses. A purchase first drops what has expired, then raises the chosen
 * blessing's level and end time in the role's BlessList. ofBlessings reads the same list for
 * fights, and a check each second asks for a sync when an entry has gone.
 */
#include "localserver/game/legion/blessings.h"

#include "localserver/game/legion/guild.h"
#include "localserver/world/holdings.h"
#include "network/msg_legion.h"

#include <cmath>

namespace kx {

std::vector<AttrBonus> ofBlessings(const Role& role) {
    using enum EAttrType;
    constexpr std::pair<int, EAttrType> kRaised[] = {
        {2011, PhysicAttack}, {2012, MagicAttack}, {2013, PhysicDefend}, {2014, HP}, {2015, MagicDefend}};
    std::vector<AttrBonus> bonuses;
    for (const LegionBlessing& blessing : role.read<LegionInfo>().BlessList) {
        const LegionBless* level = kxLegionBlessTable.getRecord(blessing.Level);
        // The end time is tested here too, because reading the list does not remove expired
        // entries.
        for (auto [buff, attribute] : kRaised)
            if (buff == blessing.BuffId && level && world().now() < blessing.EndTm)
                bonuses.push_back({attribute, EAttrAdditionType::Percent, level->param1});
    }
    return bonuses;
}

EACH_SECOND(blessings) {
    // The size is taken first, since ownLegionInfo shortens the list.
    auto held = role.read<LegionInfo>().BlessList.size();
    if (ownLegionInfo(role).BlessList.size() < held) role.sync(MSG_ID::GS_Legion_Data_Req);
}

// Each level adds its days to those that are left. A blessing that has run out begins anew.
SERVE(GS_LegionAux_Bless_Req) {
    Role& role = caller.player();
    Guild guild = Guild::of(caller, ElegionFuncType::Bless);
    require(std::ranges::count(kLegionBaseTable->bless.buffList, request.BuffId) > 0, EErrorCode::InvalidParameter);
    ownLegionInfo(role);  // drops the blessings that have run out
    auto& held = role.record<LegionInfo>().BlessList;
    auto blessing = std::ranges::find(held, request.BuffId, &LegionBlessing::BuffId);
    // Ending now lets a new blessing be extended like a running one: 3 days make it last 3 days,
    // while one with 2 days left gets 5.
    if (blessing == held.end()) blessing = held.insert(blessing, {.BuffId = request.BuffId, .EndTm = world().now()});
    const LegionBless& next = existing(kxLegionBlessTable.getRecord(++blessing->Level));
    require(next.legionLvl <= guild.base().Level, kLegionLevelTooLow);
    // Rounding removes the error of the product: 0.07 * 100 is slightly more than 7.
    blessing->Params = {std::round(next.param1 * 100), next.param2};
    blessing->EndTm += next.expire * kDay;

    Holdings holdings(role);
    holdings.pay(money(EMoneyType::Diamond, next.cost));
    holdings.strengthChanged();
    role.did(Deed::LegionBless);
    return holdings.addTo(Reply().add(ownLegionInfo(role)));
}

}  // namespace kx
