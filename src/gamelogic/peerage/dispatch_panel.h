#pragma once
#include "gamecore/player/peerage.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/panel.h"

namespace kx {

// One dispatch: before its start, while it runs, and when it has ended.
class kxPeerageTaskItem : public Panel {
public:
    kxPeerageTaskItem();
    void refresh(const PeerageDispatch&);

private:
    void update();
    void onRefresh();

    PeerageDispatch m_task;
};

// The day's dispatches in the rank window.
class kxPeerageTaskPanel {
public:
    explicit kxPeerageTaskPanel(Node& controls);
    kxPeerageTaskPanel(const kxPeerageTaskPanel&) = delete;
    void refresh(bool shortArea);  // The list is shorter while the promotion strip is shown above it.

private:
    void showCount();

    Node &m_head, &m_list;
    Grid<kxPeerageTaskItem> m_items;
    double m_strip;  // the height that the layout leaves above the head for the promotion strip
    bool m_short = true;
};

}  // namespace kx
