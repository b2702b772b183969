#include "gamecore/error_report.h"

#include "gamecore/config_keys.h"
#include "platform/log.h"
#include "platform/sys/desktop.h"
#include "platform/sys/store.h"

#include <boost/stacktrace.hpp>

#include <dlfcn.h>

#include <exception>

using boost::stacktrace::stacktrace;

// The call stack of the latest throw, which has been unwound by the time the exception is caught.
static thread_local stacktrace g_thrownAt{0, 0};

// Wraps the C++ runtime function that every `throw` calls.
extern "C" [[noreturn]] void __cxa_throw(void* object, void* type, void (*destroy)(void*)) {
    g_thrownAt = stacktrace(1, 64);
    static const auto next = reinterpret_cast<void (*)(void*, void*, void (*)(void*))>(dlsym(RTLD_NEXT, "__cxa_throw"));
    next(object, type, destroy);
    __builtin_unreachable();
}

namespace kx {

static std::string buildReport(std::string_view error) {
    const std::string line(40, '-');
    std::string report =
        str(line, "\nPLAT: ", systemVersion(), "\nUSERNAME: ", store().get(CONFIG_KEY_USERNAME),
            ", Roleid: ", store().get(CONFIG_KEY_ROLEID), ", ACCOUNT: ", store().get(CONFIG_KEY_ACCOUNT),
            "\nCUR VERSION: ", store().get("current-version-code"), "\nERROR: ", error, "\n\nCall stack:\n");
    for (const auto& frame : std::current_exception() ? g_thrownAt : stacktrace()) {
        report += str("\t", frame.name());
        if (frame.source_line()) report += str(" at ", frame.source_file(), ":", frame.source_line());
        report += "\n";
    }
    return report + line + "\n";
}

void reportFatalError(std::string_view error) try {
    std::string report = buildReport(error);
    echo(report);
    if (g_ErrorDialog) g_ErrorDialog(report);
} catch (...) {
    echoError(error);
}

}  // namespace kx
