#pragma once
#include <string_view>

namespace kx {

// The messages between client and servers: "GS_Shop_Buy_Req" asks, "GS_Shop_Buy_Ack" answers, "_Ntf" is a push.
enum class MSG_ID : int {
#define MESSAGE(name, id, command) name = id,
#include "network/messages.def"
#undef MESSAGE
};

std::string_view messageName(MSG_ID);               // "" for an id that is not in the list
bool isQuery(MSG_ID);                               // It only asks for data.
MSG_ID messageNamed(std::string_view name);         // 0 for an unknown name
std::string_view MESSAGE_CMD(MSG_ID);               // the command that a frame names beside the id
MSG_ID partnerOf(MSG_ID, std::string_view ending);  // the same message with another ending, such as "_Ack", or 0

// The login server takes its messages over HTTP, all others go to the game server.
constexpr bool isForLoginServer(std::string_view name) { return name.starts_with("US_") || name.starts_with("AS_"); }

}  // namespace kx
