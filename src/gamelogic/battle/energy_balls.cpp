// What rises from the fallen. The energy of enemies waits for the player's touch unless his heroes act by themselves;
// the rules count it, this shows it.
#include "gamecore/audio.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/constants.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/battle/hud.h"
#include "gamelogic/battle/stage/battle_stage.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

constexpr Time kRises = 40_f;
// kEnergy is only the number written beside a leaving ball; no energy is added to the battle here.
// kGoes is the wait between the start of the exit animation and the ball's removal, so a shorter
// value can cut that animation off.
constexpr double kAbove = 50, kEnergy = 10, kScale = 0.65, kGoes = 0.6;
constexpr std::string_view kLook = "effect/rig/battle_energy_babble/battle_energy_babble", kSound = "audio/sound/rise_normal.mp3";

// A tap sets only the flag and reports the input. The ball leaves later, when Balls::update() sees
// the flag, so a tap during the rise is kept rather than lost.
struct Ball : Button {
    Ball(Point at, ForceType side, Time born) : Button({110, 110}), side(side), born(born) {
        setAnchor({0.5, 0.5});
        setPosition(at);
        setZoomTarget(nullptr);
        look.setPosition({size().width / 2, size().height / 2});
        look.setScale(kScale);
        look.refreshBone(kLook);
        look.playAnimationOnce("enter", "loop");
        onTap([this] {
            tapped = true;
            g_CombatSystem->input(Input::Ball);
        });
    }
    kxUIAnimation& look = emplace<kxUIAnimation>();
    const ForceType side;
    const Time born;
    bool tapped = false;
};

class Balls : public HudPart {
public:
    explicit Balls(BattleStage& stage) : m_stage(stage) {}

    void refresh(const Battle&) override {
        // The list is emptied before the loop, and the balls vanish at once, without the exit
        // animation, text or sound that leave() gives.
        for (auto& ball : std::exchange(m_balls, {})) ball->remove();
    }
    void moment(const Battle& battle, Moment what, const kxHero* hero) override {
        if (what == Moment::BallRose && hero) {
            auto ball = make<Ball>(hero->getFixPosition() + Point(0, kAbove), hero->forceType, battle.now);
            m_stage.scene().field().add(ball, ZORDER_TOP);
            m_balls.push_back(ball);
            g_Audio.playSound(kSound);
        }
        if (what == Moment::BallsGathered)
            for (auto& ball : std::exchange(m_balls, {})) leave(*ball);
    }
    void update(const Battle& battle) override {
        // One tap gathers each ball that has finished rising, not just the touched one. A younger
        // ball stays; if it was the one tapped, its flag remains set and keeps gathering until its
        // own age reaches kRises.
        bool tapped = std::ranges::any_of(m_balls, [](auto& ball) { return ball->tapped; });
        std::erase_if(m_balls, [&](auto& ball) {
            if (battle.now - ball->born < kRises || !(tapped || battle.autoCombat || ball->side == ForceType::Left)) return false;
            leave(*ball);
            return true;
        });
    }

private:
    void leave(Ball& ball) {
        // Disabled first, so that the ball takes no second tap while its exit plays. The callers
        // drop it from m_balls, hence the delayed step carries its own Ref for the removal.
        ball.setEnabled(false);
        ball.look.setAnimation("exit", false);
        m_stage.scene().words().showAt(kEnergyText, ball.position(), kEnergy);
        g_Audio.playSound(kSound);
        play(ball, steps().wait(kGoes).call([ball = Ref<Node>(&ball)] { ball->remove(); }));
    }

    BattleStage& m_stage;
    std::vector<Ref<Ball>> m_balls;
};

}  // namespace

std::unique_ptr<HudPart> energyBalls(BattleStage& stage) { return std::make_unique<Balls>(stage); }

}  // namespace kx
