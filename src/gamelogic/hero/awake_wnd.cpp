/*
 * Shows what awakening would give a held hero and carries it out on request. The window fills
 * itself from local hero data and tables, while the refund comes later in the answer to its own
 * preview request. The hero id stored by the refresh links the two, as both the preview and the
 * confirm request send it. A confirmed awakening updates the player's data, opens the success
 * window and closes this one.
 */
#include "gamebase/colors.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/hero/hero_parts.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/costs.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/answer.h"
#include "network/msg_hero.h"

namespace kx {
namespace {

// Awakens a hero. It shows the awakened name and skills, the materials needed and the refund that the server previews.
class kxHeroAwakeWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/hero/hero_Awake",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .fillFirst = true,
                                  .name = "wndHeroAwake"};

    kxHeroAwakeWnd() {
        get<Button>("btnAwake").onTap([this] { send(GS_Hero_AwakeConfirm_Req{.TemplateId = m_heroId}); });
    }

    void refresh(int heroId) {
        auto hero = kHeroHandler.find(heroId);
        const Hero* row = heroRow(heroId);
        // This comes before the id is stored, so a hero who is not held, or has no table row,
        // never becomes the one that the requests name.
        if (!hero || !row) return hide();
        m_heroId = heroId;
        showAwards({});  // The last preview may be another hero's.

        for (auto [name, prefix] : {std::pair{"nameNow", ""}, {"nameAwake", "真·"}}) {
            auto& label = get<Label>(name);
            label.setText(prefix + row->name);
            // Both names take the colour of the hero's present quality; only the prefix tells them
            // apart.
            kxUtil::setColorName(label, kxHeroQualityTable.exchangeHeroQuality(hero->HeroBaseInfo.Quality).quality);
        }
        auto& figure = get<kxHeroAvatar>("heroAvatar");
        figure.refresh(heroId);
        // The figure wears the awakened look as a preview, whatever the hero's own state is.
        figure.setAwake(true);
        refreshCosts(get("costs"), kxHeroAwakeTable.needCailiao(row->awakeId));
        m_skills.refresh(*row);
        m_skills.select(1);
    }

    // An empty list hides the whole layer. The refresh uses this to clear an old preview.
    void showAwards(const std::vector<Award>& awards) {
        get("layerAwards").setVisible(!awards.empty());
        m_awards.fill(awards, [](kxItem& cell, const Award& award) { cell.refreshAward(award, {.name = false}); });
    }

private:
    void fetch() override { send(GS_Hero_AwakeCalc_Req{.TemplateId = m_heroId}); }

    SkillStrip m_skills{*this, SkillStrip::Texts::Awakened};
    Grid<kxItem> m_awards{get("layerContent"), {.step = {84, 80}, .scale = 0.7}};
    int m_heroId = 0;
};

void showAwakeAwards(const Answer& answer) {
    // The window may be closed before the answer arrives; the preview is then dropped.
    if (auto* wnd = found<kxHeroAwakeWnd>()) wnd->showAwards(answer.get<std::vector<Award>>("AwardList"));
}
void showAwakened(const Answer& answer) {
    // The id comes from the request that was answered, so it does not depend on what the window
    // shows by now.
    showHeroStarUpWnd(EChenggongType::Awake, answer.asked<GS_Hero_AwakeConfirm_Req>().TemplateId);
}

ANSWER(GS_Hero_AwakeCalc_Ack, showAwakeAwards)
ANSWER(GS_Hero_AwakeConfirm_Ack, applyDelta, showAwakened, hide<kxHeroAwakeWnd>)

}  // namespace

void showHeroAwakeWnd(int heroId) {
    if (kHeroHandler.find(heroId)) open<kxHeroAwakeWnd>(heroId);
}

}  // namespace kx
