#include "platform/sys/desktop.h"

#include "platform/log.h"

#include <SDL_error.h>
#include <SDL_misc.h>

#include <sys/utsname.h>
#include <unistd.h>

namespace kx {

std::string systemVersion() {
    utsname system{};
    ::uname(&system);
    return str(system.sysname, ' ', system.release);
}

bool openAddress(const std::string& address) {
    if (!address.starts_with("https://") && !address.starts_with("http://")) {
        echoWarning("not a web address: ", address);
        return false;
    }
    // A browser that this starts outlives the game, and must not keep its files locked and its connections open.
    ::close_range(3, ~0U, CLOSE_RANGE_CLOEXEC);
    if (SDL_OpenURL(address.c_str()) == 0) return true;
    echoWarning("cannot open ", address, ": ", SDL_GetError());
    return false;
}

}  // namespace kx
