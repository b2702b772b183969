/*
 * Fills the roster's cards and decides which window a hero leads to. An owned hero goes through
 * refresh() and a stack of fragments through refreshFrag(); both end in showFragments(), which
 * sets the bar and its text from the number held and the number needed.
 */
#include "gamelogic/hero/hero_card.h"

#include "gamecore/player/fragments.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/hero_growth.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/ui_effect.h"

#include <cmath>

namespace kx {

static int composeNeed(int heroId) { return kxHeroStarUpgradeTable.getHeroComposeNeed(heroId).frag; }

void openHero(int heroId) {
    // Ownership is tested first, because fragments of an owned hero can be held as well, for his
    // stars.
    if (auto hero = kHeroHandler.find(heroId)) showHeroEquipDetailWnd(*hero);
    else if (kHeroFragHandler.hasFragmentsFor(heroId)) showFragComposeWnd(heroId, EEquipSlotType::Hero);
    else showHeroGetWay(heroId);
}

void kxHeroCard::refresh(const HeldHero& hero) {
    const HeroBaseInfo& info = hero.HeroBaseInfo;
    setTag(info.TemplateId);
    bool placed = bindOwnHero(*this, info);
    // The dot is kept for heroes who fight or support; for the others getHeroNotify() is not even
    // asked.
    setDot(btnTouch, placed && kHeroHandler.getHeroNotify(hero));
    setSign(btnTouch, kHeroHandler.getHeroCanStarUp(info) ? MarkSign::Up : MarkSign::None);
    showFragments(kHeroFragHandler.count(info.TemplateId), kHeroFragHandler.getHeroComposeNeeds(info.TemplateId));
    get("progressTimer").setVisible(!isTopStar(info));
}

void kxHeroCard::refreshFrag(const HeldCount& fragments) {
    setTag(fragments.Id);
    const Hero* row = heroRow(fragments.Id);
    // An unknown id, which heroRow() logs, leaves the card tagged but otherwise as it was.
    if (!row) return;
    bindCatalogueHero(*this, *row);
    bool composable = kHeroFragHandler.canCompose(fragments.Id);
    constexpr Color kDimmed{128, 128, 128};
    get("spriteIcon").setTint(composable ? Color{} : kDimmed);
    get("canHecheng").setVisible(composable);
    showFragments(fragments.Count, composeNeed(fragments.Id));
}

void kxHeroCard::showFragments(std::int64_t held, int need) {
    constexpr double kMaxPercent = 99;
    // A need of 0 would mean a division by zero, so the bar stays empty and the text gives just
    // the number held. With 12 of 30 the bar stands at 40 and the text reads "12/30".
    double percent = need > 0 ? percentOf(static_cast<double>(held), need, kMaxPercent) : 0;
    get<Bar>("progressTimer").setPercent(std::ceil(percent));
    get<Label>("lbFragNum").setText(need > 0 ? str(held, "/", need) : str(held));
}

}  // namespace kx
