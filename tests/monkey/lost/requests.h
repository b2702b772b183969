#pragma once
#include <string>
#include <string_view>

namespace kx {

// The name of the message, such as "gs.shop.buy", if this line of the log tells that the client has sent one.
// Heartbeats do not count.
inline std::string requestIn(std::string_view line) {
    constexpr std::string_view kSent = "websocket sendMsg: ", kName = "\"cmd\":\"";
    std::size_t begin = line.find(kName);
    if (!line.starts_with(kSent) || begin == line.npos) return {};
    begin += kName.size();
    std::string_view name = line.substr(begin, line.find('"', begin) - begin);
    return name.starts_with("hb.") ? "" : std::string(name);
}

}  // namespace kx
