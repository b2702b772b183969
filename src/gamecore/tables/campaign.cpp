#include "gamecore/tables/campaign.h"

namespace kx {

Table<Campaign> kxCampaignTable{{.file = "config/campaign/campaignCsv", .key = by(&Campaign::id)}};
Table<Earth> kxEarthTable{{.file = "config/campaign/earthCsv", .key = position()}};
Table<EventBox> kxEventBoxTable{{.file = "config/campaign/eventBoxCsv", .key = by(&EventBox::id)}};
Table<EventBuffCard> kxEventBuffCardTable{{.file = "config/campaign/eventBuffCardCsv", .key = position()}};
Table<LineUp> kxEventEnemyTable{{.file = "config/campaign/eventEnemyCsv", .key = by(&LineUp::id)}};
Table<EventHelper> kxEventHelperTable{{.file = "config/campaign/eventHelperCsv", .key = position()}};
Table<NpcShow> kxNpcShowTable{{.file = "config/npc/npcShowCsv", .key = position()}};

}  // namespace kx
