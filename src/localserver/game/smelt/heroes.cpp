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
    const HeldHero& hero = existing(heldHero(role, id));
    require(hero.HeroBaseInfo.Level >= kLowestResetLevel);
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
            const Hero* row = kxHeroTable.getRecord(heldKey(hero));
            auto main = row ? static_cast<EAttrType>(row->heroType) : EAttrType();
            return std::ranges::find(trained.get(), main, &AttrBonus::type);
        };
        auto one = mainOf(left), other = mainOf(right);
        if (one != trained.get().end() && other != trained.get().end()) std::swap(one->value, other->value);
    }
}

// Exchanges the level, quality, training and skills of two heroes, and returns whether that has changed anything. Stars
// and equipment stay with each hero, and so does a skill in a slot that the other does not have.
static bool exchangeGrowth(HeldHero& left, HeldHero& right) {
    std::string before = toJson(left);
    std::swap(left.HeroBaseInfo.Level, right.HeroBaseInfo.Level);
    std::swap(left.HeroBaseInfo.Quality, right.HeroBaseInfo.Quality);
    std::swap(left.HeroBaseInfo.QualityLevel, right.HeroBaseInfo.QualityLevel);
    exchangeTraining(left, right);
    for (HeldSkill& skill : left.SkillList)
        if (auto other = std::ranges::find(right.SkillList, skill.Index, &HeldSkill::Index);
            other != right.SkillList.end())
            std::swap(skill.Level, other->Level);
    return toJson(left) != before;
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
