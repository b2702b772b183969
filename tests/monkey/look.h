#pragma once
#include <string>
#include <vector>

namespace kx {

class Node;

// What a player sees of a node: its texts, pictures, grey and disabled controls, in the order of drawing. Left out are
// running clocks, and what shows chance or the doings of others.
std::vector<std::string> look(Node&);

// The first lines that only one of them has; nothing if both look alike.
std::string differenceOf(std::vector<std::string> open, std::vector<std::string> anew);

}  // namespace kx
