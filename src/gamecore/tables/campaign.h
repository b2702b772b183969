#pragma once
#include "gamecore/tables/campaign_map.h"
#include "gamecore/tables/line_up.h"

namespace kx {

// The exploration of campaign maps.

struct Campaign {
    int id = 0;     // names the folder of its map
    int index = 0;  // place in the list
    bool isOpen = false;
    std::string name, descLong;
    int peerageId = 0;           // rank that opens it
    std::string picture, bgrig;  // banner and moving background
};
RECORD(Campaign, id, index, isOpen, name, descLong, peerageId, picture, bgrig)

// The list of campaigns, with the map sets of the open ones. A set that is missing or damaged is logged and stays
// empty.
class CampaignTable : public Table<Campaign> {
public:
    using Table::Table;
    const Campaign* getRecordIndex(int index) const;
    const CampaignMapSet& getMapSet(int campaignId) const;

private:
    void loaded() override;

    std::map<int, CampaignMapSet> m_sets;
};

struct Earth {  // a kind of ground
    int id = 0;
    std::string name;
    bool passFoot = false, passBoat = false;
};
RECORD(Earth, id, name, passFoot, passBoat)

struct EventBox {
    int id = 0;
    int type = 0;  // 1 small, 2 big, 3 secret
    std::array<int, 3> firstAward{};
};
RECORD(EventBox, id, type, firstAward)

struct EventBuffCard {  // a card in one of the pools that are drawn from
    int cid = 0;
    int id = 0;  // pool
    int weight = 0;
};
RECORD(EventBuffCard, cid, id, weight)

struct EventHelper {
    int id = 0, lv = 0;
    double diff = 0;
};
RECORD(EventHelper, id, lv, diff)

// The stars and quality level shown for an enemy, by its level and strength.
struct NpcShow {
    int lv = 0;
    std::array<double, 8> diff{};
    int qualityLvl = 0;
};
RECORD(NpcShow, lv, diff, qualityLvl)

struct NpcShowTable : Table<NpcShow> {
    using Table::Table;
    int getStar(int level, double difficulty) const;
    int getQualityLvl(int level) const;
};

extern CampaignTable kxCampaignTable;
extern Table<Earth> kxEarthTable;
extern Table<EventBox> kxEventBoxTable;
extern Table<EventBuffCard> kxEventBuffCardTable;
extern Table<LineUp> kxEventEnemyTable;
extern Table<EventHelper> kxEventHelperTable;
extern NpcShowTable kxNpcShowTable;

}  // namespace kx
