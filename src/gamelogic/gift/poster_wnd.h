#pragma once
#include "gamelogic/gift/offers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/button.h"

namespace kx {

// A window that presents an offer on a poster. A poster is a layout with the animation "poster", the panel "content"
// and the buttons "btnGo" and "close". It is made for each opening and freed when the window hides.
class PosterWnd : public kxBaseWnd {
protected:
    static constexpr std::string_view kLayout = "layout/gift/poster";

    // Replaces the current poster. Its main button calls `go`.
    Panel& present(std::string_view layout, std::function<void()> go);
    void leave(double seconds, std::function<void()> gone);  // plays the exit with input blocked
    void onHide() override;
    Panel* poster() const { return m_poster.get(); }

    // The posters that both a pop-up and the promotion window show.
    void presentFirstCharge(std::string_view layout, std::function<void()> go, void (*bind)(Node&) = bindFirstDays);
    void presentHeroPack();

private:
    Ref<Panel> m_poster;
};

}  // namespace kx
