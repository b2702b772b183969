#pragma once
#include "../end_to_end.h"
#include "gamebase/layout.h"
#include "gamecore/player/player_windows.h"
#include "gamelogic/guide/screen.h"
#include "gamelogic/shared/input_block.h"
#include "localserver/game/guide.h"

namespace kx {

// Plays the tutorial without knowing any window: it taps the finger and the talks. After three idle seconds outside a
// battle it taps a close button or the upper edge of the picture. With `album` set, it saves a picture before each tap.
struct Follower : EndToEnd {
    void becomeNewcomer() {
        enterAsNewcomer();
        awaitGuide();
    }
    void restart() {
        start();
        closeNotices();
        enter();
        awaitGuide();
    }

    void followUntil(const std::function<bool()>& done, double seconds = 900) {
        auto step = [&] {
            if (!done()) act();
            return done();
        };
        driver->waitFor("the guide to get there", step, seconds);
    }
    void followToTheEnd() {
        followUntil([] { return !g_Guide->isGuiding(); });
    }

    static std::vector<std::string> milestones() {
        return guideRecords(g_Login.session.guid).read<GuideMilestones>().Names;
    }
    static bool hasReached(const std::string& milestone) { return std::ranges::count(milestones(), milestone) > 0; }

    WantsTutorial tutorial;
    std::string album;
    int fingers = 0;

private:
    void awaitGuide() {
        driver->waitFor("the game", [this] { return !driver->find("loading"); });
    }

    void see(std::string_view what) {
        m_idle = 0;
        if (!album.empty()) picture(str("guide_", album, '_', 100 + m_pictures++, '_', what));
    }

    void act() {
        constexpr int kIdleFrames = 3 * 30;
        auto answered = [] { return stage().touches().enabled() && !kxModelWnd::isBlocking(); };
        if (!answered()) return;
        if (driver->find("guide/btnFunc")) {
            see(frontWnd()->desc().name);
            ++fingers;
            if (driver->find("guide/btnFunc")) driver->tap("guide/btnFunc");
        } else if (driver->find("talk/btnTouch")) {
            see("talk");
            while (answered() && driver->find("talk/btnTouch")) driver->tap("talk/btnTouch");
        } else if (driver->find("role_create/create")) {
            see("name");
            nameRole();
        } else if (!isInFront("wndCombat") && ++m_idle > kIdleFrames) {
            see("idle");
            Point edge(g_Layout.FRAME_WIDTH / 2, g_Layout.offsetY + 8);  // the bars of a narrow screen take no touch
            driver->tapAt(driver->find("close") ? driver->place("close") : edge);
        }
    }

    int m_idle = 0, m_pictures = 0;
};

}  // namespace kx
