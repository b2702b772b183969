#pragma once
#include "gamecore/award.h"
#include "gamecore/player/game_data.h"
#include "platform/unique.h"

// Hooks let a feature react to events of the world from its own file:
//
//     EACH_DAY(arena) { role.record<ArenaInfo>().CombatCount = 0; }
//
// The functions of one hook run inside the running transaction. None relies on another: where the order matters, one
// function calls the steps.
namespace kx {

class Holdings;
class Role;
enum class Deed;

template<class Name, class... Args> class Hook {
public:
    using Function = void (*)(Args...);
    Hook(std::string_view feature, Function function, std::source_location place = std::source_location::current()) {
        claimName(recordName<Name>(), feature, place);
        all().emplace(feature, function);
    }
    static void run(Args... args) {
        for (const auto& [feature, function] : all()) function(args...);
    }
    static std::map<std::string_view, Function>& all() {
        static std::map<std::string_view, Function> functions;
        return functions;
    }
};

#define KX_HOOK(Type, feature, ...)                                              \
    static void Type##_##feature(__VA_ARGS__);                                   \
    static const ::kx::Type hook_##Type##_##feature(#feature, Type##_##feature); \
    static void Type##_##feature(__VA_ARGS__)

// Creates the feature's initial records. Runs once for each player's role, even one that is older than the feature.
using NewRoleHook = Hook<struct NewRole, Role&>;
#define ON_NEW_ROLE(feature) KX_HOOK(NewRoleHook, feature, Role& role)

// Runs once for each bot, after its level, story progress, team and equipment are set.
using NewBotHook = Hook<struct NewBot, Role&>;
#define ON_NEW_BOT(feature) KX_HOOK(NewBotHook, feature, Role& role)

// Runs once for the world, after its bots are created.
using NewWorldHook = Hook<struct NewWorld>;
#define ON_NEW_WORLD(feature) KX_HOOK(NewWorldHook, feature, )

// These run before a player's first request of a day or week, including the first request ever. They run only once,
// however many days were missed; `days` is the number of days since the last call.
using NewDayHook = Hook<struct NewDay, Role&, int>;
#define EACH_DAY(feature) KX_HOOK(NewDayHook, feature, Role& role, [[maybe_unused]] int days)
using NewWeekHook = Hook<struct NewWeek, Role&>;
#define EACH_WEEK(feature) KX_HOOK(NewWeekHook, feature, Role& role)

// Runs when the world's day changes, before EACH_DAY of any role. `days` is the number of days since the last call.
using WorldDayHook = Hook<struct WorldDay, int>;
#define EACH_WORLD_DAY(feature) KX_HOOK(WorldDayHook, feature, [[maybe_unused]] int days)

// Runs about once a second for each online player, for things that happen without a request.
using SecondHook = Hook<struct NewSecond, Role&>;
#define EACH_SECOND(feature) KX_HOOK(SecondHook, feature, [[maybe_unused]] Role& role)

// Runs before the snapshot is sent, to update records that depend on the time or on other records.
using SnapshotHook = Hook<struct BeforeSnapshot, Role&>;
#define BEFORE_SNAPSHOT(feature) KX_HOOK(SnapshotHook, feature, Role& role)

// Runs when a role does something that tasks, passes, events or leaderboards may count; see deeds.h.
using DeedHook = Hook<struct DeedDone, Role&, Deed, std::int64_t, int>;
#define ON_DEED(feature)                                                                                     \
    KX_HOOK(DeedHook, feature, [[maybe_unused]] Role& role, Deed deed, [[maybe_unused]] std::int64_t amount, \
            [[maybe_unused]] int detail)

// Runs after a role is given an award, for awards that have a further effect, such as experience.
using GiveHook = Hook<struct AwardGiven, Role&, Holdings&, const Award&>;
#define ON_GIVE(feature) KX_HOOK(GiveHook, feature, Role& role, Holdings& holdings, const Award& award)

}  // namespace kx
