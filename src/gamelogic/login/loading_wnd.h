#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

struct LoginGameRes {
    std::vector<int> city, scenes;  // ids of the city layers and backdrops to preload
};
RECORD(LoginGameRes, city, scenes)

// Covers the main scene while it preloads the scenery, piece by piece, and then until the player's snapshot arrives.
class kxLoadingWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/login/loading", .onNewData = OnNewData::Keep, .name = "wndLoading"};
    ~kxLoadingWnd() override;
    void refresh();  // starts the preload
    void onFrameUpdate(double) override;
    bool isLoading() const { return m_held.size() < m_pieces.city.size() + m_pieces.scenes.size(); }

private:
    void onShow() override;
    void finish();
    void awaitSnapshot(double frameTime);

    LoginGameRes m_pieces;
    std::vector<Ref<Node>> m_held;  // Keeps their pictures in the cache.
    bool m_finished = false;
    double m_waited = 0;  // seconds spent waiting for the snapshot
};

// Opens the city, and above it the first window for the player's level. Call it once the snapshot has arrived.
void enterCity();

}  // namespace kx
