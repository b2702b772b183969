#include "field.h"

#include "gamecore/bubble.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/game_data.h"
#include "gamecore/tables/data_config.h"
#include "platform/sys/store.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

constexpr double kFrame = 1.0 / 30;

struct Facade : testing::Test {
    const CombatLinks links = g_CombatLinks;
    const kxBubble bubble = g_Bubble;
    struct Sent {
        int combatType;
        std::string start;
        BattleResult result;
        bool revived;
    };
    std::vector<Sent> sent;
    std::string windows, toast;

    Facade() {
        g_DataConfig.init();
        store().set({{"me_1_autocombat", ""}, {"me_1_combatspeed", ""}});
        player(24008);
        g_CombatLinks.report = [this](int combatType, const FightReport& report) {
            sent.push_back({combatType, report.start.compact(), report.result, report.revived});
        };
        g_CombatLinks.account = [] { return std::string("me_1"); };
        g_CombatLinks.showBalance = [this](Balance window) { windows += str("balance", static_cast<int>(window)); };
        g_CombatLinks.leadOut = [this](auto& text) { windows += text; };
        g_Bubble.show = [this](auto& text, auto&&...) { toast = text; };
        g_CombatSystem = make<kxCombatSystem>();
    }
    ~Facade() override {
        g_CombatSystem.reset();
        g_CombatLinks = links;
        g_Bubble = bubble;
        resetGameData();
    }

    // Sets up a player who has passed a story level and has plenty of diamonds.
    static void player(int lastLevel) {
        auto snapshot = JsonDoc::parse(
            str(R"({"ForceInfo": {"LevelId": )", lastLevel, R"(}, "MoneyList": [{"Id": 2, "Count": 1000000}]})"));
        resetGameData(*snapshot, snapshot->root());
    }

    // A strong unit against weak ones.
    static std::string answer(std::string_view fields, int waves = 1, double enemyValue = 1) {
        BattleInfo info{.UUID = "u",
                        .RandomSeed = 3,
                        .MaxRound = 20,
                        .Self = {team({{.cell = 1, .templateId = 121, .attack = 1e6}})}};
        for (int i = 0; i < waves; ++i) info.Enemy.push_back(team({{1, 111}}, enemyValue));
        return str("{\"BattleInfo\":", toJson(info), fields, "}");
    }
    static void start(int type, const std::string& text) {
        g_CombatSystem->startBattle(JsonDoc::parse(text)->root(), type);
    }
    static void toEnd() {
        while (g_CombatSystem->battle()->getCurrStateId() != Battle::State::Finish) g_CombatSystem->update(kFrame);
    }
    static void wait(double seconds) {
        for (int frames = static_cast<int>(seconds * 30 + 0.5); frames > 0; --frames) g_CombatSystem->update(kFrame);
    }
};

TEST_F(Facade, ReportsTheResult) {
    std::string text = answer(R"(,"Level":7,"Step":2,"Road":1)");
    start(COMBAT_TYPE_BGZ, text);
    toEnd();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].combatType, COMBAT_TYPE_BGZ);
    EXPECT_EQ(sent[0].start, JsonDoc::parse(text)->root().compact());
    EXPECT_EQ(toJson(sent[0].result), toJson(g_CombatSystem->battle()->result()));
    g_CombatSystem->resultTaken();
    wait(1.8);
    EXPECT_EQ(windows, "");
    wait(0.3);
    EXPECT_EQ(windows, "balance0");
    wait(10);
    EXPECT_EQ(sent.size(), 1u);
    EXPECT_EQ(windows, "balance0");
}

TEST_F(Facade, ReportsAgainThreeTimes) {
    start(COMBAT_TYPE_GRADERACERANDOM, answer(""));
    toEnd();
    for (std::size_t times : {2, 3, 4}) {
        wait(2.1);
        EXPECT_EQ(sent.size(), times);
    }
    EXPECT_EQ(windows, "");
    wait(2.1);
    EXPECT_NE(windows, "");
    wait(5);
    EXPECT_EQ(sent.size(), 4u);
}

TEST_F(Facade, SaysWhyNotToSkip) {
    using enum ECommonState;
    struct {
        int type;
        std::string answer;
        int lastLevel;
        ECommonState state;
        std::string_view toast;
    } cases[] = {
        {COMBAT_TYPE_ARENA, answer(""), 24008, END, "pvp玩法不能跳过"},
        {COMBAT_TYPE_WORLDBOSS, answer(""), 24008, END, "Boss无法跳过"},
        {COMBAT_TYPE_PATA, answer(""), 19008, NO, "通过主线第20章解锁"},
        {COMBAT_TYPE_PATA, answer("", 2), 24008, NO, "多波战斗无法跳过"},
        {COMBAT_TYPE_PATA, answer("", 1, 10001), 24008, NO, "战斗力低于对方不支持跳过"},
        {COMBAT_TYPE_PATA, answer("", 1, 10000), 24008, YES, ""},
    };
    for (auto& one : cases) {
        player(one.lastLevel);
        start(one.type, one.answer);
        EXPECT_EQ(g_CombatSystem->skip(true), END);
        EXPECT_EQ(toast, "");
        while (g_CombatSystem->battle()->getCurrStateId() != Battle::State::Fight) g_CombatSystem->update(kFrame);
        EXPECT_EQ(g_CombatSystem->skip(false), one.state);
        EXPECT_EQ(toast, "");
        EXPECT_EQ(g_CombatSystem->skip(true), one.state);
        EXPECT_EQ(toast, one.toast);
        toast.clear();
    }
    toEnd();
    EXPECT_TRUE(g_CombatSystem->isSkiped);
    EXPECT_NE(g_CombatSystem->battle()->grade(), EBattleResult::Fail);
    g_CombatSystem->resultTaken();
    wait(kFrame);
    EXPECT_EQ(windows, "balance0");  // without a pause
}

TEST_F(Facade, CountsDownToTheServersTime) {
    g_CombatLinks.serverTime = [] { return 1000.0; };
    for (auto [end, expected] : {std::pair{1059, 300.0}, {1060, 60.0}, {900, 300.0}, {1900, 900.0}}) {
        std::string text = answer("");
        text.insert(text.find("\"MaxRound\""), str("\"EndTm\":", end, ","));
        start(COMBAT_TYPE_PATA, text);
        EXPECT_EQ(g_CombatSystem->battle()->round.countDown, expected) << end;
    }
}

TEST_F(Facade, RemembersSpeedAndAuto) {
    start(COMBAT_TYPE_PATA, answer(""));
    EXPECT_EQ(g_CombatSystem->getSpeed(), COMBAT_SPEED_10);
    EXPECT_FALSE(g_CombatSystem->isAutoCombat());
    g_CombatSystem->setSpeed(COMBAT_SPEED_20);
    g_CombatSystem->saveSpeedConfig();
    g_CombatSystem->saveAutoConfig();
    start(COMBAT_TYPE_ARENA, answer(""));
    EXPECT_EQ(g_CombatSystem->getSpeed(), COMBAT_SPEED_20);
    EXPECT_TRUE(g_CombatSystem->isAutoCombat());  // always, between players
    EXPECT_EQ(store().get("me_1_combatspeed"), "2");
    EXPECT_EQ(store().get("me_1_autocombat"), "0");
}

TEST_F(Facade, TheTutorialStartsTheGodNearlyFull) {
    for (auto [passed, guiding, energy] : {std::tuple{1003, true, 80.0}, {1003, false, 0.0}, {1004, true, 0.0}}) {
        player(passed);
        g_CombatLinks.isGuiding = [=] { return guiding; };
        start(COMBAT_TYPE_FORCE, answer(""));
        EXPECT_EQ(g_CombatSystem->battle()->getLegend().getEnergy(), energy) << passed;
    }
}

TEST_F(Facade, PausesResumesAndLeaves) {
    start(COMBAT_TYPE_PATA, answer(""));
    wait(1);
    int reached = g_CombatSystem->battle()->now.quanta;
    EXPECT_EQ(reached, 390);
    g_CombatSystem->pause();
    g_CombatSystem->pause();
    wait(1);
    EXPECT_EQ(g_CombatSystem->battle()->now.quanta, reached);
    g_CombatSystem->resume();
    wait(1);
    EXPECT_EQ(g_CombatSystem->battle()->now.quanta, 2 * reached);
    g_CombatSystem->finish();
    wait(1);
    EXPECT_EQ(g_CombatSystem->battle(), nullptr);
    EXPECT_EQ(g_CombatSystem->combatType, COMBAT_TYPE_PATA);
}

TEST_F(Facade, TheWorldBossOffersOneRevival) {
    struct Revival : CombatStage {
        int asked = 0;
        void moment(Moment moment, const kxHero*) override { asked += moment == Moment::Revival; }
    } stage;
    g_CombatLinks.stage = [&] { return &stage; };
    for (std::string uuid : {"again", ""}) {
        stage.asked = 0;
        sent.clear();
        start(COMBAT_TYPE_WORLDBOSS, answer(R"(,"Bid":4)"));
        Battle& battle = *g_CombatSystem->battle();
        while (!battle.round.curRound) g_CombatSystem->update(kFrame);
        for (int lives = 0; battle.getCurrStateId() != Battle::State::Finish; g_CombatSystem->update(kFrame)) {
            if (battle.left.heros[0]->curHp > 0) battle.left.heros[0]->addHp({.amount = -1e9});
            if (stage.asked > lives) ++lives, g_CombatSystem->reborn(uuid);
        }
        EXPECT_EQ(stage.asked, 1);
        ASSERT_EQ(sent.size(), 1u);
        EXPECT_EQ(sent[0].revived, !uuid.empty());
        EXPECT_EQ(sent[0].result.UUID, uuid.empty() ? "u" : uuid);
    }
}

TEST_F(Facade, PlaysATestBattleOfItsOwn) {
    g_CombatSystem->startTestBattle();
    toEnd();
    wait(2.1);
    EXPECT_TRUE(sent.empty());
    EXPECT_EQ(windows, "balance0");
}

}  // namespace
}  // namespace kx
