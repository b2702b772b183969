/*
 * Shows the ring of the timed tap and then the grade of the tap. RingShown places the ring and the
 * grade at the target and starts the closing clip; RingGraded fills in the grade and pops it up.
 * Each frame `update` follows the battle for the ring's visibility and fades the grade when the
 * attack is over. The tap itself is only an input, and the battle does the grading.
 */
#include "gamecore/combat/combat_system.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/battle/hud/hud_part.h"
#include "gamelogic/battle/stage/battle_stage.h"
#include "gamelogic/shared/panel.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

constexpr double kEvalAbove = 100;
// Indexed by the value of the hero's `qteEval`, so the order must match that enum.
constexpr std::array<std::string_view, 4> kGrades{"失误", "不错", "精彩", "完美"};

// The timed tap: a ring that closes around an enemy, and the grade of the tap. The later the tap, the harder the hero
// strikes again.
class TapRing : public HudPart {
public:
    TapRing(Node& wnd, BattleStage& stage)
        : m_stage(stage), m_ring(get(wnd, "layerQte")), m_eval(get(wnd, "layerQteEval")) {
        m_button.onTap([] { g_CombatSystem->input(Input::Tap); });
        m_eval.setCascadeAll(true);
    }

    void refresh(const Battle&) override { hideGrade(); }

    void moment(const Battle& battle, Moment what, const kxHero* hero) override {
        if (what == Moment::RingShown) showQteFx(*hero, battle.ringTime());
        if (what == Moment::RingGraded) hitShowCombo(*hero);
    }

    void update(const Battle& battle) override {
        m_ring.setVisible(battle.isRingShown());
        // Freezes the clip while the battle is held, so that the ring does not close ahead of the
        // battle's own time.
        if (Skeleton* ring = m_fx.skeleton()) ring->setTimeScale(battle.isHeld() ? 0 : 1);
        // The grade stays up while the extra attack lasts. After that the fade starts only if no
        // steps are running, or it would start afresh every frame.
        if (!m_eval.visible() || battle.getQteAttack()) return;
        if (m_stage.isBigSkillShown()) hideGrade();  // the skill's name may stand there
        else if (!running(m_eval)) play(m_eval, steps().wait(1).fadeOut(0.25).hide());
    }

private:
    void hideGrade() {
        stopSteps(m_eval);
        m_eval.setVisible(false);
    }

    void showQteFx(const kxHero& target, Time closes) {
        Point at = m_stage.getFocusPos(target);
        m_ring.setPosition(at);
        m_eval.setPosition(at + Point(0, kEvalAbove));
        // The speed is the inverse of the closing time: a ring that closes in 2 seconds plays at
        // 0.5.
        m_fx.setAnimation("animation", false, 1 / closes.seconds());  // the clip is one second long
        m_button.setVisible(true);
    }

    void hitShowCombo(const kxHero& attacker) {
        bool hit = attacker.qteEval > EQTEEval::Bad;
        // The button goes with the grade and returns with the next ring, so a graded ring takes no
        // more taps.
        m_button.setVisible(false);
        get<Label>(m_eval, "grade").setText(std::string(kGrades[static_cast<std::size_t>(attacker.qteEval)]));
        get(m_eval, "bonus").setVisible(hit);
        get<Label>(m_eval, "comboCount").setText(str(attacker.qteComboCount, "连击"));
        get<Label>(m_eval, "comboDamage").setText(str("伤害×", attacker.getQteEvalDamage()));
        // The last fade left the panel transparent, so it needs its full opacity back before it
        // shows again.
        m_eval.setOpacity(255);
        m_eval.setScale(1.5);
        play(m_eval, steps().show().scaleTo(1, 0.15));
        if (hit) m_stage.scene().shake();
    }

    BattleStage& m_stage;
    Node &m_ring, &m_eval;
    kxUIAnimation& m_fx = get<kxUIAnimation>(m_ring, "fxQte");
    Button& m_button = get<Button>(m_ring, "btnQte");
};

}  // namespace

std::unique_ptr<HudPart> tapRing(Node& wnd, BattleStage& stage) { return std::make_unique<TapRing>(wnd, stage); }

}  // namespace kx
