/*
 * Defines the campaign tables, and loads the map set of each open campaign once the campaign list
 * itself is read. Lookups give a null, an empty set or a usual value when nothing matches, so
 * callers need not know which maps failed to load.
 */
#include "gamecore/tables/campaign.h"

#include "platform/log.h"

namespace kx {

CampaignTable kxCampaignTable{{.file = "config/campaign/campaignCsv", .key = by(&Campaign::id)}};
Table<Earth> kxEarthTable{{.file = "config/campaign/earthCsv", .key = position()}};
Table<EventBox> kxEventBoxTable{{.file = "config/campaign/eventBoxCsv", .key = by(&EventBox::id)}};
Table<EventBuffCard> kxEventBuffCardTable{{.file = "config/campaign/eventBuffCardCsv", .key = position()}};
Table<LineUp> kxEventEnemyTable{{.file = "config/campaign/eventEnemyCsv", .key = by(&LineUp::id)}};
Table<EventHelper> kxEventHelperTable{{.file = "config/campaign/eventHelperCsv", .key = position()}};
NpcShowTable kxNpcShowTable{{.file = "config/npc/npcShowCsv", .key = position()}};

const Campaign* CampaignTable::getRecordIndex(int index) const {
    auto row = std::ranges::find(records(), index, &Campaign::index);
    return row == end() ? nullptr : &*row;
}

const CampaignMapSet& CampaignTable::getMapSet(int campaignId) const {
    static const CampaignMapSet none;
    auto set = m_sets.find(campaignId);
    return set == m_sets.end() ? none : set->second;
}

void CampaignTable::loaded() {
    // Clearing first drops the sets of campaigns that are no longer open. References handed out by
    // getMapSet end here.
    m_sets.clear();
    const std::string folder = file().substr(0, file().rfind('/'));
    for (const Campaign& campaign : records()) {
        // Caught inside the loop, so that one damaged map costs only its own campaign.
        try {
            if (campaign.isOpen) m_sets[campaign.id] = CampaignMapSet(folder, campaign.id);
        } catch (const TableError& error) {
            echoWarning(error.what());
        }
    }
}

int NpcShowTable::getStar(int level, double difficulty) const {
    const NpcShow* row = getRecord(level);
    // Counts the thresholds that lie strictly below the difficulty, which must be in ascending
    // order. With 1, 2, 3 and so on, 2.5 gives 2 stars and exactly 2 gives 1; the result runs from
    // 1 to 8.
    auto below = row ? std::ranges::lower_bound(row->diff, difficulty) - row->diff.begin() : 0;
    return std::max(static_cast<int>(below), 1);
}

int NpcShowTable::getQualityLvl(int level) const {
    constexpr int kUsual = 3;
    const NpcShow* row = getRecord(level);
    return row ? row->qualityLvl : kUsual;
}

}  // namespace kx
