#include "gamecore/player/game_data.h"

#include "gamecore/game_part.h"
#include "platform/unique.h"

#include <boost/core/demangle.hpp>

namespace kx {

namespace {

int g_holding = 0;  // RecordChanges that exist

// The next login may be another player's.
const GamePart kForget({.name = "g_GameData", .during = GameState_Login, .start = [] { resetGameData(); }});

std::map<std::string_view, detail::GameDataSlot>& slots() {  // Constructed on first use: records register at start-up.
    static std::map<std::string_view, detail::GameDataSlot> all;
    return all;
}

// A handler may replace further records; theirs follow in the next round.
void announce() {
    for (std::set<GameEvent> events;; events.clear()) {
        for (auto& [name, slot] : slots())
            if (std::exchange(slot.changed, false) && slot.event) events.insert(*slot.event);
        if (events.empty()) return;
        for (GameEvent event : events) sendEvent(event);
    }
}

}  // namespace

detail::GameDataSlot& detail::gameDataSlot(std::string_view name) { return slots()[name]; }

bool claimRecordName(std::string_view name, const std::type_info& type, std::optional<GameEvent> event, bool lasts) {
    claimName("record", name, boost::core::demangle(type.name()));
    detail::gameDataSlot(name).event = event;
    detail::gameDataSlot(name).lasts = lasts;
    return true;
}

void detail::markChanged(GameDataSlot& slot) {
    RecordChanges now;
    slot.changed = true;
}

void updateGameData(const JsonDoc& keeper, JsonView snapshot) {
    RecordChanges together;
    for (auto& [name, slot] : slots())
        if (!slot.lasts) slot = {.event = slot.event, .changed = slot.changed || slot.record || slot.source};
    for (std::size_t i = 0; i < snapshot.size(); ++i) {
        auto slot = slots().find(snapshot.name(i));
        if (slot == slots().end()) continue;  // no part of the game reads it
        slot->second.keeper = keeper;
        slot->second.source = snapshot.at(i);
        slot->second.record = nullptr;
        slot->second.changed = true;
    }
}

void resetGameData(const JsonDoc& keeper, JsonView snapshot) {
    RecordChanges together;
    for (auto& [name, slot] : slots()) slot = {.event = slot.event, .lasts = slot.lasts};
    updateGameData(keeper, snapshot);
    for (auto& [name, slot] : slots()) slot.changed = false;
}

RecordChanges::RecordChanges() { ++g_holding; }
RecordChanges::~RecordChanges() {
    if (g_holding == 1) announce();  // Changes that the handlers make belong to the same round.
    --g_holding;
}

}  // namespace kx
