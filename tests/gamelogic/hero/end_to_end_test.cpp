/*
 * Takes one hero from fragments through a chain of upgrades in the running game and then checks
 * that the result survives a new entry. The fixture first stocks the player with what the upgrades
 * cost, then the test works through the windows by tapping controls. Each upgrade goes through
 * strengthen, which uses the hero's fight value as proof that the tap took effect. The steps
 * depend on their order, since each starts in the window the one before left open.
 */
#include "../end_to_end.h"
#include "gamecore/review_flags.h"
#include "gamecore/tables/hero_growth.h"
#include "hero_state.h"
#include "localserver/world/holdings.h"

namespace kx {
namespace {

using namespace hero_state;

class HeroesEndToEnd : public EndToEnd {
protected:
    // The test switches this global off, so the destructor puts it back for later tests even when
    // an expectation failed.
    ~HeroesEndToEnd() override { g_TESTCheck = true; }

    // Looks the hero up afresh on each call and returns a copy. The hero must already be held, so
    // this can't be called before the fragments are composed.
    static HeldHero hero() { return *kHeroHandler.find(kAwakener); }

    // Taps, and waits until the server has made the hero stronger.
    void strengthen(std::string_view control) {
        // Read before the tap, so that even an immediate answer counts as a rise.
        std::int64_t before = hero().HeroBaseInfo.FV;
        driver->tap(control);
        driver->waitFor(str("a higher fight value after ", control), [&] { return hero().HeroBaseInfo.FV > before; });
        driver->run(0.3);
    }
    void dismissResult() {
        driver->waitFor("show_starup/touch");
        driver->tap("show_starup/touch");
        driver->run(1);
    }
    void close(std::string_view wnd) {
        driver->tap(str(wnd, "/close"));
        driver->run(1);
    }

    // The first entry only serves to create the player and learn the id. The gifts are given after
    // that session has ended, and comeBack enters again with them.
    void arriveRich() {
        beginAnew();
        std::int64_t id = g_Self.getPlayerId();
        end();
        commands::setLevel(id, 30);
        std::vector<Award> gifts = kxHeroAwakeTable.needCailiao(kxHeroTable.getRecord(kAwakener)->awakeId);
        for (EMoneyType type :
             {EMoneyType::Gold, EMoneyType::HeroExp, EMoneyType::SkillExp, EMoneyType::HeroSoul, EMoneyType::HeroHall})
            gifts.push_back(money(type, 1'000'000));
        // Covers the quality levels 2 to 5, the same range the test's upgrade loop climbs through.
        for (int level = 2; level <= 5; ++level)
            std::ranges::copy(kxHeroQualityTable.getRecord(level)->costList, std::back_inserter(gifts));
        gifts.insert(gifts.end(), {{EResourceType::HeroFrag, kAwakener, 500},
                                   {EResourceType::Hero, kGuanyu, 1},
                                   {EResourceType::Equip, kxFateEquipTable.getEquipIdByHeroId(kAwakener).at(0), 1},
                                   costItem(ECostType::HeroXiulian, 100),
                                   costItem(ECostType::HeroTupo, 10)});
        commands::give(id, gifts);
        comeBack();
    }
};

TEST_F(HeroesEndToEnd, AHeroIsComposedUpgradedInEveryWayAndGetsASoul) {
    arriveRich();
    g_TESTCheck = false;
    driver->tap("hero");
    driver->run(1.5);
    driver->tap("itemsFrag#1/btnTouch");
    driver->run(0.5);
    driver->tap("fragCompose/compose");
    driver->waitFor("the new hero", [] { return kHeroHandler.find(kAwakener) != nullptr; });
    driver->waitFor("bar_herocard/btnContinue");
    driver->tap("bar_herocard/btnContinue");
    driver->run(1.2);
    auto roster = kHeroHandler.getHeroByCountry();
    // Item names count from 1 while the roster counts from 0, so a hero at index 0 is tapped as
    // itemsHero#1.
    driver->tap(
        str("itemsHero#", std::ranges::find(roster, kHeroHandler.find(kAwakener)) - roster.begin() + 1, "/btnTouch"));
    driver->run(1.5);

    // All three taps must raise the fight value, and the last must end on 30, the level arriveRich
    // set.
    for (int i = 0; i < 3; ++i) strengthen("btnten");
    EXPECT_EQ(hero().HeroBaseInfo.Level, 30);
    driver->tap("Skill");
    strengthen("skill1/btnAddUp");
    strengthen("btnFast");
    driver->tap("Phase");
    // Every quality upgrade brings up a result that has to be dismissed before the next tap.
    while (hero().HeroBaseInfo.QualityLevel < 5) {
        strengthen("upgrade");
        dismissResult();
    }
    driver->tap("StarUp");
    // These taps fill the steps of the current star. The one after them brings up a result, which
    // the steps don't.
    for (int i = 0; i < kStarSteps; ++i) strengthen("upgrade");
    strengthen("upgrade");
    dismissResult();
    driver->tap("XiLian");
    strengthen("btnAll");
    driver->tap("layerTupo/upgrade");
    driver->waitFor("btnOnce");
    strengthen("btnTakeOn");
    strengthen("btnUpgradeAll");

    driver->tap("btnHeroAwake");
    driver->run(0.5);
    strengthen("btnAwake");
    dismissResult();
    picture("hero_raised");
    close("heroEquipDetail");

    driver->tap("btnHandbook");
    driver->tap("btnSoul");
    driver->run(1.5);
    driver->tap("heroSoulList/shu");
    // strengthen still watches kAwakener here, so this also shows that the souls of three other
    // heroes raise his fight value.
    for (int id : {kLiubei, kGuanyu, kZhangfei}) {
        showHeroSoulDetail(*kxHeroSoulTable.getRecord(id));
        driver->run(0.5);
        strengthen("heroSoulDetail/upgrade");  // activates
        strengthen("heroSoulDetail/upgrade");
        close("heroSoulDetail");
    }
    driver->tap("btnHuijuan");
    driver->run(1);
    std::int64_t diamonds = kMoneyHandler.count(EMoneyType::Diamond);
    driver->tap("btnGet");
    driver->waitFor("layerDark");
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Diamond), diamonds + 100);
    picture("hero_scroll_unveiled");

    // The whole hero is compared as JSON, so a change in any written field after the new entry
    // fails the test.
    std::string raised = toJson(hero());
    comeBack();
    EXPECT_EQ(toJson(hero()), raised);
    EXPECT_TRUE(kHeroSoulHandler.isHuijuanGetted(1));
}

}  // namespace
}  // namespace kx
