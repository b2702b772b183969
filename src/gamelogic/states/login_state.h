#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// The stage before the city gate, on which all windows of the way into the game are shown.
class kxLoginScene : public kxWndScene {
public:
    kxLoginScene();
};
inline Ref<kxLoginScene> g_LoginScene;  // while the Login state is current

}  // namespace kx
