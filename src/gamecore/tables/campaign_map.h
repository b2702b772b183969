#pragma once
#include "gamecore/enums.h"
#include "platform/geometry.h"
#include "platform/record.h"

#include <span>

namespace kx {

// ---- The geometry of all campaign maps: hexagons in staggered rows ----

struct HexCell {
    int column = 0, row = 0;  // from 0, rows from the top; odd rows stand half a cell to the right

    static constexpr double kWidth = 140, kPitch = 103;  // from cell to cell, from row to row
    static HexCell at(Point);
    Point point() const { return {column * kWidth + (row % 2 ? kWidth / 2 : 0), -row * kPitch}; }
    std::array<HexCell, 6> neighbours() const;  // above left and right, below left and right, left, right
    bool operator==(const HexCell&) const = default;
};

// ---- What stands on a map ----

inline constexpr std::string_view kCampaignBirth = "chusheng";  // the event at which every campaign begins

struct CampaignEventRow {
    std::string eventName;
    ECampaignEventType eventType{};
    int eventTid = 0;   // a box, a line-up, a tier of helpers or a pool of cards; portals that share it are a pair
    int earthType = 0;  // a barrier has the ground type of an obstacle
    int trigger = 0, startDialog = 0, battleScene = 0;
    std::string animation;  // a skeleton, or a picture below image/
    bool reverse = false;
    std::string hitEffect, icon, descShort, descLong;
    std::string massage;  // a toast at the end of its trigger step
    std::string log;
    int logType = 0;  // 1 main line, 2 side line

    // For the server.
    bool hidden = false;  // until a trigger shows it
    int nextTrigger = 0;  // follows `trigger`
};
RECORD(CampaignEventRow, eventName, eventType, eventTid, earthType, trigger, startDialog, battleScene, animation,
       reverse, hitEffect, icon, descShort, descLong, massage, log, logType, hidden, nextTrigger)

// One change of an event; the rows of one id are played in their order.
struct CampaignTrigger {
    int id = 0;
    std::string eventName;  // none: only the dialogue
    ECampaignEventState state{};
    ECampaignEventVisible visible{};
    bool move = false;      // the camera goes there
    std::string animation;  // played once before the state's loop
    int dialog = 0;
};
RECORD(CampaignTrigger, id, eventName, state, visible, move, animation, dialog)

struct CampaignTile {
    std::string image;
    int type = 0;  // a row of the earth table
};
RECORD(CampaignTile, image, type)

struct CampaignBoxes {
    int big = 0, small = 0, secret = 0;
    int& of(int boxType);
    bool operator==(const CampaignBoxes&) const = default;
};

// The ground, the events and the triggers of one campaign. Cells are identified by `mindex`, which counts row by row
// from 1. A default-constructed set is empty.
class CampaignMapSet {
public:
    CampaignMapSet() = default;
    CampaignMapSet(std::string_view folder, int campaignId);  // throws a TableError that names the damaged file

    bool empty() const { return m_ground.empty(); }
    int width() const { return m_width; }
    int height() const { return m_height; }
    int cells() const { return m_width * m_height; }

    bool contains(HexCell) const;
    int calMIndex(HexCell cell) const { return cell.row * m_width + cell.column + 1; }
    HexCell calX_Y(int mindex) const;
    std::vector<int> getAroundId(int mindex) const;

    const CampaignTile* getTile(int mindex) const;  // null where there is no ground
    bool isCanMove(int mindex, ECampaignRoleState) const;

    const std::vector<CampaignEventRow>& events() const { return m_events; }
    const CampaignEventRow* getEventRecord(std::string_view name) const;
    int getObjectMindex(std::string_view name) const;  // 0: the event is not on the map
    std::vector<const CampaignEventRow*> getObjectEventByMindex(int mindex) const;
    std::span<const CampaignTrigger> getEventTrigger(int group) const;
    CampaignBoxes getBoxMaxNum() const;

private:
    int m_width = 0, m_height = 0, m_firstGid = 1;
    std::vector<int> m_ground;
    std::map<int, CampaignTile> m_tiles;
    std::vector<CampaignEventRow> m_events;
    std::map<std::string, int, std::less<>> m_objects;
    std::vector<CampaignTrigger> m_triggers;  // by group
};

}  // namespace kx
