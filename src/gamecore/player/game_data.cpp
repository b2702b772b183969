#include "gamecore/player/game_data.h"

namespace kx {

namespace {
JsonDoc g_keeper;
JsonView g_snapshot;

std::map<std::string_view, detail::GameDataSlot>& slots() {
    static std::map<std::string_view, detail::GameDataSlot> all;
    return all;
}
}  // namespace

detail::GameDataSlot& detail::gameDataSlot(std::string_view name) { return slots()[name]; }
JsonView detail::gameDataField(std::string_view name) { return g_snapshot[name]; }

void resetGameData(JsonDoc keeper, JsonView snapshot) {
    g_keeper = std::move(keeper);
    g_snapshot = snapshot;
    for (auto& [name, slot] : slots()) slot = {};
}

}  // namespace kx
