/*
 * Runs the changes to roles, shared records and the clock as transactions on one database.
 * `transact` brings the clock and the day up to date, runs the work, commits, and only then
 * releases the notices gathered meanwhile. Roles and other owners are loaded on first use and stay
 * in memory, while their ids follow from the counts in a directory record. Random draws come from
 * one seeded generator.
 */
#include "localserver/world/world.h"

#include "gamebase/text_util.h"
#include "localserver/world/bots.h"
#include "localserver/world/hooks.h"
#include "platform/stage.h"
#include "platform/sys/data_file.h"
#include "platform/text.h"

#include <algorithm>
#include <cmath>
#include <random>

namespace kx {
namespace {

constexpr int kTimeZone = 8;
// The day turns at 05:00 UTC+8, which is 21:00 UTC. Adding 3 hours moves that moment to a multiple
// of 24 hours.
constexpr int kDayOffset = (kTimeZone - 5) * kHour;
constexpr int kDaysSinceMonday = 3;  // the weekday of the epoch's first day

struct WorldCalendar : WorldClock {
    double ClockOffset = 0;  // of `advanceClock`
    int FirstDay = 0, Day = 0;
    std::vector<std::string> Features;  // those whose ON_NEW_WORLD has run
};
RECORD(WorldCalendar, ClockOffset, Latest, Clock, Doubted, Synchronized, FirstDay, Day, Features)

struct RoleDirectory {
    // A count is enough, because bot ids are consecutive from `kFirstBot`.
    std::int64_t Bots = 0;
    std::map<std::string, std::int64_t> Players;  // by account and server
};
RECORD(RoleDirectory, Bots, Players)

struct IdCounters {
    std::map<std::string, std::int64_t> Last;
};
RECORD(IdCounters, Last)

std::string loginKey(std::int64_t account, int server) { return str(account, '/', server); }

World* g_world = nullptr;

}  // namespace

World& world() { return g_world ? *g_world : throw std::logic_error("no local server is running"); }

struct World::Dice : std::mt19937_64 {};

// `Storage` is the first base, so the database is open before `Records` loads the world's own
// records from it.
World::World(std::string file, WorldOptions options)
    : Storage(std::move(file)), Records(*this, "world"), m_dice(new Dice{std::mt19937_64(options.seed)}),
      m_clockIsRight(std::move(options.clockIsRight)) {
    if (g_world) throw std::logic_error("one local server is running already");
    // Set before the first transaction, because the hooks and the roles call `world()`.
    g_world = this;
    try {
        transact([&] {
            // Day 0 marks a new world, for which `transact` skips the clock and the daily hooks.
            // `Day` starts as today, so the creation day does not count as a new one.
            if (!firstDay()) {
                record<WorldCalendar>().FirstDay = record<WorldCalendar>().Day = day();
                generateBots(options.bots);
            }
            // The names are stored, so a feature added later also begins once in an existing
            // world.
            for (const auto& [feature, begin] : NewWorldHook::all()) {
                auto& known = record<WorldCalendar>().Features;
                if (std::ranges::count(known, feature)) continue;
                known.emplace_back(feature);
                begin();
            }
        });
    } catch (...) {
        // The destructor does not run when the constructor throws, so the pointer is cleared here.
        g_world = nullptr;
        throw;
    }
}

// Has to stand where `Dice` is complete, since the `unique_ptr` deletes it.
World::~World() { g_world = nullptr; }

void World::transact(const std::function<void()>& work) {
    // A nested call just runs its work. Commit and rollback belong to the outermost call, so an
    // inner exception must reach it for the changes to be undone.
    if (std::exchange(m_inTransaction, true)) return work();
    try {
        if (firstDay()) {
            // The clock goes first, because `catchUp` derives the day from it.
            followClock();
            catchUp();
        }
        work();
        commit();
    } catch (...) {
        rollback();
        m_pending.clear();
        m_syncs.clear();
        m_inTransaction = false;
        throw;
    }
    // The requests gathered for a role become one notice. This must precede the move below, as
    // `notify` appends to `m_pending`.
    for (const auto& [role, requests] : std::exchange(m_syncs, {}))
        notify(role, MSG_ID::GS_Game_SyncMsg_Ntf, Reply().add("IdList", requests));
    std::ranges::move(std::exchange(m_pending, {}), std::back_inserter(m_committed));
    m_inTransaction = false;
}

void World::catchUp() {
    // The hooks run once with the number of days passed. The day is stored first, so a nested call
    // finds nothing left to do.
    int days = day() - read<WorldCalendar>().Day;
    if (days <= 0) return;
    record<WorldCalendar>().Day = day();
    WorldDayHook::run(days);
}

// ---- Owners of records ----

Role& World::loaded(std::int64_t id) { return m_roles.try_emplace(id, static_cast<Storage&>(*this), id).first->second; }

Role* World::findRole(std::int64_t id) {
    const auto& all = read<RoleDirectory>();
    // Decided from the directory alone, so an unknown id does not create an empty role. With 300
    // bots, 900001 to 900300 are known.
    bool known = (id >= kFirstBot && id < kFirstBot + all.Bots) ||
                 (id >= kFirstPlayer && id < kFirstPlayer + std::ssize(all.Players));
    return known ? &loaded(id) : nullptr;
}

Role& World::role(std::int64_t id) { return existing(findRole(id), EErrorCode::CacheNotExists); }

Role* World::findRole(std::int64_t account, int server) {
    const auto& players = read<RoleDirectory>().Players;
    auto found = players.find(loginKey(account, server));
    return found == players.end() ? nullptr : &loaded(found->second);
}

Role& World::newRole(std::int64_t id) {
    static const JsonDoc firstRecords = readJsonFile("localserver/new_role.json");
    Role& role = loaded(id);
    // The directory has just given out this id as unused. Records found under it mean that the two
    // disagree, and they must not be overwritten.
    if (role.has<RoleBaseInfo>()) throw StorageError(str("the list of roles is damaged: it lacks role ", id));
    role.assign(firstRecords.root());
    role.record<RoleBaseInfo>().RoleId = id;
    return role;
}

Role& World::createRole(std::int64_t account, int server) {
    auto& players = record<RoleDirectory>().Players;
    // Taken before the new entry is added: with 5 players, ids 1000000 to 1000004 are in use and
    // the next is 1000005.
    Role& role = newRole(kFirstPlayer + std::ssize(players));
    // A repeated account and server is noticed only after the role got its records. The exception
    // must end the transaction so that they are rolled back.
    require(players.emplace(loginKey(account, server), role.id()).second, EErrorCode::AlreadyExists);
    role.record<RoleBaseInfo>().ServerId = server;
    return role;
}

Role& World::createBot() { return newRole(kFirstBot + record<RoleDirectory>().Bots++); }

std::vector<Role*> World::roles() {
    const auto& directory = read<RoleDirectory>();
    std::vector<Role*> all;
    for (std::int64_t i = 0; i < directory.Bots; ++i) all.push_back(&loaded(kFirstBot + i));
    for (std::int64_t i = 0; i < std::ssize(directory.Players); ++i) all.push_back(&loaded(kFirstPlayer + i));
    return all;
}

Records& World::recordsOf(std::string_view kind, std::int64_t id) {
    std::string owner = str(kind, '/', id);
    // Loads the owner from the database on first use only. The map keeps its address stable, which
    // the storage's list of changed owners relies on.
    return m_owners.try_emplace(owner, static_cast<Storage&>(*this), owner).first->second;
}

std::int64_t World::nextId(const std::string& kind) { return ++record<IdCounters>().Last[kind]; }

// ---- The clock ----

double World::now() const { return stage().date() + read<WorldCalendar>().ClockOffset + m_clock.ahead(); }
GameEnv World::environment() const { return {.ServTime = now(), .TimeZone = kTimeZone}; }
// Day 0 is a Thursday: week 0, weekday 3 % 7 + 1 = 4. Day 4 gives 7 / 7 = 1 and 7 % 7 + 1 = 1, a
// Monday that opens week 1.
int World::week() const { return (day() + kDaysSinceMonday) / 7; }
int World::weekday() const { return (day() + kDaysSinceMonday) % 7 + 1; }
int World::firstDay() const { return read<WorldCalendar>().FirstDay; }
int World::dayOf(double time) { return static_cast<int>(std::floor((time + kDayOffset) / kDay)); }
double World::startOfDay(int day) { return static_cast<double>(day) * kDay - kDayOffset; }

void World::followClock() {
    const WorldCalendar& saved = read<WorldCalendar>();
    double ahead = m_clock.ahead();
    // Nothing has been followed yet since the start, so the stored clock is taken over. Its
    // `Latest` may lag, as smaller changes are not stored, and the start of the stored day keeps
    // it from falling back before a day whose hooks have run.
    if (!m_clock.Clock) {
        m_clock = saved;
        m_clock.Latest = std::max(saved.Latest, startOfDay(saved.Day));
    }
    m_clock = m_clock.followed(stage().date() + saved.ClockOffset, m_clockIsRight());
    // Differences below a minute are not stored, which spares most transactions a write.
    auto differs = [](double now, double then) { return std::abs(now - then) >= kMinute; };
    if (differs(m_clock.Latest, saved.Latest) || differs(m_clock.Clock, saved.Clock) ||
        m_clock.Doubted != saved.Doubted || m_clock.Synchronized != saved.Synchronized)
        static_cast<WorldClock&>(record<WorldCalendar>()) = m_clock;
    // Clients hear of the time again only when the correction has shifted by more than a second.
    if (std::abs(m_clock.ahead() - ahead) > 1) sendTime();
}

void World::advanceClock(double seconds) {
    // A negative advance counts as zero, so the clock cannot be turned back here.
    seconds = std::max(seconds, 0.0);
    transact([&] {
        // The offset and both clock values move by the same amount, because `followClock` feeds
        // the clock with the date plus this offset.
        record<WorldCalendar>().ClockOffset += seconds;
        m_clock.Latest += seconds;
        m_clock.Clock += seconds;
        static_cast<WorldClock&>(record<WorldCalendar>()) = m_clock;
        sendTime();
        // `transact` checked the day before the advance, so it is checked again. Three days
        // forward run the hooks once, with 3.
        catchUp();
    });
}

void World::sendTime() { notify(kEverybody, MSG_ID::HB_HeartBeat_Ack, Reply().add("GameEnv", environment())); }

// ---- Random numbers ----

int World::random(int low, int high) { return std::uniform_int_distribution(low, std::max(low, high))(*m_dice); }
// The draw lies in [0, 1), so 0 or less never succeeds and 1 or more always does.
bool World::chance(double probability) { return std::uniform_real_distribution()(*m_dice) < probability; }

std::size_t World::weighted(const std::vector<double>& weights) {
    // The distribution needs a positive sum, so an empty list or one of zeros is refused. Weights
    // 1, 0, 3 give index 0 a quarter of the draws and index 2 the rest.
    require(std::ranges::any_of(weights, [](double weight) { return weight > 0; }), EErrorCode::ConfigAbnormal);
    return std::discrete_distribution<std::size_t>(weights.begin(), weights.end())(*m_dice);
}

// ---- Notices ----

void World::notify(std::int64_t role, MSG_ID id, const Reply& fields) {
    m_pending.push_back({role, id, fields.json()});
}

void World::sync(std::int64_t role, MSG_ID request) {
    // Repeated requests collapse into one, in the order in which they were first made.
    if (!std::ranges::count(m_syncs[role], request)) m_syncs[role].push_back(request);
}

void World::announce(std::string label, std::vector<std::string> params) {
    kxUtil::ServerText line{std::move(label), std::move(params)};
    notify(kEverybody, MSG_ID::CS_Chat_Scroll_Ntf, Reply().add("SenderId", 0).add("Content", line));
}

}  // namespace kx
