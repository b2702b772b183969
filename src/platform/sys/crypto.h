#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace kx {

std::string md5(std::string_view text);  // 32 lower-case hexadecimal digits

std::string encodeBase64(std::string_view bytes);
std::optional<std::string> decodeBase64(std::string_view text);  // nothing when it is not Base64 with its padding

// Passwords and tokens are stored sealed. The key is drawn on first use and lies in the user's writable
// folder, so a copied settings file alone opens nothing.
std::string seal(std::string_view secret);    // "" when no key could be stored
std::string unseal(std::string_view sealed);  // "" when it was changed, or sealed elsewhere

}  // namespace kx
