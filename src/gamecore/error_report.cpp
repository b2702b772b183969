#include "gamecore/error_report.h"

#include "gamecore/config_keys.h"
#include "platform/call_stack.h"
#include "platform/log.h"
#include "platform/stage.h"
#include "platform/sys/desktop.h"
#include "platform/sys/store.h"

#include <map>

namespace kx {

static std::string buildReport(std::string_view error) {
    const std::string line(40, '-');
    return str(line, "\nPLAT: ", systemVersion(), "\nUSERNAME: ", store().get(CONFIG_KEY_USERNAME),
               ", Roleid: ", store().get(CONFIG_KEY_ROLEID), ", ACCOUNT: ", store().get(CONFIG_KEY_ACCOUNT),
               "\nCUR VERSION: ", store().get(CONFIG_KEY_VERSION_CODE), "\nERROR: ", error, "\n\nCall stack:\n",
               callStack(), line, "\n");
}

// True for an error that keeps coming back, such as one of every frame or second: its dialog could never be closed.
static bool isRepeated(std::string_view error) {
    static std::map<std::string, double> latest;  // several errors may take turns
    double now = stage().now();
    std::erase_if(latest, [now](auto& entry) {
        constexpr double kPause = 10;
        return now - entry.second >= kPause;
    });
    return !latest.insert_or_assign(std::string(error), now).second;
}

void reportFatalError(std::string_view error) try {
    if (isRepeated(error)) return;
    echoError(error);
    std::string report = buildReport(error);
    echo(report);
    if (g_ErrorDialog) g_ErrorDialog(report);
} catch (...) {
    echoError(error);
}

}  // namespace kx
