#pragma once
#include "gamecore/enums.h"

#include <functional>
#include <string>

// What several of the formations' windows share.
namespace kx {

class Node;
struct Formation;

int formationInUse();                         // its id; 0 for none
std::string peerageNeeded(const Formation&);  // the name of the rank that opens it

// "spriteCurrFormation", "formationName" and "formationLevel". Without a formation in use they stay as they are.
void bindFormationInUse(Node&);

// The rows "attr1" to "attr11" of a layout, each with the attribute that it stands for.
void forEachAttribute(Node&, const std::function<void(Node& row, EAttrType)>&);

}  // namespace kx
