/*
 * Builds the gallery of hero windows, each entry pairing a name with a function that prepares the
 * player and opens the window. The helpers return such functions and wrap them in anew, so what
 * one entry holds or clears doesn't carry over into the next. Within an entry the data is changed
 * first and the window opened afterwards, because the window is to show the changed state.
 * Variants of a window differ only in the small change applied to the same grown hero.
 */
#include "../gallery.h"
#include "gamecore/review_flags.h"
#include "gamelogic/hero/detail/detail_view.h"
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/wnd_scene.h"
#include "hero_state.h"
#include "network/envelope.h"
#include "network/login.h"
#include "network/ws_msg_handler.h"

namespace kx {
namespace {

using namespace hero_state;
using Change = std::function<void(HeldHero&)>;

// Every exhibit starts from the same player.
std::function<void()> anew(std::function<void()> show) {
    // The reset happens when the exhibit is shown, not when the table is built. The function is
    // captured by value because the returned one outlives this call.
    return [show] {
        reset();
        show();
    };
}

// The change is applied before the hero is held, so the player's data and the window get the same
// hero.
kxBaseWnd& showHero(int id, const Change& change = {}) {
    HeldHero hero = grown(id);
    if (change) change(hero);
    hold(hero);
    return showHeroEquipDetailWnd(hero);
}

// The cast is to a reference, so a node of another type throws instead of giving null.
kxHeroDetailWnd& detailView(kxBaseWnd& wnd) { return dynamic_cast<kxHeroDetailWnd&>(wnd.get("heroDetail")); }

std::function<void()> tab(EHeroDetailTab tab, Change change = {}) {
    return anew([=] { detailView(showHero(kGuanyu, change)).onTouch(tab); });
}

// Lifts every trained attribute to 5000, far above the 12 to 12 times its type that grown gives.
void fillTraining(HeldHero& hero) {
    for (AttrBonus& attr : hero.Xiulian.AttrList) attr.value = 5000;
}

// Level 0 stands for a soul not held at all: the list is then empty instead of carrying an entry
// with level 0.
std::function<void()> soul(int level) {
    return anew([=] {
        holdSouls(level ? std::vector<HeldSoul>{{kGuanyu, level}} : std::vector<HeldSoul>{});
        showHeroSoulDetail(*kxHeroSoulTable.getRecord(kGuanyu));
    });
}

std::function<void()> scroll(std::vector<HeldSoul> souls, std::vector<int> scrolls = {}) {
    return anew([=] {
        holdSouls(souls, scrolls);
        showHeroSoulHuijuan();
    });
}

const std::vector<HeldSoul> kBrothers{{kGuanyu, 7}, {kLiubei, 2}, {kZhangfei, 1}};
using enum EHeroDetailTab;

const Exhibit kExhibits[] = {
    {"hero_roster", anew(showHeroListWnd)},
    {"hero_roster_all_owned", anew([] {
         holdAllHeroes();
         showHeroListWnd();
     })},
    {"hero_roster_none_owned", anew([] {
         // Must come after the reset in anew, which has just given the player four heroes.
         setGameData(std::make_shared<const HeroList>());
         hold({EResourceType::HeroFrag, kGuanyu, 90});
         showHeroListWnd();
     })},
    {"hero_level", tab(Detail)},
    {"hero_level_all_owned", anew([] {
         holdAllHeroes();
         showHero(kAwakener, [](HeldHero& hero) { hero.HeroBaseInfo.Awake = 1; });
     })},
    {"hero_level_awakening_offered", anew([] {
         // The flag is off only while the window opens. The old value is put back at once, as
         // reset doesn't touch it directly.
         bool review = std::exchange(g_TESTCheck, false);
         showHero(kAwakener, [](HeldHero& hero) { hero.EquipList.clear(); });
         g_TESTCheck = review;
     })},
    {"hero_skills", tab(Skill)},
    {"hero_quality", tab(Phase)},
    {"hero_quality_top", tab(Phase, [](HeldHero& hero) { hero.HeroBaseInfo.QualityLevel = 60; })},
    {"hero_star_steps", tab(StarUp)},
    {"hero_star_rise", tab(StarUp, [](HeldHero& hero) { hero.HeroBaseInfo.StarLevel = kStarSteps; })},
    {"hero_star_top", tab(StarUp, [](HeldHero& hero) { hero.HeroBaseInfo.Star = 8; })},
    {"hero_training", tab(XiLian)},
    {"hero_training_full", tab(XiLian, fillTraining)},
    {"hero_fates", tab(Fate)},
    {"hero_equipment", anew([] { detailView(showHero(kGuanyu)).onWornSlot(EEquipType::Weapon); })},
    {"hero_equipment_empty", anew([] { detailView(showHero(kGuanyu)).onWornSlot(EEquipType::Magic); })},
    {"hero_awake", anew([] {
         // The window is opened first, then the server's answer is fed to the message handler as a
         // packed frame, so no server is needed. The second award's id, 2010, is kAwakener.
         showHeroAwakeWnd(kAwakener);
         g_WsMsgHandler.onMessage(packFrame(MSG_ID::GS_Hero_AwakeCalc_Ack, R"({"AwardList":[[1,11,1600],[7,2010,80]]})",
                                            3, g_Login.appsecret));
     })},
    {"hero_picker", anew([] {
         // The callback ignores the choice, since only the look of the picker matters here.
         holdAllHeroes();
         pickHeroToReset([](auto) {});
     })},
    {"hero_picker_empty", anew([] {
         setGameData(std::make_shared<const HeroList>());
         pickHeroToReset([](auto) {});
     })},
    {"hero_swap", anew([] { showHeroSwapWnd(kZhangfei, kGuanyu); })},
    {"hero_handbook", anew([] { showHeroHandbookWnd(); })},
    {"hero_preview", anew([] { showHeroPreview(ECountryType::Shu, kGuanyu); })},
    {"hero_soul_hall", anew([] {
         // The tab is selected on the window just opened, so the souls must be held before it.
         holdSouls({{kGuanyu, 7}, {kLiubei, 2}});
         static_cast<kxTabWnd&>(showHeroSoulList()).selectTab("shu");
     })},
    {"hero_soul_inactive", soul(0)},
    {"hero_soul_needs", soul(13)},
    {"hero_soul_top", soul(1000)},
    {"hero_scroll_unready", scroll({{kGuanyu, 1}})},
    {"hero_scroll_ready", scroll(kBrothers)},
    {"hero_scroll_unveiled", scroll(kBrothers, {1})},
};

}  // namespace
}  // namespace kx
