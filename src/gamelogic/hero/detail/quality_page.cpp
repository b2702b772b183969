/*
 * Compares a hero as it is now with the same hero one quality step higher, and sends the request
 * for that step. show builds the second hero as a changed copy and gives both to the pane, along
 * with the costs and any reason against the step. A success reported through kHeroSuccesses is
 * played the next time the page is shown.
 */
#include "gamecore/audio.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/hero_growth.h"
#include "gamelogic/hero/detail/hero_page.h"
#include "gamelogic/hero/hero_answers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "network/msg_hero.h"

namespace kx {
namespace {

// Raises a hero's quality by a step, and shows the growth and the costs of that step.
class kxHeroDetailWnd_Juexing : public HeroPage {
public:
    explicit kxHeroDetailWnd_Juexing(Place place) : HeroPage(place, "layout/hero/page_quality", EMoneyType::Tili) {
        m_pane.sound = AudioDefine::UI_NORMAL_UPGRADE;
        m_pane.effect = kHeroUpgradeEffect;
    }

private:
    void show(const HeldHero& hero, const Hero&) override {
        // Holds the id of the hero that has risen, or 0 if there is none. The exchange clears it,
        // so the effect plays only once.
        if (int risen = std::exchange(kHeroSuccesses.quality, 0)) playSuccess(m_pane, EChenggongType::Phase, risen);
        const HeroBaseInfo& now = hero.HeroBaseInfo;
        const HeroQuality* next = nextQuality(now);
        // At the highest quality there is no next row and the copy stays as it is, so both columns
        // and both growth figures are equal.
        HeroBaseInfo then = now;
        if (next) then.Quality = then.QualityLevel = next->lvl;
        showColumn(get("current"), now);
        showColumn(get("following"), then);
        std::vector<Award> costs = next ? next->costList : std::vector<Award>();
        // Moves money behind the other costs and keeps the order otherwise: money, A, B becomes A,
        // B, money.
        std::ranges::stable_partition(costs, [](const Award& cost) { return cost.Type != EResourceType::Money; });
        // The highest quality is tested first, as next is null then. If the next step asks for
        // level 40, a hero of level 39 gets the level text and one of level 40 gets none.
        std::string reason = !next                       ? "已达最高阶"
                             : now.Level < next->heroLvl ? str("需要角色", next->heroLvl, "级")
                                                         : "";
        m_pane.refresh(growthGains(now, &then), costs, reason);
    }

    static void showColumn(Node& column, const HeroBaseInfo& hero) {
        CellView cell = view(hero);
        // Only the icon and frame are taken over, so the cell shows none of the other things that
        // view fills in.
        kx::get<kxItem>(column, "icon").refresh({.icon = cell.icon, .frame = cell.frame});
        kx::get<Label>(column, "level").setText(str(hero.Level, "级"));
        bindHero(column, hero);
    }

    // Tests the conditions again at the tap and sends nothing if one fails. Without a next step it
    // returns silently.
    void onStarUpgrade() {
        const HeroQuality* next = nextQuality(hero().HeroBaseInfo);
        if (!next || refuse(hero().HeroBaseInfo.Level < next->heroLvl, "角色等级不足") || shortOf(next->costList))
            return;
        send(GS_Hero_QualityUpgrade_Req{.TemplateId = heroId()});
    }

    UpgradePane m_pane{m_panel, [this] { onStarUpgrade(); }};
};

}  // namespace

std::unique_ptr<HeroPage> createHeroDetailJuexingPanel(HeroPage::Place place) {
    return std::make_unique<kxHeroDetailWnd_Juexing>(place);
}

}  // namespace kx
