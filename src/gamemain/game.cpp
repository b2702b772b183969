/*
 * Starts the client, drives it frame by frame and shuts it down. startUp prepares the layout, art
 * and tables before the parts, and enters the first state last, when all of these are ready. From
 * then on the stage calls frame.
 */
#include "gamemain/game.h"

#include "gamebase/art/art.h"
#include "gamebase/layout.h"
#include "gamecore/config_keys.h"
#include "gamecore/error_report.h"
#include "gamecore/game_part.h"
#include "gamecore/tables/data_config.h"
#include "platform/error.h"
#include "platform/log.h"
#include "platform/stage.h"
#include "platform/sys/sound.h"
#include "platform/sys/store.h"

namespace kx::game {

static void frame() {
    // A changed stage size is measured before the updates, so states and parts work with the new
    // layout in the same frame.
    if (stage().size() != Size(g_Layout.FRAME_WIDTH, g_Layout.FRAME_HEIGHT)) g_Layout.measure(stage().size());
    g_GameStateMachine.update();
    updateParts(GameState_Invalid, stage().frameTime());
}

bool startUp(GameState first) {
    setErrorHandler(reportFatalError);
    return guarded([first] {
        store().set(CONFIG_KEY_VERSION_CODE, KX_VERSION);
        g_Layout.measure(stage().size());
        installArt();
        g_DataConfig.init();
        startParts(GameState_Invalid);
        stage().setFrameInterval(1.0 / 30);
        stage().setFrameHook(frame);
        stage().onBackground = [] {
            sound().pause(true);
            g_GameStateMachine.enterBackground();
        };
        stage().onForeground = [] {
            sound().pause(false);
            g_GameStateMachine.enterForeground();
        };
        g_GameStateMachine.setStateImmediate(first);
        echoInfo("finish create global handler");
    });
}

// The hook goes first, so no frame can update a state or part that is being shut down. The state
// is left while the parts still exist.
void exit() {
    stage().setFrameHook({});
    g_GameStateMachine.leave();
    endParts(GameState_Invalid);
}

}  // namespace kx::game
