#pragma once
#include "localserver/accounts.h"
#include "localserver/world/deeds.h"
#include "localserver/world/hooks.h"
#include "localserver/world/world.h"
#include "network/request.h"

#include <functional>

// SERVE defines the handler of a request. Each handler is in its feature's file under game/:
//
//     SERVE(GS_Reset_HeadId_Req) {
//         auto& role = caller.player().record<RoleBaseInfo>();
//         role.HeadId = request.HeadId;
//         return Reply().add(role);
//     }
//
// The answer is the "_Ack" of the same name. A request is one transaction: `require` or `throw Refused{code}` answers
// with an error instead, and nothing has changed.
#define SERVE(Request)                                                                                                \
    static ::kx::Reply serve(::kx::Caller& caller, const Request& request);                                           \
    static const ::kx::ServeRow serve_##Request(::kx::MSG_ID::Request, [](::kx::Caller& caller, ::kx::JsonView msg) { \
        Request request;                                                                                              \
        readJson(msg, request);                                                                                       \
        return serve(caller, request);                                                                                \
    });                                                                                                               \
    static ::kx::Reply serve([[maybe_unused]] ::kx::Caller& caller, [[maybe_unused]] const Request& request)

namespace kx {

// The connection that a request comes from, and the player who is logged in on it.
struct Caller {
    int gatePort = 0;          // of the game server
    std::int64_t account = 0;  // once logged in to the game
    int server = 0;
    std::string ticket{};  // of that login

    // Find or disconnect a session of the same player on another connection.
    std::function<const Caller*(std::int64_t guid, int server)> online{};
    std::function<void(std::int64_t guid, int server)> kick{};

    Role* role() const;    // null until the player has logged in and created a role
    Role& player() const;  // like `role`, but refuses instead of returning null
};

class ServeRow {
public:
    using Handler = Reply (*)(Caller&, JsonView);
    ServeRow(MSG_ID, Handler, std::source_location = std::source_location::current());
    static Handler find(MSG_ID);
};

}  // namespace kx
