/*
 * Lists the player's heroes by country and passes the tapped one to a callback. The three pickHero
 * functions open the same window and differ in the Use they hand over. refresh stores that Use
 * before the list is filled, because both the filter in getHeroList and the check in onTouch read
 * it. An accepted choice hides the window, and so does a change in the hero data.
 */
#include "gamecore/player/smelt.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/hero_parts.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// A hero's card in the picker.
struct kxHeroSelectCard : HeroTile {
    kxHeroSelectCard() : HeroTile("layout/hero/tb_hero_selected") {}
};

// Lets the player pick an owned hero for another window.
class kxHeroSelectWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/hero/heroSelectwnd",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndHeroSelect"};

    // What the caller wants: which heroes are left out, which are refused with a toast, and what follows a choice.
    struct Use {
        HeroPicked picked;
        std::vector<int> cannotSelList = {};
        // Returning true keeps the picker open. The function has to show the toast itself, since
        // onTouch shows none.
        std::function<bool(const HeroBaseInfo&)> refuses = [](const HeroBaseInfo&) { return false; };
    };

    kxHeroSelectWnd() {
        initTab(countryTabs(WithAll::Yes, [this](ECountryType country) {
            if (isShow()) showHeroes(country);
        }));
        // The cards hold the heroes from the time of the fill, so the picker closes on an update
        // and does not refill.
        registerEvent(*this, Event_Update_Hero, [this] {
            if (isShow()) hide();
        });
    }

    void refresh(const Use& use) {
        m_use = use;
        onData();
        m_list.show(0);
    }

private:
    std::vector<kxHeroHandler::Held> getHeroList(ECountryType country) const {
        return kHeroHandler.ranked(
            [&](const HeldHero& hero) {
                const Hero* row = kxHeroTable.getRecord(heldKey(hero));
                // Country 0 lets every country through, and a hero without a table row is left
                // out.
                return row && (country == ECountryType{} || row->country == country) &&
                       std::ranges::count(m_use.cannotSelList, row->id) == 0;
            },
            [](const HeldHero& hero) {
                const HeroBaseInfo& info = hero.HeroBaseInfo;
                std::int64_t rarity = kxHeroTable.getHeroRarity(info.TemplateId);
                // Compared from left to right: FV decides first, the sum of rarity and star level
                // breaks a tie, and the level breaks the next one.
                return std::tuple(info.FV, rarity + info.StarLevel, info.Level);
            });
    }

    void showHeroes(ECountryType country) {
        m_list.fill(getHeroList(country), [this](kxHeroSelectCard& card, const kxHeroHandler::Held& hero) {
            bindOwnHero(card, hero->HeroBaseInfo);
            card.get<Label>("lbFvRep").setText(str(hero->HeroBaseInfo.FV));
            card.btnTouch.onTap([this, hero] { onTouch(hero); });
        });
    }

    void onTouch(const kxHeroHandler::Held& hero) {
        if (m_use.refuses(hero->HeroBaseInfo)) return;
        HeroPicked picked = m_use.picked;  // Copied, because the callback may reopen the picker.
        // Hiding after the callback would close a picker that the callback has just reopened.
        hide();
        picked(hero);
    }

    Grid<kxHeroSelectCard> m_list{get("list"), {.perLine = 4, .step = {184, 268}, .empty = &get("empty")}};
    Use m_use;
};

}  // namespace

void pickHeroToReset(HeroPicked picked) {
    auto refuses = [](const HeroBaseInfo& hero) {
        // A hero exactly at kLowestResetLevel is accepted.
        return refuse(hero.Level < kLowestResetLevel, "武将达到10级以上才可回炉");
    };
    open<kxHeroSelectWnd>(kxHeroSelectWnd::Use{.picked = std::move(picked), .refuses = refuses});
}

void pickHeroToTransfer(HeroPicked picked, std::vector<int> without) {
    auto refuses = [](const HeroBaseInfo& hero) {
        // Rarity A itself is accepted, and only lower values are refused.
        return refuse(kxHeroTable.getHeroRarity(hero.TemplateId) < static_cast<int>(ERarityType::A),
                      "良将不可以进行传功操作");
    };
    open<kxHeroSelectWnd>(kxHeroSelectWnd::Use{std::move(picked), std::move(without), refuses});
}

void pickHeroToSwapWith(int heroId) {
    auto picked = [heroId](const kxHeroHandler::Held& other) { showHeroSwapWnd(heldKey(*other), heroId); };
    // The hero itself is left out, so it cannot be swapped with itself. No refusal is given, so
    // the default accepts every listed hero.
    open<kxHeroSelectWnd>(kxHeroSelectWnd::Use{picked, {heroId}});
}

}  // namespace kx
