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

// Receives typed text while it has the keyboard focus, as an edit box does.
class Typist {
public:
    virtual void typed(std::string_view text) = 0;
    virtual void composing(std::string_view) {}  // an input method's unfinished text; empty when it ends
    virtual void key(Key, bool shift) = 0;
    virtual Rect caret() const { return {}; }  // on the screen: input methods open beside it

protected:
    ~Typist();  // gives up the focus
};

Typist* typist();
void giveKeyboard(Typist*);  // null clears the focus

std::string clipboard();
void setClipboard(const std::string& text);

}  // namespace kx
