#pragma once
#include "platform/text.h"

#include <functional>

namespace kx {

enum class LogLevel { Info, Warning, Error };

void log(LogLevel, std::string_view line);
void setLogging(bool on);
bool logging();  // lets callers skip building lines that nobody reads
// Everything logged also goes to this listener; tests use it. An empty function removes it.
void setLogListener(std::function<void(LogLevel, std::string_view)>);

template<class... Parts> void echo(const Parts&... parts) { log(LogLevel::Info, str(parts...)); }
template<class... Parts> void echoInfo(const Parts&... parts) { log(LogLevel::Info, str(parts...)); }
template<class... Parts> void echoWarning(const Parts&... parts) { log(LogLevel::Warning, str(parts...)); }
template<class... Parts> void echoError(const Parts&... parts) { log(LogLevel::Error, str(parts...)); }

}  // namespace kx
