#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

class kxMainWnd;

// The scene of the Main state, which holds all its windows.
class kxMainScene : public kxWndScene {
public:
    kxMainScene();
    void update();
    void onWndsChanged() override;

    bool isMainVisible() const;      // The city is shown and not covered.
    bool isOnlyMainVisible() const;  // The city is visible and no other window is open.

private:
    kxMainWnd* mainWnd() const;
};
inline Ref<kxMainScene> g_MainScene;  // while the Main state is current

}  // namespace kx
