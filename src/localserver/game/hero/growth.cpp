// How a hero grows: level, skills, quality, stars, training and awakening.
#include "localserver/game/hero/growth.h"

#include "gamecore/player/equip_rules.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/hero_skills.h"
#include "gamecore/tables/resources.h"
#include "localserver/game/unlock.h"
#include "localserver/serve.h"
#include "localserver/world/bots.h"
#include "localserver/world/holdings.h"
#include "network/msg_hero.h"

#include <ranges>

namespace kx {
namespace {

constexpr EErrorCode kSkillsAtCap{32801};

const Hero& rowOf(const HeldHero& hero) {
    return existing(kxHeroTable.getRecord(heldKey(hero)), EErrorCode::ConfigAbnormal);
}

// Serves a request that upgrades one hero. `change` returns the number of steps made, each of which counts as `deed`.
template<class Change> Reply grow(Caller& caller, int heroId, Deed deed, Change change) {
    Role& role = caller.player();
    Holdings holdings(role);
    // `change` works on a copy, which replaces the held hero only in put. A refusal on the way
    // leaves the held hero as it was.
    HeldHero hero = holdings.hero(heroId);
    int steps = change(hero, holdings);
    // A request that gains nothing, for lack of currency or because of a count of zero or less, is
    // refused and counts for no deed.
    require(steps > 0);
    holdings.put(std::move(hero));
    role.did(deed, steps);
    return holdings.addTo(Reply());
}

// Raises a level towards `goal` while the currency lasts; returns the levels gained.
template<class Price> int buyLevels(Holdings& holdings, EMoneyType currency, int& level, int goal, Price priceOf) {
    // Whole levels are bought one by one, then paid in one sum. With 250 held at level 5 and
    // prices of 100, 120 and 140, the third would make 360, so the level becomes 7 and 220 is
    // paid. A goal at or below the level buys nothing.
    std::int64_t held = holdings.count(EResourceType::Money, static_cast<int>(currency)), spent = 0;
    int before = level;
    while (level < goal && spent + priceOf(level + 1) <= held) spent += priceOf(++level);
    holdings.pay(money(currency, spent));
    return level - before;
}

int raiseSkill(Holdings& holdings, HeldSkill& skill, int goal) {
    // Level 0 marks a locked skill, which setQuality opens; it can't be bought with experience.
    if (skill.Level == 0) return 0;
    return buyLevels(holdings, EMoneyType::SkillExp, skill.Level, goal,
                     [](int level) { return kxHeroSkillUpgradeTable.getHeroSkillLevelUpNeed(level); });
}

int skillCap(const HeldHero& hero) {
    return existing(kxHeroLevelUpgradeTable.getRecord(hero.HeroBaseInfo.Level), EErrorCode::ConfigAbnormal).skillLvl;
}

// Within a star StarLevel runs from 0 to kStarSteps, and the step after that begins the next star
// at 0. A full star therefore takes kStarSteps + 1 steps.
void nextStarStep(HeroBaseInfo& hero) {
    if (++hero.StarLevel <= kStarSteps) return;
    hero.StarLevel = 0;
    ++hero.Star;
}

void addAwards(std::vector<Award>& sum, const std::vector<Award>& more) {
    for (const Award& award : more) addAward(sum, award);
}

// Adds the costs of all star steps from the start of `fromStar` to the hero's current step.
void addStarCosts(std::vector<Award>& sum, const HeroBaseInfo& hero, int fromStar) {
    // Awake is copied because starCosts prices each step from the record it is given. growthCost
    // uses this to price early stars as those of a hero not yet awakened.
    HeroBaseInfo then{.TemplateId = hero.TemplateId, .Star = fromStar, .Awake = hero.Awake};
    // Each price is taken before its step is made, so the hero's current, unpaid next step is left
    // out. A hero at or below `fromStar` adds nothing.
    for (; std::tie(then.Star, then.StarLevel) < std::tie(hero.Star, hero.StarLevel); nextStarStep(then))
        addAwards(sum, starCosts(then));
}

// The awakening materials cover this many stars. A hero with more stars is set back to this number and refunded.
int awakenedStars() { return existing(kxHeroRarityTable.getRecord(ERarityType::S), EErrorCode::ConfigAbnormal).star; }

// The preview and the confirmation both use this, so the player gets what was shown. If the limit
// were 5, a hero at star 7 and step 2 would get back all steps from 5/0 up to 7/2.
std::vector<Award> awakeningRefund(const HeroBaseInfo& hero) {
    require(canAwaken(hero));
    std::vector<Award> sum;
    if (hero.Star > awakenedStars()) addStarCosts(sum, hero, awakenedStars());
    return sum;
}

void requireTraining(const Role& role, const HeldHero& hero) {
    require(isUnlocked(role, EFuncType::HeroXiulian));
    require(trainingStage(hero.HeroBaseInfo, hero.Xiulian.Level), EErrorCode::ConfigAbnormal);
}

}  // namespace

// Adds up what it takes to bring a newly made hero to this one's state, part by part. What the
// hero starts with, such as its first quality and stars, is not counted.
std::vector<Award> growthCost(const HeldHero& hero) {
    const HeroBaseInfo &info = hero.HeroBaseInfo, fresh = newHeroInfo(rowOf(hero));
    std::vector<Award> sum;
    // getExp takes a starting level and a number of levels, so a hero of level 10 counts nine
    // levels from level 1.
    if (info.Level > 1) addAward(sum, money(EMoneyType::HeroExp, kxHeroLevelUpgradeTable.getExp(1, info.Level - 1)));
    for (const HeldSkill& skill : hero.SkillList)
        addAward(sum, money(EMoneyType::SkillExp, kxHeroSkillUpgradeTable.getHeroSkillNeedPoint(1, skill.Level)));
    for (int level = fresh.QualityLevel + 1; level <= info.QualityLevel; ++level)
        addAwards(sum, kxHeroQualityTable.getRecord(level)->costList);

    // The stars that an awakened hero had before were paid without materials.
    int awakeFrom = info.Awake > 0 ? awakenedStars() : fresh.Star;
    // This temporary hero has no Awake set, so its steps are priced without materials. For a hero
    // that is not awakened both ends are the starting star: this line adds nothing and the next
    // covers every step.
    addStarCosts(sum, {.TemplateId = info.TemplateId, .Star = awakeFrom}, fresh.Star);
    addStarCosts(sum, info, awakeFrom);
    if (info.Awake > 0) addAwards(sum, kxHeroAwakeTable.needCailiao(rowOf(hero).awakeId));

    // A use adds kTrainingPoints, so the division turns points back into uses, each counted as one
    // item.
    for (const TrainedAttr& attr : trainedAttrs(hero, hero.Xiulian.Level))
        addAward(sum, costItem(ECostType::HeroXiulian, attr.value / kTrainingPoints));
    // Training begins at stage 1, so the first breakthrough that costs anything leads to stage 2.
    for (int stage = 2; stage <= hero.Xiulian.Level; ++stage)
        if (const HeroXiulianUpgrade* row = trainingStage(fresh, stage))
            addAward(sum, costItem(ECostType::HeroTupo, row->cost));
    return sum;
}

// Changes the hero without charging anything; callers pay first. Skills that the new quality
// unlocks start at level 1, and those already learned keep their level.
void setQuality(HeldHero& hero, int qualityLevel) {
    hero.HeroBaseInfo.Quality = hero.HeroBaseInfo.QualityLevel = qualityLevel;
    for (HeldSkill& skill : hero.SkillList)
        if (skill.Level == 0 && kxHeroTable.getHeroSkillLockLevel(heldKey(hero), skill.Index) <= qualityLevel)
            skill.Level = 1;
}

SERVE(GS_Hero_Data_Req) {
    Holdings holdings(caller.player());
    // The loop runs over its own copy of the list, because put writes to the role's heroes
    // meanwhile.
    for (auto heroes = caller.player().read<HeroList>(); const auto& hero : heroes) holdings.put(*hero);
    return holdings.addTo(Reply());
}

SERVE(GS_Hero_LevelUpgrade_Req) {
    int most = caller.player().level();
    return grow(caller, request.TemplateId, Deed::HeroLevelUp, [&](HeldHero& hero, Holdings& holdings) {
        int& level = hero.HeroBaseInfo.Level;
        // The role's level is the ceiling. At hero level 28 and role level 30, a count of 5 is cut
        // to 2, so the goal is 30.
        return buyLevels(holdings, EMoneyType::HeroExp, level, level + std::min(request.Count, most - level),
                         [](int next) { return kxHeroLevelUpgradeTable.getExp(next - 1, 1); });
    });
}

SERVE(GS_Hero_SkillUpgrade_Req) {
    return grow(caller, request.TemplateId, Deed::HeroSkillUp, [&](HeldHero& hero, Holdings& holdings) {
        auto skill = std::ranges::find(hero.SkillList, request.Index, &HeldSkill::Index);
        require(skill != hero.SkillList.end());
        int room = skillCap(hero) - skill->Level;
        return raiseSkill(holdings, *skill, skill->Level + std::min(request.Count, room));
    });
}

// Raises all skills to the hero's level, and beyond that the lowest one by a level, as the button's price says.
SERVE(GS_Hero_SkillFastUpgrade_Req) {
    return grow(caller, request.TemplateId, Deed::HeroSkillUp, [](HeldHero& hero, Holdings& holdings) {
        int levels = 0;
        // Skills are served in list order, so the earlier ones get the experience when it does not
        // suffice for all.
        for (HeldSkill& skill : hero.SkillList) levels += raiseSkill(holdings, skill, hero.HeroBaseInfo.Level);
        if (levels > 0) return levels;
        // Locked skills are left out; otherwise one of them would be the lowest and raiseSkill
        // would gain nothing.
        auto unlocked = hero.SkillList | std::views::filter([](const HeldSkill& skill) { return skill.Level > 0; });
        auto lowest = std::ranges::min_element(unlocked, {}, &HeldSkill::Level);
        require(lowest != unlocked.end() && lowest->Level < skillCap(hero), kSkillsAtCap);
        return raiseSkill(holdings, *lowest, lowest->Level + 1);
    });
}

SERVE(GS_Hero_QualityUpgrade_Req) {
    return grow(caller, request.TemplateId, Deed::HeroQualityUp, [](HeldHero& hero, Holdings& holdings) {
        const HeroQuality& next = existing(nextQuality(hero.HeroBaseInfo));
        require(hero.HeroBaseInfo.Level >= next.heroLvl);
        holdings.pay(next.costList);
        setQuality(hero, next.lvl);
        return 1;
    });
}

SERVE(GS_Hero_StarUpgrade_Req) {
    return grow(caller, request.TemplateId, Deed::HeroStarUp, [](HeldHero& hero, Holdings& holdings) {
        require(!isTopStar(hero.HeroBaseInfo));
        holdings.pay(starCosts(hero.HeroBaseInfo));
        nextStarStep(hero.HeroBaseInfo);
        return 1;
    });
}

SERVE(GS_Hero_XiulianUpgrade_Req) {
    return grow(caller, request.TemplateId, Deed::HeroTrain, [&](HeldHero& hero, Holdings& holdings) {
        requireTraining(caller.player(), hero);
        // A negative count becomes 0, which grow then refuses, and a large one is cut to what the
        // stage still allows.
        int uses = std::clamp(request.Count, 0, trainingUsesLeft(hero));
        Award items = costItem(ECostType::HeroXiulian, uses);
        // The two payments are never mixed: holding a single item means that all uses are charged
        // in items, and diamonds are taken only when there are none.
        bool withItems = holdings.count(items.Type, items.Id) > 0;
        holdings.pay(withItems ? items : money(EMoneyType::Diamond, std::int64_t{uses} * kTrainingDiamonds));

        TrainedAttrs attrs = trainedAttrs(hero, hero.Xiulian.Level);
        for (int i = 0; i < uses; ++i) {
            // Each use goes to the attribute with the most uses left, the first among equals, so
            // that they fill up evenly. The last use may add less, as the value stops at the cap.
            TrainedAttr& behind = *std::ranges::max_element(attrs, {}, &TrainedAttr::usesLeft);
            behind.value = std::min(behind.value + kTrainingPoints, behind.cap);
        }
        hero.Xiulian.AttrList.clear();
        for (const TrainedAttr& attr : attrs)
            hero.Xiulian.AttrList.push_back({attr.type, EAttrAdditionType::Fixed, static_cast<double>(attr.value)});
        return uses;
    });
}

SERVE(GS_Hero_XiulianTupo_Req) {
    return grow(caller, request.TemplateId, Deed::HeroTrain, [&](HeldHero& hero, Holdings& holdings) {
        requireTraining(caller.player(), hero);
        const HeroXiulianUpgrade& next = existing(trainingStage(hero.HeroBaseInfo, hero.Xiulian.Level + 1));
        // A breakthrough needs every attribute of the current stage to be full as well as the hero
        // level of the next stage.
        require(trainingUsesLeft(hero) == 0 && hero.HeroBaseInfo.Level >= next.heroLvl);
        holdings.pay(costItem(ECostType::HeroTupo, next.cost));
        hero.Xiulian.Level = next.lvl;
        return 1;
    });
}

SERVE(GS_Hero_AwakeCalc_Req) {
    const HeldHero& hero = existing(heldHero(caller.player(), request.TemplateId));
    return Reply().add("AwardList", awakeningRefund(hero.HeroBaseInfo));
}

SERVE(GS_Hero_AwakeConfirm_Req) {
    Holdings holdings(caller.player());
    HeldHero hero = holdings.hero(request.TemplateId);
    HeroBaseInfo& info = hero.HeroBaseInfo;
    // The refund must be worked out before Awake is set, since it depends on the state before
    // awakening. It is given before the payment, so refunded materials can help to pay.
    holdings.give(awakeningRefund(info));
    holdings.pay(kxHeroAwakeTable.needCailiao(rowOf(hero).awakeId));
    info.Awake = 1;
    if (info.Star > awakenedStars()) {
        info.Star = awakenedStars();
        info.StarLevel = 0;
    }
    holdings.put(std::move(hero));
    return holdings.addTo(Reply());
}

// A generated player's heroes have made most of the steps that their levels allow.
ON_NEW_BOT(hero) {
    constexpr int kLevelsPerStar = 30;
    for (auto& held : role.record<HeroList>()) {
        HeldHero hero = *held;
        HeroBaseInfo& info = hero.HeroBaseInfo;
        int reach = botReach(info.Level);
        // Both the required hero level and the number of the next quality must lie within reach,
        // so neither alone lets a bot's quality run ahead.
        while (nextQuality(info) && std::max(nextQuality(info)->heroLvl, info.QualityLevel + 1) <= reach)
            setQuality(hero, info.QualityLevel + 1);
        for (HeldSkill& skill : hero.SkillList)
            if (skill.Level > 0) skill.Level = std::max(reach, 1);
        // A full star takes kStarSteps + 1 steps, so this makes one star per 30 levels of reach: a
        // reach of 60 gives two stars, and 45 one and a half, rounded down to whole steps.
        for (int i = 0; i < reach * (kStarSteps + 1) / kLevelsPerStar && !isTopStar(info); ++i) nextStarStep(info);
        for (int stage = 2; trainingStage(info, stage) && trainingStage(info, stage)->heroLvl <= reach; ++stage)
            hero.Xiulian.Level = stage;
        // The bot gets the caps of the stage before its own, which is the training that a player
        // must have completed to enter that stage.
        TrainedAttrs filled = trainedAttrs(hero, hero.Xiulian.Level - 1);
        for (AttrBonus& attr : hero.Xiulian.AttrList)
            attr.value = std::ranges::find(filled, attr.type, &TrainedAttr::type)->cap;
        // Held heroes are shared as const objects, so the changed copy replaces the old one
        // instead of being written into it.
        held = std::make_shared<const HeldHero>(std::move(hero));
    }
}

}  // namespace kx
