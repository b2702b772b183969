#pragma once
#include "gamecore/enums.h"

#include <functional>
#include <string>

// Helpers that several formation windows share.
namespace kx {

class Node;
struct Formation;

int formationInUse();                         // its id; 0 for none
std::string peerageNeeded(const Formation&);  // the name of the rank that opens it

// Fills "spriteCurrFormation", "formationName" and "formationLevel". Does nothing without a formation in use.
void bindFormationInUse(Node&);

// Calls the function for the rows "attr1" to "attr11" of a layout, with each row's attribute.
void forEachAttribute(Node&, const std::function<void(Node& row, EAttrType)>&);

}  // namespace kx
