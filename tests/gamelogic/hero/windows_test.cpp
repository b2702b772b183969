/*
 * Opens the hero windows against a made-up game state and checks what their buttons do. A test
 * puts a hero into the held data, opens a window, taps its controls and compares the last request
 * in sent and the last bubble in toast. No server runs, so a test changes its own copy of the hero
 * and hands that back as the server's answer, which drives the next part of the test. Requests are
 * read from the log by the base fixture, which also fails a test that leaves a warning there.
 */
#include "../in_game.h"
#include "gamecore/bubble.h"
#include "gamecore/review_flags.h"
#include "gamelogic/shared/wnd_scene.h"
#include "hero_state.h"
#include "network/envelope.h"
#include "network/login.h"
#include "network/ws_msg_handler.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

using namespace hero_state;

// Adds the hero state, the captured bubble text and ready-made answers to the plain in-game
// fixture. Each test starts from a fresh state with guanyu as its editable copy of the hero.
class HeroWindows : public InGame {
protected:
    HeroWindows() {
        reset();
        // Records the text instead of displaying it. The lambda holds this, so the destructor has
        // to put the earlier bubble back before the fixture is gone.
        g_Bubble.show = [this](const std::string& text, auto&&...) { toast = text; };
    }
    ~HeroWindows() override {
        // The awakening test sets this flag differently for each case, so it returns to true for
        // whichever test runs next.
        g_TESTCheck = true;
        g_Bubble = bubble;
    }

    // Ends a leftover wait first, since touches would otherwise be held up and the tab could not
    // be chosen. Clearing sent and toast comes last, so a test sees just what its own taps cause.
    void show(const HeldHero& hero, std::string_view tab = "Detail") {
        endWait();
        hold(hero);
        showHeroEquipDetailWnd(hero);
        driver.run(1.2);
        driver.tap(tab);
        sent = toast = "";
    }
    // Sends the JSON through the client's normal receiving path as a packed frame, then runs two
    // frames so that the windows can react before the test goes on.
    void answer(MSG_ID id, const std::string& json) {
        g_WsMsgHandler.onMessage(packFrame(id, json, 3, g_Login.appsecret));
        driver.frame(2);
    }
    // Wraps the hero as a data change with one updated hero and no updated items, so one answer
    // both replies to the request and replaces the hero's data.
    void answer(MSG_ID id, const HeldHero& hero) {
        answer(id, str(R"({"DataChange":{"Item":{"Update":[]},"Hero":{"Update":[)", toJson(hero), "]}}}"));
    }
    void endWait() { answer(MSG_ID::GS_HeroSoul_Data_Ack, "{}"); }  // any reply lets touches through again
    std::string text(std::string_view label) { return static_cast<Label*>(driver.find(label))->text(); }

    // Member initializers run before the constructor body, so this copy still holds the bubble as
    // it was before show is replaced.
    kxBubble bubble = g_Bubble;
    std::string toast;
    HeldHero guanyu = grown(kGuanyu);
};

// The count is bounded by the time held, the hero's level and the points. From level 12, a hero at
// level 14 leaves room for 2 levels; 39 points at 10 each pay for 3; 9 points pay for none, and no
// request is sent.
TEST_F(HeroWindows, HoldingPlusCountsSkillLevelsWithinHeroLevelAndPoints) {
    const struct {
        int heroLevel, points;
        double seconds;
        int count;  // 0: nothing is sent
        std::string toast;
    } cases[] = {
        {30, 999, 0, 1, ""},
        {30, 999, 1.1, 3, ""},
        {14, 999, 2, 2, "技能等级不能超过角色"},
        {30, 39, 2, 3, "技能经验值不足"},
        {30, 9, 1, 0, "技能经验值不足"},
    };
    for (const auto& c : cases) {
        guanyu.HeroBaseInfo.Level = c.heroLevel;
        hold(EMoneyType::SkillExp, c.points);
        show(guanyu, "Skill");
        // The previous case's request never got its own answer, so it is forgotten before the same
        // button is used again.
        g_PendingRequests.clear();
        driver.press("skill3/btnAddUp", c.seconds);  // at level 12, where a level costs 10
        EXPECT_EQ(sent,
                  c.count ? str(R"(gs.hero.skillupgrade {"TemplateId":2002,"Index":3,"Count":)", c.count, "}") : "");
        EXPECT_EQ(toast, c.toast);
        EXPECT_EQ(text("skill3/level"), "lv.12") << "only an answer raises it";
    }
    // These notes are read from the last case's window, where the hero is at level 30 and so one
    // level short for the first skill.
    EXPECT_EQ(text("skill1/note"), "(需要武将31级)");
    EXPECT_EQ(text("skill5/note"), "紫品质解锁");
}

// A training costs 10 diamonds or one pill here. With 40 diamonds all 4 trainings are offered,
// with 35 only 3 for 30. Three pills are spent without a question at stage 5, but stage 6 asks
// first.
TEST_F(HeroWindows, TrainingAsksBeforeItSpendsDiamondsOrLaterPills) {
    const struct {
        int stage, pills, diamonds;
        std::string button, question;
        int count;
    } cases[] = {
        {3, 0, 40, "btnAll", "是否花费40钻石进行一键修炼！", 4},
        {3, 0, 35, "btnAll", "钻石数量不足40个，是否花费30个钻石进行一键修炼！", 3},
        {3, 0, 35, "btnOnce", "是否花费10钻石进行修炼！", 1},
        {5, 3, 0, "btnAll", "", 3},
        {6, 3, 0, "btnAll", "固元丹数量不足4个，是否花费3个固元丹进行一键修炼！", 3},
        {6, 9, 0, "btnAll", "是否花费4固元丹进行一键修炼！", 4},
        {6, 9, 0, "btnOnce", "是否花费1固元丹进行修炼！", 1},
    };
    for (const auto& c : cases) {
        guanyu.Xiulian.Level = c.stage;
        TrainedAttrs caps = trainedAttrs(guanyu, c.stage);
        // Leaves the three attributes 5, 0 and 2 below their caps, so the second is already full.
        // The gaps are the same at each stage because they are taken from that stage's own caps.
        for (std::size_t i = 0; i < caps.size(); ++i)
            guanyu.Xiulian.AttrList[i].value = caps[i].cap - std::array{5, 0, 2}[i];
        hold(costItem(ECostType::HeroXiulian, c.pills));
        hold(EMoneyType::Diamond, c.diamonds);
        show(guanyu, "XiLian");
        g_PendingRequests.clear();
        driver.tap(c.button);
        // An empty question means that the tap alone sends the request. Otherwise nothing may
        // leave before the confirmation.
        if (!c.question.empty()) {
            EXPECT_EQ(text("messagebox/text"), c.question);
            EXPECT_EQ(sent, "");
            driver.tap("messagebox/confirm");
        }
        EXPECT_EQ(sent, str(R"(gs.hero.xiulianupgrade {"TemplateId":2002,"Count":)", c.count, "}"));
    }
}

TEST_F(HeroWindows, OnlyAWholeStarOpensTheResultAndOnlyOnItsOwnTab) {
    show(guanyu, "StarUp");
    driver.tap("upgrade");
    // All steps are filled but the star itself has not risen, which must not open the result.
    guanyu.HeroBaseInfo.StarLevel = kStarSteps;
    answer(MSG_ID::GS_Hero_StarUpgrade_Ack, guanyu);
    driver.run(2.5);
    EXPECT_FALSE(driver.find("show_starup"));

    driver.tap("upgrade");
    // The star request is still unanswered here. This unrelated reply frees the touches, so the
    // tab can be changed before the real answer arrives.
    endWait();
    driver.tap("Phase");
    guanyu.HeroBaseInfo.Star = 4;
    guanyu.HeroBaseInfo.StarLevel = 0;
    answer(MSG_ID::GS_Hero_StarUpgrade_Ack, guanyu);
    driver.run(2.5);
    EXPECT_FALSE(driver.find("show_starup"));

    // The result held back on the other tab appears once its own tab is chosen again.
    driver.tap("StarUp");
    answer(MSG_ID::GS_Hero_Data_Ack, guanyu);  // a refresh meanwhile does not cancel it
    driver.waitFor("show_starup");
}

TEST_F(HeroWindows, AnEmptyOrAbsurdAnswerLeavesTheButtonsUsable) {
    show(guanyu, "StarUp");
    // An answer without any data must still end the wait, or the tap after it would send nothing.
    answer(MSG_ID::GS_Hero_StarUpgrade_Ack, "{}");
    driver.tap("upgrade");
    EXPECT_EQ(sent, R"(gs.hero.starupgrade {"TemplateId":2002})");

    answer(MSG_ID::GS_Hero_Data_Ack, R"({"DataChange":{"Hero":{"Update":[{"HeroBaseInfo":{"TemplateId":2002,"Level":-4,
        "Star":99,"StarLevel":-3,"QualityLevel":900},"SkillList":[{"Index":9},{"Index":1,"SkillId":20020,"Level":7777}],
        "EquipList":[{"EquipType":1}],"Xiulian":{"Level":5000,"AttrList":[[9,1,1e30]]}}]}}})");
    // Visiting each tab makes it draw the absurd hero. A warning logged on the way fails the test
    // at its end.
    for (const char* tab : {"Detail", "Skill", "Phase", "StarUp", "XiLian", "Fate"}) driver.tap(tab);

    // With no heroes left the window has nothing to show and must close itself at the next update.
    setGameData(std::make_shared<const HeroList>());
    sendEvent(Event_Update_Hero);
    driver.frame(2);
    EXPECT_FALSE(driver.find("heroEquipDetail"));
}

TEST_F(HeroWindows, TheEquipmentViewStaysAfterATakeOffAndClosesToTheDetailView) {
    show(guanyu);
    driver.tap("equipSlot1/spriteIcon");
    driver.tap("btnPutDownAll");
    EXPECT_EQ(sent, str(R"(gs.hero.equipwear {"SrcSlot":{"SlotType":2,"HeroTid":2002,"EquipId":")",
                        kxHeroHandler::getHeroEquipByPos(guanyu, EEquipType::Weapon)->EquipId,
                        R"("},"DstSlot":{"SlotType":1,"HeroTid":0,"EquipId":""}})"));
    std::erase_if(guanyu.EquipList, [](const WornEquip& worn) { return worn.EquipType == EEquipType::Weapon; });
    answer(MSG_ID::GS_Hero_EquipWear_Ack, guanyu);
    EXPECT_TRUE(driver.find("layerEmpty"));

    // A fate piece is added and the list is reversed, so the pieces also change their places in
    // it. The activation is announced for the reply to wearing a piece; the same hero in a plain
    // data answer stays silent.
    HeldEquip fate{.EquipId = "fate", .TemplateId = kxFateEquipTable.getEquipIdByHeroId(kGuanyu).at(0), .Level = 1};
    guanyu.EquipList.push_back(
        {kxEquipTable.getRecord(fate.TemplateId)->type, std::make_shared<const HeldEquip>(fate)});
    std::ranges::reverse(guanyu.EquipList);
    answer(MSG_ID::GS_Hero_EquipWear_Ack, guanyu);
    EXPECT_EQ(std::exchange(toast, ""), "缘分效果激活");
    answer(MSG_ID::GS_Hero_Data_Ack, guanyu);
    EXPECT_EQ(toast, "");
    sendEvent(Event_Update_GameData);  // after a lost connection
    // btnOne belongs to the detail view, so its absence shows that the equipment view is still
    // open.
    EXPECT_FALSE(driver.find("btnOne"));

    driver.tap("heroEquipDetail/close");
    EXPECT_TRUE(driver.find("btnOne"));
}

TEST_F(HeroWindows, TheOneTapEquipmentButtonsTellWhetherThereIsAnythingToDo) {
    show(guanyu);
    EXPECT_TRUE(driver.find("upgradeAllTag"));
    guanyu.EquipList.clear();
    answer(MSG_ID::GS_Hero_EquipTakeoff_Ack, guanyu);
    EXPECT_FALSE(driver.find("upgradeAllTag"));
    EXPECT_EQ(toast, "");
    driver.tap("btnUpgradeAll");
    EXPECT_EQ(toast, "没有可升级的装备");
    // An empty change in reply to the one-tap request means that the server found nothing better
    // to wear.
    answer(MSG_ID::GS_Hero_EquipTakeon_Ack, R"({"DataChange":{}})");
    EXPECT_EQ(toast, "没有更合适的装备");
}

TEST_F(HeroWindows, AwakeningIsOfferedToQualifiedHeroesOutsideReviewBuilds) {
    // The first row meets every condition. Each later row differs from it in one value, which
    // alone must hide the button.
    const struct {
        bool review;
        int id, star, quality, awake;
        bool offered;
    } cases[] = {{false, kAwakener, 3, 5, 0, true},  {true, kAwakener, 3, 5, 0, false},
                 {false, kAwakener, 2, 5, 0, false}, {false, kAwakener, 3, 4, 0, false},
                 {false, kAwakener, 3, 5, 1, false}, {false, kGuanyu, 3, 5, 0, false}};
    for (const auto& c : cases) {
        g_TESTCheck = c.review;
        HeldHero hero = grown(c.id);
        hero.HeroBaseInfo.Star = c.star;
        hero.HeroBaseInfo.Quality = c.quality;
        hero.HeroBaseInfo.Awake = c.awake;
        show(hero);
        // The pointer difference is the row's index, printed when a case fails.
        EXPECT_EQ(driver.find("btnHeroAwake") != nullptr, c.offered) << &c - cases;
    }
}

// At level 9 the first hero is below the required 10, so his tap gives a bubble and leaves the
// list open for the second choice.
TEST_F(HeroWindows, ThePickerStaysOpenForAHeroItRefuses) {
    setGameData(std::make_shared<const HeroList>());
    guanyu.HeroBaseInfo.Level = 9;
    hold(guanyu);
    hold(grown(kLiubei));  // the weaker hero
    int picked = 0;
    pickHeroToReset([&](const kxHeroHandler::Held& hero) { picked = heldKey(*hero); });
    driver.run(0.5);
    driver.tap("btnTouch#1");
    EXPECT_EQ(toast, "武将达到10级以上才可回炉");
    driver.tap("btnTouch#2");
    EXPECT_EQ(picked, kLiubei);
    EXPECT_FALSE(driver.find("heroSelectwnd"));
}

// Guanyu wears nothing, so the request has to name the other hero, 2004, as the source.
TEST_F(HeroWindows, ASwapStartsAtTheHeroWhoWearsThePiece) {
    guanyu.EquipList.clear();
    hold(guanyu);
    showHeroSwapWnd(kZhangfei, kGuanyu);
    driver.run(0.5);
    driver.tap("row2/btnSwap");
    EXPECT_TRUE(sent.starts_with(R"(gs.hero.equipwear {"SrcSlot":{"SlotType":2,"HeroTid":2004,)")) << sent;
    EXPECT_FALSE(static_cast<Button*>(driver.find("row6/btnSwap"))->enabled());
}

TEST_F(HeroWindows, ALateScrollAnswerActivatesNoOtherScroll) {
    holdAllHeroes();
    holdSouls({{kLiubei, 1}, {kGuanyu, 1}, {kZhangfei, 1}, {4001, 1}});
    showHeroSoulHuijuan();
    driver.run(1);
    driver.tap("btnGet");
    EXPECT_EQ(std::exchange(sent, ""), R"(gs.herosoul.activehuijuan {"Id":1})");
    // Frees the touches without answering the activation, so that its real answer arrives after
    // the tab has changed.
    endWait();
    driver.tap("tab#2");
    answer(MSG_ID::GS_HeroSoul_ActiveHuijuan_Ack, R"({"HuijuanInfo":[1]})");
    driver.run(1);
    // The answer for scroll 1 must not trigger a request for the scroll now on display, whose
    // button stays.
    EXPECT_EQ(sent, "");
    EXPECT_TRUE(driver.find("btnGet"));
}

}  // namespace
}  // namespace kx
