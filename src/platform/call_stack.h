#pragma once
#include <string>

namespace kx {

// The functions on the way to the exception being handled or, without one, to this call: an indented line for each.
std::string callStack();

}  // namespace kx
