#include "platform/keyboard.h"

#include <SDL.h>

#include <utility>

namespace kx {

static Typist* holder = nullptr;

Typist::~Typist() {
    if (holder == this) holder = nullptr;
}

Typist* typist() { return holder; }
void giveKeyboard(Typist* typist) {
    if (holder == typist) return;
    // Otherwise an input method would go on composing for the next one.
    if (SDL_WasInit(SDL_INIT_VIDEO) && SDL_IsTextInputActive()) SDL_StopTextInput();
    if (Typist* last = std::exchange(holder, typist)) last->lostKeyboard();
}

static std::string copied;  // without a window there is no desktop to share it with

std::string clipboard() {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return copied;
    char* text = SDL_GetClipboardText();
    std::string out = text;
    SDL_free(text);
    return out;
}

void setClipboard(const std::string& text) {
    copied = text;
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

}  // namespace kx
