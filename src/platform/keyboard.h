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

// Receives typed text while it has the keyboard, as an edit box does. A touch elsewhere takes the keyboard away.
class Typist {
public:
    virtual void typed(std::string_view text) = 0;
    virtual void composing(std::string_view) {}  // an input method's unfinished text; empty when it ends
    virtual void key(Key, bool shift) = 0;
    virtual Rect caret() const { return {}; }  // on the screen: input methods open beside it
    virtual bool holds(Point /*touch*/) const { return false; }
    virtual void lostKeyboard() {}  // somebody else has it, or nobody

protected:
    ~Typist();  // gives it up
};

Typist* typist();
void giveKeyboard(Typist*);  // null: nobody has it

std::string clipboard();
void setClipboard(const std::string& text);

}  // namespace kx
