#include "gamemain/game.h"
#include "platform/draw/painter.h"
#include "platform/host.h"
#include "platform/stage.h"
#include "platform/ui/edit_box.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <X11/Xlib.h>  // last, because its macros break other headers
#include <X11/Xutil.h>

// Runs on a display of its own (xvfb-run), as large as the window and without anything else on it.
namespace kx {
namespace {

Image displayed() {
    Display* display = XOpenDisplay(nullptr);
    int width = DisplayWidth(display, 0), height = DisplayHeight(display, 0);
    XImage* shot = XGetImage(display, DefaultRootWindow(display), 0, 0, width, height, AllPlanes, ZPixmap);
    Image image{width, height, {}};
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            image.pixels.push_back(Color::hex(static_cast<std::uint32_t>(XGetPixel(shot, x, y) & 0xffffff)));
    XDestroyImage(shot);
    XCloseDisplay(display);
    return image;
}

// Mean difference of a channel within an area that counts from the upper left, from 0 to 255.
double difference(const Image& a, const Image& b, int left, int top, int width, int height) {
    double sum = 0;
    for (int y = top; y < top + height; ++y) {
        for (int x = left; x < left + width; ++x) {
            auto at = static_cast<std::size_t>(y * a.width + x);
            Color p = a.pixels.at(at), q = b.pixels.at(at);
            sum += std::abs(p.r - q.r) + std::abs(p.g - q.g) + std::abs(p.b - q.b);
        }
    }
    return sum / 3 / width / height;
}

void pushClick(Uint32 type, int x, int y) {
    SDL_Event event{};
    event.type = type;
    event.button.button = SDL_BUTTON_LEFT;
    event.button.x = x, event.button.y = y;
    SDL_PushEvent(&event);
}

void pushText(const char* text) {
    SDL_Event event{};
    event.type = SDL_TEXTINPUT;
    SDL_strlcpy(event.text.text, text, sizeof event.text.text);
    SDL_PushEvent(&event);
}

// As password managers type, and players while a slow frame is drawn.
TEST(Window, TextThatFollowsATabAtOnceGoesToTheNextBox) {
    auto scene = make<Node>();
    auto &name = scene->emplace<EditBox>(Size{200, 60}), &password = scene->emplace<EditBox>(Size{200, 60});
    int frame = 0;
    scene->setTick([&](double) {
        if (++frame == 1) name.focus();
        if (frame == 3) {
            pushText("liubei");
            SDL_Event tab{};
            tab.type = SDL_KEYDOWN;
            tab.key.keysym.sym = SDLK_TAB;
            SDL_PushEvent(&tab);
            pushText("secret");
        }
        if (frame == 5) closeWindow();
    });
    stage().replaceScene(scene);
    ASSERT_TRUE(runInWindow({.title = "test"}));
    stage().replaceScene(nullptr);
    EXPECT_EQ(name.text(), "liubei");
    EXPECT_EQ(password.text(), "secret");
}

TEST(Window, ShowsTheStageAndTakesMouseClicks) {
    double time = 1000;  // advances by 1/30 s a frame, however long the frame takes
    stage().setClock([&] { return time; });
    stage().setSize({1480, 720});
    ASSERT_TRUE(game::startUp(GameState_Login));
    Image before, expected, after;
    int frame = 0;
    stage().overlay().setTick([&](double) {
        if (isPreparing()) return;  // only frames with all their pictures count
        time += 1.0 / 30;
        switch (++frame) {
            case 25: stage().setTimeScale(0); break;  // animations stop for the picture
            case 30: before = displayed(), expected = screenshot(); break;
            case 31: stage().setTimeScale(1); break;
            case 32: pushClick(SDL_MOUSEBUTTONDOWN, 1000, 200), pushClick(SDL_MOUSEBUTTONUP, 1000, 200); break;
            case 36: stage().setTimeScale(0); break;
            case 41: after = displayed(), closeWindow(); break;
        }
    });
    ASSERT_TRUE(runInWindow({.title = "test"}));
    savePng(after, testing::TempDir() + "window.png");
    EXPECT_LT(difference(before, expected, 0, 0, 1480, 720), 1);
    EXPECT_GT(difference(before, after, 970, 170, 60, 60), 20) << "no spark where the mouse clicked";
}

}  // namespace
}  // namespace kx
