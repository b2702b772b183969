#pragma once
#include "gamecore/award.h"
#include "gamecore/player/game_data.h"
#include "platform/unique.h"

// How a feature takes part in the world's life from its own file:
//
//     EACH_DAY(arena) { role.record<ArenaInfo>().CombatCount = 0; }
//
// The functions of one hook run in the order of their names, inside the running transaction.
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

// Makes the feature's first records, once for each player's role, also for a role that is older than the feature.
using NewRoleHook = Hook<struct NewRole, Role&>;
#define ON_NEW_ROLE(feature) KX_HOOK(NewRoleHook, feature, Role& role)

// Once for each generated player, who has his level, story progress, team and equipment by then.
using NewBotHook = Hook<struct NewBot, Role&>;
#define ON_NEW_BOT(feature) KX_HOOK(NewBotHook, feature, Role& role)

// Once for the world, after its generated players are made.
using NewWorldHook = Hook<struct NewWorld>;
#define ON_NEW_WORLD(feature) KX_HOOK(NewWorldHook, feature, )

// Before a player's first request of a day or week, his very first included. Once, however long he was away.
using NewDayHook = Hook<struct NewDay, Role&>;
#define EACH_DAY(feature) KX_HOOK(NewDayHook, feature, Role& role)
using NewWeekHook = Hook<struct NewWeek, Role&>;
#define EACH_WEEK(feature) KX_HOOK(NewWeekHook, feature, Role& role)

// When the day has turned for the world, before any role's renewal. `days` have passed since the last call.
using WorldDayHook = Hook<struct WorldDay, int>;
#define EACH_WORLD_DAY(feature) KX_HOOK(WorldDayHook, feature, [[maybe_unused]] int days)

// About once a second for each player who is online: what happens without a request.
using SecondHook = Hook<struct NewSecond, Role&>;
#define EACH_SECOND(feature) KX_HOOK(SecondHook, feature, [[maybe_unused]] Role& role)

// Brings records up to date that follow from the time or from other records.
using SnapshotHook = Hook<struct BeforeSnapshot, Role&>;
#define BEFORE_SNAPSHOT(feature) KX_HOOK(SnapshotHook, feature, Role& role)

// A role has done something that tasks, passes, events or leaderboards may count; see deeds.h.
using DeedHook = Hook<struct DeedDone, Role&, Deed, std::int64_t, int>;
#define ON_DEED(feature) \
    KX_HOOK(DeedHook, feature, Role& role, Deed deed, [[maybe_unused]] std::int64_t amount, [[maybe_unused]] int detail)

// A role has been given an award that does more than lie in his bag, such as experience.
using GiveHook = Hook<struct AwardGiven, Role&, Holdings&, const Award&>;
#define ON_GIVE(feature) KX_HOOK(GiveHook, feature, Role& role, Holdings& holdings, const Award& award)

}  // namespace kx
