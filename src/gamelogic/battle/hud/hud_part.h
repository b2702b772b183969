#pragma once
#include "gamecore/combat/stage.h"
#include "platform/node.h"

#include <memory>

namespace kx {

class BattleStage;
class Battle;

// A piece of the battle's controls. It reads the battle in every frame and changes its nodes only where something is
// new. What the player does becomes an input of the battle.
struct HudPart {
    virtual ~HudPart() = default;
    virtual void refresh(const Battle&) {}  // another battle
    virtual void comeIn() {}                // the controls do, at its start and after a talk
    virtual void moment(const Battle&, Moment, const kxHero*) {}
    virtual void update(const Battle&) {}  // each frame
};

// Each finds its controls in the layout of the battle window. The parts that the tutorial works have headers of
// their own.
std::unique_ptr<HudPart> roundPlate(Node& wnd);  // round, wave, goal and countdown
std::unique_ptr<HudPart> recordBar(Node& wnd);
std::unique_ptr<HudPart> bossHud(Node& wnd);
std::unique_ptr<HudPart> bossBoxes(Node& wnd);
std::unique_ptr<HudPart> focusControl(Node& wnd);
std::unique_ptr<HudPart> lowHealthWarning(Node& wnd);
std::unique_ptr<HudPart> banners(Node& wnd);
std::unique_ptr<HudPart> tapRing(Node& wnd, BattleStage&);
std::unique_ptr<HudPart> energyBalls(BattleStage&);

}  // namespace kx
