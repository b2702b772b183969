#pragma once
#include "platform/draw/label.h"

namespace kx {

// Places its children side by side, one below the other or in lines of several, each by its own size.
// Hidden ones take no room.
class Arrangement : public Node {
public:
    struct Rules {
        int perLine = 0;           // 0: all in one line
        Size gap;
        Align align = Align::Middle;  // of pieces of different size, across the way they follow each other
        bool fixed = false;        // keeps its size and leaves the rest of it empty
    };
    explicit Arrangement(Rules rules, Size size = {}) : Node(size), m_rules(rules) {}
    void arrange();                // after changes to the children

private:
    Rules m_rules;
};

}  // namespace kx
