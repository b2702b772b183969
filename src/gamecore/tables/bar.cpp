#include "gamecore/tables/bar.h"

#include "gamecore/tables/get_way_items.h"

namespace kx {
using enum EItemGetWayType;

static TableSpec<BarPoolEntry> pool(std::string_view file) {
    return {.file = file, .key = position(), .sources = gives(GetWay_Bar, &BarPoolEntry::type, &BarPoolEntry::id)};
}
Table<BarPoolEntry> kxBarPoolNormalTable{pool("config/bar/barPoolNormalCsv")};
Table<BarPoolEntry> kxBarPoolFriendTable{pool("config/bar/barPoolFriendCsv")};
Table<BarPoolEntry> kxBarPoolCountryTable{pool("config/bar/barPoolCountryCsv")};
Table<BarProbability> kxBarProbabilityTable{{.file = "config/bar/barProbabilityCsv", .key = position()}};

}  // namespace kx
