#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// The scene of the game proper, in which all its windows open.
class kxMainScene : public kxWndScene {
public:
    kxMainScene();
};
inline Ref<kxMainScene> g_MainScene;  // while the Main state is current

}  // namespace kx
