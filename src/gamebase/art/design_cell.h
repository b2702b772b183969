#pragma once
#include <string>
#include <string_view>

namespace kx {

// A cell of a design table: designCell("hero/heroSkillCsv.id.name", "10041") is that skill's name. Without
// a column for the id it is the first one. Empty when there is nothing.
std::string designCell(const std::string& tableAndColumns, std::string_view id);

}  // namespace kx
