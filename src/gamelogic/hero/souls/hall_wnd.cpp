/*
 * Shows one country's soul tiles with the count of activated souls, and below that the attribute
 * totals, which do not depend on the country. Choosing a tab leads to showCountry, which redraws
 * all of this. The dots of the tabs are handed over as functions, while the dot of the scroll
 * button is set at each redraw.
 */
#include "gamecore/player/hero/souls.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/hero/souls/soul_item.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// The soul hall, which shows the souls of one country's heroes and the total bonus of all souls.
class kxHeroSoulListWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/hero/heroSoulList",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .name = "wndHeroSoulList"};

    kxHeroSoulListWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::HeroSoul, EMoneyType::HeroHall});
        std::vector<Tab> tabs = countryTabs(WithAll::No, [this](ECountryType country) { showCountry(country); });
        // Tabs and countries are paired by position: without the "all" tab, the first one is
        // country 1. Each function captures the value from before the increment, so it keeps its
        // own country.
        for (int country = 1; Tab & tab : tabs)
            tab.dot = [country = static_cast<ECountryType>(country++)] {
                return kHeroSoulHandler.hasCountryRedPoint(country);
            };
        initTab(std::move(tabs));
        get<Button>("btnHuijuan").onTap(showHeroSoulHuijuan);
        registerEvent(*this, Event_Update_HeroSoul, [this] {
            if (isShow()) onData();
        });
    }

    void refresh() { selectTab(countryTabKey(ECountryType::Wei)); }

private:
    void showCountry(ECountryType country) {
        // Indexed by the country's value. Index 0 only fills the place, as no tab here passes
        // country 0.
        constexpr std::string_view kHalls[] = {"", "魏国主将：", "蜀国主将：", "吴国主将：", "群国主将："};
        auto places = kxHeroSoulTable.getCountryList(country);
        get<Label>("lbCount").setText(
            str(kHalls[static_cast<int>(country)], kHeroSoulHandler.getActiveCount(country), "/", places.size()));
        m_list.fill(places, [](kxHeroSoulItem& tile, const HeroSoul* place) { tile.refresh(*place); });
        // Only a change of country returns to the first tile, so a redraw for the same country
        // keeps the scroll position.
        if (std::exchange(m_country, country) != country) m_list.show(0);
        showTotals();
        setDot(get("btnHuijuan"), kHeroSoulHandler.hasHuijuanRedPoint());
    }

    void showTotals() {
        auto info = gameData<HeroSoulInfo>();
        // The rows called "attr" are matched with consecutive EAttrType values from HP on, so
        // their order in the layout must follow the enum. A row without a total shows "+0".
        for (int i = static_cast<int>(EAttrType::HP); Node * row : getAll("attr")) {
            auto type = static_cast<EAttrType>(i++);
            const AttrBonus* total = info ? kxHeroSoulHandler::getHallAttrDetail(info->AttrList, type) : nullptr;
            kx::get<Label>(*row, "name").setText(std::string(getItemPropStr(type)));
            kx::get<Label>(*row, "value").setText(str("+", total ? total->value : 0));
        }
    }

    Grid<kxHeroSoulItem> m_list{get("list"), {.perLine = 2, .step = {184, 272}}};
    ECountryType m_country{};
};

}  // namespace

kxBaseWnd& showHeroSoulList() { return open<kxHeroSoulListWnd>(); }

}  // namespace kx
