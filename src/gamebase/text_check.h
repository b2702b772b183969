#pragma once
#include <string>
#include <string_view>
#include <utility>

// Checks and filters for text that players type.
namespace kx {

// Removes everything but letters, digits, "_" and the common Chinese characters. Also returns whether anything was
// removed.
std::pair<std::string, bool> filter_spec_chars(std::string_view name);

namespace kxUtil {
// False for text with quotes, backslashes or blocked words.
bool isValidText(std::string_view text);
// The text in lower case, with each byte of a blocked word replaced by a star.
std::string repValidText(std::string_view text);
}  // namespace kxUtil

}  // namespace kx
