/*
 * Fills and runs the page on which a hero gains star steps and stars. show() picks one of two
 * layers from the hero's star level, fills it and hands gains and costs to the upgrade pane, whose
 * button leads to onStarUpgrade(). That checks what the player holds and sends the request. The
 * answer leaves the hero's id in kHeroSuccesses.star, and show() takes it from there to play the
 * effect.
 */
#include "gamecore/audio.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/detail/hero_page.h"
#include "gamelogic/hero/hero_answers.h"
#include "gamelogic/hero/hero_parts.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/star_row.h"
#include "gamelogic/shared/text_color.h"
#include "network/msg_hero.h"

namespace kx {
namespace {

// Raises a hero's stars. Seven steps each add a bonus; the eighth gives the next star and better growth.
class kxHeroDetailWnd_Starup : public HeroPage {
public:
    explicit kxHeroDetailWnd_Starup(Place place) : HeroPage(place, "layout/hero/page_star", EMoneyType::HeroSoul) {
        m_pane.sound = AudioDefine::UI_HERO_STAR;
        m_pane.effect = kHeroUpgradeEffect;
    }

private:
    void show(const HeldHero& hero, const Hero&) override {
        // The exchange clears the note as it reads it, so a later show() does not play the same
        // success again. A star level of 0 after a success is taken as a new star, because a mere
        // step leaves the level at 1 or more.
        if (int id = std::exchange(kHeroSuccesses.star, 0)) {
            auto risen = kHeroHandler.find(id);
            playSuccess(m_pane, risen && risen->HeroBaseInfo.StarLevel == 0 ? EChenggongType::StarUp : "", id);
        }
        const HeroBaseInfo& info = hero.HeroBaseInfo;
        // Below kStarSteps the button lights the next step; at kStarSteps it raises the star. A
        // hero with the top star gets the star layer too, whatever his level.
        bool stepping = !isTopStar(info) && info.StarLevel < kStarSteps;
        get("layerSteps").setVisible(stepping);
        get("layerStar").setVisible(!stepping);
        m_button.setTitle(stepping ? "点亮" : "升星");
        if (stepping) refreshLevel(info);
        else refreshStar(info);
    }

    void refreshLevel(const HeroBaseInfo& hero) {
        get<StarRow>("stars").refresh(view(hero).stars);
        for (int step = 1; step <= kStarSteps; ++step) {
            Node& place = get(str("step", step));
            AttrBonus bonus = starStepBonus(hero, hero.Star, step);
            // With StarLevel 3, steps 1 to 3 are lit, step 4 is marked as coming, and the later
            // ones show their bonus in the plain colour.
            bool made = step <= hero.StarLevel;
            auto& label = kx::get<Label>(place, "bonus");
            label.setText(str(getItemPropStr(bonus.type), "+", bonus.value));
            setTextColor(label, made ? "good" : "label");
            kx::get(place, "lit").setVisible(made);
            kx::get(place, "coming").setVisible(step - 1 == hero.StarLevel);
        }
        m_pane.refresh({}, starCosts(hero));
    }

    void refreshStar(const HeroBaseInfo& hero) {
        bool top = isTopStar(hero);
        get<StarRow>("starsNow").refresh(view(hero).stars);
        for (const char* part : {"arrow", "starsNext"}) get(part).setVisible(!top);
        arrange(get("starRows"));
        // Without a next star there is nothing to compare with, so this returns before the preview
        // is built and passes no costs.
        if (top) return m_pane.refresh(growthGains(hero, nullptr), {}, "已达最高星级");
        // The preview is a copy, which keeps the held hero unchanged while his stars and growth
        // are worked out for Star + 1.
        HeroBaseInfo next = hero;
        ++next.Star;
        get<StarRow>("starsNext").refresh(view(next).stars);
        m_pane.refresh(growthGains(hero, &next), starCosts(hero));
        for (const char* material : {"cost3", "cost4", "cost5"}) useTip(get(material));
    }

    // An awakened hero's star also costs materials, which only the server checks.
    void onStarUpgrade() {
        auto need = kxHeroStarUpgradeTable.getHeroStarNeed(hero().HeroBaseInfo.Star, hero().HeroBaseInfo.StarLevel);
        // The first refusal ends the check: a player short of fragments is led to where to get
        // them and hears nothing about the souls.
        if (refuse(kHeroFragHandler.count(heroId()) < need.frag, [this] { showHeroGetWay(heroId()); }) ||
            refuse(kMoneyHandler.count(EMoneyType::HeroSoul) < need.soul, "玉魂不足"))
            return;
        send(GS_Hero_StarUpgrade_Req{.TemplateId = heroId()});
    }

    UpgradePane m_pane{m_panel, [this] { onStarUpgrade(); }};
    Button& m_button = get<Button>("upgrade");
};

}  // namespace

std::unique_ptr<HeroPage> createHeroDetailWnd_StarupPanel(HeroPage::Place place) {
    return std::make_unique<kxHeroDetailWnd_Starup>(place);
}

}  // namespace kx
