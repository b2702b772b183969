#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <utility>

namespace kx {

// An exception that escapes a callback goes to one handler. Only that callback is abandoned; the game goes on.
using ErrorHandler = std::function<void(std::string_view text)>;
void setErrorHandler(ErrorHandler);
void reportError(std::string_view text) noexcept;
// Reports the exception being handled; to be called from a catch block.
void reportCurrentError() noexcept;

// Runs a call into game code. False when it threw.
template<class Call> bool guarded(Call&& call) noexcept {
    try {
        std::forward<Call>(call)();
        return true;
    } catch (...) {
        reportCurrentError();
        return false;
    }
}

}  // namespace kx
