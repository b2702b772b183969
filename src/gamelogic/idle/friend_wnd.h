#pragma once
#include "gamecore/player/idle.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/person_row.h"

namespace kx {

// A row with another player and that player's progress. A tap opens the player's card.
struct kxIdleFriendItem : PersonRow {
    kxIdleFriendItem() : PersonRow("layout/idle/tb_idlefriend") { opensCard(); }
    void refresh(const IdlePlayerEntry&);
};

// Lists players in the control "layerContent" of a layout, or shows its control "empty" when there are none.
class IdlePlayerList {
public:
    explicit IdlePlayerList(Panel& host) : m_rows(host.get("layerContent"), {.empty = &host.get("empty")}) {}
    void fill(const std::vector<IdlePlayerEntry>&);

private:
    Grid<kxIdleFriendItem> m_rows;
};

}  // namespace kx
