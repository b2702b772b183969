#pragma once
#include "gamecore/player/role_info.h"
#include "localserver/world/records.h"
#include "localserver/world/reply.h"
#include "network/message_id.h"

namespace kx {

enum class Deed;

// A player's state: the records of the client's snapshot, and those that only the server knows. Generated players
// ("bots") are roles like any other.
class Role : public Records {
public:
    Role(Storage&, std::int64_t id);

    std::int64_t id() const { return m_id; }
    const RoleBaseInfo& info() const { return read<RoleBaseInfo>(); }
    int level() const { return info().Level; }
    bool isBot() const;
    bool isOnline() const;        // has a connection; always false for a bot
    RoleStateInfo state() const;  // as other players see it; some bots appear online
    int firstDay() const;         // counted like `World::day`

    void did(Deed, std::int64_t amount = 1, int detail = 0);

    // These notices are sent after the commit, if the player is online.
    void notify(MSG_ID, const Reply&);
    void sync(MSG_ID request);  // asks the player's client to send this data request again

    // Runs the hooks that are due for a new role, day or week, and returns whether a new day began. Every request
    // begins with it. Call it before changing the daily records of another player.
    bool catchUp();

private:
    std::int64_t m_id;
};

}  // namespace kx
