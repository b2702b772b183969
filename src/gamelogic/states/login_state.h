#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// The scene of the Login state, which holds all login windows.
class kxLoginScene : public kxWndScene {
public:
    kxLoginScene();
};
inline Ref<kxLoginScene> g_LoginScene;  // while the Login state is current

}  // namespace kx
