#pragma once
#include "gamelogic/shared/wnd_scene.h"
#include "network/answer.h"

namespace kx {

// A step for an answer whose awards a window shows at the end of an animation: that window keeps the answer until then.
// Without the window there is nothing to wait for.
template<class W> Step holdIn(Held W::*held) {
    return [held](const Answer& answer) {
        if (W* wnd = found<W>()) (wnd->*held).keep(answer);
        else applyDelta(answer);
    };
}

}  // namespace kx
