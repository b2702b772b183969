#include "localserver/login_server.h"

namespace kx {

// The envelope's fields arrive as query parameters.
void LoginServer::onRequest(const WebRequest& request, WebReply reply) {
    Message message;
    if (request.path != "/api" || readFrame(toJson(formFields(request.query)), m_secret, message) != Refusal::None)
        return reply("{}");
    Caller caller{.gatePort = m_gate.port()};
    deliver(answer(message, caller), std::move(reply));
}

}  // namespace kx
