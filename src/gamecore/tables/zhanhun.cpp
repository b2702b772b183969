/*
 * Defines the war soul tables; talents are keyed by their id.
 */
#include "gamecore/tables/zhanhun.h"

namespace kx {

Table<Zhanhun> kxZhanhunTable{{.file = "config/zhanhun/zhanhunCsv", .key = by(&Zhanhun::id)}};
Table<ZhanhunType> kxZhanhunTypeTable{{.file = "config/zhanhun/zhanhunTypeCsv", .key = position()}};

}  // namespace kx
