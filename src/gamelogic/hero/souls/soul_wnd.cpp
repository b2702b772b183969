/*
 * Shows a hero's soul at its present and its next level, and sends the requests to activate or
 * raise it. m_place must be set by refresh before anything else runs, since the level, the costs
 * and the requests all derive from it. touchOnItem changes nothing on the screen; the result
 * arrives as an event, and refreshUpdate compares the new level with m_level to tell a success
 * from other updates.
 */
#include "gamecore/audio.h"
#include "gamecore/player/hero/souls.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamelogic/hero/hero_answers.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/hero/hero_parts.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/costs.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_hero.h"

namespace kx {
namespace {

// Level 0 stands for a soul not yet activated.
std::string levelText(int level) { return level ? str(level, "级将魂") : "未激活"; }

// The texts for the unmet requirements of a soul level. A text is empty if its requirement is met.
struct Needs {
    // Without a row both texts stay empty, so activation and the top level have no requirements.
    // Both texts can be set at once.
    Needs(const HeroSoulUpgrade* level, const HeldHero& hero) {
        if (level && level->roleLvl > g_Self.getLevel()) lord = str("需要主公等级", level->roleLvl);
        if (level && level->heroStar > hero.HeroBaseInfo.Star) stars = str("需要武将", level->heroStar, "星");
    }
    std::string lord, stars;
};

// Activates a hero's soul and raises its level.
class kxHeroSoulDetailWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/hero/heroSoulDetail",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndHeroSoulDetail"};

    kxHeroSoulDetailWnd() {
        m_pane.sound = AudioDefine::UI_NORMAL_UPGRADE;
        m_pane.effect = kHeroUpgradeEffect;
        // Updates of money or fragments come here too. As long as the level has not risen, they
        // only lead to a redraw.
        for (GameEvent event : {Event_Update_HeroSoul, Event_Update_Money, Event_Update_FragHero})
            registerEvent(*this, event, [this] {
                if (isShow()) refreshUpdate();
            });
    }

    void refresh(const HeroSoul* place) {
        m_place = place;
        // The figure is loaded here and not in redraw, which runs at each update.
        m_figure.refresh(place->id);
        redraw();
    }

private:
    int level() const {  // 0 before the activation
        auto soul = kHeroSoulHandler.getHallHeroDetail(m_place->country, m_place->id);
        // An existing soul counts as level 1 at least, which reserves 0 for a missing one. The
        // upper limit keeps the level within the table.
        return soul ? std::clamp(soul->Level, 1, kxHeroSoulUpgradeTable.size()) : 0;
    }
    // The next level's row. It is null at the top level, and before the activation, which is free.
    const HeroSoulUpgrade* paidLevel() const {
        return level() ? kxHeroSoulUpgradeTable.getRecord(level() + 1) : nullptr;
    }

    void redraw() {
        auto hero = kHeroHandler.find(m_place->id);
        // Without the hero there is nothing to show, so the window closes.
        if (!hero) return hide();
        bindHero(get("subject"), hero->HeroBaseInfo);
        m_figure.setAwake(hero->HeroBaseInfo.Awake > 0);

        // With a table of 10 levels, 0 leads to 1 and 4 to 5, while 10 stays at 10. Equal values
        // therefore mean the top level, which the message below depends on.
        int now = level(), next = std::min(now + 1, kxHeroSoulUpgradeTable.size());
        // Overwrites the level that refreshUpdate compares with, so that comparison has to come
        // before the redraw.
        m_level = now;
        get<Label>("levelNow").setText(levelText(now));
        get<Label>("levelNext").setText(levelText(next));
        get<Button>("upgrade").setTitle(now ? "升级" : "激活");
        get("lbFree").setVisible(now == 0);
        const HeroSoulUpgrade* paid = paidLevel();
        get("layerCost").setVisible(paid != nullptr);
        Needs needs(paid, *hero);
        get<Label>("lbNeedLevel").setText(needs.lord);
        get<Label>("lbNeedStar").setText(needs.stars);

        // The pointer to member lets one function serve all three attributes. A level without a
        // row counts as 0.
        auto gain = [&](const char* name, int HeroSoulUpgrade::* attribute) {
            auto at = [&](int level) {
                const HeroSoulUpgrade* row = kxHeroSoulUpgradeTable.getRecord(level);
                return str(row ? row->*attribute : 0);
            };
            return UpgradePane::Gain{name, at(now), at(next)};
        };
        m_pane.refresh(std::array{gain("攻击", &HeroSoulUpgrade::atk), gain("防御", &HeroSoulUpgrade::def),
                                  gain("血量", &HeroSoulUpgrade::hp)},
                       paid ? soulCosts(m_place->id, *paid) : std::vector<Award>(),
                       now == next ? "将魂已达最高等级" : "");
        get("upgrade").setVisible(true);  // also at the top level, where the server refuses
    }

    void touchOnItem() {
        auto hero = kHeroHandler.find(m_place->id);
        if (!hero) return hide();
        // Activation is free, so it skips the checks below.
        if (level() == 0) return send(GS_HeroSoul_Activate_Req{.TemplateId = m_place->id});
        const HeroSoulUpgrade* paid = paidLevel();
        Needs needs(paid, *hero);
        // Checked in the order lord's level, stars, costs. The first refusal ends the chain, so
        // the player gets one message at a time.
        if (refuse(!needs.lord.empty(), needs.lord) || refuse(!needs.stars.empty(), needs.stars) ||
            (paid && shortOf(soulCosts(m_place->id, *paid))))
            return;
        send(GS_HeroSoul_LevelUpgrade_Req{.TemplateId = m_place->id});
    }

    void refreshUpdate() {
        constexpr double kLightDelay = 1;  // seconds
        // If 3 was drawn and the soul is now at 4, the success is played once; the redraw then
        // stores 4, and the next update at 4 stays quiet.
        if (level() > m_level) {
            m_pane.succeeded();
            endWithWnd(m_figure);
            // The figure's own effect follows one second after the pane's.
            play(m_figure, steps().wait(kLightDelay).call([this] { m_figure.playLevelUp(); }));
        }
        redraw();
    }

    // Souls strengthen all heroes, so the heroes are reloaded: once, however many upgrades were made.
    void onHide() override {
        // The flag is cleared as it is read, so closing the window again without a new success
        // sends nothing.
        if (std::exchange(kHeroSuccesses.soul, false)) send(GS_Hero_Data_Req{});
    }

    UpgradePane m_pane{*this, [this] { touchOnItem(); }};
    kxHeroAvatar& m_figure = get<kxHeroAvatar>("heroAvatar");
    const HeroSoul* m_place = nullptr;
    int m_level = 0;  // as shown
};

}  // namespace

void showHeroSoulDetail(const HeroSoul& place) { open<kxHeroSoulDetailWnd>(&place); }

}  // namespace kx
