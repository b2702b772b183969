// The ring that closes around an enemy: the later the tap, the harder the same hero strikes once more.
#include "gamecore/combat/combat_system.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/battle/hud.h"
#include "gamelogic/battle/stage/battle_stage.h"
#include "gamelogic/shared/panel.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// The reciprocal of these goes to the animation, so the larger value makes a slower ring: the
// first one runs at 1.2 / 2.2, about 0.55, of the pace of those that follow.
constexpr double kRing = 1.2 * COMBAT_SPEED_10, kFirstRing = 2.2 * COMBAT_SPEED_10;  // of the battle's clock
constexpr double kEvalAbove = 100;

struct Grade {
    const char *word, *bonus;
};
// Indexed by the numeric value of qteEval, so the order must match that enum. An empty bonus
// leaves the combo line blank.
constexpr std::array<Grade, 4> kGrades{{{"失 手", ""}, {"不 错", "伤害+10%"}, {"精 彩", "伤害+30%"}, {"完 美", "伤害+50%"}}};

class Ring : public HudPart {
public:
    Ring(Node& wnd, BattleStage& stage) : m_wnd(wnd), m_stage(stage) {
        // The tap is only passed on as input. The ring stays until the battle reports RingHidden,
        // so the rules decide when it goes.
        get<Button>(m_ring, "btnQte").onTap([] { g_CombatSystem->input(Input::Tap); });
    }

    void refresh(const Battle&) override {
        m_ring.setVisible(false);
        m_eval.setVisible(false);
        m_grades = {};
    }

    void moment(const Battle& battle, Moment what, const kxHero* hero) override {
        if (what == Moment::RingShown && hero) {
            const kxHero* attacker = battle.getQteAttack();
            // Without an attacker, or with a combo count of up to 1, the ring counts as the first
            // and gets the longer time.
            bool first = !attacker || attacker->qteComboCount <= 1;
            Point at = m_stage.over(*hero);
            m_ring.setPosition(at);
            // The grade is placed now, while the struck unit is at hand; RingHidden brings the
            // hero whose grade will be read instead.
            m_eval.setPosition(at + Point(0, kEvalAbove));
            m_ring.setVisible(true);
            get<kxUIAnimation>(m_ring, "ring").setAnimation("animation", false, 1 / (first ? kFirstRing : kRing));
        }
        if (what == Moment::RingHidden || what == Moment::Finish) m_ring.setVisible(false);
        // Only remembered here and read in the next update. The end of the battle hides the ring
        // too, but leads to no grade.
        if (what == Moment::RingHidden && hero) m_grades = hero->weak_from_this();
    }

    // The grade is known just after the ring went.
    void update(const Battle& battle) override {
        auto attacker = m_grades.lock();
        if (!attacker) return;
        // Cleared before the grade is shown, so that one tap is graded once and not on every
        // update.
        m_grades = {};
        const Grade& grade = kGrades[static_cast<std::size_t>(attacker->qteEval)];
        get<Label>(m_eval, "eval").setText(grade.word);
        get<Label>(m_eval, "combo").setText(*grade.bonus ? str("连击×", attacker->qteComboCount, "  ", grade.bonus) : "");
        m_eval.setCascadeAll(true);
        // The steps below end faded out, so opacity and scale must be put back before they run
        // again. The grade shrinks from 1.5 to 1 in 0.15 seconds, stays for 1 and fades in 0.25,
        // which makes 1.4 in total.
        m_eval.setOpacity(255);
        m_eval.setScale(1.5);
        play(m_eval, steps().show().scaleTo(1, 0.15).wait(1).fadeOut(0.25).hide());
        if (attacker->qteEval > EQTEEval::Bad && !battle.isHeld()) m_stage.scene().shake();
    }

private:
    Node& m_wnd;
    BattleStage& m_stage;
    Node &m_ring = get(m_wnd, "layerQte"), &m_eval = get(m_wnd, "layerQteEval");
    std::weak_ptr<const kxHero> m_grades;  // whom the last tap was for
};

}  // namespace

std::unique_ptr<HudPart> tapRing(Node& wnd, BattleStage& stage) { return std::make_unique<Ring>(wnd, stage); }

}  // namespace kx
