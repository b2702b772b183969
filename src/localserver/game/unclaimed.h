#pragma once
#include "gamecore/award.h"

#include <optional>

// When an event, a season, a month or a day ends, what a player had earned in it but not claimed comes by mail.
namespace kx {

class Role;

// Sends nothing if there are no awards. The mail names the source, as it is called in the game.
void mailUnclaimed(Role&, const std::string& source, const std::vector<Award>&);

// What points buy that are about to lapse: as much as possible of the dearest offer, then of the next one.
struct PointsOffer {
    int price = 0;
    std::optional<int> left;  // none: no limit
    std::vector<Award> awardList;
};
std::vector<Award> worthOf(int points, std::vector<PointsOffer>);

}  // namespace kx
