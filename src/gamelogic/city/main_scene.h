#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

class kxMainWnd;

// The scene of the game proper, in which all its windows open.
class kxMainScene : public kxWndScene {
public:
    kxMainScene();
    void update();
    void onWndsChanged() override;

    bool isMainVisible() const;      // the city, and not only shown
    bool isOnlyMainVisible() const;  // and nothing else is open

private:
    kxMainWnd* mainWnd() const;
};
inline Ref<kxMainScene> g_MainScene;  // while the Main state is current

}  // namespace kx
