#pragma once
#include "platform/geometry.h"

#include <string>

namespace kx {

enum class Key : std::uint8_t {
    Left,
    Right,
    Home,
    End,
    Backspace,
    Delete,
    Enter,
    Escape,
    Tab,
    SelectAll,
    Copy,
    Cut,
    Paste
};

// Whoever takes typed text while it holds the keyboard: an edit box.
class Typist {
public:
    virtual void typed(std::string_view text) = 0;
    virtual void composing(std::string_view) {}  // what an input method shows before it settles; empty at its end
    virtual void key(Key, bool shift) = 0;
    virtual Rect caret() const { return {}; }  // on the screen: input methods open beside it

protected:
    ~Typist();  // lets go of the keyboard
};

Typist* typist();
void giveKeyboard(Typist*);  // none: to nobody

std::string clipboard();
void setClipboard(const std::string& text);

}  // namespace kx
