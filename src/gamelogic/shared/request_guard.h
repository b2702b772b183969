#pragma once
#include "network/request.h"
#include "platform/stage.h"

namespace kx {

// Keeps a second press from spending the same things again while the answer to the first is on its way. Windows are
// not told of a refusal, so the guard also releases itself after a few seconds.
class RequestGuard {
public:
    template<Request T> void send(const T& request) {
        if (waiting()) return;
        m_until = stage().now() + kLongestWait;
        kx::send(request);
    }
    bool waiting() const { return stage().now() < m_until; }
    void release() { m_until = 0; }

private:
    static constexpr double kLongestWait = 3;
    double m_until = 0;
};

}  // namespace kx
