/*
 * Runs the stage in an SDL window, one pass of the loop per frame. A pass measures the window,
 * turns SDL events into touches, typing and keys for the stage, lets the stage compute its frame,
 * paints the resulting draw list and ends the frame. Measuring comes first, because positions are
 * converted with the sizes found there. SDL counts from the top in window units, the stage from
 * the bottom in pixels of the renderer. The loop ends when a shared flag is cleared, by the
 * desktop or by the program, and the window is closed on the way out.
 */
#include "platform/host.h"

#include "platform/draw/painter.h"
#include "platform/draw/pictures.h"
#include "platform/error.h"
#include "platform/keyboard.h"
#include "platform/log.h"
#include "platform/stage.h"

#include <SDL.h>

#include <chrono>
#include <optional>
#include <thread>

namespace kx {
namespace {

// The loop in runInWindow looks at this only between frames, so clearing it lets the current frame
// finish.
bool isOpen = false;

std::optional<Key> keyOf(const SDL_Keysym& pressed) {
    // Other keys fall through to the second switch, so an arrow works with Ctrl held as well.
    if (pressed.mod & (KMOD_CTRL | KMOD_GUI)) {
        switch (pressed.sym) {
            case SDLK_a: return Key::SelectAll;
            case SDLK_c: return Key::Copy;
            case SDLK_x: return Key::Cut;
            case SDLK_v: return Key::Paste;
        }
    }
    switch (pressed.sym) {
        case SDLK_LEFT: return Key::Left;
        case SDLK_RIGHT: return Key::Right;
        case SDLK_HOME: return Key::Home;
        case SDLK_END: return Key::End;
        case SDLK_BACKSPACE: return Key::Backspace;
        case SDLK_DELETE: return Key::Delete;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return Key::Enter;
        case SDLK_ESCAPE: return Key::Escape;
        case SDLK_TAB: return Key::Tab;
    }
    return {};
}

// Shrinks the size, keeping its shape, when the desktop has no room for the window and its borders.
Size fittedToScreen(Size wanted, int across, int down) {
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) != 0) return wanted;
    // The 1 keeps a small window from being enlarged. 1480 x 720 on a desktop with room for 1280 x
    // 720 gives the scale 0.865 and a window of 1280 x 622.
    double scale = std::min({1., (room.w - across) / double(wanted.width), (room.h - down) / double(wanted.height)});
    return Size(wanted.width * scale, wanted.height * scale);
}

// The SDL window. It hands the window's input to the stage and paints the stage's frames.
class Host {
public:
    // Logs the reason when it fails.
    bool open(const HostOptions& options) {
        // SDL reads these when its video starts, so they come before the initialisation. The last
        // 0 keeps a value that the environment has already set.
        for (const char* name : {"SDL_VIDEO_X11_WMCLASS", "SDL_VIDEO_WAYLAND_WMCLASS"})
            if (!options.name.empty()) SDL_setenv(name, options.name.c_str(), 0);
        SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // else only the end of a longer composition shows
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");   // else the click that brings the window forward is lost
        bool started = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
        // Without any screen, SDL would draw where nobody can see it.
        bool unseen =
            started && SDL_GetCurrentVideoDriver() == std::string_view("offscreen") && !SDL_getenv("SDL_VIDEODRIVER");
        // The start itself succeeded, so a message left in SDL would only mislead when fail()
        // appends it.
        if (unseen) SDL_ClearError();
        if (!started || unseen) return fail("there is no screen");
        Size size = fittedToScreen(options.size, 0, 0);
        int width = static_cast<int>(size.width), height = static_cast<int>(size.height);
        // The renderer would close a window that was not made for OpenGL and open it again.
        for (Uint32 kind : {Uint32{SDL_WINDOW_OPENGL}, Uint32{0}})
            if (!m_window)
                m_window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                            width, height, kind | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
        // Still null only if both the OpenGL window and the plain one were refused.
        if (!m_window) return fail("the window does not open");
        constexpr Size smallest = HostOptions::smallest;
        SDL_SetWindowMinimumSize(m_window, static_cast<int>(smallest.width), static_cast<int>(smallest.height));
        if (!options.icon.empty()) setIcon(options.icon);
        m_renderer = SDL_CreateRenderer(m_window, -1, 0);
        if (!m_renderer) return fail("nothing can be drawn in the window");
        m_painter = windowPainter(m_renderer);
        return true;
    }
    // Takes down in the reverse order of open(), as the painter draws with the renderer and the
    // renderer belongs to the window. It also runs after an open() that stopped halfway, hence the
    // tests for null.
    ~Host() {
        m_painter.reset();
        if (m_renderer) SDL_DestroyRenderer(m_renderer);
        if (m_window) SDL_DestroyWindow(m_window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    void frame() {
        int width = 0, height = 0, columns = 1, rows = 1;
        SDL_GetRendererOutputSize(m_renderer, &width, &height);
        SDL_GetWindowSize(m_window, &columns, &rows);
        stage().setSize(Size(width, height));
        // More than 1 on a dense display: 2960 pixels across a window 1480 units wide give 2.
        m_pixels = {static_cast<double>(width) / columns, static_cast<double>(height) / rows};
        // Each event is guarded by itself, so an exception in one handler does not lose the events
        // behind it.
        for (SDL_Event event; SDL_PollEvent(&event);) guarded([&] { take(event); });
        // The release of a button outside the window may never be told.
        if (m_pressed && !(SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK)) releaseMouse();
        // Done before the first picture is shown, so that the player does not see the window jump.
        if (!m_presented) makeRoomForBorders();
        hide(SDL_GetWindowFlags(m_window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN));
        followTypist();
        stage().frame();
        if (!m_hidden) {
            stage().draw(m_list);
            SDL_SetRenderDrawColor(m_renderer, 0, 0, 0, 255);
            SDL_RenderClear(m_renderer);
            m_painter->paint(m_list);
            SDL_RenderPresent(m_renderer);
            if (!std::exchange(m_presented, true)) echoInfo("first frame shown");  // bench_start waits for this line
        }
        // Also reached while the window is hidden: only the drawing is left out then, the stage
        // goes on.
        stage().endFrame();
    }

private:
    static bool fail(std::string_view what) {
        echoError("the game cannot open its window: ", what, *SDL_GetError() ? str(" (", SDL_GetError(), ')') : "");
        return false;
    }

    // The desktop adds the title bar to the open window.
    void makeRoomForBorders() {
        int top = 0, left = 0, bottom = 0, right = 0, width = 0, height = 0;
        // Without known borders the window keeps its size. The error is cleared so that a later
        // message does not quote it.
        if (SDL_GetWindowBordersSize(m_window, &top, &left, &bottom, &right) != 0) return SDL_ClearError();
        SDL_GetWindowSize(m_window, &width, &height);
        // With room for a height of 740 and a title bar of 40, a window of 1480 x 720 is scaled by
        // 700 / 720 to 1438 x 700.
        Size size(width, height), fitted = fittedToScreen(size, left + right, top + bottom);
        if (fitted == size) return;
        SDL_SetWindowSize(m_window, static_cast<int>(fitted.width), static_cast<int>(fitted.height));
        SDL_Rect room;
        SDL_GetDisplayUsableBounds(0, &room);
        // The position is that of the content, so moving it down by the upper border leaves the
        // title bar on the desktop.
        SDL_SetWindowPosition(m_window, room.x + (room.w - static_cast<int>(fitted.width)) / 2, room.y + top);
    }

    void setIcon(const std::string& name) {
        constexpr int kSize = 128;
        Ref<Texture> drawn = picture(name);
        if (!drawn) return;
        Image image = drawn->image(kSize, kSize);
        // The surface borrows the pixels without copying them, so the image has to outlive it;
        // freeing the surface leaves them alone.
        SDL_Surface* icon = SDL_CreateRGBSurfaceWithFormatFrom(image.pixels.data(), image.width, image.height, 32,
                                                               image.width * 4, SDL_PIXELFORMAT_RGBA32);
        SDL_SetWindowIcon(m_window, icon);
        SDL_FreeSurface(icon);
    }

    // With a stage 1440 high and 2 pixels per unit, y = 100 in the window becomes 1440 - 200 =
    // 1240.
    Point mouse(int x, int y) const { return {x * m_pixels.x, stage().size().height - y * m_pixels.y}; }
    Point finger(const SDL_TouchFingerEvent& touch) const {
        // SDL gives fingers as fractions of the window from 0 to 1, so the pixel factor is not
        // needed here.
        return {touch.x * stage().size().width, (1 - touch.y) * stage().size().height};
    }

    static constexpr int kMouse = 0;

    void releaseMouse() {
        // Both the button event and the check in frame() may notice the same release; the exchange
        // lets only the first one end the touch.
        if (std::exchange(m_pressed, false)) stage().touches().ended(kMouse, m_mouse);
    }

    void take(const SDL_Event& event) {
        Touches& touches = stage().touches();
        // Fingers count from 1. The mouse events that SDL synthesises from touches are ignored.
        auto id = [&] { return static_cast<int>(event.tfinger.fingerId) + 1; };
        auto isMouse = [](auto& part) { return part.which != SDL_TOUCH_MOUSEID; };
        switch (event.type) {
            case SDL_QUIT: isOpen = false; break;
            case SDL_MOUSEBUTTONDOWN:
                if (!isMouse(event.button) || event.button.button != SDL_BUTTON_LEFT) break;
                // Kept because a release found by frame() brings no position of its own.
                m_mouse = mouse(event.button.x, event.button.y);
                m_pressed = true;
                touches.began(kMouse, m_mouse);
                break;
            case SDL_MOUSEMOTION:
                if (!isMouse(event.motion)) break;
                m_mouse = mouse(event.motion.x, event.motion.y);
                touches.moved(kMouse, m_mouse);
                break;
            case SDL_MOUSEBUTTONUP:
                if (!isMouse(event.button) || event.button.button != SDL_BUTTON_LEFT) break;
                m_mouse = mouse(event.button.x, event.button.y);
                releaseMouse();
                break;
            case SDL_MOUSEWHEEL:
                touches.wheel(mouse(event.wheel.mouseX, event.wheel.mouseY), event.wheel.preciseY);
                break;
            case SDL_FINGERDOWN: touches.began(id(), finger(event.tfinger)); break;
            case SDL_FINGERMOTION: touches.moved(id(), finger(event.tfinger)); break;
            case SDL_FINGERUP: touches.ended(id(), finger(event.tfinger)); break;
            case SDL_TEXTINPUT:
                if (typist()) typist()->typed(event.text.text);
                break;
            case SDL_TEXTEDITING:
                if (typist()) typist()->composing(event.edit.text);
                break;
            case SDL_TEXTEDITING_EXT:
                if (typist()) typist()->composing(event.editExt.text);
                // This event hands its text over to the receiver, so it is freed here even when
                // nobody has the keyboard. The plain event above carries its text within itself.
                SDL_free(event.editExt.text);
                break;
            case SDL_KEYDOWN:
                // Only the keys that keyOf() knows get through; letters come as SDL_TEXTINPUT.
                if (auto key = keyOf(event.key.keysym); key && typist())
                    typist()->key(*key, event.key.keysym.mod & KMOD_SHIFT);
                break;
            // The textures are lost after a reset, so a new painter starts afresh on the same
            // renderer.
            case SDL_RENDER_DEVICE_RESET: m_painter = windowPainter(m_renderer); break;
        }
    }

    void hide(bool hidden) {
        // The callbacks hear of changes only, although frame() asks each time.
        if (m_hidden == hidden) return;
        m_hidden = hidden;
        if (auto& tell = hidden ? stage().onBackground : stage().onForeground) tell();
    }

    // Input methods are on while an edit box has the keyboard, and open beside its caret.
    void followTypist() {
        // Compares with SDL's own state instead of remembering the typist. When giveKeyboard() has
        // stopped the input for a change of typist, the next frame starts it again for the new
        // one.
        if (typist() && !SDL_IsTextInputActive()) SDL_StartTextInput();
        if (!typist() && SDL_IsTextInputActive()) SDL_StopTextInput();
        if (!typist()) return;
        Rect caret = typist()->caret();
        // The way back from mouse(): a caret at y = 1200, 40 high, on a stage of 1440 with 2
        // pixels per unit has its top at (1440 - 1240) / 2 = 100.
        SDL_Rect area{static_cast<int>(caret.x / m_pixels.x),
                      static_cast<int>((stage().size().height - caret.y - caret.height) / m_pixels.y),
                      static_cast<int>(caret.width / m_pixels.x), static_cast<int>(caret.height / m_pixels.y)};
        SDL_SetTextInputRect(&area);
    }

    SDL_Window* m_window = nullptr;
    SDL_Renderer* m_renderer = nullptr;
    std::unique_ptr<Painter> m_painter;
    DrawList m_list;
    Point m_pixels{1, 1};  // per unit of the window
    Point m_mouse;
    bool m_pressed = false, m_hidden = false, m_presented = false;
};

}  // namespace

// Has no effect before runInWindow() enters its loop, which sets the flag again.
void closeWindow() { isOpen = false; }

bool runInWindow(const HostOptions& options) {
    Host host;
    if (!host.open(options)) return false;
    using Clock = std::chrono::steady_clock;
    Clock::time_point next = Clock::now();
    for (isOpen = true; isOpen;) {
        host.frame();
        // Counts from the last due time, not from now, so small delays in waking do not add up. At
        // 1/30 s, a frame that took 10 ms is followed by about 23 ms of sleep, one of 50 ms by
        // none.
        next += std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(stage().frameInterval()));
        next = std::max(next, Clock::now());  // a slow frame is not made up for
        std::this_thread::sleep_until(next);
    }
    return true;
}

}  // namespace kx
