#include "platform/sys/clock.h"

#include <sys/timex.h>

namespace kx {

bool clockIsSynchronized() {
    timex state{};  // with no mode set, it is only read
    return ::adjtimex(&state) >= 0 && !(state.status & STA_UNSYNC);
}

}  // namespace kx
