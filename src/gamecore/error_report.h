#pragma once
#include <functional>
#include <string_view>

namespace kx {

// Handles every error that escapes a callback: writes the error to the terminal, and a report with the account, the
// version and the call stack to the log and to the error dialog. Never throws.
void reportFatalError(std::string_view error);

// Shows a report. Empty until the error dialog exists.
inline std::function<void(std::string_view report)> g_ErrorDialog;

}  // namespace kx
