// War souls: a point buys one level of a talent, and a reset gives all points back.
#include "gamecore/player/zhanhun.h"

#include "gamecore/tables/game_common.h"
#include "localserver/game/unlock.h"
#include "localserver/serve.h"
#include "localserver/world/deeds.h"
#include "localserver/world/holdings.h"
#include "network/msg_formation.h"

namespace kx {
namespace {

Reply talentsReply(Role& role, Holdings& holdings) {
    // Learning and resetting both alter the talents' attributes, so both answer through here to
    // have the strength brought up to date.
    holdings.strengthChanged();
    return holdings.addTo(Reply().add(role.read<ZhanhunList>()));
}

// Serves activation and upgrade alike, with level as the new level. The locks and the maximum are
// checked before the point is paid.
Reply learn(Role& role, int id, int level) {
    const Zhanhun& talent = existing(kxZhanhunTable.getRecord(id));
    auto& list = role.record<ZhanhunList>();
    require(!list.isTypeLocked(talent.type, role.level()) && !list.isLocked(talent), EErrorCode::ActivateLimit);
    require(level <= talent.maxLvl);
    Holdings holdings(role);
    holdings.pay(money(EMoneyType::Zhanhun, 1));
    // Keeps one entry per talent. On activation there is nothing to remove.
    std::erase_if(list, [id](const ZhanhunDetail& old) { return old.Id == id; });
    list.push_back(
        {id, level, {talent.attrType, EAttrAdditionType::Fixed, static_cast<double>(zhanhunValue(talent, level))}});
    role.did(Deed::ZhanhunLearn);
    return talentsReply(role, holdings);
}

}  // namespace

SERVE(GS_Zhanhun_Active_Req) {
    Role& role = playerOf(caller, EFuncType::Zhanhun);
    // Without this, activating a talent of level 5 again would take a point and set it back to
    // level 1.
    require(!role.read<ZhanhunList>().getZhanhunDetail(request.Id), EErrorCode::AlreadyExists);
    return learn(role, request.Id, 1);
}

SERVE(GS_Zhanhun_Upgrade_Req) {
    Role& role = playerOf(caller, EFuncType::Zhanhun);
    // A talent that was not activated has no level to raise and is refused.
    return learn(role, request.Id, existing(role.read<ZhanhunList>().getZhanhunDetail(request.Id)).Level + 1);
}

SERVE(GS_Zhanhun_Reset_Req) {
    Role& role = playerOf(caller, EFuncType::Zhanhun);
    auto& list = role.record<ZhanhunList>();
    // Refused before the diamonds are taken, since there would be nothing to give back.
    require(!list.empty());
    Holdings holdings(role);
    holdings.pay(money(EMoneyType::Diamond, gameCommonTable->zhanhun.resetCost));
    // Each level cost one point, so a talent of level 4 returns 4. This has to happen before the
    // list is cleared.
    for (const ZhanhunDetail& talent : list) holdings.give(money(EMoneyType::Zhanhun, talent.Level));
    list.clear();
    return talentsReply(role, holdings);
}

}  // namespace kx
