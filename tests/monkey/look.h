#pragma once
#include <string>
#include <vector>

namespace kx {

class Node;

// What a player sees of a node: its texts, pictures, grey and disabled controls, in the order of drawing. Left out are
// running clocks, and what shows chance or the doings of others.
std::vector<std::string> look(Node&);

struct Difference {
    std::size_t lines = 0;  // that only one of the two has
    std::string text;       // the first of them
};
Difference differenceOf(std::vector<std::string> open, std::vector<std::string> anew);

}  // namespace kx
