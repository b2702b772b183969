// Decomposing hero fragments into jade soul, resetting a hero, and exchanging the growth of two heroes.
#include "gamecore/player/smelt.h"
#include "localserver/game/hero/growth.h"
#include "localserver/game/making.h"
#include "localserver/game/unlock.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_smelt.h"

namespace kx {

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

// Since a hero's main attribute has twice the limit of the others, its points become those of the other hero's main
// one.
static void exchangeTraining(HeldHero& left, HeldHero& right) {
    std::swap(left.Xiulian, right.Xiulian);
    for (auto& trained : {std::ref(left.Xiulian.AttrList), std::ref(right.Xiulian.AttrList)}) {
        auto mainOf = [&](const HeldHero& hero) {
            auto main = static_cast<EAttrType>(kxHeroTable.getRecord(heldKey(hero))->heroType);
            return std::ranges::find(trained.get(), main, &AttrBonus::type);
        };
        auto one = mainOf(left), other = mainOf(right);
        if (one != trained.get().end() && other != trained.get().end()) std::swap(one->value, other->value);
    }
}

// Stars and equipment stay with each hero, and so does a skill in a slot that the other does not have.
SERVE(GS_Smelt_Chuangong_Req) {
    Holdings holdings(playerOf(caller, EFuncType::SmeltHeroChuangong));
    HeldHero left = holdings.hero(request.SrcHid), right = holdings.hero(request.DstHid);
    require(request.SrcHid != request.DstHid && getRarity(left.HeroBaseInfo) == getRarity(right.HeroBaseInfo));
    for (int id : {request.SrcHid, request.DstHid})
        require(kxHeroTable.getHeroRarity(id) >= static_cast<int>(ERarityType::A));
    holdings.pay(money(EMoneyType::Diamond, kTransferDiamonds));

    std::swap(left.HeroBaseInfo.Level, right.HeroBaseInfo.Level);
    exchangeTraining(left, right);
    for (HeldSkill& skill : left.SkillList)
        if (auto other = std::ranges::find(right.SkillList, skill.Index, &HeldSkill::Index);
            other != right.SkillList.end())
            std::swap(skill.Level, other->Level);
    int leftQuality = left.HeroBaseInfo.QualityLevel;
    setQuality(left, right.HeroBaseInfo.QualityLevel);
    setQuality(right, leftQuality);
    holdings.put(std::move(left));
    holdings.put(std::move(right));
    return holdings.addTo(Reply());
}

}  // namespace kx
