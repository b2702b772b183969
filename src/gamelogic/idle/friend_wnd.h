#pragma once
#include "gamecore/player/idle.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/person_row.h"

namespace kx {

// Another player and how far he has come. A tap opens his card.
struct kxIdleFriendItem : PersonRow {
    kxIdleFriendItem() : PersonRow("layout/idle/tb_idlefriend") { opensCard(); }
    void refresh(const IdlePlayerEntry&);
};

// Such rows in "layerContent" of a layout, or its "empty" when there are none.
class IdlePlayerList {
public:
    explicit IdlePlayerList(Panel& host) : m_rows(host.get("layerContent"), {.empty = &host.get("empty")}) {}
    void fill(const std::vector<IdlePlayerEntry>&);

private:
    Grid<kxIdleFriendItem> m_rows;
};

}  // namespace kx
