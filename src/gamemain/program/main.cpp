/*
 * Reads an optional window size, runs the game in a window and turns the outcome into an exit
 * code: 0 after a normal run, 1 if the start or the window failed, 2 for an unusable size.
 */
#include "gamemain/game.h"
#include "platform/host.h"
#include "platform/log.h"
#include "platform/stage.h"
#include "platform/sys/sound.h"

#include <cstdio>

// "game 1280x960" opens a window of that size.
int main(int count, char** arguments) {
    kx::HostOptions options{.title = "烽火影戏", .name = "fenghuo-yingxi", .icon = "icons/sky_lantern"};
    if (count > 1) {
        int width = 0, height = 0;
        constexpr kx::Size smallest = kx::HostOptions::smallest;
        // Both numbers must be read, so "1280" alone is refused, as is a size below the smallest
        // in either direction.
        if (std::sscanf(arguments[1], "%dx%d", &width, &height) != 2 || width < smallest.width ||
            height < smallest.height) {
            kx::echoError("the size of the window reads like 1280x960, not ", arguments[1]);
            return 2;
        }
        options.size = kx::Size(width, height);
    }
    kx::stage().setSize(options.size);
    kx::sound().open();
    bool played = kx::game::startUp() && kx::runInWindow(options);
    kx::game::exit();
    kx::sound().close();
    return played ? 0 : 1;
}
