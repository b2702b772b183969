/*
 * Shows the tower twice, before a guard and before a chest, with a crowd of other players in it.
 */
#include "../gallery.h"
#include "../story/story_state.h"
#include "gamecore/player/pata.h"
#include "gamelogic/pata/openers.h"

namespace kx {
namespace {

void showTower(PataInfo info, NpcInfo guard) {
    story::have(info);
    story::have(std::move(guard));
    PataPlayerList players;
    // Ids are distinct, while the second value runs over even numbers from 0 to 98, so six players
    // share each.
    for (int i = 0; i < 300; ++i) players.push_back({{.RoleId = 900'001 + i, .HeadId = 2001 + i % 19}, i % 50 * 2});
    story::have(std::move(players));
    showPataWnd();
    g_WsMsgHandler.start();
}

const Exhibit kExhibits[] = {
    {"pata", [] { showTower({12, ECommonState::NO, 5, 2, 0, 65, 650, 650}, {1011, "张辽", 86420}); }},
    {"pata_chest", [] { showTower({4, ECommonState::NO, 5, 4, 0, 25, 250, 0}, {0, "过关宝箱"}); }},
};

}  // namespace
}  // namespace kx
