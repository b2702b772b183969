#include "gamebase/colors.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/hero_answers.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/hero/hero_parts.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/costs.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_hero.h"

namespace kx {
namespace {

// Awakens a hero. It shows the awakened name and skills, the materials needed and the refund that the server previews.
class kxHeroAwakeWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/hero/hero_Awake",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndHeroAwake"};

    kxHeroAwakeWnd() {
        get<Button>("btnAwake").onTap([this] {
            kHeroRequests.lastTemplateId = m_heroId;
            send(GS_Hero_AwakeConfirm_Req{.TemplateId = m_heroId});
        });
        registerEvent(*this, Event_GS_Hero_AwakeCalc_Ack, [this] { showAwards(kHeroHandler.awakeAwardList); });
        registerEvent(*this, Event_GS_Hero_AwakeConfirm_Ack, [this] { hide(); });
    }

    void refresh(int heroId) {
        auto hero = kHeroHandler.find(heroId);
        const Hero* row = heroRow(heroId);
        if (!hero || !row) return hide();
        m_heroId = heroId;
        showAwards({});  // The last preview may be another hero's.
        send(GS_Hero_AwakeCalc_Req{.TemplateId = heroId});

        for (auto [name, prefix] : {std::pair{"nameNow", ""}, {"nameAwake", "真·"}}) {
            auto& label = get<Label>(name);
            label.setText(prefix + row->name);
            kxUtil::setColorName(label, kxHeroQualityTable.exchangeHeroQuality(hero->HeroBaseInfo.Quality).quality);
        }
        auto& figure = get<kxHeroAvatar>("heroAvatar");
        figure.refresh(heroId);
        figure.setAwake(true);
        refreshCosts(get("costs"), kxHeroAwakeTable.needCailiao(row->awakeId));
        m_skills.refresh(*row);
        m_skills.select(1);
    }

private:
    void showAwards(const std::vector<Award>& awards) {
        get("layerAwards").setVisible(!awards.empty());
        m_awards.fill(awards, [](kxItem& cell, const Award& award) { cell.refreshAward(award, {.name = false}); });
    }

    SkillStrip m_skills{*this, SkillStrip::Texts::Awakened};
    Grid<kxItem> m_awards{get("layerContent"), {.step = {84, 80}, .scale = 0.7}};
    int m_heroId = 0;
};

}  // namespace

void showHeroAwakeWnd(int heroId) { open<kxHeroAwakeWnd>(heroId); }

}  // namespace kx
