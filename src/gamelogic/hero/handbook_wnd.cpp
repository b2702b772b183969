/*
 * Shows the catalogue of heroes one country at a time. refresh() selects a tab, the tab calls
 * showCountry(), and that fills the grid, whose cells look up whether the player owns their hero.
 * The chosen country is kept in m_country, so that the preview button opens on the same one.
 */
#include "gamecore/player/fun_helper.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/hero_parts.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/text_color.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// A hero's card in the handbook. It is grey unless the player owns the hero.
struct kxHeroHandbookItem : HeroTile {
    kxHeroHandbookItem() : HeroTile("layout/hero/tb_herohandbook") {}

    void refresh(const Hero& row) {
        auto hero = kHeroHandler.find(row.id);
        bindCatalogueHero(*this, row, hero.get());
        setGrey(!hero);
        if (!hero) setTextColor(get<Label>("heroName"), "white");
        // Keeps the id and looks the hero up again on the tap, so a hero gained since the card was
        // filled opens his own tip and not the where-to-get window.
        btnTouch.onTap([id = row.id] {
            if (auto owned = kHeroHandler.find(id)) showTipHeroWnd(*owned, false);
            else showHeroGetWay(id);
        });
    }
};

// The handbook, which lists all heroes by country and leads to the preview and the soul hall.
class kxHeroHandbookWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/hero/herohandbook", .fullScreen = true, .name = "wndHeroHandbook"};

    kxHeroHandbookWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold});
        initTab(countryTabs(WithAll::No, [this](ECountryType country) { showCountry(country); }));
        get<Button>("btnPreview").onTap([this] { showHeroPreview(m_country).setPrevWnd(this); });
        get<Button>("btnSoul").onTap([this] {
            if (!kxFunHelper::isLockAndTip(EFuncType::HeroSoul)) showHeroSoulList().setPrevWnd(this);
        });
    }

    // Each refresh goes back to Wei, the first tab, since the handbook has no tab for all
    // countries.
    void refresh() { selectTab(countryTabKey(ECountryType::Wei)); }

private:
    void showCountry(ECountryType country) {
        m_country = country;
        auto heroes = kxHeroTable.getHeroHandbookList(country);
        // Owned heroes against listed ones: 3 owned out of 12 reads "3/12".
        get<Label>("lbTotal").setText(str(kHeroHandler.getHasCountryNum(country), "/", heroes.size()));
        m_list.fill(heroes, [](kxHeroHandbookItem& cell, const Hero* row) { cell.refresh(*row); });
        m_list.show(0);
    }

    Grid<kxHeroHandbookItem> m_list{get("list"), {.perLine = 2, .step = {194, 266}}};
    ECountryType m_country{};
};

}  // namespace

kxBaseWnd& showHeroHandbookWnd() { return open<kxHeroHandbookWnd>(); }

}  // namespace kx
