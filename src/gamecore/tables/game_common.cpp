/*
 * Defines the settings object from which several features read shared limits and prices.
 */
#include "gamecore/tables/game_common.h"

namespace kx {
Settings<GameCommon> gameCommonTable{"config/gameCommonJson"};
}
