/*
 * Draws a soul tile in two forms: refresh makes the hall's tile, with level, dot and tap, and
 * refreshItem makes a scroll's tile, which cannot be tapped. In both, the face is grey while the
 * hall has no entry for the hero.
 */
#include "gamelogic/hero/souls/soul_item.h"

#include "gamecore/player/hero/souls.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/ui_effect.h"

namespace kx {

kxHeroSoulItem::kxHeroSoulItem() : HeroTile("layout/hero/tb_heroSoul") {
    // m_place is null until refresh has run, so the check has to come first.
    dot(btnTouch, [this] { return m_place && kHeroSoulHandler.hasHeroRedPoint(*m_place); });
}

void kxHeroSoulItem::refresh(const HeroSoul& place) {
    // Kept by address, here and in the tap handler, so the place must outlive the tile.
    m_place = &place;
    const Hero* row = heroRow(place.id);
    if (!row) return;
    auto hero = kHeroHandler.find(place.id);
    auto soul = kHeroSoulHandler.getHallHeroDetail(place.country, place.id);
    bindCatalogueHero(*this, *row, hero.get());
    get("face").setGrey(!soul);
    get("stars").setVisible(hero != nullptr);
    get("canActivate").setVisible(hero && !soul);
    get("levelBadge").setVisible(soul.has_value());
    if (soul) get<Label>("lbLevel").setText(str(soul->Level, "级"));
    setDot(btnTouch, kHeroSoulHandler.hasHeroRedPoint(place));
    // Ownership is looked up again at the tap, not taken from the last redraw.
    btnTouch.onTap([&place] {
        if (!refuse(!kHeroHandler.find(place.id), "拥有武将才可激活")) showHeroSoulDetail(place);
    });
}

void kxHeroSoulItem::refreshItem(int heroId) {
    const Hero* row = heroRow(heroId);
    if (!row) return;
    bindCatalogueHero(*this, *row);
    get("face").setGrey(!kHeroSoulHandler.getHallHeroDetail(row->country, heroId));
    get("stars").setVisible(false);
    btnTouch.setEnabled(false);
}

}  // namespace kx
