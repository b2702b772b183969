/*
 * Keeps one Asio context for the sockets and runs its ready handlers, either from the stage's
 * arrivals or in a wait of limited length.
 */
#include "platform/net/io.h"

#include "platform/error.h"
#include "platform/stage.h"

#include <boost/asio/io_context.hpp>

#include <chrono>

namespace kx {

boost::asio::io_context& sockets() {
    static auto* one = [] {
        auto* context = new boost::asio::io_context(1);
        stage().addArrivals([context] {
            // A context that has run out of work stays stopped, and `poll` would do nothing until
            // it is restarted.
            context->restart();
            context->poll();
        });
        return context;
    }();
    return *one;
}

void awaitArrivals(double seconds) {
    using Milliseconds = std::chrono::milliseconds;
    sockets().restart();
    guarded([&] { sockets().run_one_for(Milliseconds(std::lround(seconds * 1000))); });
}

}  // namespace kx
