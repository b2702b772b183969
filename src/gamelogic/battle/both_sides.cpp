// What stands above the field: both players with the health of their men, the round, and of a boss his own bars.
#include "gamebase/text_util.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/icons.h"
#include "gamelogic/battle/hud.h"
#include "gamelogic/shared/faces.h"
#include "platform/draw/pictures.h"
#include "platform/ui/bar.h"

#include <cmath>

namespace kx {
namespace {

constexpr int kBossSections = 2;

// A bar that slides to what is new.
class Slider {
public:
    explicit Slider(Bar& bar) : m_bar(bar) {}
    void show(double percent) {
        // Starts a slide only when the value differs from the last, so repeated calls with the
        // same value don't restart it.
        if (std::exchange(m_shown, percent) != percent) m_bar.slideTo(percent);
    }
    // Jumps without sliding, and notes the value so that a show of the same one does nothing.
    void set(double percent) { m_bar.setPercent(m_shown = percent); }

private:
    Bar& m_bar;
    double m_shown = -1;
};

// refresh draws the whole anew for a fight or a wave, while update follows health and the
// countdown. The values last shown are kept, so that update touches only what has changed.
class Sides : public HudPart {
public:
    explicit Sides(Node& wnd)
        : m_wnd(wnd), m_own(get(wnd, "own")), m_enemy(get(wnd, "enemy")), m_bossPart(get(m_enemy, "boss")) {}

    void refresh(const Battle& battle) override {
        auto self = gameData<RoleBaseInfo>();
        const RoleBaseInfo& own = battle.left.role();
        // If the side carries no role name, the player's own data stands in, provided it is
        // loaded.
        bindPlayer(m_own, own.RoleName.empty() && self ? *self : own);
        showEnemy(battle.right);
        // The player's bar jumps to his present health. The enemy's starts full, and slides from
        // there if update finds less.
        m_ownHp.set(battle.left.getCurrHpPercent());
        m_enemyHp.set(100);
        showRound(battle);
        write("lbTarget", aim(battle));
    }

    void moment(const Battle& battle, Moment what, const kxHero*) override {
        if (what == Moment::Round) showRound(battle);
        // A new wave brings other enemies, so the leader and the boss have to be chosen again.
        if (what == Moment::NextWave) refresh(battle);
    }

    void update(const Battle& battle) override {
        m_ownHp.show(battle.left.getCurrHpPercent());
        // The bar follows the boss as long as he exists, and otherwise the side as a whole. In a
        // big boss's fight without such a boss it is left alone.
        if (auto boss = m_boss.lock()) showBoss(*boss);
        else if (!battle.mode.boss.big) m_enemyHp.show(battle.right.getCurrHpPercent());
        // Rounded up and kept from going below 0, so 0.2 seconds left still read as one second.
        int seconds = static_cast<int>(std::max(std::ceil(battle.round.countDown), 0.0));
        if (std::exchange(m_seconds, seconds) != seconds) write("lbCountdown", kxUtil::SprintfMMSS(seconds));
    }

private:
    void write(std::string_view name, const std::string& text) { get<Label>(m_wnd, name).setText(text); }

    // Another player, or the strongest of the units with their number.
    void showEnemy(const kxCombatPlayer& side) {
        const BattleRole& role = side.role();
        if (!role.RoleName.empty()) bindPlayer(m_enemy, role);
        // Big bosses are passed over, so they get no sections here. Without a boss the unit with
        // the highest fv leads; for an empty side max_element gives end(), which the return below
        // catches.
        auto boss = std::ranges::find_if(side.heros, [](const kxHero* hero) { return hero->hasBossState() && !hero->isBigBoss(); });
        auto leader = boss != side.heros.end() ? boss : std::ranges::max_element(side.heros, {}, [](const kxHero* hero) { return hero->fv; });
        m_boss.reset();
        // Held weakly, so this display doesn't keep a hero alive after the battle has dropped him.
        if (boss != side.heros.end()) m_boss = (*boss)->weak_from_this();
        m_bossPart.setVisible(!m_boss.expired());
        // No living boss has 0 sections, so the next showBoss sees a change and sets the picture,
        // both bars and the label.
        m_section = 0;
        m_enemyBar.setPicture(picture("frames/bar_enemy"));
        m_below.setPercent(0);
        // A side with a role name has been bound as a player already; the rest describes a side by
        // its leading unit.
        if (leader == side.heros.end() || !role.RoleName.empty()) return;

        const kxHero& first = **leader;
        setPicture(get<Sprite>(m_enemy, "head"), kxIconHelper::getHeroSurnamePath(first.avatarId));
        setPicture(get<Sprite>(m_enemy, "headFrame"), str("image/frame/rim_", view(first.entry).name.quality));
        get<Label>(m_enemy, "level").setText(str(first.entry.Level));
        get<Label>(m_enemy, "roleName").setText(first.heroRecord.name);
        get<Label>(m_enemy, "fightValue").setText(role.FV && !first.isBigBoss() ? str(role.FV) : "");
        if (const kxBaseSkill* skill = first.skill(1)) get<kxItem>(m_bossPart, "skill").refresh(view(HeldSkill{2, skill->skillId, skill->level}));
    }

    // A boss has his health in sections, one colour below the other.
    void showBoss(const kxHero& boss) {
        // With 1000 health each section holds 500. At 700 two are left and the upper bar shows 200
        // / 500, or 40 percent; at exactly 500 one is left and it is full. At 0 both values are 0.
        double section = boss[EAttrType::HP] / kBossSections;
        int left = static_cast<int>(std::ceil(boss.curHp / section));
        double percent = left ? (boss.curHp - section * (left - 1)) / section * 100 : 0;
        // On entering another section the bar jumps to full and then slides down to its share.
        // Without the jump it would slide upwards from the nearly empty section before. The bar
        // below stays full as long as a further section remains.
        if (std::exchange(m_section, left) != left) {
            m_enemyBar.setPicture(picture(left % 2 ? "frames/bar_enemy" : "frames/bar_gold"));
            m_below.setPercent(left > 1 ? 100 : 0);
            get<Label>(m_bossPart, "sections").setText(left > 1 ? str("×", left) : "");
            m_enemyHp.set(left ? 100 : 0);
        }
        m_enemyHp.show(percent);
        m_bossMp.show(boss.getMpPercent());
    }

    void showRound(const Battle& battle) {
        ETrialType trial = battle.setup.trial;
        // These two trials go by accumRound instead of curRound, and show no waves.
        bool overall = trial == ETrialType::RoundKill || trial == ETrialType::RoundLive;
        // The inner max keeps the upper bound at 1 or more, because clamp is undefined when its
        // lower bound exceeds the upper. A round of 0 shows as 1.
        int round = std::clamp(overall ? battle.round.accumRound : battle.round.curRound, 1, std::max(battle.round.maxRound, 1));
        write("lbRound", str("第 ", round, "/", battle.round.maxRound, " 回合"));
        bool waves = battle.right.maxSection() > 1 && !overall;
        write("lbRoundSection", str("第 ", battle.right.curSection, "/", battle.right.maxSection(), " 波"));
        get(m_wnd, "lbRoundSection").setVisible(waves);
        Node& plate = get(m_wnd, "rounds");
        arrange(plate);
        // Centred after arrange and after the texts are set; with the anchor in its middle, the
        // position given is that of the plate's centre.
        plate.setAnchor({0.5, 0.5});
        plate.setPosition({plate.parent()->size().width / 2, plate.parent()->size().height / 2});
    }

    static std::string aim(const Battle& battle) {
        std::string rounds = str(battle.round.maxRound, "回合内");
        switch (battle.setup.trial) {
            case ETrialType::RoundKill:
            case ETrialType::GoldFarming: return rounds + "击杀全部敌人";
            case ETrialType::RoundLive: return rounds + "坚守存活";
            case ETrialType::ImageFight: return "击杀所有镜像敌人";
            default: return "击杀所有敌人";
        }
    }

    Node &m_wnd, &m_own, &m_enemy, &m_bossPart;
    // Declared before the sliders because m_enemyHp is built from m_enemyBar, and members are
    // initialised in this order.
    Bar &m_enemyBar = get<Bar>(m_enemy, "hp"), &m_below = get<Bar>(m_enemy, "hpBelow");
    Slider m_ownHp{get<Bar>(m_own, "hp")}, m_enemyHp{m_enemyBar}, m_bossMp{get<Bar>(m_bossPart, "mp")};
    std::weak_ptr<const kxHero> m_boss;
    // The countdown is at least 0 when shown, so starting from -1 makes the first update write it.
    int m_section = 0, m_seconds = -1;
};

}  // namespace

std::unique_ptr<HudPart> bothSides(Node& wnd) { return std::make_unique<Sides>(wnd); }

}  // namespace kx
