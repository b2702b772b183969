#pragma once
#include <functional>
#include <string_view>
#include <vector>

namespace kx {

// Chooses the background music five times a second, by the game state and the visible windows. The battle starts its
// own victory and defeat tracks, which this class leaves playing.
class kxMusicState {
public:
    void update(double frameTime);

    // Whether the window of this name is shown and not fading. While it is unset, no window counts as visible.
    std::function<bool(std::string_view wnd)> isWndVisible;

private:
    double m_accumTime = 0;
};
inline kxMusicState g_MusicState;

std::vector<std::string_view> musicWindows();  // the names that must belong to windows

}  // namespace kx
