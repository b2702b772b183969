#pragma once
#include "gamecore/award.h"
#include "gamecore/player/visit.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/answer.h"

namespace kx {

// The wheel of one city. A spin brings an award and a little story, or one of the city's three opponents.
class kxVisitStoryWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/visit/visit_story",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndVisitStoryWnd"};
    kxVisitStoryWnd();
    void refresh();
    void follow();  // redraws what the server has told about the city, unless the wheel turns
    void toTurnOne(const Answer& spin);
    void onClose() override;  // back to the cities
    void startAnew() override;

private:
    void refreshSlots();
    void refreshChange();
    void refreshOpponents();
    void refreshVisitCount();
    void tell(const std::string& title, const std::string& text);
    void showSpin(int slot, const std::vector<Award>&);
    void playEffect();

    void onStart();
    void spin();
    void onAdd();
    void onTrigger(std::size_t opponent);

    Held m_spin;         // the spin's answer, held until the wheel stops
    VisitDetail m_city;  // as drawn
    std::vector<Node*> m_slots = getAll("slot"), m_opponents = getAll("npc");
    Node& m_wheel = get("layerWheel");
    int m_lastSlot = 1;
    bool m_turning = false;
    bool m_warnsWhenExplored = true;
};

}  // namespace kx
