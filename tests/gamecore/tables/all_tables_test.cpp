/*
 * Loads the design tables; without expectations, it fails if loading throws or aborts.
 */
#include "gamecore/tables/design_file.h"

#include <gtest/gtest.h>

namespace kx {
TEST(AllTables, Load) { loadTables(); }
}
