#pragma once

namespace boost::asio {
class io_context;
}

namespace kx {

// Where sockets do their work: between the frames, on the game's own thread.
boost::asio::io_context& sockets();

}  // namespace kx
