#pragma once
#include "gamelogic/battle/fight_routing.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// What victory and defeat share: they come over the battle screen part by part, and the battle ends when they close.
class kxBalanceResultWnd : public kxBaseWnd {
protected:
    struct Arrival {
        std::string_view effect;  // behind the panel
        double after, fadesFor;   // the panel
    };
    explicit kxBalanceResultWnd(Arrival arrival) : m_arrival(arrival) {}

    // A refresh begins with the first and ends with the second, whose visible parts show one after the other.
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
