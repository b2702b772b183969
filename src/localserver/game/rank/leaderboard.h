#pragma once
#include "gamecore/player/rank_entry.h"
#include "localserver/world/role.h"

#include <functional>
#include <source_location>

namespace kx {

// A leaderboard of the rankings. The feature that owns the value says where it is read; 0 is not ranked:
//
//     const Leaderboard kTower(ERankType::Pata, [](const Role& role) -> std::int64_t { return floorOf(role); });
class Leaderboard {
public:
    using Value = std::int64_t (*)(const Role&);
    enum class Best { Highest, Lowest };  // with Highest, a role is ranked by its best value ever
    Leaderboard(ERankType, Value, Best = Best::Highest, std::source_location = std::source_location::current());
};
std::vector<RankEntry> leaderboard(ERankType);  // all who are ranked, the best first

// For a feature's own list: all roles with a value above 0, the highest first.
std::vector<RankEntry> ranking(const std::function<std::int64_t(const Role&)>& valueOf);
std::optional<RankData> placeOf(const std::vector<RankEntry>&, const Role&);
// A reply with the first hundred entries as "RankList" and the asker's place in the field named `ownPlace`.
Reply rankListReply(std::vector<RankEntry>, const Role& asker, std::string_view ownPlace);

}  // namespace kx
