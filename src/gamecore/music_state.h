#pragma once
#include <functional>
#include <string_view>

namespace kx {

// Chooses the background music, five times a second, by the game's state and the windows on the screen. Only the
// battle starts tracks besides, those that cheer its end, and this choice leaves them alone.
class kxMusicState {
public:
    void update(double frameTime);

    // Whether a window, by its field in the main scene, is shown and not fading. None is while this is empty.
    std::function<bool(std::string_view wnd)> isWndVisible;

private:
    double m_accumTime = 0;
};
inline kxMusicState g_MusicState;

}  // namespace kx
