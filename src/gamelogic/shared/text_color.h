#pragma once
#include <string_view>

namespace kx {

class Label;

// Writes the label in one plain colour, given as layouts give it: "good", "dim".
void setTextColor(Label&, std::string_view color);

}  // namespace kx
