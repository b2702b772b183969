/*
 * Shows the balls of energy that rise from fallen units. A BallRose moment creates a ball and adds
 * it to the waiting list. BallTaken moves it to the leaving list and starts its exit, and the
 * frame update removes it once it has hidden itself. A tap only sends an input to the battle, so a
 * ball goes when BallTaken arrives, not when it is touched.
 */
#include "gamecore/audio.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/constants.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/battle/hud/hud_part.h"
#include "gamelogic/battle/stage/battle_stage.h"
#include "gamelogic/shared/panel.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

constexpr double kAbove = 50, kExitSeconds = 0.6;
constexpr std::string_view kSound = "audio/sound/rise_normal.mp3";

// The energy that rises from a dead unit. An enemy's ball waits for a touch unless auto play is on. The battle decides
// when it is collected and which formation god gets it.
class kxCombatEnergyBall : public Panel {
public:
    explicit kxCombatEnergyBall(const kxHero& fallen) : Panel("layout/battle/combat_energyball"), fallen(&fallen) {
        setAnchor({0.5, 0.5});
        setPosition(fallen.getFixPosition() + Point(0, kAbove));
        m_button.onTap([this] {
            g_CombatSystem->input(Input::Ball, this->fallen->cell);  // it may have made room for a unit pushed back
            gather();
        });
        m_button.setVisible(fallen.forceType == ForceType::Right);
        m_look.playAnimationOnce("enter", "loop");
        g_Audio.playSound(kSound);
    }

    void leave(FloatText& words) {
        // A tap has already gathered the ball. Without this check its sound would play a second
        // time here.
        if (!m_gathering) gather();
        m_look.setAnimation("exit", false);
        words.showAt(kEnergyText, position(), kBallEnergy);
        // The steps end by hiding the ball, not by removing it. Being invisible is the sign that
        // `update` waits for.
        play(*this, steps().wait(kExitSeconds).hide());
    }

    const kxHero* const fallen;

private:
    void gather() {
        m_gathering = true;
        m_button.setVisible(false);
        g_Audio.playSound(kSound);
    }

    Button& m_button = get<Button>("btnTouch");
    kxUIAnimation& m_look = get<kxUIAnimation>("look");
    bool m_gathering = false;
};

// All balls on the field.
class EnergyBalls : public HudPart {
public:
    explicit EnergyBalls(BattleStage& stage) : m_scene(stage.scene()) {}

    void refresh(const Battle&) override {
        // The exchange empties each list before its balls are removed, so neither list keeps a
        // ball of the last battle.
        for (auto* balls : {&m_waiting, &m_leaving})
            for (auto& ball : std::exchange(*balls, {})) ball->remove();
    }

    void moment(const Battle&, Moment what, const kxHero* hero) override {
        if (what == Moment::BallRose)
            m_scene.field().add(m_waiting.emplace_back(make<kxCombatEnergyBall>(*hero)), ZORDER_TOP);
        if (what != Moment::BallTaken) return;
        auto ball = std::ranges::find(m_waiting, hero, [](auto& one) { return one->fallen; });
        // No ball of this hero is waiting, for example because `refresh` has cleared the list.
        if (ball == m_waiting.end()) return;
        // The reference is copied into the second list before the first one drops it, so the ball
        // stays held through its exit.
        m_leaving.emplace_back(*ball)->leave(m_scene.words());
        m_waiting.erase(ball);
    }

    void update(const Battle&) override {
        // Looking at the front is enough: every exit takes the same time, so the ball that left
        // first is hidden first.
        while (!m_leaving.empty() && !m_leaving.front()->visible()) {
            m_leaving.front()->remove();
            m_leaving.erase(m_leaving.begin());
        }
    }

private:
    kxCombatScene& m_scene;
    std::vector<Ref<kxCombatEnergyBall>> m_waiting, m_leaving;  // oldest first
};

}  // namespace

std::unique_ptr<HudPart> energyBalls(BattleStage& stage) { return std::make_unique<EnergyBalls>(stage); }

}  // namespace kx
