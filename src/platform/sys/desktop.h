#pragma once
#include <string>

namespace kx {

std::string systemVersion();

// In the user's browser; anything but a web address is refused.
bool openAddress(const std::string& address);

}  // namespace kx
