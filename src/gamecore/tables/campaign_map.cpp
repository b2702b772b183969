/*
 * Builds the map of one campaign from the map editor's JSON and from CSV rows, then answers
 * questions about its cells, events and triggers. The constructor does all the reading and throws
 * on damage, so the queries can rely on a ground that matches its width and height. Events are
 * read before the map objects are placed, because an object counts only if its name has an event
 * row. The hexagon arithmetic at the top serves both the placing and the queries.
 */
#include "gamecore/tables/campaign_map.h"

#include "gamecore/tables/campaign.h"
#include "platform/sys/files.h"

#include <cmath>

namespace kx {
namespace {

// The parts of the map editor's exports that the game reads.
struct MapObject {
    std::string name;
    double x = 0, y = 0;  // of its lower left corner, two rows below its cell
};
RECORD(MapObject, name, x, y)
struct MapLayer {
    // The constructor takes the data from the ground layer and the objects from the event layer.
    std::vector<int> data;
    std::vector<MapObject> objects;
};
RECORD(MapLayer, data, objects)
struct TilesetRef {
    int firstgid = 1;
};
RECORD(TilesetRef, firstgid)
struct MapFile {
    int width = 0, height = 0;
    std::array<MapLayer, 2> layers;  // the ground, the events
    std::array<TilesetRef, 1> tilesets;
};
RECORD(MapFile, width, height, layers, tilesets)
struct TilesetFile {
    // Keyed by the number within the tileset, which is the ground's number less firstgid.
    std::map<int, CampaignTile> tiles;
};
RECORD(TilesetFile, tiles)

template<class T> T readExport(const std::string& file) {
    auto text = readFile(file);
    // A missing file and unreadable content both end as a TableError with the file's name, the one
    // kind of error that the loading of the campaign list catches.
    if (!text) throw TableError(str(file, ": the file is missing"));
    std::string error;
    auto content = fromJson<T>(*text, &error);
    if (!content) throw TableError(str(file, ": ", error));
    return std::move(*content);
}

template<class Row> std::vector<Row> readRows(TableSpec<Row> spec) {
    // The table serves only to load and prepare the rows; it ends with this call, so they are
    // copied out.
    Table<Row> table(std::move(spec));
    table.load();
    return table.records();
}

void clearZero(std::string& text) {
    if (text == "0") text.clear();
}

// Rounds down rather than towards zero, so that -0.3 becomes -1 and stays off the map instead of
// landing in cell 0. The clamp comes first because converting a double beyond the range of int is
// undefined.
int floored(double value) { return static_cast<int>(std::floor(std::clamp(value, -1e6, 1e6))); }

HexCell cellOf(const MapObject& object) {
    // The row comes first, since the shift of odd rows enters the column. An object at x 350, y
    // 309 has row 309 / 103 - 2 = 1, and column (350 - 70) / 140 = 2.
    int row = floored(object.y / HexCell::kPitch - 2);
    return {floored((object.x - HexCell{0, row}.point().x) / HexCell::kWidth), row};
}

}  // namespace

HexCell HexCell::at(Point point) {
    // Reverses point(), taking cells as rectangles of 140 by 103 around their centres. For (350,
    // -103) the row is 1 and the column 2.5 rounded down, 2. Odd rows add no half, because their
    // shift already supplies it.
    int row = floored(-point.y / kPitch + 0.5);
    return {floored(point.x / kWidth + (row % 2 ? 0 : 0.5)), row};
}

std::array<HexCell, 6> HexCell::neighbours() const {
    // The stagger decides which columns touch: cell 2 of an even row borders columns 1 and 2 above
    // and below, cell 2 of an odd row borders 2 and 3. The results may lie off the map, so callers
    // must test them.
    int left = row % 2 ? column : column - 1;
    return {{{left, row - 1},
             {left + 1, row - 1},
             {left, row + 1},
             {left + 1, row + 1},
             {column - 1, row},
             {column + 1, row}}};
}

int& CampaignBoxes::of(int boxType) {
    auto type = static_cast<ECampaignEventBox>(boxType);
    // Any type other than small and big is counted as secret.
    return type == ECampaignEventBox::Small ? small : type == ECampaignEventBox::Big ? big : secret;
}

CampaignMapSet::CampaignMapSet(std::string_view folder, int campaignId) {
    auto file = [&](std::string_view kind, std::string_view ending) {
        return str(folder, '/', campaignId, '/', kind, campaignId, ending);
    };
    const std::string mapFile = file("map", "Json.json"), earthFile = file("earth", "Json.json");
    auto map = readExport<MapFile>(mapFile);
    m_ground = std::move(map.layers[0].data);
    // Multiplied in 64 bits, so that huge sizes cannot overflow and pass by accident. Later
    // lookups index the ground by mindex and depend on this match.
    if (map.width < 1 || map.height < 1 || std::int64_t{map.width} * map.height != std::ssize(m_ground))
        throw TableError(str(mapFile, ": the ground does not have ", map.width, " by ", map.height, " cells"));
    m_width = map.width, m_height = map.height, m_firstGid = map.tilesets[0].firstgid;

    m_tiles = readExport<TilesetFile>(earthFile).tiles;
    if (m_tiles.empty()) throw TableError(str(earthFile, ": there are no tiles"));
    m_events = readRows<CampaignEventRow>({.file = file("event", "Csv"),
                                           .key = by(&CampaignEventRow::eventName),
                                           .prepare = [](CampaignEventRow& row) { clearZero(row.massage); }});
    // getEventTrigger searches by halving, so the rows must stand in the order of their ids.
    m_triggers = readRows<CampaignTrigger>({.file = file("trigger", "Csv"),
                                            .key = grouped(&CampaignTrigger::id),
                                            .prepare = [](CampaignTrigger& row) { clearZero(row.animation); }});

    // Objects without an event row or outside the map are left out. When a name occurs twice, the
    // last object wins.
    for (const MapObject& object : map.layers[1].objects)
        if (getEventRecord(object.name) && contains(cellOf(object))) m_objects[object.name] = calMIndex(cellOf(object));
    // Tested after the placing, so a starting event that lies off the map is refused too.
    if (!getObjectMindex(kCampaignBirth)) throw TableError(str(mapFile, ": no event is named ", kCampaignBirth));
}

bool CampaignMapSet::contains(HexCell cell) const {
    return cell.column >= 0 && cell.column < m_width && cell.row >= 0 && cell.row < m_height;
}

HexCell CampaignMapSet::calX_Y(int mindex) const {
    // Without this an empty set would clamp to a reversed range and divide by a width of 0.
    if (empty()) return {};
    // Numbers outside the map move to its first or last cell. With a width of 10, mindex 25
    // becomes position 24: column 4, row 2.
    int position = std::clamp(mindex, 1, cells()) - 1;
    return {position % m_width, position / m_width};
}

std::vector<int> CampaignMapSet::getAroundId(int mindex) const {
    std::vector<int> around;
    for (HexCell cell : calX_Y(mindex).neighbours())
        if (contains(cell)) around.push_back(calMIndex(cell));
    return around;
}

const CampaignTile* CampaignMapSet::getTile(int mindex) const {
    // A number of 0 stands for no ground, and so does a mindex off the map. With a first number of
    // 1, ground 5 is tile 4.
    int gid = mindex >= 1 && mindex <= cells() ? m_ground[static_cast<std::size_t>(mindex) - 1] : 0;
    auto tile = gid > 0 ? m_tiles.find(gid - m_firstGid) : m_tiles.end();
    return tile == m_tiles.end() ? nullptr : &tile->second;
}

bool CampaignMapSet::isCanMove(int mindex, ECampaignRoleState travel) const {
    const CampaignTile* tile = getTile(mindex);
    const Earth* earth = tile ? kxEarthTable.getRecord(tile->type) : nullptr;
    if (!earth) return false;
    // Init travels on foot; any state besides Init and Boat can enter no cell.
    return travel == ECampaignRoleState::Init ? earth->passFoot : travel == ECampaignRoleState::Boat && earth->passBoat;
}

const CampaignEventRow* CampaignMapSet::getEventRecord(std::string_view name) const {
    auto row = std::ranges::find(m_events, name, &CampaignEventRow::eventName);
    return row == m_events.end() ? nullptr : &*row;
}

int CampaignMapSet::getObjectMindex(std::string_view name) const {
    auto object = m_objects.find(name);
    return object == m_objects.end() ? 0 : object->second;
}

std::vector<const CampaignEventRow*> CampaignMapSet::getObjectEventByMindex(int mindex) const {
    std::vector<const CampaignEventRow*> found;
    for (const auto& [name, cell] : m_objects)
        if (cell == mindex) found.push_back(getEventRecord(name));
    return found;
}

std::span<const CampaignTrigger> CampaignMapSet::getEventTrigger(int group) const {
    // Group 0 means that there is no trigger. Otherwise the span points into this set and lasts no
    // longer than it.
    if (!group) return {};
    auto rows = std::ranges::equal_range(m_triggers, group, {}, &CampaignTrigger::id);
    return {rows.begin(), rows.end()};
}

CampaignBoxes CampaignMapSet::getBoxMaxNum() const {
    CampaignBoxes boxes;
    // Counts the event rows, so hidden boxes and those without a place on the map are included; a
    // box missing from the box table is not.
    for (const CampaignEventRow& event : m_events)
        if (event.eventType == ECampaignEventType::Box)
            if (const EventBox* box = kxEventBoxTable.getRecord(event.eventTid)) ++boxes.of(box->type);
    return boxes;
}

}  // namespace kx
