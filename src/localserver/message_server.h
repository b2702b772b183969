#pragma once
#include "localserver/serve.h"
#include "localserver/server.h"
#include "network/envelope.h"

namespace kx {

// Runs a request as one transaction and returns the fields of its answer. Throws Refused, and StorageError.
std::string serveRequest(MSG_ID, JsonView request, Caller&);

// The base of the login server and the game server, which both exchange messages in signed envelopes.
class MessageServer : public Server {
public:
    explicit MessageServer(const std::string& secret) : m_secret(secret) {}

protected:
    std::string answer(const Message& request, Caller&);
    std::string pack(MSG_ID id, std::string_view record) { return packFrame(id, record, ++m_seq, m_secret); }

    const std::string& m_secret;

private:
    int m_seq = 0;
};

}  // namespace kx
