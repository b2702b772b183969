#pragma once
#include "network/message_id.h"
#include "platform/json.h"

#include <string>

namespace kx {

// A decoded message. On the wire it travels in an envelope, which is signed with the application secret:
//     {"cmd": command, "seq": number, "ver": version, "data": "{\"MsgID\": id, \"Msg\": {...}}", "sign": digest}
struct Message {
    MSG_ID id{};
    JsonDoc data;  // keeps `msg` alive
    JsonView msg() const { return data.root()["Msg"]; }
};

// These build a signed envelope, as a socket frame or as an HTTP query. `msg` is the record as JSON.
std::string packFrame(MSG_ID id, std::string_view msg, std::int64_t seq, std::string_view secret);
std::string packQuery(MSG_ID id, std::string_view msg, std::int64_t seq, std::string_view secret);

// Escapes only the characters that would end or change a value in a query or form.
std::string queryValue(std::string_view text);

enum class Refusal { None, NoFrame, WrongSign, NoData };
// Decodes a frame. The content is parsed only after the signature is verified.
Refusal readFrame(std::string_view text, std::string_view secret, Message& out);

// Masks passwords, tickets, tokens and codes, for the log.
std::string masked(std::string_view text);

}  // namespace kx
