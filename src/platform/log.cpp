#include "platform/log.h"

#include <cstdio>

namespace kx {
namespace {
bool g_logging = true;
std::function<void(LogLevel, std::string_view)> g_listener;
}  // namespace

void setLogging(bool on) { g_logging = on; }
bool logging() { return g_logging || g_listener; }
void setLogListener(std::function<void(LogLevel, std::string_view)> listener) { g_listener = std::move(listener); }

void log(LogLevel level, std::string_view line) {
    if (g_listener) g_listener(level, line);
    if (!g_logging) return;
    std::FILE* out = level == LogLevel::Info ? stdout : stderr;
    std::fprintf(out, "%.*s\n", static_cast<int>(line.size()), line.data());
    std::fflush(out);  // the last lines before a crash are the ones that matter
}

}  // namespace kx
