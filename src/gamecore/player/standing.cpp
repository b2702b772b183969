/*
 * Judges which functions are open to a player and which things he can use now. Function locks
 * depend on his level or his story progress. Things are held against the rows of kUses, which tie
 * a range of ids to a function, a live event or both; event rows are then looked up in the
 * player's event records.
 */
#include "gamecore/player/standing.h"

#include "gamecore/player/game_data.h"
#include "gamecore/player/operate_plans.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/player/story.h"
#include "gamecore/review_flags.h"
#include "gamecore/tables/function_unlock.h"
#include "gamecore/tables/table.h"

namespace kx {
namespace {

// What some things are good for. Those without a row serve everybody.
struct Use {
    EResourceType type{};
    int first = 0, last = 0;  // their ids
    EFuncType function{};     // in which they are used; 0: always open
    std::string event;        // the kind of live event that takes them
    bool awakening = false;   // of heroes
};
RECORD(Use, type, first, last, function, event, awakening)
Table<Use> kUses{{.file = "config/resource/useCsv", .key = position()}};

// The fallback for plans without a VIP limit. For LimitVipHero the compiler prefers the exact
// overload below.
int leastVip(const auto&) { return 0; }
int leastVip(const LimitVipHero& plan) { return plan.BaseData.LimitVip; }

bool takesPart(const Standing& player, const std::string& event) {
    bool takes = false;
    if (!player.events) return takes;
    // The event's name picks the field: "X" stands for the list XList. One plan that runs now and
    // admits the player's VIP level is enough; a name without such a field gives false.
    forEachField(player.events, [&](std::string_view listName, auto list) {
        if (listName != event + "List") return;
        for (const auto& plan : player.events->*list)
            takes |= plan.BaseInfo.runsAt(player.now) && player.vip >= leastVip(plan);
    });
    return takes;
}

}  // namespace

bool Standing::isOpen(EFuncType function) const {
    const FunctionUnlock* row = kxFunctionUnlockTable.getRecord(function);
    if (!row) return true;
    switch (row->unlockType) {
        case EUnlockType::RoleLevel: return level >= row->unlockVal;
        // While the story is unknown, a function that depends on it stays closed.
        case EUnlockType::MainLevel: return story && isPassed(*story, row->unlockVal);
    }
    return true;
}

bool Standing::canUse(const Award& thing) const {
    return std::ranges::all_of(kUses, [&](const Use& use) {
        // A row that does not cover the thing has no say. With ids 10 to 20, thing 21 passes, and
        // a thing covered by several rows must satisfy them all.
        if (use.type != thing.Type || thing.Id < use.first || thing.Id > use.last) return true;
        return isOpen(use.function) && (use.event.empty() || takesPart(*this, use.event)) &&
               !(use.awakening && g_TESTCheck);
    });
}

bool Standing::canUse(std::span<const Award> pack) const {
    // any_of is false for an empty pack, so that case is let through first.
    return pack.empty() || std::ranges::any_of(pack, [this](const Award& thing) { return canUse(thing); });
}

Standing ownStanding() {
    return {.level = g_Self.getLevel(),
            .vip = g_Self.getVipLevel(),
            .story = gameData<ForceInfo>().get(),
            .events = gameData<OperateInfo>().get(),
            .now = kTimeHandler.getServerTime()};
}

}  // namespace kx
