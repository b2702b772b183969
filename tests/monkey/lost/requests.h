#pragma once
#include <string>
#include <string_view>

namespace kx {

// The name of the message, such as "gs.shop.buy", if this line of the log tells that the client has sent one.
inline std::string messageIn(std::string_view line) {
    constexpr std::string_view kSent = "websocket sendMsg: ", kName = "\"cmd\":\"";
    std::size_t begin = line.find(kName);
    if (!line.starts_with(kSent) || begin == line.npos) return {};
    begin += kName.size();
    return std::string(line.substr(begin, line.find('"', begin) - begin));
}

inline bool isHeartbeat(std::string_view message) { return message.starts_with("hb."); }

// The same without the heartbeats.
inline std::string requestIn(std::string_view line) {
    std::string name = messageIn(line);
    return isHeartbeat(name) ? "" : name;
}

}  // namespace kx
