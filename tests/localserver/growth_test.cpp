/*
 * Climbs each ladder of growth from bottom to top and checks that the steps raise strength:
 * heroes, equipment, formations, talents, souls, skills and gems. The fixture hands out resources
 * in such amounts that a refusal means the end of a ladder, not a lack of means. climb() repeats
 * one request until that refusal, and the test then compares the level reached with the last one
 * the tables allow. Both halves are needed, since climb() alone would also accept a ladder that
 * refuses its first step. Skills are judged by their texts instead of a strength.
 */
#include "gamecore/constants.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/player/hero/souls.h"
#include "gamecore/player/tech.h"
#include "gamecore/player/zhanhun.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/hero_skills.h"
#include "gamecore/tables/peerage.h"
#include "network/msg_formation.h"
#include "network/msg_hero.h"
#include "with_equip.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

// What a player pays for must work: each step of each kind of growth raises what its window promises.
class Growth : public WithEquip {
protected:
    Growth() {
        commands::setLevel(role().id(), MAX_ROLE_LEVEL);
        commands::edit(role().id(), [](Role& own) {
            Holdings holdings(own);
            // About 1.1e15, far more than the climbs spend, yet 8192 times below the limit of 64
            // bits, so that adding to it cannot overflow.
            constexpr std::int64_t kEndless = std::int64_t{1} << 50;
            for (const Money& row : kxMoneyTable) holdings.add({EResourceType::Money, row.id, kEndless});
            for (const Item& row : kxItemTable) holdings.add({EResourceType::Item, row.id, kEndless});
        });
    }

    // Sends the request until it is refused. Each time it is granted, the value must rise.
    template<Request T, class Value> void climb(const T& request, Value value) {
        // The value is read before the first request goes out. A failed ASSERT leaves only this
        // method; the caller goes on with its own checks.
        for (auto before = value(); !refusal(request);) {
            auto now = value();
            ASSERT_GT(now, before) << recordName<T>() << ' ' << toJson(request);
            before = now;
        }
    }
};

TEST_F(Growth, EachStepOfAHero) {
    int heroes = 0;
    for (const Hero& row : kxHeroTable) {
        // Heroes that the game's manual does not show are left out.
        if (!row.munualShow) continue;
        ++heroes;
        SCOPED_TRACE(row.name);
        world().transact([&] {
            Holdings(role()).add({EResourceType::HeroFrag, row.id, kPlenty});
            // Empties the list so that the hero starts as a fresh recruit and no other hero is
            // held beside him.
            role().record<HeroList>() = {};
            Holdings(role()).put(recruit(row));
            // Looks the hero up at each call, so that no reference is kept across a request that
            // may replace him.
            auto hero = [&]() -> const HeldHero& { return *heldHero(role(), row.id); };
            auto info = [&]() -> const HeroBaseInfo& { return hero().HeroBaseInfo; };
            auto strength = [&] { return info().FV; };

            // The level comes first because a quality demands a minimum level of the hero; tried
            // earlier, quality would stop short of its top.
            climb(GS_Hero_LevelUpgrade_Req{row.id, 1}, strength);
            climb(GS_Hero_QualityUpgrade_Req{row.id}, strength);
            climb(GS_Hero_StarUpgrade_Req{row.id}, strength);
            EXPECT_EQ(info().Level, MAX_ROLE_LEVEL);
            EXPECT_FALSE(nextQuality(info()));
            EXPECT_TRUE(isTopStar(info()));
            // Awakening can open more steps of quality and stars, so both are climbed again and
            // the top is checked a second time.
            if (row.awakeId) {
                granted(GS_Hero_AwakeConfirm_Req{row.id});
                climb(GS_Hero_QualityUpgrade_Req{row.id}, strength);
                climb(GS_Hero_StarUpgrade_Req{row.id}, strength);
                EXPECT_TRUE(isTopStar(info()));
            }
            // Training goes in stages. The uses left are read anew for each stage, climb() fills
            // the stage, and a breakthrough leads to the next until none is left.
            do climb(GS_Hero_XiulianUpgrade_Req{row.id, trainingUsesLeft(hero())}, strength);
            while (!refusal(GS_Hero_XiulianTupo_Req{row.id}));
            // The last refusal must mean that no further stage exists, not that the present one is
            // incomplete.
            EXPECT_FALSE(trainingStage(info(), hero().Xiulian.Level + 1));
        });
    }
    // Keeps the test from passing because the filter above skipped nearly all rows.
    EXPECT_GT(heroes, 70);
}

TEST_F(Growth, EachStepOfAPieceOfEquipment) {
    for (const Equip& row : kxEquipTable) {
        SCOPED_TRACE(row.name);
        world().transact([&] {
            Holdings(role()).add({EResourceType::EquipFrag, row.id, kPlenty});
            role().record<EquipList>() = {};
            EquipSlotRef slot = newPiece(row.id);
            auto strength = [&] { return piece(slot).FV; };
            climb(GS_Equip_LevelUpgrade_Req{slot, 1}, strength);
            climb(GS_Equip_QualityUpgrade_Req{slot}, strength);
            EXPECT_EQ(piece(slot).Level, MAX_ROLE_LEVEL);
            // Leaves the lambda only, so the loop continues with the next piece. The rest applies
            // to pieces that can be tempered.
            if (!allowsTab(piece(slot), EEquipDetailTab::Cuilian)) return;

            // With a full gauge of luck, the attempt at a star succeeds.
            auto fillLuck = [&] {
                HeldEquip lucky = piece(slot);
                lucky.SLucky = std::numeric_limits<int>::max();
                Holdings(role()).put(lucky);
            };
            std::int64_t before = strength();
            // climb() does not fit here, because luck has to be filled again before each attempt.
            // With it full, one request is one star, and the strength must rise each time.
            for (fillLuck(); !refusal(GS_Equip_StarUpgrade_Req{slot}); fillLuck()) {
                EXPECT_GT(strength(), before) << "star " << piece(slot).Star;
                before = strength();
            }
            EXPECT_EQ(piece(slot).Star, kxEquipStarUpgradeTable.size());

            // Tempering is measured by the piece's first secondary attribute rather than by its
            // strength.
            auto secondary = [&] { return piece(slot).AttrInfo.SAttr.at(0).value; };
            do climb(GS_Equip_CuilianUpgrade_Req{slot, 1}, secondary);
            while (!refusal(GS_Equip_CuilianTupo_Req{slot}));
            EXPECT_TRUE(isTopTemper(piece(slot)));
            EXPECT_EQ(piece(slot).CCount, kTemperSteps) << "the last breakthrough leads to further steps";
        });
    }
}

TEST_F(Growth, EachStepOfTheWholeTeam) {
    constexpr int kHero = 2001;
    world().transact([&] {
        // The highest rank, so that no formation stays closed for want of one.
        role().record<RoleBaseInfo>().PeerageId = kxPeerageTable.size();
        HeldHero hero = recruit(*kxHeroTable.getRecord(kHero));
        // Stars are set directly to the most his rarity allows, because the levels of his soul
        // depend on them.
        hero.HeroBaseInfo.Star = kxHeroRarityTable.getRecord(getRarity(hero.HeroBaseInfo))->starMax;
        Holdings holdings(role());
        holdings.put(hero);
        holdings.add({EResourceType::HeroFrag, kHero, kPlenty});
        // Only heroes in the layout count towards the team. It is written directly, so settle()
        // follows before the strength is read.
        role().record<BattleLayout>().Layout = {kHero};
        holdings.settle();
        auto strength = [&] { return role().info().FV; };

        for (const Formation& row : kxFormationCsvTable) {
            refusal(GS_Formation_Activate_Req{row.id});  // The first one is active from the beginning.
            // Levels up to the end of a grade, then the next grade, until no grade is left.
            do climb(GS_Formation_LevelUpgrade_Req{row.id, 1}, strength);
            while (!refusal(GS_Formation_GradeUpgrade_Req{row.id}));
            auto& held = role().read<FormationInfo>().FormationList;
            EXPECT_EQ(std::ranges::find(held, row.id, &FormationDetail::FormationId)->Level, MAX_ROLE_LEVEL);
        }
        // Relies on the table listing talents in the order in which they may be learnt, since one
        // is refused before its predecessors are active.
        for (const Zhanhun& row : kxZhanhunTable) {
            std::int64_t before = strength();
            granted(GS_Zhanhun_Active_Req{row.id});
            EXPECT_GT(strength(), before);
            climb(GS_Zhanhun_Upgrade_Req{row.id}, strength);
            EXPECT_EQ(role().read<ZhanhunList>().getZhanhunDetail(row.id)->Level, row.maxLvl);
        }
        granted(GS_HeroSoul_Activate_Req{kHero});
        climb(GS_HeroSoul_LevelUpgrade_Req{kHero}, strength);
        // This is the only soul activated here, hence the first entry of the first hall.
        EXPECT_EQ(role().read<HeroSoulInfo>().HallList.at(0).HeroList.at(0).Level, kxHeroSoulUpgradeTable.size());
    });
}

// A skill's strength shows in fights only, so its texts count here. Where they promise no more at the next level, they
// say so.
TEST_F(Growth, EachStepOfASkill) {
    for (const Hero& hero : kxHeroTable)
        for (int id : hero.skillId) {
            // An id of 0 marks an empty place among a hero's skills.
            const HeroSkill* skill = hero.munualShow && id ? kxHeroSkillTable.getRecord(id) : nullptr;
            // The phrase says that an upgrade raises combat strength only; such a text may stay
            // the same from level to level.
            if (!skill || skill->descLevel.find("升级只提升战力") != std::string::npos) continue;
            // Stops one below the highest level, since a label also describes the level after it.
            for (int level = 1; level < MAX_ROLE_LEVEL; ++level) {
                auto label = kxHeroSkillTable.getSkillLabel(level, *skill);
                ASSERT_NE(label.current, label.next) << hero.name << ", " << skill->name << " at level " << level;
            }
        }
    // Compares the text of each level with that of the level below it.
    for (const Formation& row : kxFormationCsvTable)
        for (const FormationActSkillUpgrade& step : kxFormationActSkillUpgradeTable)
            EXPECT_NE(kxFormationSkillCsvTable.getSkillLabel(row.actSkill, step.lvl),
                      kxFormationSkillCsvTable.getSkillLabel(row.actSkill, step.lvl - 1))
                << row.name;
}

TEST_F(Growth, EachLevelOfAGem) {
    EquipSlotRef slot = newPiece(kSword, [](HeldEquip& sword) { sword.Level = 60; });
    for (int shape = 1; shape <= static_cast<int>(EGemShape::Soli); ++shape) {
        commands::edit(role().id(), [&](Role& own) {
            HeldEquip sword = piece(slot);
            // One empty socket of the shape under test. Replacing the whole list also removes the
            // gem left by the previous shape.
            sword.GemList = {{EGemShape{shape}}};
            // The copy is assessed before it is stored, so that `before` starts from the strength
            // without a gem.
            assess(sword);
            Holdings(own).put(sword);
        });
        std::int64_t before = piece(slot).FV;
        for (int level = 1; level <= static_cast<int>(EGemType::MaxNum); ++level) {
            granted(GS_Equip_GemSet_Req{slot, 1, gemOf(EGemShape{shape}, level)});
            // exchange() hands back the strength before this gem and stores the new one for the
            // next level. Level 1 is thus compared with the empty socket, level 2 with level 1.
            EXPECT_GT(piece(slot).FV, std::exchange(before, piece(slot).FV)) << "shape " << shape;
        }
    }
}

}  // namespace
}  // namespace kx
