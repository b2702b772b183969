#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

struct LoginGameRes {
    std::vector<int> city, scenes;  // layers of the city; backdrops
};
RECORD(LoginGameRes, city, scenes)

// Covers the main scene while the scenery that shows first is drawn, a piece a frame, then until the player's snapshot
// is there.
class kxLoadingWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/login/loading", .name = "wndLoading"};
    ~kxLoadingWnd() override;
    void refresh();  // begins
    void onFrameUpdate(double) override;
    bool isLoading() const { return m_held.size() < m_pieces.city.size() + m_pieces.scenes.size(); }

private:
    void onShow() override;
    void finish();
    void awaitSnapshot(double frameTime);

    LoginGameRes m_pieces;
    std::vector<Ref<Node>> m_held;  // so that no purge takes their pictures
    bool m_finished = false;
    double m_waited = 0;  // for the snapshot
};

// The snapshot is there: opens the city, and above it the first window for the player's level.
void enterCity();

}  // namespace kx
