#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace kx {

// What the server has written down about the player: the judge of what a press has done.
struct Books {
    std::map<std::string, std::int64_t> held;    // money, items, fragments and equipment, by name
    std::map<std::string, std::string> records;  // the whole snapshot
    static Books read();
};

// What `later` holds less of than `earlier`, and by how much.
std::map<std::string, std::int64_t> spent(const Books& earlier, const Books& later);
// The names of the records that differ.
std::vector<std::string> changed(const Books& earlier, const Books& later);

}  // namespace kx
