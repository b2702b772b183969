#pragma once
#include <cstdint>
#include <map>
#include <string>

// What the server has written down about the player: the judge of what a press has done.
namespace kx {

// Money, items, fragments and equipment, by name.
using Belongings = std::map<std::string, std::int64_t>;
Belongings belongings();
// What `later` holds less of than `earlier`, and by how much.
Belongings spent(const Belongings& earlier, const Belongings& later);

// The whole snapshot.
std::string records();

}  // namespace kx
