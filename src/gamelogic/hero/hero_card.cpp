#include "gamelogic/hero/hero_card.h"

#include "gamecore/player/fragments.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/hero_growth.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/progress.h"

#include <cmath>

namespace kx {

static int composeNeed(int heroId) { return kxHeroStarUpgradeTable.getHeroComposeNeed(heroId).frag; }

void openHero(int heroId) {
    if (auto hero = kHeroHandler.find(heroId)) showHeroEquipDetailWnd(*hero);
    else if (kHeroFragHandler.count(heroId) >= composeNeed(heroId)) showFragComposeWnd(heroId, EEquipSlotType::Hero);
    else showHeroGetWay(heroId);
}

kxHeroCard::kxHeroCard() : HeroTile("layout/hero/tb_herocard") {
    btnTouch.onTap([this] { openHero(m_heroId); });
}

void kxHeroCard::refresh(const HeldHero& hero) {
    const HeroBaseInfo& info = hero.HeroBaseInfo;
    m_heroId = info.TemplateId;
    setTag(m_heroId);
    bool placed = bindOwnHero(*this, info);
    get("notifyFrame").setVisible(placed && kHeroHandler.getHeroNotify(hero));
    get("spriteStar").setVisible(kHeroHandler.getHeroCanStarUp(info));
    showFragments(kHeroFragHandler.count(m_heroId), kHeroFragHandler.getHeroComposeNeeds(m_heroId));
    get("progressTimer").setVisible(!isTopStar(info));
}

void kxHeroCard::refreshFrag(const HeldCount& fragments) {
    m_heroId = fragments.Id;
    setTag(m_heroId);
    const Hero* row = heroRow(m_heroId);
    if (!row) return;
    bindCatalogueHero(*this, *row);
    bool composable = kHeroFragHandler.canCompose(m_heroId);
    constexpr Color kDimmed{128, 128, 128};
    get("spriteIcon").setTint(composable ? Color{} : kDimmed);
    get("canHecheng").setVisible(composable);
    showFragments(fragments.Count, composeNeed(m_heroId));
}

void kxHeroCard::showFragments(std::int64_t held, int need) {
    constexpr double kMaxPercent = 99;
    double percent = need > 0 ? percentOf(static_cast<double>(held), need, kMaxPercent) : 0;
    get<Bar>("progressTimer").setPercent(std::ceil(percent));
    get<Label>("lbFragNum").setText(need > 0 ? str(held, "/", need) : str(held));
}

}  // namespace kx
