/*
 * Adds to a role's records what depends on the world: its presence, its notices and the work due
 * when time passes. `catchUp` compares the server-only calendar with the world's day and week and
 * runs the hooks that are due. Notices are handed to the world, which holds them until the commit.
 */
#include "localserver/world/role.h"

#include "localserver/world/deeds.h"
#include "localserver/world/hooks.h"
#include "localserver/world/world.h"
#include "platform/text.h"

#include <algorithm>
#include <cmath>

namespace kx {
namespace {

struct RoleCalendar {
    static constexpr bool kServerOnly = true;
    int FirstDay = 0, Day = 0, Week = 0;  // Day and Week: when EACH_DAY and EACH_WEEK last ran
    double SeenTm = 0;
    std::vector<std::string> Features;  // those whose ON_NEW_ROLE has run
};
RECORD(RoleCalendar, FirstDay, Day, Week, SeenTm, Features)

}  // namespace

Role::Role(Storage& storage, std::int64_t id) : Records(storage, str("role/", id)), m_id(id) {}

bool Role::isBot() const { return m_id < World::kFirstPlayer; }
bool Role::isOnline() const { return world().isOnline(m_id); }
int Role::firstDay() const { return isBot() ? world().firstDay() : read<RoleCalendar>().FirstDay; }

RoleStateInfo Role::state() const {
    // The id picks the entry, and 0 means online. Bot 900001 leaves the remainder 1 and was seen 2
    // hours ago; bot 900002 leaves 2 and appears online.
    constexpr int kHoursAway[] = {0, 2, 0, 7, 30, 1, 0, 76};
    double away =
        isBot() ? kHour * kHoursAway[m_id % std::size(kHoursAway)] : world().now() - read<RoleCalendar>().SeenTm;
    bool online = isBot() ? away == 0 : isOnline();
    return {online ? ERoleState::Online : ERoleState(), std::floor(world().now() - away)};
}

void Role::did(Deed deed, std::int64_t amount, int detail) {
    // Bots and amounts of zero or less never reach the hooks.
    if (!isBot() && amount > 0) DeedHook::run(*this, deed, amount, detail);
}

void Role::notify(MSG_ID id, const Reply& fields) { world().notify(m_id, id, fields); }
void Role::sync(MSG_ID request) { world().sync(m_id, request); }

bool Role::catchUp() {
    if (isBot()) return false;
    constexpr double kSeenEvery = 60;  // seconds; most requests then need not store the time
    if (world().now() - read<RoleCalendar>().SeenTm > kSeenEvery) record<RoleCalendar>().SeenTm = world().now();
    // Refers to the same object that `record` returns, so the changes below show through it.
    const RoleCalendar& known = read<RoleCalendar>();
    if (!known.FirstDay) record<RoleCalendar>().FirstDay = world().day();

    for (const auto& [feature, begin] : NewRoleHook::all()) {
        if (std::ranges::count(known.Features, feature)) continue;
        // Noted before `begin` runs, so a nested `catchUp` does not start the feature again.
        record<RoleCalendar>().Features.emplace_back(feature);
        begin(*this);
    }
    // A day that is equal or earlier runs nothing, so a clock set back cannot repeat the daily
    // hooks.
    if (known.Day >= world().day()) return false;

    auto& calendar = record<RoleCalendar>();
    // The hooks run once for the whole gap: from day 100 to day 103 they get 3. A new role has
    // `Day` 0 and so passes the full day number. `Day` is replaced before the hooks run, which
    // makes a nested `catchUp` return false.
    int days = world().day() - std::exchange(calendar.Day, world().day());
    record<RoleCommonInfo>().NextRefresh = World::startOfDay(calendar.Day + 1);
    // The weekly hooks come before the daily ones, and also run once however many weeks have
    // passed.
    if (std::exchange(calendar.Week, world().week()) != world().week()) NewWeekHook::run(*this);
    NewDayHook::run(*this, days);
    did(Deed::LoginDay);
    return true;
}

}  // namespace kx
