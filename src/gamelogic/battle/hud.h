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
    virtual void refresh(const Battle&) {}                              // another battle
    virtual void moment(const Battle&, Moment, const kxHero*) {}
    virtual void update(const Battle&) {}                               // each frame
};

// Each finds its controls in the layout of the battle window.
std::unique_ptr<HudPart> bothSides(Node& wnd);                          // players, health, bosses, rounds
std::unique_ptr<HudPart> heroCards(Node& wnd);
std::unique_ptr<HudPart> battleControls(Node& wnd);                     // speed, auto, skip, pause
std::unique_ptr<HudPart> formationGod(Node& wnd);
std::unique_ptr<HudPart> focusControl(Node& wnd);
std::unique_ptr<HudPart> bossBoxes(Node& wnd);                          // of bosses that outlive every fight
std::unique_ptr<HudPart> tapRing(Node& wnd, BattleStage&);
std::unique_ptr<HudPart> energyBalls(BattleStage&);

}  // namespace kx
