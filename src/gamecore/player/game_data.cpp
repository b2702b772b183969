#include "gamecore/player/game_data.h"

#include "gamecore/game_part.h"
#include "platform/unique.h"

#include <boost/core/demangle.hpp>

namespace kx {

namespace {
JsonDoc g_keeper;
JsonView g_snapshot;

// The next login may be another player's.
const GamePart kForget({.name = "g_GameData", .during = GameState_Login, .start = [] { resetGameData(); }});

std::map<std::string_view, detail::GameDataSlot>& slots() {
    static std::map<std::string_view, detail::GameDataSlot> all;
    return all;
}
}  // namespace

void claimRecordName(std::string_view name, const std::type_info& type) {
    claimName("record", name, boost::core::demangle(type.name()));
}

detail::GameDataSlot& detail::gameDataSlot(std::string_view name) { return slots()[name]; }
JsonView detail::gameDataField(std::string_view name) { return g_snapshot[name]; }

void resetGameData(JsonDoc keeper, JsonView snapshot) {
    g_keeper = std::move(keeper);
    g_snapshot = snapshot;
    for (auto& [name, slot] : slots()) slot = {};
}

}  // namespace kx
