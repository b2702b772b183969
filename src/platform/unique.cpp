/*
 * Keeps one program-wide map from a kind and a name, joined by a space, to the place that claimed
 * them first, and prints both places and aborts when the same pair comes again.
 */
#include "platform/unique.h"

#include "platform/text.h"

#include <cstdio>
#include <cstdlib>
#include <map>

namespace kx {

void claimName(std::string_view kind, std::string_view name, std::string place) {
    // A local static is built at the first call, so claims from the constructors of globals find
    // it ready.
    static std::map<std::string, std::string> claimed;
    auto [first, added] = claimed.try_emplace(str(kind, ' ', name), place);
    if (added) return;
    // The log may not exist yet.
    std::fputs(str(first->first, " is registered twice: ", first->second, " and ", place, '\n').c_str(), stderr);
    std::abort();
}

void claimName(std::string_view kind, std::string_view name, const std::source_location& place) {
    claimName(kind, name, str(place.file_name(), ':', place.line()));
}

}  // namespace kx
