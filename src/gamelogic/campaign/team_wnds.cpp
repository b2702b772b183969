// The windows that list the campaign's heroes and its buff cards.
#include "gamelogic/campaign/campaign_parts.h"
#include "gamelogic/campaign/openers.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// A hero's tile, with health and energy bars.
struct kxCampaignHeroUI : Panel {
    kxCampaignHeroUI() : Panel("layout/campaign/tb_campaignheroui") {}
};

// All heroes and helpers, with the health and energy that they have left.
class kxCampaignHeroWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/campaign/campaign_hero",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndCampaignHero"};
    kxCampaignHeroWnd() { closeOutside(); }

    void refresh() {
        // bindWounds gets only the id, so health and energy come from elsewhere than the
        // HeroBaseInfo that bindHero shows.
        m_tiles.fill(kCampaignHandler.getHeroList(), [](kxCampaignHeroUI& tile, const HeroBaseInfo& hero) {
            bindHero(tile, hero);
            bindWounds(tile, hero.HeroId);
        });
    }

private:
    Grid<kxCampaignHeroUI> m_tiles{get("list"), {.perLine = 7}};
};

// The collected cards with their totals. A tap shows one of them large.
class kxCampaignBuffWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/campaign/campaign_buff",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndCampaignBuff"};
    kxCampaignBuffWnd() {
        m_large.setSelected(true);
        // The node "detail" is itself a button, so a tap on it or on the large card's frame hides
        // the enlarged view.
        for (Button* button : {&get<Button>("detail"), &m_large.get<Button>("frame")})
            button->onTap([this] { get("detail").setVisible(false); });
    }

    void refresh() {
        // The tap handler is set with each fill and holds the card's id by value, so it matches
        // the card that the tile now shows.
        m_tiles.fill(kCampaignHandler.getCardList(), [this](BuffCardFace& tile, int cardId) {
            tile.refreshItem(cardId);
            tile.get<Button>("frame").onTap([this, cardId] {
                // The one large face serves all cards, so each tap refills it before showing it.
                m_large.refreshItem(cardId);
                get("detail").setVisible(true);
            });
        });
        for (EQuality quality : kCardQualities) {
            auto [count, fvFactor] = kCampaignHandler.buffCardTypeNum(quality);
            // The quality's number picks the labels: a quality of value 3 fills "count3" and
            // "bonus3". The layout therefore needs such a pair for each entry of kCardQualities.
            get<Label>(str("count", static_cast<int>(quality))).setText(str(count));
            get<Label>(str("bonus", static_cast<int>(quality))).setText(bonusText(fvFactor));
        }
    }

private:
    Grid<BuffCardFace> m_tiles{get("list"), {.perLine = 5, .step = {188, 270}, .empty = &get("empty")}};
    BuffCardFace& m_large = get<BuffCardFace>("large");
};

}  // namespace

void showCampaignHeroWnd() { open<kxCampaignHeroWnd>(); }
void showCampaignBuffWnd() { open<kxCampaignBuffWnd>(); }

}  // namespace kx
