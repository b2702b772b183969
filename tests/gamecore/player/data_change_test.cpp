/*
 * Feeds server answers as JSON to kDataChange and compares one string, said, with the expected
 * order of windows and events. SetUp enters the game with a small snapshot and points the window
 * hooks and six event handlers at that string. change() clears it, applies an answer and closes
 * hero windows until none is left, because whatever follows such a window waits for its callback.
 * The last tests look at the held records as well, and at what can be paid with them.
 */
#include "gamecore/player/data_change.h"

#include "gamecore/player/fragments.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/player_windows.h"
#include "platform/node.h"
#include "play.h"

namespace kx {
namespace {

// Notes which events come and what pops up, in order.
class DataChangeTest : public testing::Test {
protected:
    void SetUp() override {
        play(
            R"({"RoleBaseInfo":{"Level":3},"HeroList":[{"HeroBaseInfo":{"TemplateId":1}}],"MoneyList":[{"Id":1,"Count":5},{"Id":2,"Count":6}]})");
        constexpr std::pair<GameEvent, char> events[] = {{Event_Update_BaseInfo, 'b'}, {Event_Update_Money, 'm'},
                                                         {Event_Update_Item, 'i'},     {Event_Update_Hero, 'h'},
                                                         {Event_Update_Equip, 'e'},    {Event_Update_FragHero, 'f'}};
        // Event letters get no space before them, so "cards 8bm" reads as the cards window with
        // hero 8, followed by two events.
        for (auto [event, letter] : events) registerEvent(*listener, event, [this, letter] { said += letter; });
        auto show = [this](const char* window) {
            return [this, window](const std::vector<Award>& awards) {
                said += str(said.empty() ? "" : " ", window);
                for (const Award& award : awards) said += str(' ', award.Id);
            };
        };
        // Keeps the callback instead of running it, so a test decides when the window closes and
        // can see that the next one waits for that.
        auto showHeroes = [this, show](const char* window) {
            return [this, show = show(window)](const std::vector<Award>& awards, std::function<void()> next) {
                show(awards);
                closeWindow = std::move(next);
            };
        };
        g_PlayerWindows.showAwardWnd = [show = show("toast")](auto& awards, double) { show(awards); };
        g_PlayerWindows.showAwardMuchWnd = show("list");
        g_PlayerWindows.showBarGetHeroCardWnd = showHeroes("cards");
        g_PlayerWindows.showBarGetNewHeroWnd = showHeroes("fragments");
        g_PlayerWindows.showFightPowerUpWnd = [this] { said += 'p'; };
    }
    void TearDown() override {
        // The hooks capture this fixture, so they have to go before it is destroyed.
        g_PlayerWindows = {};
        resetGameData();
    }
    // Returns everything one answer caused, including windows that open only after an earlier one
    // was closed. std::exchange empties closeWindow before the call, as the callback may open
    // another hero window and store a new one there.
    std::string change(std::string_view answer, AwardRule rule = {}) {
        said.clear();
        auto doc = JsonDoc::parse(answer);
        kDataChange.update(doc->root(), rule);
        while (closeWindow) std::exchange(closeWindow, nullptr)();
        return said;
    }

    Ref<Node> listener = make<Node>();
    std::string said;
    std::function<void()> closeWindow;
};

// DataChange is empty here, so hero 8 is not added to the held heroes and is new again in each
// case. Up to five awards make a toast and six a list. The first copy of a new hero goes to the
// cards and a second one to the fragments, whether it comes as Count 2 or as another entry; hero 1
// is held from the start, so both copies are fragments.
TEST_F(DataChangeTest, WhatPopsUp) {
    constexpr std::string_view five =
        R"({"Type":1,"Id":1},{"Type":2,"Id":2},{"Type":3,"Id":3},{"Type":4,"Id":4},{"Type":6,"Id":5})";
    struct {
        std::string awards;
        const char* shown;
        AwardRule rule;
    } cases[] = {
        {"", "", {}},
        {std::string(five), "toast 1 2 3 4 5", {}},
        {str(five, R"(,{"Type":7,"Id":6})"), "list 1 2 3 4 5 6", {}},
        {R"({"Type":5,"Id":8,"Count":1})", "cards 8", {}},
        {R"({"Type":5,"Id":8,"Count":2},{"Type":1,"Id":2})", "cards 8 fragments 8 toast 2", {}},
        {R"({"Type":5,"Id":8,"Count":1},{"Type":5,"Id":8,"Count":1})", "cards 8 fragments 8", {}},
        {R"({"Type":5,"Id":1,"Count":2})", "fragments 1 1", {}},
        {R"({"Type":5,"Id":1,"Count":1},{"Type":1,"Id":2})", "toast 2", {true, false}},  // a hero composed
        {std::string(five), "", false},
    };
    for (auto& c : cases)
        EXPECT_EQ(change(str(R"({"DataChange":{},"AwardList":[)", c.awards, "]}"), c.rule), c.shown) << c.awards;
    EXPECT_EQ(change(str(R"({"AwardList":[)", five, "]}")), "") << "nothing has changed";

    g_PlayerWindows.isFighting = [] { return true; };
    EXPECT_EQ(change(str(R"({"DataChange":{},"AwardList":[)", five, "]}")), "");
}

// Compares amounts held before and after a new snapshot. Item 3 grows from 4 to 5 and item 6 is
// new, so both are shown. Item 9 is not, since it was already held as the gem in equipment "a",
// and neither is "a" itself, which only moved to hero 8.
TEST_F(DataChangeTest, GainsOfLostAnswersAreShownLikeAwards) {
    const char* snapshots[] = {
        R"({"MoneyList":[{"Id":1,"Count":5},{"Id":4,"Count":1}],"ItemList":[{"Id":3,"Count":4}],
            "EquipList":[{"EquipId":"a","TemplateId":7,"GemList":[{"Shape":1,"GemTid":9}]}]})",
        // Stamina has regenerated, and the piece of equipment is worn now, without its gem.
        R"({"MoneyList":[{"Id":1,"Count":2},{"Id":4,"Count":2}],
            "HeroList":[{"HeroBaseInfo":{"TemplateId":8},"EquipList":[{"Type":1,"Equip":{"EquipId":"a","TemplateId":7}}]}],
            "ItemList":[{"Id":3,"Count":5},{"Id":6,"Count":1},{"Id":9,"Count":1}]})"};
    auto take = [](const char* snapshot) {
        auto doc = JsonDoc::parse(snapshot);
        resetGameData(*doc, doc->root());
    };
    take(snapshots[0]);
    // Has to be taken before the second snapshot replaces the data it counts.
    HeldAmounts before = heldAmounts();
    take(snapshots[1]);
    said.clear();
    kDataChange.showGained(before);
    // The toast comes only after the cards are closed.
    closeWindow();
    EXPECT_EQ(said, "cards 8 toast 3 6");
}

// The events follow an order of their own, not that of the answer, where HeroFrag comes first but
// its letter last. Three role entries still give a single b. Level 3 equals the level in the
// snapshot, so only the later answer with level 4 asks for the level-up window.
TEST_F(DataChangeTest, EachKindOfHoldingPostsItsEventOnce) {
    // A hero among the awards counts as new although the same answer adds it.
    EXPECT_EQ(
        change(
            R"({"DataChange":{"HeroFrag":{},"EquipFrag":{},"Equip":{},"Hero":{"Update":[{"HeroBaseInfo":{"TemplateId":8}}],"Del":[1]},
                     "Item":{},"Props":{},"Money":{},"VipExpInfo":{},"RoleCommonInfo":{},"RoleBaseInfo":{"Level":3}},
                     "AwardList":[{"Type":5,"Id":8,"Count":1}]})"),
        "p cards 8bmiehf");
    EXPECT_TRUE(kHeroHandler.find(8));
    EXPECT_TRUE(kHeroHandler.find(1)) << "heroes are never lost";
    EXPECT_FALSE(g_Self.isNeedShowLevelUp());
    change(R"({"DataChange":{"RoleBaseInfo":{"Level":4}}})");
    EXPECT_TRUE(g_Self.isNeedShowLevelUp());
}

TEST_F(DataChangeTest, AChangedRecordIsANewOneAtTheEnd) {
    auto gold = kMoneyHandler.find(EMoneyType::Gold);
    std::string walked;
    // Changes the collection while walking through it. The answer is applied twice with the same
    // result; a numeric string is accepted as a number, while null, a record without an Id and the
    // deletion of the unknown 99 have no effect.
    for (const auto& money : kMoneyHandler.all()) {
        walked += str(money->Count, ' ');
        change(
            R"({"DataChange":{"Money":{"Update":[{"Id":"1","Count":"7","New":1},{"Id":4,"Count":8},null,{"Count":9}],"Del":[2,99]}}})");
    }
    EXPECT_EQ(walked, "5 6 ") << "who walks through them sees them as they were";
    EXPECT_EQ(gold->Count, 5);
    std::string now;
    for (const auto& money : kMoneyHandler.all()) now += str(static_cast<int>(money->Id), ':', money->Count, ' ');
    EXPECT_EQ(now, "1:7 4:8 ");

    EXPECT_FALSE(kMoneyHandler.enough(EMoneyType::Diamond, 0)) << "without a record not even nothing can be paid";
    EXPECT_TRUE(kMoneyHandler.enough(EMoneyType::Tili, 8));
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Diamond), 0);
    // Exactly the held amount suffices, and zero fragments can be paid without a record, unlike
    // zero diamonds. A hero is no means of payment, although hero 1 is held.
    EXPECT_TRUE(canPay(std::vector<Award>{{EResourceType::Money, 1, 7}, {EResourceType::HeroFrag, 1, 0}}));
    EXPECT_FALSE(canPay(std::vector<Award>{{EResourceType::Money, 1, 7}, {EResourceType::Hero, 1, 1}}));
}

}  // namespace
}  // namespace kx
