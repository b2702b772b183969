#pragma once
#include <string>
#include <string_view>
#include <utility>

// What players may write.
namespace kx {

// A name without the characters that none may have, and whether there were any: letters, digits, "_" and the
// common Chinese characters stay.
std::pair<std::string, bool> filter_spec_chars(std::string_view name);

namespace kxUtil {
// Without quotes, backslashes and blocked words.
bool isValidText(std::string_view text);
// In small letters, with stars over blocked words: one for each of their bytes.
std::string repValidText(std::string_view text);
}  // namespace kxUtil

}  // namespace kx
