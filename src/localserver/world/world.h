#pragma once
#include "gamebase/time_units.h"
#include "localserver/world/clock.h"
#include "localserver/world/role.h"

#include <functional>

namespace kx {

struct WorldOptions {
    std::uint64_t seed = 1;                                    // of all random draws
    int bots = 300;                                            // generated players of a new world
    std::function<bool()> clockIsRight = [] { return true; };  // of the system, and certainly so
};

// All state of the local servers: the roles, the shared records, the clock and the random generator. The servers of the
// login screen's list share it. Only one exists at a time, and `world()` returns it.
class World : private Storage, public Records {
public:
    static constexpr std::int64_t kFirstBot = 900'001, kFirstPlayer = 1'000'000;

    World(std::string file, WorldOptions);
    ~World();

    // Runs `work` as a transaction: all its changes are stored, or none if it or the commit throws. The hooks of a new
    // day run first. A nested call becomes part of the outer transaction.
    void transact(const std::function<void()>& work);

    // ---- Owners of records ----
    Role* findRole(std::int64_t id);
    Role& role(std::int64_t id);  // refuses an unknown one
    Role* findRole(std::int64_t account, int server);
    Role& createRole(std::int64_t account, int server);  // with the records of new_role.json
    Role& createBot();
    std::vector<Role*> roles();                                  // bots first
    Records& recordsOf(std::string_view kind, std::int64_t id);  // ("legion", 12)
    std::int64_t nextId(const std::string& kind);                // from 1, never the same twice

    // ---- The clock. The day turns at 05:00 UTC+8, the week on Monday. ----
    double now() const;
    GameEnv environment() const;
    int day() const { return dayOf(now()); }
    int week() const;
    int weekday() const;   // Monday is 1, Sunday 7
    int firstDay() const;  // the day on which the world was created
    static int dayOf(double time);
    static double startOfDay(int day);
    void advanceClock(double seconds);

    // ---- Random numbers ----
    int random(int low, int high);  // both included
    bool chance(double probability);
    std::size_t weighted(const std::vector<double>& weights);  // returns an index into `weights`
    template<class List> const auto& pick(const List& list) {
        require(std::size(list) > 0, EErrorCode::ConfigAbnormal);
        return *std::next(std::begin(list), random(0, static_cast<int>(std::size(list)) - 1));
    }
    template<class List, class Weight> const auto& pick(const List& list, Weight weightOf) {
        std::vector<double> weights;
        for (const auto& entry : list) weights.push_back(static_cast<double>(std::invoke(weightOf, entry)));
        return *std::next(std::begin(list), weighted(weights));
    }

    // ---- Notices, which are sent after the commit ----
    static constexpr std::int64_t kEverybody = 0;
    struct Notice {
        std::int64_t role;
        MSG_ID id;
        std::string json;
    };
    void notify(std::int64_t role, MSG_ID, const Reply&);
    void sync(std::int64_t role, MSG_ID request);
    void announce(std::string label, std::vector<std::string> params = {});  // a line on everybody's marquee
    std::vector<Notice> takeNotices() { return std::exchange(m_committed, {}); }
    std::function<bool(std::int64_t role)> isOnline = [](std::int64_t) { return false; };

private:
    struct Dice;
    Role& newRole(std::int64_t id);
    Role& loaded(std::int64_t id);
    void catchUp();
    void followClock();
    void sendTime();  // to every client

    std::unique_ptr<Dice> m_dice;
    std::function<bool()> m_clockIsRight;
    WorldClock m_clock;  // in the last transaction
    std::map<std::int64_t, Role> m_roles;
    std::map<std::string, Records> m_owners;
    std::vector<Notice> m_pending, m_committed;
    std::map<std::int64_t, std::vector<MSG_ID>> m_syncs;
    bool m_inTransaction = false;
};

World& world();

}  // namespace kx
