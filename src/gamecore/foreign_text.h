#pragma once
#include "gamecore/constants.h"

#include <string>
#include <string_view>

// Makes text from other players safe to show. Lengths are in characters.
namespace kx {

// One line of valid UTF-8, cut to a length. Its markup stays.
std::string oneLine(std::string_view written, std::size_t longest);

// A name or a notice: one line whose markup has no effect, ending in "…" where it was too long.
std::string plainLine(std::string_view written, std::size_t longest = MAX_ROLENAME_LEN);

}  // namespace kx
