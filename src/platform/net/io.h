#pragma once

namespace boost::asio {
class io_context;
}

namespace kx {

// The context of all sockets. The main thread polls it between frames.
boost::asio::io_context& sockets();

}  // namespace kx
