#pragma once
#include "platform/csv.h"
#include "platform/json.h"

namespace kx {

// Tables and descriptions that come with the game. What is missing or broken is logged and empty.
JsonDoc readJsonFile(std::string_view path);
Csv readCsvFile(std::string_view path);

}  // namespace kx
