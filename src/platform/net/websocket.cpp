/*
 * Gives a WebSocket one of two transports, chosen at each connect: a Boost.Beast stream over TCP,
 * or an end of the in-process net while one exists. The TCP transport is a chain of asynchronous
 * steps, from resolving through connecting and the handshake to a reading loop, each started by
 * the handler of the one before. An error at any step leads to `end`. The transport knows its
 * WebSocket by a plain pointer that `drop` clears, so the WebSocket may go away while operations
 * are still pending.
 */
#include "platform/net/websocket.h"

#include "platform/error.h"
#include "platform/net/inner_net.h"
#include "platform/net/io.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>

#include <deque>

namespace kx {

namespace beast = boost::beast;
using boost::asio::ip::tcp;

namespace {

// An incoming message above 4 MiB fails the read, which ends the connection.
constexpr std::size_t MAX_MESSAGE = 4 << 20;  // a full snapshot of a player has some hundred kilobytes
// Applies to the TCP connect and to the handshake separately.
constexpr auto MAX_CONNECT = std::chrono::seconds(10);

struct Address {
    std::string host, port = "80", path = "/";
};

Address split(std::string_view address) {
    Address out;
    if (address.starts_with("ws://")) address.remove_prefix(5);
    std::size_t slash = std::min(address.find('/'), address.size());
    if (slash < address.size()) out.path = address.substr(slash);
    std::string_view place = address.substr(0, slash);
    std::size_t colon = place.rfind(':');
    if (colon != place.npos && place.find(']', colon) == place.npos) {
        out.port = place.substr(colon + 1);
        place = place.substr(0, colon);
    }
    if (place.starts_with('[') && place.ends_with(']')) place = place.substr(1, place.size() - 2);
    out.host = place;
    return out;
}

}  // namespace

// One connection.
struct WebSocket::Connection {
    struct Socket;
    struct Inner;

    // Not owned. Null once dropped, and from then on `tell` calls nothing.
    WebSocket* owner;
    State state = Connecting;
    Address address;

    Connection(WebSocket* owner, std::string_view to) : owner(owner), address(split(to)) {}
    virtual ~Connection() = default;
    virtual void start() = 0;
    virtual void send(std::string text) = 0;
    virtual void drop() = 0;

    template<class Call, class... Args> void tell(Call WebSocket::* call, const Args&... args) {
        if (owner && owner->*call) guarded([&] { (owner->*call)(args...); });
    }
};

// A connection through a socket. It lives while one of its asynchronous operations runs, even after its owner has
// dropped it.
struct WebSocket::Connection::Socket final : Connection, std::enable_shared_from_this<Socket> {
    tcp::resolver resolver{sockets()};
    beast::websocket::stream<beast::tcp_stream> stream{sockets()};
    beast::flat_buffer incoming;
    std::deque<std::string> outgoing;

    using Connection::Connection;

    // Wraps a completion handler, which then runs unless the operation failed or the owner has dropped the connection
    // meanwhile.
    template<class Next> auto then(Next next) {
        // The captured `self` keeps the connection alive until the operation completes. An error
        // reaches `end` even after a drop, where it can change the state but tells nobody.
        return [self = shared_from_this(), next](beast::error_code error, const auto&... results) {
            if (error) self->end(error);
            else if (self->owner) next(*self, results...);
        };
    }

    void start() override {
        beast::error_code named;
        // A numeric address needs no lookup. The error code overload is used because a host name
        // is no failure here, only the other case.
        auto ip = boost::asio::ip::make_address(address.host, named);
        if (!named) return connectTo(tcp::endpoint(ip, std::uint16_t(std::atoi(address.port.c_str()))));
        resolver.async_resolve(address.host, address.port,
                               then([](Socket& c, const auto& found) { c.connectTo(found); }));
    }

    void connectTo(const auto& place) {
        stream.next_layer().expires_after(MAX_CONNECT);
        stream.next_layer().async_connect(place, then([](Socket& c, const auto&...) { c.greet(); }));
    }

    void greet() {
        // The WebSocket stream has timeouts of its own, set below; the deadline of the TCP stream
        // would otherwise still run out during the connection.
        stream.next_layer().expires_never();
        stream.next_layer().socket().set_option(tcp::no_delay(true));
        auto times = beast::websocket::stream_base::timeout::suggested(beast::role_type::client);
        times.handshake_timeout = MAX_CONNECT;
        stream.set_option(times);
        stream.read_message_max(MAX_MESSAGE);
        stream.async_handshake(address.host + ':' + address.port, address.path, then([](Socket& c) {
                                   // Set before the callback, because `WebSocket::send` discards
                                   // texts in any other state and `onOpen` may want to send.
                                   c.state = Open;
                                   c.tell(&WebSocket::onOpen);
                                   c.read();
                               }));
    }

    void read() {
        // The callback just run may have dropped the connection; this ends the reading loop.
        if (!owner) return;
        stream.async_read(incoming, then([](Socket& c, std::size_t) {
                              std::string text = beast::buffers_to_string(c.incoming.data());
                              // Reading appends to the buffer, so it is emptied before the next
                              // message. The text is a copy by then.
                              c.incoming.clear();
                              c.tell(&WebSocket::onMessage, text);
                              c.read();
                          }));
    }

    void send(std::string text) override {
        outgoing.push_back(std::move(text));
        // Beast allows one write at a time. With A and B sent in a row, A starts writing at size
        // 1, B only queues at size 2, and the completion of A writes B. The front text stays in
        // the queue until then because the write refers to its memory.
        if (outgoing.size() == 1) write();
    }

    void write() {
        stream.text(true);
        stream.async_write(boost::asio::buffer(outgoing.front()), then([](Socket& c, std::size_t) {
                               c.outgoing.pop_front();
                               if (!c.outgoing.empty()) c.write();
                           }));
    }

    void end(beast::error_code error) {
        // A pending read and a pending write can both fail when a connection breaks; only the
        // first failure is reported.
        if (state == Closed) return;
        state = Closed;
        // An orderly closing is not an error. If `onError` drops the connection, the owner is null
        // and `onClose` does not follow.
        if (error != beast::websocket::error::closed) tell(&WebSocket::onError, error.message());
        tell(&WebSocket::onClose);
    }

    void drop() override {
        // Cleared first, so whatever completes from here on calls no callback. An open connection
        // still says goodbye, kept alive by the captured `self`; an unfinished one is cancelled,
        // and its failing handlers find it closed.
        owner = nullptr;
        if (state == Open) {
            state = Closing;
            stream.async_close(beast::websocket::close_code::normal,
                               [self = shared_from_this()](beast::error_code) { self->state = Closed; });
        } else if (state == Connecting) {
            state = Closed;
            resolver.cancel();
            stream.next_layer().cancel();
        }
    }
};

// A connection to a server in this process.
struct WebSocket::Connection::Inner final : Connection, std::enable_shared_from_this<Inner> {
    std::shared_ptr<Peer> end;

    using Connection::Connection;

    // Its owner may drop the connection while it is told something.
    void become(State now, std::function<void()> WebSocket::* call) {
        auto self = shared_from_this();
        state = now;
        tell(call);
    }

    void start() override {
        // Capturing plain `this` is enough: this object holds the client's end, and the net
        // delivers only to ends that still live. The handlers below are set in time because
        // nothing is delivered before the next round.
        end = InnerNet::get()->connect(address.port, [this] { become(Open, &WebSocket::onOpen); });
        end->onMessage = [this](const std::string& text) {
            auto self = shared_from_this();
            tell(&WebSocket::onMessage, text);
        };
        end->onClose = [this] { become(Closed, &WebSocket::onClose); };
    }
    void send(std::string text) override { end->send(std::move(text)); }
    void drop() override {
        owner = nullptr;
        state = Closed;
        // Emptied before closing, since `close` queues an `onClose` for this end too.
        end->onMessage = {}, end->onClose = {};
        end->close();
    }
};

void WebSocket::connect(const std::string& address) {
    close();
    if (InnerNet::get()) m_connection = std::make_shared<Connection::Inner>(this, address);
    else m_connection = std::make_shared<Connection::Socket>(this, address);
    // Separate from the constructor because `shared_from_this` works only once a shared pointer
    // owns the object.
    m_connection->start();
}

void WebSocket::send(std::string text) {
    if (state() == Open) m_connection->send(std::move(text));
}

void WebSocket::close() {
    // The dropped connection is kept, so `state` can go on reporting Closing until the closing is
    // done.
    if (m_connection) m_connection->drop();
}

WebSocket::State WebSocket::state() const { return m_connection ? m_connection->state : Closed; }

}  // namespace kx
