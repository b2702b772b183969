#include "platform/net/io.h"

#include "platform/stage.h"

#include <boost/asio/io_context.hpp>

namespace kx {

boost::asio::io_context& sockets() {
    static auto* one = [] {
        auto* context = new boost::asio::io_context(1);
        stage().addArrivals([context] {
            context->restart();
            context->poll();
        });
        return context;
    }();
    return *one;
}

}  // namespace kx
