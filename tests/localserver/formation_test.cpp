/*
 * Tests what formations, partners, talents and head frames add to a hero in battle, and which
 * requests about them are refused. A test sends client requests through granted() or refusal(),
 * then compares what the role holds with ownTeam(), the team a fight would use. Shortcuts such as
 * setRank() write to the role directly, so that a test can reach a condition without playing up to
 * it. The amounts the fixture gives are part of the tests: some expect a balance to be spent
 * exactly or to come back whole.
 */
#include "localserver/game/formation.h"

#include "gamecore/player/tech.h"
#include "gamecore/player/zhanhun.h"
#include "in_world.h"
#include "localserver/game/making.h"
#include "network/msg_city.h"
#include "network/msg_comm.h"
#include "network/msg_fight.h"
#include "network/msg_formation.h"

namespace kx {
namespace {
using enum EAttrType;

// kWind can be levelled from the start, while kForest has to be activated first and needs a rank.
constexpr int kWind = 2, kForest = 1, kPartner = 1001;
constexpr int kFlag = 4017401, kSkillScroll = 4018401;

// The amounts matter. The 10 flags pay for exactly one grade, the 20 points must all return after
// a reset, and the 100000 experience must be untouched after refusals.
struct Formations : InWorld {
    Formations() : InWorld(0) {
        commands::setLevel(role().id(), 60);
        give({money(EMoneyType::FormationExp, 100000),
              money(EMoneyType::Zhanhun, 20),
              {EResourceType::Item, kFlag, 10},
              {EResourceType::Item, kSkillScroll, 1000},
              {EResourceType::Hero, kPartner, 1}});
    }

    // Relies on kWind being the first formation in the list. It returns a copy, so a value kept
    // from before a request stays the old one.
    FormationDetail wind() { return role().read<FormationInfo>().FormationList.at(0); }
    void setRank(int rank) {
        commands::edit(role().id(), [rank](Role& role) { role.record<RoleBaseInfo>().PeerageId = rank; });
    }
    // Slots count from 1, so slot 10 is index 9 of the layout. The partner's former cell is
    // cleared first; otherwise moving him from slot 10 to 11 would leave him in both.
    GS_Formation_SetLayout_Req withPartner(std::size_t slot) {
        GS_Formation_SetLayout_Req request{1, role().read<BattleLayout>().Layout};
        std::ranges::replace(request.Layout, kPartner, 0);
        request.Layout.at(slot - 1) = kPartner;
        return request;
    }

    // An attribute missing from the list counts as 0, so that differences also work for a bonus
    // the hero lacks before or after a step.
    static double valueOf(const std::vector<AttrBonus>& all, EAttrType type) {
        auto found = std::ranges::find(all, type, &AttrBonus::type);
        return found == all.end() ? 0 : found->value;
    }
    double inBattle(EAttrType type) { return valueOf(ownTeam(role()).HeroList.at(0).AttrList, type); }
};

TEST_F(Formations, WhatAPanelPromisesIsWhatTheNextBattleUses) {
    setRank(2);
    // The rows below add these values to 0. because braces refuse to narrow a non-constant integer
    // to the double in `gain`.
    auto gives = [](int formation, int level) { return kxFormationAttrCsvTable.calFormationAttr(formation, level); };
    // A partner lends a tenth of his attribute, rounded to the nearest whole: 1234 lends 123 and
    // 1235 lends 124.
    auto lent = [&](EAttrType type) { return std::round(valueOf(heldHero(role(), kPartner)->AttrList, type) / 10); };
    // Talents must be learnt in order, so 201 can be reached only after the rest of the first
    // tree. The promised 15000 HP is the sum over this whole step.
    auto raiseTalent = [&] {
        for (int id : {103, 104, 105, 106, 107, 201}) granted(GS_Zhanhun_Active_Req{id});
    };
    // The rows run in order on one role and build on each other: talent 102 needs 101, and 201
    // must be active before it is upgraded. The gains are computed while the array is built,
    // before the first step, but the layouts only when their step runs.
    const struct {
        const char* what;
        std::function<void()> grow;
        EAttrType type;
        double gain;
    } cases[] = {
        {"level", [&] { granted(GS_Formation_LevelUpgrade_Req{kWind}); }, HP,
         0. + gives(kWind, 2)[HP] - gives(kWind, 1)[HP]},
        {"activation", [&] { granted(GS_Formation_Activate_Req{kForest}); }, MagicAttack,
         0. + gives(kForest, 1)[MagicAttack]},
        {"attack partner", [&] { granted(withPartner(10)); }, MagicAttack, lent(MagicAttack)},
        {"defence partner", [&] { granted(withPartner(11)); }, PhysicDefend, lent(PhysicDefend)},
        {"health partner", [&] { granted(withPartner(12)); }, HP, lent(HP)},
        {"first talent", [&] { granted(GS_Zhanhun_Active_Req{101}); }, HP, 12500},
        {"second talent", [&] { granted(GS_Zhanhun_Active_Req{102}); }, PhysicAttack, 625},
        {"next tree", raiseTalent, HP, 15000},
        {"talent level", [&] { granted(GS_Zhanhun_Upgrade_Req{201}); }, HP, 15000},
    };
    for (const auto& one : cases) {
        double before = inBattle(one.type);
        one.grow();
        // A promise of 0 would be met by a step that does nothing.
        EXPECT_GT(one.gain, 0) << one.what;
        EXPECT_EQ(inBattle(one.type) - before, one.gain) << one.what;
        // The strength stored with the role must follow each step, not only the one computed
        // afresh from the team.
        EXPECT_EQ(role().info().FV, fightValue(ownTeam(role()))) << one.what;
    }
}

TEST_F(Formations, TheBestHeadFrameCountsWhicheverIsWorn) {
    // The first two are items that unlock a frame, the last is the number of a frame to wear.
    constexpr int kFine = 4021403, kPlain = 4021401, kPlainFrame = 1;
    give({{EResourceType::Item, kFine, 1}, {EResourceType::Item, kPlain, 1}});
    auto before = fightValue(ownTeam(role()));
    granted(GS_Bag_HeadFrameActive_Req{kFine});
    auto best = role().info().FV;
    EXPECT_GT(best, before);
    // The plain frame is unlocked and put on after the fine one. If the latest or the worn frame
    // counted, or if bonuses added up, the strength would differ from `best`.
    granted(GS_Bag_HeadFrameActive_Req{kPlain});
    granted(GS_Reset_HeadFrameId_Req{kPlainFrame});
    EXPECT_EQ(role().info().FV, best);
    EXPECT_EQ(fightValue(ownTeam(role())), best);
}

// For a hero of level 1 a tenth is 60 points of a chance, and 11 of damage or its reduction.
TEST_F(Formations, ABattlePositionGivesItsBonusesEvenWhereAHeroHasNoneOfHisOwn) {
    int hero = ownTeam(role()).HeroList.at(0).TemplateId;
    // Sends a layout that holds this hero alone. Cells count from 1, as the slots do.
    auto standIn = [&](int position, std::size_t cell) {
        GS_Formation_SetLayout_Req request{.ZhanweiId = position, .Layout = {}};
        request.Layout.at(cell - 1) = hero;
        granted(request);
    };
    // The hero keeps his cell in both positions, so the differences come from the position alone:
    // 4 gives dodge and block, 1 gives pierce.
    standIn(4, 1);
    double dodge = inBattle(Dodge), block = inBattle(Block), pierce = inBattle(PierceDamage);
    standIn(1, 1);
    EXPECT_EQ(dodge - inBattle(Dodge), 60);
    EXPECT_EQ(block - inBattle(Block), 11);
    EXPECT_EQ(inBattle(PierceDamage) - pierce, 11);
}

TEST_F(Formations, ALevelStopsAtItsGradeAndAtThePlayersLevelAndOpensPassives) {
    // A grade can be raised only once the formation has reached the last level of its present
    // grade.
    EXPECT_TRUE(refusal(GS_Formation_GradeUpgrade_Req{kWind}));
    // The first grade ends at level 10 and the formation starts at 1, so 10 more levels are
    // refused outright rather than cut to 9. INT_MAX would overflow if it were simply added to the
    // level.
    for (int count : {0, -1, 10, INT_MAX}) EXPECT_TRUE(refusal(GS_Formation_LevelUpgrade_Req{kWind, count})) << count;
    EXPECT_EQ(held(EMoneyType::FormationExp), 100000);
    granted(GS_Formation_LevelUpgrade_Req{kWind, 9});
    // Level 10 opens the first passive skill, and the team in battle has it too.
    EXPECT_EQ(ownTeam(role()).Formation->PasSkill, std::vector{202});
    granted(GS_Formation_GradeUpgrade_Req{kWind});
    EXPECT_EQ(held(EResourceType::Item, kFlag), 0);
    commands::edit(role().id(), [](Role& role) { role.record<RoleBaseInfo>().Level = 17; });
    EXPECT_EQ(refusal(GS_Formation_LevelUpgrade_Req{kWind}), EErrorCode::ActivateLimit) << "formations open at 18";
    commands::edit(role().id(), [](Role& role) { role.record<RoleBaseInfo>().Level = 18; });
    restart();
    // From 10 to 18, the player's own level, where the next request is refused. The grade bought
    // before the restart has to survive it, or level 11 would be out of reach.
    granted(GS_Formation_LevelUpgrade_Req{kWind, 8});
    EXPECT_TRUE(refusal(GS_Formation_LevelUpgrade_Req{kWind}));
    // Level 18 opens formations but not yet their active skill, the talents or the partner slots.
    EXPECT_EQ(refusal(GS_Formation_ActSkillLevel_Req{kWind}), EErrorCode::ActivateLimit);
    EXPECT_EQ(refusal(GS_Zhanhun_Active_Req{101}), EErrorCode::ActivateLimit);
    EXPECT_TRUE(refusal(withPartner(10)));
}

TEST_F(Formations, ActivationNeedsItsRankAndHappensOnce) {
    EXPECT_EQ(refusal(GS_Formation_Activate_Req{kForest}), EErrorCode::ActivateLimit);
    EXPECT_TRUE(refusal(GS_Formation_LevelUpgrade_Req{kForest}));
    setRank(2);
    granted(GS_Formation_Activate_Req{kForest});
    EXPECT_EQ(refusal(GS_Formation_Activate_Req{kForest}), EErrorCode::AlreadyExists);
}

TEST_F(Formations, FailedAttemptsAtASkillGatherBlessingUntilOneSucceeds) {
    int failures = 0;
    while (wind().ActSkill.Level < 5) {
        FormationSkillHeld before = wind().ActSkill;
        granted(GS_Formation_ActSkillLevel_Req{kWind});
        bool failed = wind().ActSkill.Level == before.Level;
        failures += failed;
        EXPECT_EQ(wind().ActSkill.Bless, failed ? before.Bless + 100 : 0);
        // Ten failures in a row would reach 1000, so a level must be won by the tenth attempt at
        // the latest. ASSERT also ends the loop if that rule breaks.
        ASSERT_LT(wind().ActSkill.Bless, 1000);
    }
    // Attempts depend on luck; without a single failure the gathering of blessing would have gone
    // untested.
    EXPECT_GT(failures, 0);
    EXPECT_EQ(ownTeam(role()).Formation->ActSkill.Level, 5);
}

TEST_F(Formations, TalentsAreLearntInOrderAndAResetReturnsTheirPoints) {
    double health = inBattle(HP);
    EXPECT_TRUE(refusal(GS_Zhanhun_Reset_Req{}));
    EXPECT_TRUE(refusal(GS_Zhanhun_Upgrade_Req{101}));
    for (int id : {101, 102}) granted(GS_Zhanhun_Active_Req{id});
    // 101 is already active, and 104 and 201 lie beyond 103, which has not been learnt.
    for (int id : {101, 104, 201, 108}) EXPECT_TRUE(refusal(GS_Zhanhun_Active_Req{id})) << id;
    // Being active is not enough for an upgrade: 101 takes none here, whereas 201 does in the test
    // of the panels.
    EXPECT_TRUE(refusal(GS_Zhanhun_Upgrade_Req{101}));
    std::int64_t diamonds = held(EMoneyType::Diamond);
    // A reset costs 100 diamonds, gives back all points spent and takes the talents' health away
    // again.
    granted(GS_Zhanhun_Reset_Req{});
    EXPECT_EQ(held(EMoneyType::Zhanhun), 20);
    EXPECT_EQ(held(EMoneyType::Diamond), diamonds - 100);
    EXPECT_EQ(inBattle(HP), health);
}

}  // namespace
}  // namespace kx
