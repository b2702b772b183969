#include "localserver/listener.h"

#include "platform/error.h"
#include "platform/net/inner_net.h"
#include "platform/net/io.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>

#include <deque>
#include <vector>

namespace kx {

namespace beast = boost::beast;
namespace http = beast::http;
using boost::asio::ip::tcp;

namespace {

// In bytes. The longest request that the client makes has some ten kilobytes.
constexpr std::size_t kLargestRequest = 64 << 10;
constexpr std::size_t kMostUnread = 32 << 20;  // a client that leaves more answers unread is given up

class SocketPeer final : public Peer, public std::enable_shared_from_this<SocketPeer> {
public:
    explicit SocketPeer(tcp::socket socket) : m_stream(std::move(socket)) {
        m_stream.read_message_max(kLargestRequest);
    }

    void accept(const http::request<http::string_body>& request, std::function<void()> then) {
        m_stream.async_accept(request, [self = shared_from_this(), then = std::move(then)](beast::error_code error) {
            if (error) return;
            then();
            self->read();
        });
    }

    void send(std::string text) override {
        m_unread += text.size();
        m_outgoing.push_back(std::move(text));
        if (m_outgoing.size() == 1) write();
        else if (m_unread > kMostUnread) close();
    }

    void close() override {
        m_closed = true;
        beast::error_code none;
        m_stream.next_layer().close(none);
    }

private:
    void read() {
        m_stream.async_read(m_incoming, [self = shared_from_this()](beast::error_code error, std::size_t) {
            if (error || self->m_closed) {  // a request that came before the end, but was not read, is dropped
                if (auto onClose = std::exchange(self->onClose, {})) guarded(onClose);
                self->onMessage = {};
                return;
            }
            std::string text = beast::buffers_to_string(self->m_incoming.data());
            self->m_incoming.clear();
            if (self->onMessage) guarded([&] { self->onMessage(text); });
            self->read();
        });
    }

    void write() {
        m_stream.async_write(boost::asio::buffer(m_outgoing.front()),
                             [self = shared_from_this()](beast::error_code error, std::size_t) {
                                 if (error) return;
                                 self->m_unread -= self->m_outgoing.front().size();
                                 self->m_outgoing.pop_front();
                                 if (!self->m_outgoing.empty()) self->write();
                             });
    }

    beast::websocket::stream<tcp::socket> m_stream;
    beast::flat_buffer m_incoming;
    std::deque<std::string> m_outgoing;
    std::size_t m_unread = 0;  // bytes of `m_outgoing`
    bool m_closed = false;
};

}  // namespace

struct Listener::Implementation : std::enable_shared_from_this<Implementation> {
    // An HTTP connection until its request asks for a WebSocket.
    struct Caller {
        tcp::socket socket;
        beast::flat_buffer incoming;
        http::request<http::string_body> request;
        http::response<http::string_body> response;
    };

    Listener* owner;
    tcp::acceptor acceptor;
    std::vector<std::weak_ptr<Caller>> callers;
    std::vector<std::weak_ptr<Peer>> peers;

    Implementation(Listener* owner, int port) : owner(owner), acceptor(sockets(), tcp::v4()) {
        auto at = [](int port) { return tcp::endpoint(boost::asio::ip::address_v4::loopback(), std::uint16_t(port)); };
        acceptor.set_option(tcp::acceptor::reuse_address(true));
        beast::error_code taken;
        acceptor.bind(at(port), taken);
        if (taken) acceptor.bind(at(0));
        acceptor.listen();
    }

    void accept() {
        acceptor.async_accept([self = shared_from_this()](beast::error_code error, tcp::socket socket) {
            if (error || !self->owner) return;
            socket.set_option(tcp::no_delay(true));
            auto caller = std::make_shared<Caller>(Caller{std::move(socket), {}, {}, {}});
            std::erase_if(self->callers, [](auto& old) { return old.expired(); });
            self->callers.push_back(caller);
            self->read(caller);
            self->accept();
        });
    }

    void read(const std::shared_ptr<Caller>& caller) {
        auto parser = std::make_shared<http::request_parser<http::string_body>>();
        parser->body_limit(kLargestRequest);
        http::async_read(caller->socket, caller->incoming, *parser,
                         [self = shared_from_this(), caller, parser](beast::error_code error, std::size_t) {
                             if (error || !self->owner) return;
                             caller->request = parser->release();
                             if (beast::websocket::is_upgrade(caller->request)) return self->upgrade(*caller);
                             std::string_view target(caller->request.target().data(), caller->request.target().size());
                             std::size_t cut = std::min(target.find('?'), target.size());
                             WebRequest request{std::string(target.substr(0, cut)),
                                                std::string(target.substr(std::min(cut + 1, target.size()))),
                                                caller->request.body()};
                             // A request has one answer: a second would replace the first while that is being written.
                             WebReply reply = [self, caller, answered = std::make_shared<bool>()](std::string body) {
                                 if (!std::exchange(*answered, true)) self->answer(caller, std::move(body));
                             };
                             if (self->owner->onRequest) guarded([&] { self->owner->onRequest(request, reply); });
                         });
    }

    void answer(const std::shared_ptr<Caller>& caller, std::string body) {
        caller->response = {http::status::ok, caller->request.version()};
        caller->response.body() = std::move(body);
        caller->response.keep_alive(caller->request.keep_alive());
        caller->response.prepare_payload();
        http::async_write(caller->socket, caller->response,
                          [self = shared_from_this(), caller](beast::error_code error, std::size_t) {
                              if (!error && caller->response.keep_alive()) self->read(caller);
                          });
    }

    void upgrade(Caller& caller) {
        auto peer = std::make_shared<SocketPeer>(std::move(caller.socket));
        std::erase_if(peers, [](auto& old) { return old.expired(); });
        peers.push_back(peer);
        peer->accept(caller.request, [self = shared_from_this(), peer] {
            if (self->owner && self->owner->onPeer) guarded([&] { self->owner->onPeer(peer); });
        });
    }

    void end() {
        owner = nullptr;
        acceptor.close();
        beast::error_code none;
        for (auto& handle : callers)
            if (auto caller = handle.lock()) caller->socket.close(none);
        for (auto& handle : peers)
            if (auto peer = handle.lock()) peer->close();
    }
};

Listener::Listener(int port) {
    if (InnerNet* inner = InnerNet::get()) {
        m_port = inner->add(*this, port);
        return;
    }
    m_implementation = std::make_shared<Implementation>(this, port);
    m_implementation->accept();
    m_port = m_implementation->acceptor.local_endpoint().port();
}

Listener::~Listener() {
    if (m_implementation) m_implementation->end();
    else if (InnerNet* inner = InnerNet::get()) inner->remove(m_port);
}

}  // namespace kx
