/*
 * Shows one hero at a time from a country's heroes, with a strip of head icons to switch between
 * them. Opening the window leads to refresh, which fills the strip and hands one hero to
 * onHeroSelected; a tap on an icon takes the same path. m_heroId holds the selection, and the
 * strip's draw function reads it to mark a tile, so it has to be set before the strip is redrawn.
 */
#include "gamecore/audio.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/hero/hero_parts.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// A hero's head icon in the preview's strip.
struct kxHeroPreviewItem : Panel {
    kxHeroPreviewItem() : Panel("layout/hero/tb_hero_preview") {}
    kxItem& icon = get<kxItem>("icon");
    Node& select = get("select");
};

// Shows any hero of a country, owned or not, with figure, voice and skills.
class kxHeroPreviewWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/hero/heropreview", .fullScreen = true, .name = "wndHeroPreview"};

    kxHeroPreviewWnd() { createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold}); }

    void refresh(ECountryType country, int heroId) {
        std::vector<const Hero*> heroes = kxHeroTable.getHeroHandbookList(country);
        // A country without heroes leaves the window as it was, and front() below needs at least
        // one.
        if (heroes.empty()) return;
        m_backdrop.load(country);
        m_list.fill(heroes, [this](kxHeroPreviewItem& tile, const Hero* hero) {
            CellView cell = view(newHeroInfo(*hero));
            tile.icon.refresh({.icon = cell.icon, .frame = cell.frame});
            tile.icon.onTap([this, hero] { onHeroSelected(*hero); });
            tile.select.setVisible(hero->id == m_heroId);
        });
        // Id 0 and an unknown id both fall back to the first hero of the list.
        const Hero* requested = heroId ? heroRow(heroId) : nullptr;
        onHeroSelected(requested ? *requested : *heroes.front());
        // A requested hero of another country is still shown, but has no tile to scroll to.
        auto place = std::ranges::find(heroes, m_heroId, &Hero::id);
        if (place != heroes.end()) m_list.cell(static_cast<int>(place - heroes.begin()));  // Scrolls to the tile.
    }

private:
    void onHeroSelected(const Hero& hero) {
        m_heroId = hero.id;
        m_list.redraw();
        // Stopped first, so that the voices do not overlap when icons are tapped quickly.
        g_Audio.stopSound(m_voice);
        m_voice = playHeroVoice(hero.id);

        HeroBaseInfo shown = newHeroInfo(hero);
        bindHero(get("facts"), shown);
        get<Label>("lbCountry").setText(std::string(ECountryDesc[static_cast<int>(hero.country)]));
        get<Label>("lbType").setText(std::string(EHeroTypeDesc[static_cast<int>(hero.heroType)]));
        get<Label>("lbDesc").setText(hero.desc0);
        m_skills.refresh(hero);

        m_card.refreshHeroCardTemplateId(hero.id);
        m_card.setAnimation("idle", true);
        // The figure pops in from a tenth of its size, overshoots to 1.14, shrinks to 0.71 and
        // settles at 1, in 0.6 seconds altogether.
        m_figure.setScale(0.1);
        play(m_figure, steps().scaleTo(1.14, 0.3).scaleTo(0.71, 0.1).scaleTo(0.86, 0.1).scaleTo(1, 0.1));
    }

    CountryBackdrop m_backdrop{get("bgSprite")};
    Grid<kxHeroPreviewItem> m_list{get("list"), {.step = {100, 104}}};
    SkillStrip m_skills{*this, SkillStrip::Texts::Plain};
    Node& m_figure = get("figure");
    kxUIAnimation& m_card = get<kxUIAnimation>("heroCard");
    int m_heroId = 0, m_voice = -1;
};

}  // namespace

kxBaseWnd& showHeroPreview(ECountryType country, int heroId) { return open<kxHeroPreviewWnd>(country, heroId); }

}  // namespace kx
