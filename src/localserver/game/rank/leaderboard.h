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
    enum class Best { Highest, Lowest };  // of the highest, a role keeps the best that he ever had
    Leaderboard(ERankType, Value, Best = Best::Highest, std::source_location = std::source_location::current());
};
std::vector<RankEntry> leaderboard(ERankType);  // all who are ranked, the best first

// For a feature's own list: all roles with a value above 0, the highest first.
std::vector<RankEntry> ranking(const std::function<std::int64_t(const Role&)>& valueOf);
std::optional<RankData> placeOf(const std::vector<RankEntry>&, const Role&);
// The first hundred as "RankList", and the place of the role who asks in the field that `ownPlace` names.
Reply rankListReply(std::vector<RankEntry>, const Role& asker, std::string_view ownPlace);

}  // namespace kx
