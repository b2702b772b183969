#pragma once
#include "gamelogic/hero/hero_parts.h"
#include "gamelogic/shared/costs.h"
#include "gamelogic/shared/tabs.h"

namespace kx {

class kxHeroDetailWnd;

// The base of the tab pages of the hero window.
class HeroPage : public TabPage {
public:
    struct Place {
        kxHeroDetailWnd& host;
        Node& layer;
    };
    HeroPage(Place, std::string_view layout, EMoneyType currency);

    void refresh() final;
    void onData() final;

    const EMoneyType currency;  // shown beside diamonds and gold

protected:
    virtual void show(const HeldHero&, const Hero&) = 0;

    template<class T = Node> T& get(std::string_view name) { return m_panel.get<T>(name); }
    const HeldHero& hero() const;  // the one shown
    int heroId() const { return heldKey(hero()); }

    // Makes the pane play its success effect and then, if a kind is given, open that result window for the hero.
    void playSuccess(UpgradePane&, std::string_view resultKind = {}, int heroId = 0);
    // Makes the icon of a filled cost cell show its tip instead of the where-to-get window.
    static void useTip(Node& costCell);
    static std::vector<UpgradePane::Gain> growthGains(const HeroBaseInfo& now, const HeroBaseInfo* next);

    kxHeroDetailWnd& m_host;
    Panel& m_panel;
};

std::unique_ptr<HeroPage> createHeroDetailDetailPanel(HeroPage::Place);  // level
std::unique_ptr<HeroPage> createHeroDetailSkillPanel(HeroPage::Place);
std::unique_ptr<HeroPage> createHeroDetailJuexingPanel(HeroPage::Place);  // quality
std::unique_ptr<HeroPage> createHeroDetailWnd_StarupPanel(HeroPage::Place);
std::unique_ptr<HeroPage> createHeroDetailXiliangPanel(HeroPage::Place);  // training
std::unique_ptr<HeroPage> createHeroFateDetailPanel(HeroPage::Place);

}  // namespace kx
