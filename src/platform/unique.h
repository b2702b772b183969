#pragma once
#include <source_location>
#include <string>
#include <string_view>

namespace kx {

// Features register messages, records, link keys and windows from their own files, so nothing else would notice a name
// that is taken twice. The second claim ends the program at start-up, with both places named.
void claimName(std::string_view kind, std::string_view name, std::string place);
void claimName(std::string_view kind, std::string_view name, const std::source_location& place);

}  // namespace kx
