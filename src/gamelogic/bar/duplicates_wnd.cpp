/*
 * Turns heroes into fragment awards, shows them on one line or in a scrolling grid, and calls the
 * waiting callbacks once the player closes the window. Calls that arrive while it is open add to
 * the same list and the same callbacks.
 */
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/bar/openers.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// Shows the fragments that the player receives in place of heroes that he already owns.
class kxBarGetNewHeroWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/bar/bar_heronew",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndBarGetNewHero"};

    kxBarGetNewHeroWnd() {
        get<Button>("btnSure").onTap([this] { onClose(); });
    }

    // Heroes that arrive while the window is open are added to its list.
    void refresh(const std::vector<Award>& heroes, const std::function<void()>& next) {
        // An empty function is left out, since calling it in onClose would throw.
        if (next) m_next.push_back(next);
        // Heroes without a table record are skipped. The same hero twice gives two entries, which
        // are not merged.
        for (const Award& hero : heroes)
            if (kxHeroTable.getRecord(hero.Id))
                m_fragments.push_back(
                    {EResourceType::HeroFrag, hero.Id, kxHeroStarUpgradeTable.getHeroComposeNeed(hero.Id).frag});

        // A single line is centred; more lines scroll.
        bool few = m_fragments.size() <= kPerLine;
        get("awards").setVisible(few);
        get("list").setVisible(!few);
        // Six entries still fit the centred line; a seventh moves them all to the grid.
        if (few) fillAwards(get("awards"), m_fragments);
        else m_grid.fill(m_fragments, [](kxItem& cell, const Award& award) { cell.refreshAward(award); });
    }

    void onClose() override {
        // Taken out before hide, because onHide clears m_next. The callbacks run last, so they may
        // open this window again.
        auto all = std::exchange(m_next, {});
        hide();
        for (auto& next : all) next();
    }

private:
    void onHide() override {
        m_fragments.clear();
        m_next.clear();
    }

    static constexpr std::size_t kPerLine = 6;
    Grid<kxItem> m_grid{get("list"), {.perLine = kPerLine, .step = {135, 140}, .scale = 0.9}};
    std::vector<Award> m_fragments;
    std::vector<std::function<void()>> m_next;
};

}  // namespace

void showBarGetNewHeroWnd(const std::vector<Award>& heroes, std::function<void()> next) {
    open<kxBarGetNewHeroWnd>(heroes, next);
}

}  // namespace kx
