#include "platform/host.h"

#include "platform/draw/painter.h"
#include "platform/keyboard.h"
#include "platform/log.h"
#include "platform/stage.h"

#include <SDL.h>

namespace kx {

static bool open = false;

void closeWindow() { open = false; }

bool runInWindow(const HostOptions& options) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        echoError("no display to open a window on: ", SDL_GetError());
        return false;
    }
    SDL_Window* window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(options.size.width),
                                          static_cast<int>(options.size.height), SDL_WINDOW_RESIZABLE);
    SDL_Renderer* renderer = window ? SDL_CreateRenderer(window, -1, 0) : nullptr;
    if (!renderer) {
        echoError("cannot open a window: ", SDL_GetError());
        return false;
    }
    auto painter = windowPainter(renderer);
    DrawList list;
    for (open = true; open;) {
        Uint64 start = SDL_GetTicks64();
        int width, height;
        SDL_GetRendererOutputSize(renderer, &width, &height);
        stage().setSize(Size(width, height));
        auto at = [&](int x, int y) { return Point(x, height - y); };
        for (SDL_Event event; SDL_PollEvent(&event);) {
            if (event.type == SDL_QUIT) open = false;
            if (event.type == SDL_MOUSEBUTTONDOWN) stage().touches().began(0, at(event.button.x, event.button.y));
            if (event.type == SDL_MOUSEMOTION) stage().touches().moved(0, at(event.motion.x, event.motion.y));
            if (event.type == SDL_MOUSEBUTTONUP) stage().touches().ended(0, at(event.button.x, event.button.y));
            if (event.type == SDL_TEXTINPUT && typist()) typist()->typed(event.text.text);
        }
        stage().frame();
        stage().draw(list);
        SDL_RenderClear(renderer);
        painter->paint(list);
        SDL_RenderPresent(renderer);
        stage().endFrame();
        auto spent = static_cast<double>(SDL_GetTicks64() - start) / 1000;
        if (spent < stage().frameInterval()) SDL_Delay(static_cast<Uint32>((stage().frameInterval() - spent) * 1000));
    }
    painter.reset();
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return true;
}

}  // namespace kx
