#include "platform/keyboard.h"

namespace kx {

static Typist* holder = nullptr;

Typist::~Typist() {
    if (holder == this) holder = nullptr;
}

Typist* typist() { return holder; }
void giveKeyboard(Typist* typist) { holder = typist; }

}  // namespace kx
