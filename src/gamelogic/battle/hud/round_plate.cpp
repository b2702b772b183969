/*
 * Shows the round, wave, goal and remaining time of a battle. `refresh` sets what holds for the
 * whole battle and then calls `newRound`, which a Round moment calls again. The countdown is
 * checked every frame, but its text is rebuilt only when the rounded second changes.
 */
#include "gamelogic/battle/hud/round_plate.h"

#include "gamebase/text_util.h"
#include "gamecore/combat/battle.h"
#include "gamelogic/battle/hud/hud_part.h"
#include "gamelogic/shared/window.h"
#include "platform/draw/label.h"

#include <cmath>

namespace kx {
namespace {

constexpr double kBelowPlayers = 90;  // PvP fights show both players above the goal

// For these trials the plate shows the accumulated round and leaves out the wave label.
bool countsAllWaves(const Battle& battle) {
    return battle.setup.trial == ETrialType::RoundKill || battle.setup.trial == ETrialType::RoundLive;
}

std::string goal(const Battle& battle) {
    using enum ETrialType;
    ETrialType trial = battle.setup.trial;
    if (trial == ETrialType{} || trial == NarrowMeet) return "击杀所有敌人";
    // With a `maxRound` of 20 the text starts with 20. Trials that match none of the cases here
    // get an empty goal.
    if (trial == RoundKill || trial == GoldFarming) return str(battle.round.maxRound, "回合内击杀全部敌人");
    if (trial == RoundLive) return str(battle.round.maxRound, "回合内坚守存活");
    return trial == ImageFight ? "击杀所有镜像敌人" : "";
}

// Shows the round, the wave, the goal and the time left.
class RoundPlate : public HudPart {
public:
    explicit RoundPlate(Node& wnd) : m_plate(get(wnd, "layerUIRound")), m_target(get(wnd, "layerTarget")) {}

    void refresh(const Battle& battle) override {
        m_plate.setVisible(!battle.script);
        m_target.setVisible(!battle.script);
        m_countdown.setVisible(!g_GuideWatch.isGuiding());
        // Starts from the remembered place each time, so the shift does not add up over several
        // PvP battles.
        m_goal.setPosition(m_goalPlace - Point(0, battle.mode.pvp ? kBelowPlayers : 0));
        get<Label>(m_target, "lbTarget").setText(goal(battle));
        newRound(battle);
    }

    void moment(const Battle& battle, Moment what, const kxHero*) override {
        if (what == Moment::Round) newRound(battle);
    }

    void update(const Battle& battle) override {
        long seconds = std::lround(battle.round.countDown);
        if (std::exchange(m_seconds, seconds) != seconds) m_countdown.setText(timeLeft(battle));
    }

private:
    void newRound(const Battle& battle) {
        const kxCombatRound& round = battle.round;
        int number = countsAllWaves(battle) ? round.accumRound : round.curRound;
        // Keeps the number between 1 and the maximum: round 0 of 10 shows as 1/10, and round 12 as
        // 10/10.
        number = std::max(1, std::min(number, round.maxRound));
        get<Label>(m_plate, "lbRound").setText(str(number, '/', round.maxRound));

        auto& wave = get<Label>(m_plate, "lbRoundSection");
        wave.setText(str("第", battle.right.curSection, '/', battle.right.maxSection(), "波"));
        wave.setVisible(battle.right.maxSection() > 1 && !countsAllWaves(battle));
        // Arranged last, once the texts and the visibility of the wave label are settled.
        arrange(get(m_plate, "round"));
        arrange(get(m_plate, "roundAndWave"));
    }

    Node &m_plate, &m_target, &m_goal = get(m_target, "nodeTarget");
    // Read while the window is being built, before `refresh` can move the node. It must stay
    // declared after `m_goal`, which it reads.
    const Point m_goalPlace = m_goal.position();
    Label& m_countdown = get<Label>(m_target, "lbCountdown");
    long m_seconds = -1;
};

}  // namespace

// A countdown that has run below zero is shown as zero.
std::string timeLeft(const Battle& battle) { return kxUtil::SprintfMMSS(std::max(battle.round.countDown, 0.0)); }

std::unique_ptr<HudPart> roundPlate(Node& wnd) { return std::make_unique<RoundPlate>(wnd); }

}  // namespace kx
