#include "platform/error.h"

#include "platform/log.h"

#include <exception>

namespace kx {
namespace {
ErrorHandler g_handler;
}

void setErrorHandler(ErrorHandler handler) { g_handler = std::move(handler); }

void reportError(std::string_view text) noexcept {
    try {
        if (g_handler) g_handler(text);
        else echoError(text);
    } catch (...) {
        // A handler that fails itself must not end the game: the text is lost, the frame goes on.
    }
}

void reportCurrentError() noexcept {
    try {
        throw;
    } catch (const std::exception& e) {
        reportError(e.what());
    } catch (...) {
        reportError("unknown error");
    }
}

}  // namespace kx
