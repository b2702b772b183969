#pragma once
#include <functional>
#include <string_view>

namespace kx {

// What a player's report of a fault should hold: who played which version, what went wrong, and where. Goes to
// the log and to the error dialog; never throws. The handler of all errors that escape a callback.
void reportFatalError(std::string_view error);

// Shows the reports, once there is a dialog.
inline std::function<void(std::string_view report)> g_ErrorDialog;

}  // namespace kx
