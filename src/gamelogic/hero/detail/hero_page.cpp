/*
 * Gives the tab pages their common frame: it creates the page's panel, fetches the current hero
 * from the host window and hands it to the page's own show. refresh also has the host set the
 * currencies, while onData only redraws the content. The helpers for success effects and growth
 * figures serve the upgrade pages.
 */
#include "gamelogic/hero/detail/hero_page.h"

#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/hero/detail/detail_view.h"

namespace kx {

HeroPage::HeroPage(Place place, std::string_view layout, EMoneyType currency)
    : currency(currency), m_host(place.host), m_panel(place.layer.emplace<Panel>(layout)) {}

void HeroPage::refresh() {
    m_host.setHeroDetailTabMoney();
    onData();
}

// Without a hero or its table row, show isn't called and the page keeps what it had.
void HeroPage::onData() {
    const auto& held = m_host.hero();
    if (const Hero* row = held ? kxHeroTable.getRecord(heldKey(*held)) : nullptr) show(*held, *row);
}

// Needs a hero in the host. Code reached from show can rely on that, because onData has checked
// it.
const HeldHero& HeroPage::hero() const { return *m_host.hero(); }

void HeroPage::playSuccess(UpgradePane& pane, std::string_view resultKind, int heroId) {
    pane.succeeded();
    // Drops the result of an earlier success, so that a call without a kind opens no window.
    pane.showResult = {};
    if (resultKind.empty()) return;
    // The capture copies the view but not its characters, so the kind must be text that outlives
    // this call, such as a constant.
    pane.showResult = [=] { showHeroStarUpWnd(resultKind, heroId); };
    m_host.wndParent.endWithWnd(get("subject"));  // Closing the window cancels the pending result.
}

void HeroPage::useTip(Node& costCell) { kx::get<kxItem>(costCell, "item").setItemTouch(ItemTouch::Hold); }

// Each gain pairs the growth now with the growth after the step. A null next leaves the second
// text empty.
std::vector<UpgradePane::Gain> HeroPage::growthGains(const HeroBaseInfo& now, const HeroBaseInfo* next) {
    using Growth = kxHeroHandler::Growth;
    auto text = [](const HeroBaseInfo* hero, double Growth::* attribute) {
        return hero ? growthText(kxHeroHandler::getHeroGrow(*hero, hero->Star, hero->QualityLevel).*attribute) : "";
    };
    auto gain = [&](const char* name, double Growth::* attribute) {
        return UpgradePane::Gain{name, text(&now, attribute), text(next, attribute)};
    };
    return {gain("力量成长", &Growth::str), gain("智力成长", &Growth::int_), gain("体力成长", &Growth::vit)};
}

}  // namespace kx
