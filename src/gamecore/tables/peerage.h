#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/settings.h"
#include "gamecore/tables/table.h"

#include <array>

namespace kx {

struct AttrValue {
    EAttrType type{};
    int value = 0;
};
RECORD(AttrValue, type, value)

// A noble rank.
struct Peerage {
    int id = 0;
    std::string name;
    int prestige = 0;  // needed for the promotion to the next rank
    std::vector<AttrValue> attr;
    std::vector<Award> dailyAwardList, unlockAwardList;
    std::vector<int> taskQuality;  // qualities of the tasks offered at this rank
    std::string icon, mainIcon, cardIcon, txtIcon;
};
RECORD(Peerage, id, name, prestige, attr, dailyAwardList, unlockAwardList, taskQuality, icon, mainIcon, cardIcon,
       txtIcon)

// A dispatch: a task on which heroes are sent out for some hours.
struct PeerageDailyTask {
    int id = 0;
    std::string name, desc;
    ECountryType heroCountry{};
    int heroNum = 0;
    int heroStar = 0, heroStarNum = 0;  // All who are sent need `heroStar` stars, so their number is `heroNum`, too.
    int hour = 0;                       // 0: the short one of the tutorial
    int prestige = 0;
    Award award;
    int star = 0, quality = 0, weight = 0;
};
RECORD(PeerageDailyTask, id, name, desc, heroCountry, heroNum, heroStar, heroStarNum, hour, prestige, award, star,
       quality, weight)

// A condition of the promotion from rank `peerageId`.
struct PeerageUpgradeTask {
    int id = 0, peerageId = 0, type = 0, target = 0;
    std::string desc;  // a template for the target
    std::string linkUrl;
};
RECORD(PeerageUpgradeTask, id, peerageId, type, target, desc, linkUrl)

struct PeerageTalent {
    int id = 0, peerageId = 0, index = 0;
    std::string name, desc, icon;
    EAttrType attrType{};
    int attrBase = 0, attrGrowth = 0;  // at level 1; for each further one
    int maxLvl = 0;
    int cost = 0;  // talent points a level
};
RECORD(PeerageTalent, id, peerageId, index, name, desc, icon, attrType, attrBase, attrGrowth, maxLvl, cost)

// A building with three posts. Each post gives the line-up a share of one attribute of its hero.
struct PeerageAppoint {
    int id = 0;
    std::string name, icon;
    int peerageId = 0;
    std::array<EAttrType, 3> attr{}, addAttr{};
    std::array<double, 3> addRate{};
};
RECORD(PeerageAppoint, id, name, icon, peerageId, attr, addAttr, addRate)

struct PeerageBase {
    struct DailyTask {
        int refreshDiamond = 0;
    } dailyTask;
};
RECORD(PeerageBase::DailyTask, refreshDiamond)
RECORD(PeerageBase, dailyTask)

extern Table<Peerage> kxPeerageTable;
extern Table<PeerageDailyTask> kxPeerageDailyTaskTable;
extern Table<PeerageUpgradeTask> kxPeerageUpgradeTaskTable;
extern Table<PeerageTalent> kxPeerageTalentTable;  // sorted by rank
extern Table<PeerageAppoint> kxPeerageAppointTable;
extern Settings<PeerageBase> kPeerageBaseTable;

}  // namespace kx
