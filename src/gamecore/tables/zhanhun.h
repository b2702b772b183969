#pragma once
#include "gamecore/enums.h"
#include "gamecore/tables/table.h"

namespace kx {

// War souls: seven trees of talents for the whole team.

struct Zhanhun {
    int id = 0, type = 0, index = 0;  // id = tree × 100 + place there
    std::string name, desc, icon;     // desc is a template for the value
    EAttrType attrType{};
    int attrBase = 0, attrGrowth = 0;  // at level 1; for each further one
    int maxLvl = 0;
    std::vector<int> preId;  // talents that must be activated first
};
RECORD(Zhanhun, id, type, index, name, desc, icon, attrType, attrBase, attrGrowth, maxLvl, preId)

struct ZhanhunType {
    int type = 0;
    std::string name;
    int roleLvl = 0;
};
RECORD(ZhanhunType, type, name, roleLvl)

extern Table<Zhanhun> kxZhanhunTable;
extern Table<ZhanhunType> kxZhanhunTypeTable;

}  // namespace kx
