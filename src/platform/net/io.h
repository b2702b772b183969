#pragma once

namespace boost::asio {
class io_context;
}

namespace kx {

// The context of all sockets. The main thread polls it between frames.
boost::asio::io_context& sockets();

// Sleeps until something has arrived, but no longer than this. For a process that has no frames to draw.
void awaitArrivals(double seconds);

}  // namespace kx
