/*
 * Checks that dismantling, melting, inheriting, composing gems, resetting and transferring neither
 * create nor lose anything they should not. The main tool is a balance: wealth() is taken before
 * and after a chain of requests and compared as a whole. Where a Calc request exists, its preview
 * must equal the awards of the Confirm request that follows it. grownSword() and raise() spend
 * resources in many ways, so a cost that is not returned shows in the balance.
 */
#include "gamecore/player/fragments.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/player/smelt.h"
#include "network/msg_hero.h"
#include "network/msg_smelt.h"
#include "with_equip.h"

namespace kx {

namespace {

class SmeltRules : public WithEquip {
protected:
    using Wealth = std::map<std::pair<EResourceType, int>, std::int64_t>;

    // Counts money, items and equipment fragments by type and id; heroes, their fragments and
    // finished pieces are left out. Two results are equal only if they hold the same keys, so an
    // entry with count 0 differs from a missing one.
    Wealth wealth() {
        Wealth all;
        for (const auto& held : role().read<MoneyList>())
            all[{EResourceType::Money, static_cast<int>(held->Id)}] = held->Count;
        for (const auto& held : role().read<ItemList>()) all[{EResourceType::Item, held->Id}] = held->Count;
        for (const auto& held : role().read<EquipFragList>()) all[{EResourceType::EquipFrag, held->Id}] = held->Count;
        return all;
    }

    // Composes a sword and raises it in every way.
    EquipSlotRef grownSword() {
        granted(GS_Equip_Compose_Req{kSword});
        // The piece just composed is the last of the list, which must be read before another one
        // is added.
        EquipSlotRef slot = equipSlotRef(0, role().read<EquipList>().back()->EquipId);
        // Four times ten levels lift the sword from 1 to 41, the level the inheritance test
        // expects.
        for (int i = 0; i < 4; ++i) granted(GS_Equip_LevelUpgrade_Req{slot, 10});
        granted(GS_Equip_QualityUpgrade_Req{slot});
        for (int i = 0; i < 2; ++i) granted(GS_Equip_StarUpgrade_Req{slot});  // these two never fail
        // Ten steps fill the first temper level, the breakthrough opens the next and one more step
        // follows. This leaves CLevel 1 and CCount 1.
        granted(GS_Equip_CuilianUpgrade_Req{slot, 10});
        granted(GS_Equip_CuilianTupo_Req{slot});
        granted(GS_Equip_CuilianUpgrade_Req{slot, 1});
        granted(GS_Equip_HoleOpen_Req{slot});
        // The gem must match the hole, so its shape is read from the piece once the hole is open.
        granted(GS_Equip_GemSet_Req{slot, 1, gemOf(piece(slot).GemList[0].Shape)});
        return slot;
    }

    // The list as text, so two of them are equal only if their order agrees as well.
    static std::string awards(const JsonDoc& answer) { return answer.root()["AwardList"].compact(); }

    // Takes the first shown hero of that rarity whom the player does not own yet, so repeated
    // calls give different heroes. Each call also adds money for raising, so a balance has to be
    // taken after it.
    int heroOfRarity(int rarity, int other = 0) {
        int id = std::ranges::find_if(kxHeroTable, [&](const Hero& hero) {
                     return hero.munualShow && hero.rarity == rarity && hero.id != other && !heldHero(role(), hero.id);
                 })->id;
        give({{EResourceType::Hero, id, 1}, money(EMoneyType::HeroExp, kPlenty), money(EMoneyType::SkillExp, kPlenty)});
        return id;
    }

    // Twenty levels, one quality step and the skills, paid with the HeroExp and SkillExp that
    // heroOfRarity() hands out.
    void raise(int hero) {
        for (int i = 0; i < 2; ++i) granted(GS_Hero_LevelUpgrade_Req{hero, 10});
        granted(GS_Hero_QualityUpgrade_Req{hero});
        granted(GS_Hero_SkillFastUpgrade_Req{hero});
    }
};

TEST_F(SmeltRules, DismantlingUndoesComposingAndGrowthExactly) {
    // Taken before composing, so the sword's own fragments have to come back along with everything
    // spent on its growth.
    Wealth before = wealth();
    std::vector ids{grownSword().EquipId};
    std::string preview = awards(granted(GS_Smelt_EquipDemergeCalc_Req{ids}));
    EXPECT_EQ(awards(granted(GS_Smelt_EquipDemergeConfirm_Req{ids})), preview);
    EXPECT_EQ(wealth(), before);
    EXPECT_TRUE(refusal(GS_Smelt_EquipDemergeConfirm_Req{ids})) << "it is gone";
}

TEST_F(SmeltRules, AMeltedPieceGivesWhatItsFragmentsWould) {
    std::vector ids{newPiece(kSword).EquipId};
    std::string preview = awards(granted(GS_Smelt_EquipMeltCalc_Req{ids}));
    // Naming one piece twice must not pay twice. The request is refused as a whole, as the piece
    // can still be melted on the next line.
    EXPECT_TRUE(refusal(GS_Smelt_EquipMeltConfirm_Req{{ids[0], ids[0]}}));
    EXPECT_EQ(awards(granted(GS_Smelt_EquipMeltConfirm_Req{ids})), preview);
    std::int64_t soul = held(EMoneyType::EquipSoul);
    EXPECT_EQ(awards(granted(GS_Smelt_EquipFragMelt_Req{{{kSword, 50}}})), preview);
    // Fifty fragments at 6 each give 300 souls, the same award that the whole sword brought.
    EXPECT_EQ(held(EMoneyType::EquipSoul), soul + 50 * 6);
    EXPECT_TRUE(refusal(GS_Smelt_EquipFragMelt_Req{{{kSword, -1}}}));
}

TEST_F(SmeltRules, InheritanceExchangesAllButTheQuality) {
    EquipSlotRef sword = grownSword(), helmet = newPiece(kHelmet);
    EXPECT_TRUE(refusal(GS_Smelt_EquipInherit_Req{sword, sword}));
    EXPECT_TRUE(refusal(GS_Smelt_EquipInherit_Req{sword, newPiece(kPlainSword)}));
    granted(GS_Smelt_EquipInherit_Req{sword, helmet});
    auto growth = [](const HeldEquip& e) {
        return std::tuple(e.Quality, e.Level, e.Star, e.CLevel, e.CCount, e.GemList.size());
    };
    // Quality stays with its piece: 5 for the sword after its one upgrade, 4 for the helmet. Level
    // 41, two stars, the temper and the gem have moved to the helmet, and the sword has the
    // helmet's fresh values.
    EXPECT_EQ(growth(piece(sword)), std::tuple(5, 1, 0, 0, 0, 0u));
    EXPECT_EQ(growth(piece(helmet)), std::tuple(4, 41, 2, 1, 1, 1u));
}

TEST_F(SmeltRules, InheritedTemperKeepsItsStones) {
    Wealth before = wealth();
    EquipSlotRef sword = grownSword(), helmet = newPiece(kHelmet);
    granted(GS_Smelt_EquipInherit_Req{sword, helmet});
    std::vector ids{sword.EquipId, helmet.EquipId};
    granted(GS_Smelt_EquipDemergeConfirm_Req{ids});
    Wealth after = wealth();
    // Fragments are left out on both sides, so the comparison rests on money and items, the stones
    // spent on tempering among them.
    std::erase_if(after, [](const auto& held) { return held.first.first == EResourceType::EquipFrag; });
    std::erase_if(before, [](const auto& held) { return held.first.first == EResourceType::EquipFrag; });
    EXPECT_EQ(after, before);
}

TEST_F(SmeltRules, FiveGemsOfALevelMakeOneOfTheNext) {
    using enum EGemShape;
    int gold = gemOf(Gold), top = gemOf(Gold, 8);
    granted(GS_Smelt_GemCompose_Req{std::vector(5, gold)});
    EXPECT_EQ(held(EResourceType::Item, gemOf(Gold, 2)), kPlenty + 1);
    // Refused in turn: one gem too few, gems of level 8 that have no next level, stones that are
    // no gems, and a mixture of levels.
    for (auto gems : {std::vector(4, gold),
                      std::vector(5, top),
                      std::vector(5, kResetStone),
                      {gold, gold, gold, gold, gemOf(Gold, 2)}})
        EXPECT_TRUE(refusal(GS_Smelt_GemCompose_Req{gems})) << toJson(gems);

    // A new player is needed for exact counts, since the first one already holds kPlenty of the
    // gems. Replacing caller makes role() and the requests below refer to him.
    caller = newPlayer("翼德");
    commands::setLevel(role().id(), 60);
    give({{EResourceType::Item, gold, 23}, {EResourceType::Item, gemOf(Fire), 4}});
    granted(GS_Smelt_GemFastCompose_Req{2});
    std::map<int, std::int64_t> byLevel;
    for (const auto& item : role().read<ItemList>())
        if (const Item* row = kxItemTable.getRecord(item->Id); row->type == EItemType::Gem)
            byLevel[row->subType] += item->Count;
    // The 27 gems of level 1 make five of level 2 and leave 2 over; those five make one of level
    // 3. The 23 gold gems alone give only four, so the 3 left of them must join the 4 fire gems
    // for the fifth.
    EXPECT_EQ(std::tuple(byLevel[1], byLevel[2], byLevel[3]), std::tuple(2, 0, 1));
    EXPECT_TRUE(refusal(GS_Smelt_GemFastCompose_Req{4}));
}

TEST_F(SmeltRules, HeroFragmentsBecomeSoulByRarity) {
    int common = heroOfRarity(1), famous = heroOfRarity(2);
    give({{EResourceType::HeroFrag, common, 10}, {EResourceType::HeroFrag, famous, 3}});
    std::int64_t soul = held(EMoneyType::HeroSoul);
    granted(GS_Smelt_HeroFrag_Req{{{famous, 3}, {common, 10}}});
    // Ten common fragments count 1 each and three of the rarer hero 5 each: 10 + 15 = 25.
    EXPECT_EQ(held(EMoneyType::HeroSoul), soul + 25);
    EXPECT_TRUE(refusal(GS_Smelt_HeroFrag_Req{{{famous, 1}}}));
}

TEST_F(SmeltRules, WhatIsStillLockedIsRefused) {
    // The sword is made before the level is lowered, so that a piece exists to be refused. The
    // error code shows that the lock is the cause.
    EquipSlotRef sword = newPiece(kSword, [](HeldEquip& piece) { piece.Level = 10; });
    commands::edit(role().id(), [](Role& own) { own.record<RoleBaseInfo>().Level = 10; });
    EXPECT_EQ(refusal(GS_Smelt_EquipMeltConfirm_Req{{sword.EquipId}}), EErrorCode::ActivateLimit);
    EXPECT_EQ(refusal(GS_Smelt_GemFastCompose_Req{1}), EErrorCode::ActivateLimit);
    EXPECT_EQ(refusal(GS_Equip_HoleOpen_Req{sword}), EErrorCode::ActivateLimit);
}

TEST_F(SmeltRules, AResetCostsItsStoneAndNothingElse) {
    int hero = heroOfRarity(3);
    EXPECT_TRUE(refusal(GS_Smelt_HeroResetConfirm_Req{hero})) << "below level 10";
    const Hero& row = *kxHeroTable.getRecord(hero);
    // Picks a piece that this hero's type may wear, since the wearing below must succeed.
    auto fits = [&](const Equip& equip) { return std::ranges::count(equip.heroType, row.heroType) > 0; };
    EquipSlotRef worn = newPiece(std::ranges::find_if(kxEquipTable, fits)->id);
    granted(GS_Hero_EquipWear_Req{worn, equipSlotRef(hero, "")});
    // Taken once the hero and his piece are there but before he is raised. The reset must
    // therefore return all that raise() spends and cost just one stone.
    Wealth expected = wealth();
    --expected[{EResourceType::Item, kResetStone}];
    raise(hero);

    std::string preview = awards(granted(GS_Smelt_HeroResetCalc_Req{hero}));
    EXPECT_EQ(awards(granted(GS_Smelt_HeroResetConfirm_Req{hero})), preview);
    EXPECT_EQ(wealth(), expected);
    EXPECT_EQ(heldHero(role(), hero)->HeroBaseInfo.Level, 1);
    // The worn piece is found under its old bag reference, so the reset has also taken it off the
    // hero.
    EXPECT_EQ(piece(worn).Level, 1) << "it lies in the bag";
}

TEST_F(SmeltRules, ATransferExchangesGrowthBetweenEquals) {
    int grown = heroOfRarity(3), fresh = heroOfRarity(3, grown), lesser = heroOfRarity(1);
    // Must come before raise(): two fresh heroes have nothing to exchange, and the player is told
    // so in words. Without a refusal the text compared is empty and the check fails.
    auto alike = refusal(GS_Smelt_Chuangong_Req{grown, fresh});
    EXPECT_EQ(alike ? errorText(*alike) : "", "两名武将培养相同，无需传功");
    raise(grown);
    // A copy, because the transfer changes the record of this hero.
    HeldHero before = *heldHero(role(), grown);
    std::int64_t diamonds = held(EMoneyType::Diamond);
    EXPECT_TRUE(refusal(GS_Smelt_Chuangong_Req{grown, lesser}));
    EXPECT_TRUE(refusal(GS_Smelt_Chuangong_Req{grown, grown}));
    granted(GS_Smelt_Chuangong_Req{grown, fresh});
    const HeldHero& after = *heldHero(role(), fresh);
    EXPECT_EQ(after.HeroBaseInfo.Level, before.HeroBaseInfo.Level);
    EXPECT_EQ(after.HeroBaseInfo.QualityLevel, before.HeroBaseInfo.QualityLevel);
    EXPECT_EQ(after.SkillList[1].Level, before.SkillList[1].Level);
    EXPECT_EQ(heldHero(role(), grown)->HeroBaseInfo.Level, 1);
    EXPECT_EQ(held(EMoneyType::Diamond), diamonds - kTransferDiamonds);
}

TEST_F(SmeltRules, ATransferKeepsTrainingWithinEachHerosLimits) {
    int strong = 2002, wise = 2009;  // one lives by his strength, the other by his wits
    for (int hero : {strong, wise}) give({{EResourceType::Hero, hero, 1}});
    auto limits = [&](int hero) { return trainedAttrs(*heldHero(role(), hero), 1); };
    // Using up every training step at once brings the strong hero to his limits, the case in which
    // the other hero's different limits matter.
    int uses = trainingUsesLeft(*heldHero(role(), strong));
    give({costItem(ECostType::HeroXiulian, uses)});
    granted(GS_Hero_XiulianUpgrade_Req{strong, uses});
    granted(GS_Smelt_Chuangong_Req{strong, wise});
    // What was trained must fit the receiver: each of his attributes ends exactly at his own cap,
    // and the giver keeps nothing.
    for (const TrainedAttr& attr : limits(wise)) EXPECT_EQ(attr.value, attr.cap) << static_cast<int>(attr.type);
    for (const TrainedAttr& attr : limits(strong)) EXPECT_EQ(attr.value, 0) << static_cast<int>(attr.type);
}

}  // namespace

}  // namespace kx
