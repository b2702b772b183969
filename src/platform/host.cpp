#include "platform/host.h"

#include "platform/draw/painter.h"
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

bool isOpen = false;

std::optional<Key> keyOf(const SDL_Keysym& pressed) {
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

// Shrinks the size, keeping its shape, when the desktop has no room for the window and its title bar.
Size fittedToScreen(Size wanted) {
    constexpr double kTitleBar = 40;
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) != 0 || (wanted.width <= room.w && wanted.height <= room.h)) return wanted;
    double scale = std::min<double>(room.w / wanted.width, (room.h - kTitleBar) / wanted.height);
    return Size(wanted.width * scale, wanted.height * scale);
}

// The SDL window. It hands the window's input to the stage and paints the stage's frames.
class Host {
public:
    // Logs the reason when it fails.
    bool open(const HostOptions& options) {
        SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // else only the end of a longer composition shows
        bool started = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
        // Without any screen, SDL would draw where nobody can see it.
        bool unseen =
            started && SDL_GetCurrentVideoDriver() == std::string_view("offscreen") && !SDL_getenv("SDL_VIDEODRIVER");
        if (unseen) SDL_ClearError();
        if (!started || unseen) return fail("there is no screen");
        Size size = fittedToScreen(options.size);
        int width = static_cast<int>(size.width), height = static_cast<int>(size.height);
        // The renderer would close a window that was not made for OpenGL and open it again.
        for (Uint32 kind : {Uint32{SDL_WINDOW_OPENGL}, Uint32{0}})
            if (!m_window)
                m_window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                            width, height, kind | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
        if (!m_window) return fail("the window does not open");
        constexpr Size smallest = HostOptions::smallest;
        SDL_SetWindowMinimumSize(m_window, static_cast<int>(smallest.width), static_cast<int>(smallest.height));
        m_renderer = SDL_CreateRenderer(m_window, -1, 0);
        if (!m_renderer) return fail("nothing can be drawn in the window");
        m_painter = windowPainter(m_renderer);
        return true;
    }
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
        m_pixels = {static_cast<double>(width) / columns, static_cast<double>(height) / rows};
        for (SDL_Event event; SDL_PollEvent(&event);) guarded([&] { take(event); });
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
        stage().endFrame();
    }

private:
    static bool fail(std::string_view what) {
        echoError("the game cannot open its window: ", what, *SDL_GetError() ? str(" (", SDL_GetError(), ')') : "");
        return false;
    }

    Point mouse(int x, int y) const { return {x * m_pixels.x, stage().size().height - y * m_pixels.y}; }
    Point finger(const SDL_TouchFingerEvent& touch) const {
        return {touch.x * stage().size().width, (1 - touch.y) * stage().size().height};
    }

    void take(const SDL_Event& event) {
        Touches& touches = stage().touches();
        constexpr int kMouse = 0;
        // Fingers count from 1. The mouse events that SDL synthesises from touches are ignored.
        auto id = [&] { return static_cast<int>(event.tfinger.fingerId) + 1; };
        auto isMouse = [](auto& part) { return part.which != SDL_TOUCH_MOUSEID; };
        switch (event.type) {
            case SDL_QUIT: isOpen = false; break;
            case SDL_MOUSEBUTTONDOWN:
                if (isMouse(event.button) && event.button.button == SDL_BUTTON_LEFT)
                    touches.began(kMouse, mouse(event.button.x, event.button.y));
                break;
            case SDL_MOUSEMOTION:
                if (isMouse(event.motion)) touches.moved(kMouse, mouse(event.motion.x, event.motion.y));
                break;
            case SDL_MOUSEBUTTONUP:
                if (isMouse(event.button) && event.button.button == SDL_BUTTON_LEFT)
                    touches.ended(kMouse, mouse(event.button.x, event.button.y));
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
                SDL_free(event.editExt.text);
                break;
            case SDL_KEYDOWN:
                if (auto key = keyOf(event.key.keysym); key && typist())
                    typist()->key(*key, event.key.keysym.mod & KMOD_SHIFT);
                break;
            case SDL_RENDER_DEVICE_RESET: m_painter = windowPainter(m_renderer); break;
        }
    }

    void hide(bool hidden) {
        if (m_hidden == hidden) return;
        m_hidden = hidden;
        if (auto& tell = hidden ? stage().onBackground : stage().onForeground) tell();
    }

    // Input methods are on while an edit box has the keyboard, and open beside its caret.
    void followTypist() {
        if (typist() && !SDL_IsTextInputActive()) SDL_StartTextInput();
        if (!typist() && SDL_IsTextInputActive()) SDL_StopTextInput();
        if (!typist()) return;
        Rect caret = typist()->caret();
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
    bool m_hidden = false, m_presented = false;
};

}  // namespace

void closeWindow() { isOpen = false; }

bool runInWindow(const HostOptions& options) {
    Host host;
    if (!host.open(options)) return false;
    using Clock = std::chrono::steady_clock;
    Clock::time_point next = Clock::now();
    for (isOpen = true; isOpen;) {
        host.frame();
        next += std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(stage().frameInterval()));
        next = std::max(next, Clock::now());  // a slow frame is not made up for
        std::this_thread::sleep_until(next);
    }
    return true;
}

}  // namespace kx
