// Decomposing hero fragments into jade soul, resetting a hero, and exchanging the growth of two heroes.
#include "gamecore/player/smelt.h"
#include "localserver/game/hero/growth.h"
#include "localserver/game/making.h"
#include "localserver/game/unlock.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_smelt.h"

namespace kx {

static constexpr EErrorCode kNothingToTransfer{32805};

static const HeldHero& heroToReset(const Role& role, int id) {
    constexpr int kLowestLevel = 10;
    const HeldHero& hero = existing(heldHero(role, id));
    require(hero.HeroBaseInfo.Level >= kLowestLevel);
    return hero;
}

SERVE(GS_Smelt_HeroFrag_Req) {
    require(!request.FragList.empty() && request.FragList.size() <= MAX_MAT_NUM_HERO, EErrorCode::InvalidParameter);
    Holdings holdings(playerOf(caller, EFuncType::SmeltHeroFrag));
    for (auto [id, count] : request.FragList) {
        require(count > 0, EErrorCode::InvalidParameter);
        holdings.pay({EResourceType::HeroFrag, id, count});
        holdings.give(money(EMoneyType::HeroSoul, soulOfFragments({id, count})));
        caller.player().did(Deed::SmeltHeroFrag, count);
    }
    return holdings.addTo(Reply());
}

SERVE(GS_Smelt_HeroResetCalc_Req) {
    return Reply().add("AwardList", growthCost(heroToReset(caller.player(), request.TemplateId)));
}

SERVE(GS_Smelt_HeroResetConfirm_Req) {
    const HeldHero before = heroToReset(playerOf(caller, EFuncType::SmeltHeroReset), request.TemplateId);
    Holdings holdings(caller.player());
    holdings.pay({EResourceType::Item, kResetStone, 1});
    holdings.give(growthCost(before));
    holdings.put(recruit(existing(kxHeroTable.getRecord(request.TemplateId), EErrorCode::ConfigAbnormal)));
    for (const WornEquip& worn : before.EquipList)
        if (worn.Equip) holdings.put(*worn.Equip);
    return holdings.addTo(Reply());
}

SERVE(GS_Smelt_Chuangong_Req) {
    Holdings holdings(playerOf(caller, EFuncType::SmeltHeroChuangong));
    HeldHero left = holdings.hero(request.SrcHid), right = holdings.hero(request.DstHid);
    require(request.SrcHid != request.DstHid && getRarity(left.HeroBaseInfo) == getRarity(right.HeroBaseInfo));
    for (int id : {request.SrcHid, request.DstHid})
        require(kxHeroTable.getHeroRarity(id) >= static_cast<int>(ERarityType::A));
    require(exchangeGrowth(left, right), kNothingToTransfer);
    for (HeldHero* hero : {&left, &right}) setQuality(*hero, hero->HeroBaseInfo.QualityLevel);
    holdings.pay(money(EMoneyType::Diamond, kTransferDiamonds));
    holdings.put(std::move(left));
    holdings.put(std::move(right));
    return holdings.addTo(Reply());
}

}  // namespace kx
