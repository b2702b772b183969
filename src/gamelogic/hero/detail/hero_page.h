#pragma once
#include "gamelogic/hero/hero_parts.h"
#include "gamelogic/shared/costs.h"
#include "gamelogic/shared/tabs.h"

namespace kx {

class kxHeroDetailWnd;

// The panel of one tab of a hero's window.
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

    // The pane plays its success, and then opens the result window of this kind, if one is given.
    void celebrate(UpgradePane&, std::string_view resultKind = {});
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
