#pragma once
#include "gamelogic/shared/wnd_scene.h"
#include "network/answer.h"

namespace kx {

// An answer step that hands the answer to a window, which shows the awards after an animation. If the window does not
// exist, the answer is applied at once.
template<class W> Step holdIn(Held W::* held) {
    return [held](const Answer& answer) {
        if (W* wnd = found<W>()) (wnd->*held).keep(answer);
        else applyDelta(answer);
    };
}

}  // namespace kx
