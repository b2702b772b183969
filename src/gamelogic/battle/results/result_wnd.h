#pragma once
#include "gamelogic/battle/fight_routing.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// The base of the victory and defeat windows. They appear over the battle screen part by part, and closing them ends
// the battle.
class kxBalanceResultWnd : public kxBaseWnd {
public:
    void readyGotoLink();  // Leaves the fight and its mode, before a link leads elsewhere.

protected:
    struct Arrival {
        std::string_view effect;  // behind the panel
        double after, fadesFor;   // seconds: the panel's delay and its fade-in
    };
    explicit kxBalanceResultWnd(Arrival arrival) : m_arrival(arrival) {}

    // A refresh begins with endArrival and ends with arrive, which reveals the visible parts one after the other.
    void endArrival();
    void arrive(std::vector<Node*> parts);
    static const FightRoutingSpec& routing();  // of the fight that has just ended

private:
    void onShow() override;
    void onHide() override;

    Arrival m_arrival;
    std::vector<Node*> m_arriving;
};

}  // namespace kx
