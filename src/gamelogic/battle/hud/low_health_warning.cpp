#include "gamecore/combat/battle.h"
#include "gamelogic/battle/hud/hud_part.h"
#include "gamelogic/shared/panel.h"

namespace kx {
namespace {

constexpr int kWarnsBelow = 30;  // percent of HP

// A red glow at the edges of the screen while all of the player's heroes are low on HP.
class LowHealthWarning : public HudPart {
public:
    explicit LowHealthWarning(Node& wnd) : m_light(get(wnd, "layerWarning")) { m_light.setCascadeAll(true); }

    void refresh(const Battle&) override {
        m_on = false;
        stopSteps(m_light);
        m_light.setVisible(false);
        m_light.setOpacity(0);
    }

    void update(const Battle& battle) override {
        auto low = [](const kxHero* hero) { return hero->getHpPercent() < kWarnsBelow; };
        bool on = battle.getCurrStateId() == Battle::State::Fight && std::ranges::all_of(battle.left.heros, low);
        if (std::exchange(m_on, on) == on) return;
        if (on) play(m_light, steps().show().forever(steps().fadeTo(255, 1.5).fadeTo(128, 1.5)));
        else play(m_light, steps().fadeTo(255, 1).fadeOut(1.5).hide());
    }

private:
    Node& m_light;
    bool m_on = false;
};

}  // namespace

std::unique_ptr<HudPart> lowHealthWarning(Node& wnd) { return std::make_unique<LowHealthWarning>(wnd); }

}  // namespace kx
