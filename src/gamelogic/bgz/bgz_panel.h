#pragma once
#include "gamecore/player/bgz.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/bgz/paths.h"
#include "platform/ui/button.h"

#include <map>

namespace kx {

class kxBgzItem;

// The map of a floor: its leaves and lotuses, the guards of the current stage, and the box behind them.
class kxBgzPanel {
public:
    explicit kxBgzPanel(Node& mapLayer);
    void refresh(const BgzInfo&);

    void pan(int stage);  // from the floor's far end to this stage
    // Steps for `playScene` that scroll to the next stage and show its guards one by one.
    Steps advance(const BgzInfo&);
    void flash(int stage, int road);

    std::function<void(int road)> onRoad;
    std::function<void()> onBox;

private:
    Point viewOf(int stage) const;
    void refreshCells(const BgzInfo&);

    Node &m_layer, &m_earth, &m_arrow;
    Point m_rest = m_layer.position();
    Button& m_box;
    std::vector<Node*> m_guards;  // by road, from 1
    std::map<bgz::Cell, kxBgzItem*> m_cells;
};

void showClueDigits(Node& wnd, const BgzInfo&, bool greyPassed);  // on "digit1" to "digit8"

}  // namespace kx
