#include "gamecore/tables/resources.h"

namespace kx {

Table<Money> kxMoneyTable{{.file = "config/resource/moneyCsv", .key = by(&Money::id), .warning = "moneyCsv", .standIn = 1}};

}  // namespace kx
