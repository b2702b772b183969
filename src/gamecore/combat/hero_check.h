#pragma once
#include <string>
#include <vector>

namespace kx {

// What units still lack, a line for each that is not complete: "关平 (2018) lacks: skill 20184 in its kit". The game
// logs them when it starts; docs/heroes.md tells where each part belongs.
std::vector<std::string> incompleteHeroes();

}  // namespace kx
