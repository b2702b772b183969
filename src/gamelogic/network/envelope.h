#pragma once
#include "network/message_id.h"
#include "platform/json.h"

#include <string>

namespace kx {

// A message on its way travels in an envelope that both ends sign with the application secret:
//     {"cmd": command, "seq": number, "ver": version, "data": "{\"MsgID\": id, \"Msg\": {...}}", "sign": digest}
struct Message {
    MSG_ID id{};
    JsonDoc data;  // keeps `msg` alive
    JsonView msg() const { return data.root()["Msg"]; }
};

// One text for a socket, or the query of an HTTP address; `msg` is the record as JSON.
std::string packFrame(MSG_ID id, std::string_view msg, std::int64_t seq, std::string_view secret);
std::string packQuery(MSG_ID id, std::string_view msg, std::int64_t seq, std::string_view secret);

// A value of a query or form that is sent as it is, but for what would end it or change it on the way.
std::string queryValue(std::string_view text);

enum class Refusal { None, NoFrame, WrongSign, NoData };
// The content is read only once the signature has proved right.
Refusal readFrame(std::string_view text, std::string_view secret, Message& out);

// For the log: without passwords, tickets, tokens and codes.
std::string masked(std::string_view text);

}  // namespace kx
