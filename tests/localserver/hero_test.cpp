/*
 * Tests how heroes grow, fight and wear equipment, and what the server refuses them. The fixture
 * gives a level 40 player a known amount of resources and puts one new hero in the layout. Tests
 * send requests, then compare the hero as the panels show him, hero(), with the same hero in
 * battle, fighter(), and with the role's strength. Two more kinds of check recur: a refusal must
 * leave the role as it was, and costs or pieces must add up exactly after a series of requests.
 */
#include "gamecore/player/formation.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/player/hero/souls.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/hero_growth.h"
#include "in_world.h"
#include "localserver/game/formation.h"
#include "localserver/game/hero/growth.h"
#include "localserver/game/making.h"
#include "network/msg_hero.h"

#include <gtest/gtest.h>

#include <climits>
#include <ranges>

namespace kx {
namespace {

using enum EAttrType;
constexpr int kHero = 2010, kLiubei = 2001, kZhangfei = 2004;  // the first can awaken

// An attribute that is not in the list counts as 0, so a bonus can be measured even if the hero
// had none before.
double valueOf(const std::vector<AttrBonus>& attrs, EAttrType type) {
    auto found = std::ranges::find(attrs, type, &AttrBonus::type);
    return found == attrs.end() ? 0 : found->value;
}

// A player of level 40 with plenty of everything, whose layout holds one hero.
class Heroes : public InWorld {
protected:
    // Tests of costs compare balances with exactly this number, so the fixture must give it once
    // and spend nothing.
    static constexpr std::int64_t kPlenty = 10'000'000;

    Heroes() {
        commands::setLevel(role().id(), 40);
        std::vector<Award> gifts{{EResourceType::Hero, kHero, 1}, {EResourceType::HeroFrag, kHero, kPlenty}};
        for (EMoneyType type :
             {EMoneyType::Gold, EMoneyType::HeroExp, EMoneyType::SkillExp, EMoneyType::HeroSoul, EMoneyType::HeroHall})
            gifts.push_back(money(type, kPlenty));
        for (const Item& item : kxItemTable) gifts.push_back({EResourceType::Item, item.id, kPlenty});
        commands::edit(role().id(), [&](Role& role) {
            Holdings holdings(role);
            // The hero goes first, through give(), and the rest is added after him. The layout is
            // written directly, so settle() comes last, when the holdings and the layout are both
            // complete.
            holdings.give(gifts.front());
            for (const Award& gift : gifts | std::views::drop(1)) holdings.add(gift);
            role.record<BattleLayout>().Layout = {kHero};
            holdings.settle();
        });
    }

    // Returns a copy: a hero kept from before a request still shows his old values afterwards.
    HeldHero hero(int id = kHero) { return *heldHero(role(), id); }
    HeroBaseInfo info() { return hero().HeroBaseInfo; }
    BattleHero fighter() { return ownTeam(role()).HeroList.at(0); }
    // Pairs compare stars first and steps second, so (2, 5) lies below (3, 0). A hero already at
    // or past the goal sends nothing.
    void raiseStars(int star, int step = 0) {
        while (std::pair(info().Star, info().StarLevel) < std::pair(star, step))
            granted(GS_Hero_StarUpgrade_Req{kHero});
    }
    void raiseQuality(int level) {
        while (info().QualityLevel < level) granted(GS_Hero_QualityUpgrade_Req{kHero});
    }
    std::string givePiece(int templateId) {
        give({{EResourceType::Equip, templateId, 1}});
        // Relies on a new piece being appended to the end of the list.
        return role().read<EquipList>().back()->EquipId;
    }
    // Moves a piece from the bag to a hero. The target names the hero only.
    static GS_Hero_EquipWear_Req wear(const std::string& piece, int heroId) {
        return {{EEquipSlotType::Bag, 0, piece}, {EEquipSlotType::Hero, heroId, ""}};
    }
};

TEST_F(Heroes, UpgradesGiveTheBonusesThatThePanelsShow) {
    // The vitality gained per level. It takes a copy of the hero's data, so that a caller can pass
    // one with a step added in advance.
    auto growth = [](HeroBaseInfo hero) { return kxHeroHandler::getHeroGrow(hero, hero.Star, hero.QualityLevel).vit; };
    // A higher growth rate applies to each of the hero's levels.
    auto byGrowth = [&](int HeroBaseInfo::* step) {
        // `step` is captured by value because it is a parameter and is gone when the returned
        // lambda runs. If a step lifts the rate by 0.5 for a hero of level 11, it promises 5.5
        // more vitality.
        return [&, step] {
            HeroBaseInfo next = info();
            ++(next.*step);
            return (growth(next) - growth(info())) * next.Level;
        };
    };
    // The request is copied into the lambda, since it is sent long after this call has returned.
    auto sends = [this](auto request) { return [this, request] { granted(request); }; };
    auto soulHp = [](int level) { return kxHeroSoulUpgradeTable.getRecord(level)->hp; };
    const FateHero& fate = *kxFateHeroTable.getHeroFateRecord(kHero).back();
    // The cases run in order on one hero and build on each other. The ten levels of the first make
    // him level 11 for the next; awakening needs the third star, which the star case wins; the
    // soul must be active before it gains a level. `before` may be empty. `shown` is the attribute
    // the panel promises, `fights` the one felt in battle, such as HP for vitality.
    const struct {
        std::string what;
        std::function<void()> before;
        EAttrType shown, fights;
        std::function<double()> promised;
        std::function<void()> grow;
    } cases[] = {
        {"level", {}, VIT, HP, [&] { return 10 * growth(info()); }, sends(GS_Hero_LevelUpgrade_Req{kHero, 10})},
        {"quality", {}, VIT, HP, byGrowth(&HeroBaseInfo::QualityLevel), sends(GS_Hero_QualityUpgrade_Req{kHero})},
        {"star step", {}, Violent, Violent, [] { return 65; }, sends(GS_Hero_StarUpgrade_Req{kHero})},
        {"star", [&] { raiseStars(2, kStarSteps); }, VIT, HP, byGrowth(&HeroBaseInfo::Star),
         sends(GS_Hero_StarUpgrade_Req{kHero})},
        {"awakening", [&] { raiseQuality(5); }, VIT, HP, byGrowth(&HeroBaseInfo::Awake),
         sends(GS_Hero_AwakeConfirm_Req{kHero})},
        {"training",
         {},
         VIT,
         HP,
         [&] { return trainedAttrs(hero(), 1)[2].cap; },
         [&] { granted(GS_Hero_XiulianUpgrade_Req{kHero, trainingUsesLeft(hero())}); }},
        {"soul", {}, HP, HP, [&] { return soulHp(1); }, sends(GS_HeroSoul_Activate_Req{kLiubei})},
        {"soul level", {}, HP, HP, [&] { return soulHp(2) - soulHp(1); }, sends(GS_HeroSoul_LevelUpgrade_Req{kLiubei})},
        {"fate",
         {},
         fate.attr[0].type,
         fate.attr[0].type,
         [&] { return valueOf(hero().AttrList, fate.attr[0].type) * fate.attr[0].value; },
         [&] { give({{EResourceType::Hero, fate.tid.at(0), 1}}); }},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        // Preparation comes before the snapshot, or its own gain would be counted as part of the
        // step.
        if (c.before) c.before();
        HeldHero was = hero();
        // The promise is computed from the hero's present state, so it has to be read before he
        // grows.
        double promised = c.promised(), fought = valueOf(fighter().AttrList, c.fights);
        std::int64_t teamValue = role().info().FV;
        c.grow();
        // A tolerance of 1, because rates are fractions while attributes may be rounded.
        EXPECT_NEAR(valueOf(hero().AttrList, c.shown) - valueOf(was.AttrList, c.shown), promised, 1);
        // The team's bonuses can only add to the gain.
        double gain = valueOf(hero().AttrList, c.fights) - valueOf(was.AttrList, c.fights);
        EXPECT_GT(gain, 0);
        EXPECT_GE(valueOf(fighter().AttrList, c.fights) - fought, gain);
        EXPECT_GT(info().FV, was.HeroBaseInfo.FV);
        EXPECT_GT(role().info().FV, teamValue);
    }
}

TEST_F(Heroes, ANewHeroIsAsStrongAsTheStoryExpects) {
    // The player holds this hero without the fixture giving him. His attributes must equal those
    // of the table at level 1, with nothing added.
    const Hero& row = *kxHeroTable.getRecord(2006);
    for (const AttrBonus& attr : attributes(row, 1)) EXPECT_EQ(valueOf(hero(row.id).AttrList, attr.type), attr.value);
}

TEST_F(Heroes, SkillsUnlockWithQualityAndStopAtTheCapOfTheHerosLevel) {
    // From level 1 to 22, which sets the figures below: 22 after the first fast upgrade, 25 as the
    // cap.
    granted(GS_Hero_LevelUpgrade_Req{kHero, 21});
    EXPECT_TRUE(refusal(GS_Hero_SkillUpgrade_Req{kHero, 4, 1}));
    raiseQuality(6);
    // Quality 6 unlocks the fourth skill at level 1, so three upgrades make it 4. Its place in the
    // list is one below its index.
    granted(GS_Hero_SkillUpgrade_Req{kHero, 4, 3});
    EXPECT_EQ(fighter().SkillList.at(3).Level, 4);
    // Brings the unlocked skills up to the hero's own level, 22. Those from index 5 on are still
    // locked and stay at 0.
    granted(GS_Hero_SkillFastUpgrade_Req{kHero});
    for (const HeldSkill& skill : hero().SkillList) EXPECT_EQ(skill.Level, skill.Index < 5 ? 22 : 0);

    // The client offers upgrades until all four skills are at the cap, which is 25 from level 21 on.
    for (int i = 0; i < 4 * 3; ++i) granted(GS_Hero_SkillFastUpgrade_Req{kHero});
    for (const HeldSkill& skill : hero().SkillList) EXPECT_EQ(skill.Level, skill.Index < 5 ? 25 : 0);
    EXPECT_TRUE(refusal(GS_Hero_SkillFastUpgrade_Req{kHero}));
    EXPECT_TRUE(refusal(GS_Hero_SkillUpgrade_Req{kHero, 1, 1}));
}

TEST_F(Heroes, LevellingStopsWithoutExperienceOrAtThePlayersLevel) {
    commands::edit(role().id(), [](Role& role) {
        // Leaves the cost of the first four levels less one point. Ten levels are asked for, but
        // the hero stops at 4, a single point short of 5.
        Holdings(role).pay(money(EMoneyType::HeroExp, kPlenty - kxHeroLevelUpgradeTable.getExp(1, 4) + 1));
    });
    granted(GS_Hero_LevelUpgrade_Req{kHero, 10});
    EXPECT_EQ(info().Level, 4);
    give({money(EMoneyType::HeroExp, kPlenty)});
    // A count beyond the limit is cut to the player's level, not refused. INT_MAX also shows that
    // adding it to the level does not overflow.
    granted(GS_Hero_LevelUpgrade_Req{kHero, INT_MAX});
    EXPECT_EQ(info().Level, 40);
}

TEST_F(Heroes, ARefusalChangesNothing) {
    // The hero is still at level 1, where quality can go no further; this makes the quality
    // request below a refusal.
    raiseQuality(5);
    granted(GS_HeroSoul_Activate_Req{kHero});
    constexpr int kScholarsDonkey = 1020202;
    // The declarations run from left to right, so the snapshot already contains the new piece.
    std::string piece = givePiece(kScholarsDonkey), before = role().snapshot();
    auto refused = [&](const auto& request) {
        EXPECT_TRUE(refusal(request)) << recordName<std::decay_t<decltype(request)>>() << toJson(request);
        // Compares the whole role, so that a request which pays first and refuses afterwards is
        // caught as well.
        EXPECT_EQ(role().snapshot(), before);
    };
    refused(GS_Hero_LevelUpgrade_Req{4001, 1});
    refused(GS_Hero_LevelUpgrade_Req{kHero, INT_MIN});
    refused(GS_Hero_SkillUpgrade_Req{kHero, 4, 1});  // locked
    refused(GS_Hero_SkillUpgrade_Req{kHero, 9, 1});
    refused(GS_Hero_QualityUpgrade_Req{kHero});
    refused(GS_Hero_StarUpgrade_Req{kLiubei});  // no fragments
    refused(GS_Hero_XiulianUpgrade_Req{kHero, -5});
    refused(GS_Hero_XiulianTupo_Req{kHero});
    refused(GS_Hero_AwakeConfirm_Req{kHero});  // two stars
    refused(GS_Hero_AwakeCalc_Req{kLiubei});
    refused(wear(piece, kHero));
    refused(wear("nothing", kHero));
    // A swap with himself could lose or double his pieces if it were carried out.
    refused(GS_Hero_EquipSwap_Req{kHero, kHero});
    refused(GS_Hero_EquipUpgrade_Req{kHero});
    refused(GS_HeroSoul_Activate_Req{kHero});
    refused(GS_HeroSoul_Activate_Req{4001});
    refused(GS_HeroSoul_LevelUpgrade_Req{kHero});  // two stars
    refused(GS_HeroSoul_ActiveHuijuan_Req{1});
}

TEST_F(Heroes, WhatThePlayerCanAskForInVainIsRefusedWithTheReason) {
    // The last digit of the piece follows the hero's type, so this is one he may wear. Without it
    // the upgrade would be refused for another reason than gold.
    granted(wear(givePiece(2020400 + static_cast<int>(kxHeroTable.getRecord(kHero)->heroType)), kHero));
    Award allGold = money(EMoneyType::Gold, held(EMoneyType::Gold));
    commands::edit(role().id(), [&](Role& role) { Holdings(role).pay(allGold); });
    EXPECT_EQ(refusal(GS_Hero_EquipUpgrade_Req{kHero}), shortOf(EMoneyType::Gold));

    std::optional<EErrorCode> refused;
    while (!refused) refused = refusal(GS_Hero_SkillFastUpgrade_Req{kHero});
    EXPECT_EQ(errorText(*refused), "技能等级已达当前最大等级");

    granted(GS_HeroSoul_Activate_Req{kHero});
    // Writes the last level directly instead of earning the stars that the levels need.
    commands::edit(role().id(), [](Role& role) {
        role.record<HeroSoulInfo>().HallList.at(0).HeroList.at(0).Level = kxHeroSoulUpgradeTable.size();
    });
    refused = refusal(GS_HeroSoul_LevelUpgrade_Req{kHero});
    // A request that was granted leaves no error to read, hence the check before the dereference.
    // The text says that the soul is at its highest level.
    EXPECT_EQ(refused ? errorText(*refused) : "", "将魂已达最高等级");
}

TEST_F(Heroes, TheGrowthCostEqualsWhatWasPaid) {
    granted(GS_Hero_LevelUpgrade_Req{kHero, 30});
    raiseQuality(7);
    granted(GS_Hero_SkillFastUpgrade_Req{kHero});
    // Training comes before the breakthrough, which is refused to a hero who has not trained.
    granted(GS_Hero_XiulianUpgrade_Req{kHero, 999});
    granted(GS_Hero_XiulianTupo_Req{kHero});
    raiseStars(4, 2);
    // Awakening takes the hero from four stars back to three, and he then climbs to four again.
    // The cost must include the stars paid for before and after.
    granted(GS_Hero_AwakeConfirm_Req{kHero});
    EXPECT_EQ(info().Star, 3);
    raiseStars(4, 1);

    std::vector<Award> costs = growthCost(hero());
    // Giving the computed cost back must restore each balance below to its starting amount; a step
    // counted twice or left out would show.
    give(costs);
    for (EMoneyType type : {EMoneyType::HeroExp, EMoneyType::SkillExp, EMoneyType::HeroSoul})
        EXPECT_EQ(held(type), kPlenty);
    EXPECT_EQ(held(EResourceType::HeroFrag, kHero), kPlenty);
    for (const auto& item : role().read<ItemList>()) EXPECT_EQ(item->Count, kPlenty) << item->Id;
}

TEST_F(Heroes, MovingEquipmentNeverLosesOrDoublesAPiece) {
    constexpr int kPlainHorse = 1030201, kGoodHorse = 1040202;  // anybody may ride the second
    std::string plain = givePiece(kPlainHorse), good = givePiece(kGoodHorse);
    // The id of what the hero has in this place, or an empty string if there is nothing.
    auto rides = [&](int id) {
        auto piece = kxHeroHandler::getHeroEquipByPos(hero(id), EEquipType::Armor);
        return piece ? piece->EquipId : "";
    };
    // Counts the pieces in the bag only; a worn piece leaves this list.
    auto inBag = [&] { return role().read<EquipList>().size(); };

    granted(wear(plain, kHero));
    EXPECT_TRUE(refusal(wear(plain, kZhangfei))) << "it has left the bag";
    // Dresses him in the best the bag offers: the good horse replaces the plain one, which returns
    // to the bag. One goes out and one comes in, so the count stays 1.
    granted(GS_Hero_EquipTakeon_Req{kHero});
    EXPECT_EQ(std::pair(rides(kHero), inBag()), std::pair(good, std::size_t{1}));
    granted(wear(plain, kZhangfei));
    granted(GS_Hero_EquipSwap_Req{kHero, kZhangfei});
    EXPECT_EQ(std::pair(rides(kHero), rides(kZhangfei)), std::pair(plain, good));
    // Moves straight from one hero to another, without passing through the bag, and leaves the
    // first with nothing.
    granted(GS_Hero_EquipWear_Req{{EEquipSlotType::Hero, kZhangfei, good}, {EEquipSlotType::Hero, kLiubei, ""}});
    EXPECT_EQ(std::pair(rides(kZhangfei), rides(kLiubei)), std::pair(std::string(), good));
    granted(GS_Hero_EquipTakeoff_Req{kHero});
    // An empty target means the bag. Both horses end where they began, so none was lost or
    // doubled.
    granted(GS_Hero_EquipWear_Req{{EEquipSlotType::Hero, kLiubei, good}, {}});
    EXPECT_EQ(inBag(), 2u);
}

TEST_F(Heroes, DressingAHeroNeverWeakensHim) {
    int kind = static_cast<int>(kxHeroTable.getRecord(kHero)->heroType);
    // Ids end with the hero's type: type 3 would give 2020403 and 2040403.
    int plainArmour = 2020400 + kind, purpleArmour = 2040400 + kind;
    granted(wear(givePiece(plainArmour), kHero));
    // The upgrades make the plain armour stronger than a new purple one. Choosing by colour would
    // weaken him, so the request is granted but changes nothing.
    granted(GS_Hero_EquipUpgrade_Req{kHero});
    std::int64_t grown = info().FV;
    givePiece(purpleArmour);
    granted(GS_Hero_EquipTakeon_Req{kHero});
    EXPECT_EQ(info().FV, grown);
}

TEST_F(Heroes, AScrollPaysOnce) {
    const HeroHuijuan& scroll = *kxHeroHuijuanTable.getRecord(1);
    // A scroll pays only when the souls of all its heroes are active, and a soul can be activated
    // only for a hero the player owns.
    for (int id : scroll.tids) {
        give({{EResourceType::Hero, id, 1}});
        granted(GS_HeroSoul_Activate_Req{id});
    }
    std::int64_t diamonds = held(EMoneyType::Diamond);
    granted(GS_HeroSoul_ActiveHuijuan_Req{scroll.id});
    // The claim must be stored with the role; otherwise the scroll would pay again after a
    // restart.
    restart();
    EXPECT_EQ(refusal(GS_HeroSoul_ActiveHuijuan_Req{scroll.id}), EErrorCode::CollectAward);
    EXPECT_EQ(held(EMoneyType::Diamond), diamonds + 100);
}

TEST_F(Heroes, GeneratedHeroesHaveGrownWithinWhatTheirLevelsAllow) {
    for (Role* bot : world().roles())
        for (const auto& held : bot->read<HeroList>()) {
            const HeroBaseInfo& info = held->HeroBaseInfo;
            // The quality a hero has must not demand a higher level than his own.
            EXPECT_LE(kxHeroQualityTable.getRecord(info.QualityLevel)->heroLvl, info.Level);
            // The lower bounds hold from level 60 on; below it, little growth is no error.
            if (info.Level < 60) continue;
            EXPECT_GT(info.QualityLevel, 10);
            EXPECT_GT(held->SkillList.back().Level, 30);
            EXPECT_GT(held->Xiulian.Level, 1);
        }
}

}  // namespace
}  // namespace kx
