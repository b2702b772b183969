#include "platform/call_stack.h"

#include "platform/text.h"

#include <boost/stacktrace.hpp>

#include <dlfcn.h>

#include <exception>

using boost::stacktrace::stacktrace;

// The call stack of the latest throw, which has been unwound by the time the exception is caught.
static thread_local stacktrace g_thrownAt{0, 0};

// Takes the place of the C++ runtime's function that every `throw` in the program calls, and then calls that one. The
// parameters have the types with which the compiler declares it.
extern "C" [[noreturn]] void __cxa_throw(void* object, void* type, void (*destroy)(void*)) {
    g_thrownAt = stacktrace(1, 64);
    static const auto next = reinterpret_cast<decltype(&__cxa_throw)>(dlsym(RTLD_NEXT, "__cxa_throw"));
    next(object, type, destroy);
    __builtin_unreachable();
}

namespace kx {

std::string callStack() {
    std::string lines;
    for (const auto& frame : std::current_exception() ? g_thrownAt : stacktrace()) {
        lines += str("\t", frame.name());
        if (frame.source_line()) lines += str(" at ", frame.source_file(), ":", frame.source_line());
        lines += "\n";
    }
    return lines;
}

}  // namespace kx
