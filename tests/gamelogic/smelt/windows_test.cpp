/*
 * Tests the smelting windows without a server: holdings are set directly, answers are fed in as
 * JSON, and the requests are read from the text in sent. Most of the cases concern timing and
 * repetition, such as choosing goods while an effect still plays or getting the same answer twice.
 * One test needs no game and checks the helper that trims a choice to what is held.
 */
#include "../in_game.h"
#include "../story/story_state.h"
#include "gamelogic/smelt/openers.h"
#include "gamelogic/smelt/panel.h"

namespace kx {

namespace {

using SmeltWindows = InGame;

TEST_F(SmeltWindows, GemsChosenDuringTheEffectOfTheLastOnesStay) {
    constexpr int kGem = 3012101;
    story::have(ItemList{{{std::make_shared<const HeldCount>(HeldCount{kGem, 15})}}});
    showDecomposeGemWnd();
    driver.run(0.5);
    driver.tap("btnAutoAdd");
    driver.tap("btnConfirm");
    // The server's answer takes five of the 15 gems and gives one of the next kind, which starts
    // the effect.
    story::answer(MSG_ID::GS_Smelt_GemCompose_Ack,
                  R"({"DataChange":{"Item":{"Update":[{"Id":3012101,"Count":10}]}},"AwardList":[[3,3012201,1]]})");
    driver.run(0.4);
    // Chosen while the effect still plays. Its end, within the next 1.5 seconds, must not empty
    // the slots again.
    driver.tap("btnAutoAdd");
    driver.run(1.5);
    // Drops the first request, so that the comparison sees the second one alone.
    sent.clear();
    driver.tap("btnConfirm");
    EXPECT_EQ(sent, R"(gs.smelt.gemcompose {"GemList":[3012101,3012101,3012101,3012101,3012101]})");
}

TEST_F(SmeltWindows, ARepeatedAnswerIsNoReasonToAskAgain) {
    story::have(EquipList{
        {{std::make_shared<const HeldEquip>(HeldEquip{.EquipId = "e1", .TemplateId = 1031101, .Level = 1})}}});
    showEquipFastChaijieWnd();
    EXPECT_EQ(sent, R"(gs.smelt.equipdemergecalc {"EquipList":["e1"]})");
    sent.clear();
    // Neither the first answer nor its repetition may send a new request; otherwise window and
    // server could keep asking and answering without end.
    for (int i = 0; i < 2; ++i) story::answer(MSG_ID::GS_Smelt_EquipDemergeCalc_Ack, R"({"AwardList":[[1,1,5]]})");
    EXPECT_EQ(sent, "");
}

TEST(SmeltChoice, AnEmptiedSlotKeepsItsPlace) {
    struct {
        // Claims to hold three of anything, whatever the id.
        std::int64_t count(int) const { return 3; }
    } holdings;
    std::vector<HeldCount> chosen{{}, {1002, 5}};
    // The choice of 5 is cut to the 3 that are held, which counts as a change. The empty first
    // entry stays, so the second keeps its index, and a second call finds nothing left to change
    // and returns false.
    EXPECT_TRUE(keepHeld(chosen, holdings));
    ASSERT_EQ(chosen.size(), 2u);
    EXPECT_EQ(chosen[1].Count, 3);
    EXPECT_FALSE(keepHeld(chosen, holdings));
}

TEST_F(SmeltWindows, HeroesOfDifferentGradesCanBeChosenButNotExchanged) {
    auto hero = [](int id, int awake) {
        return std::make_shared<const HeldHero>(HeldHero{.HeroBaseInfo = {.TemplateId = id, .Awake = awake}});
    };
    story::setPlayerLevel(80);
    // The two heroes differ in Awake, 0 against 1, which is what the exchange refuses.
    story::have(HeroList{{{hero(2001, 0), hero(2002, 1)}}});
    showDecomposeHeroOptionsWnd(HeroSmelting::Transfer);
    driver.run(0.5);
    for (auto side : {"left/material", "right/material"}) {
        driver.tap(side);
        driver.run(0.5);
        driver.tap("heroSelectwnd/btnTouch");
        driver.run(0.5);
    }
    // Both choices were accepted; the refusal comes as a toast only when the exchange is
    // confirmed.
    driver.tap("btnConfirm");
    EXPECT_EQ(dynamic_cast<Label&>(*driver.find("lbContent")).text(), "传功需要双方武将相同资质");
}

}  // namespace

}  // namespace kx
