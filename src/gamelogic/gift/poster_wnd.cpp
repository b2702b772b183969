/*
 * Builds a poster, runs its entrance and exit, and removes it when the window hides. present has
 * to come first; leave then plays the exit and hands control to its callback, which may hide the
 * window or present the next poster. The first-charge and hero-pack posters are also bound again
 * on each update of VipShopInfo.
 */
#include "gamelogic/gift/poster_wnd.h"

#include "gamecore/event.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/shared/staging.h"

namespace kx {

static constexpr int kZhaoYun = 2014, kGuanYu = 2002;
static constexpr double kContentAfter = 8 / 30.;  // seconds; the figure enters first

Panel& PosterWnd::present(std::string_view layout, std::function<void()> go) {
    if (m_poster) m_poster->remove();
    m_poster = make<Panel>(layout);
    panel().add(m_poster);
    m_poster->get<Button>("btnGo").onTap(std::move(go));
    // Goes through the virtual onClose, so each window decides on its own exit.
    m_poster->get<Button>("close").onTap([this] { onClose(); });
    m_poster->get<kxUIAnimation>("poster").playAnimationOnce("enter", "loop");
    Node& content = m_poster->get("content");
    content.setVisible(false);
    play(content, steps().wait(kContentAfter).show());
    return *m_poster;
}

void PosterWnd::leave(double seconds, std::function<void()> gone) {
    // Without a poster there is no exit to play, and `gone` is not called.
    if (!m_poster) return;
    play(m_poster->get("content"), steps().hide());
    m_poster->get<kxUIAnimation>("poster").setAnimation("exit", false);
    playScene(panel(), steps().wait(seconds), std::move(gone));
}

void PosterWnd::onHide() {
    // m_poster is emptied before the node is removed, so poster() already returns null during the
    // removal.
    if (m_poster) std::exchange(m_poster, nullptr)->remove();
}

static void keepBound(Panel& poster, void (*bind)(Node&)) {
    bind(poster);
    // Registered on the poster instead of the window, because the handler holds a reference to
    // that poster and a later one gets its own.
    registerEvent(poster, Event_Update_VipShopInfo, [&poster, bind] { bind(poster); });
}

void PosterWnd::presentFirstCharge(std::string_view layout, std::function<void()> go, void (*bind)(Node&)) {
    keepBound(present(layout, std::move(go)), bind);
    playHeroVoice(kZhaoYun);
}

void PosterWnd::presentHeroPack() {
    keepBound(present("layout/gift/guanyu", buyHeroPack), bindHeroPack);
    playHeroVoice(kGuanYu);
}

}  // namespace kx
