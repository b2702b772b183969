#pragma once
#include "gamecore/award.h"

#include <string>
#include <unordered_map>

namespace kx {

// What a resource is called and looks like, whichever table holds it. Fragments are described by what they make.
struct Resource {
    std::string name, icon, desc;
    int quality = 0;  // 0 for heroes, who have a rarity
    int rarity = 0;
    int sellPrice = 0;
};

// What is worked out over several tables once all are loaded.
class kxDataConfig {
public:
    void init();  // loads the tables

    // First and last level of a chapter: 0 for one without levels, and with a warning for an unknown one.
    int getMinIdleLevelId(int chapterId) const { return bound(m_idle, chapterId, "MinIdle").min; }
    int getMaxIdleLevelId(int chapterId) const { return bound(m_idle, chapterId, "MaxIdle").max; }
    int getMinForceLevelId(int chapterId) const { return bound(m_force, chapterId, "MinForce").min; }
    int getMaxForceLevelId(int chapterId) const { return bound(m_force, chapterId, "MaxForce").max; }
    int getMinForceEliteLevelId(int chapterId) const { return bound(m_elite, chapterId, "MinForceElite").min; }
    int getMaxForceEliteLevelId(int chapterId) const { return bound(m_elite, chapterId, "MaxForceElite").max; }

    // Nothing for what no catalogue holds; an unknown currency is gold.
    std::optional<Resource> getResourceRecord(EResourceType, int id) const;

private:
    struct Bounds {
        int min = 0, max = 0;
    };
    using Chapters = std::unordered_map<int, Bounds>;
    static Bounds bound(const Chapters&, int chapterId, std::string_view what);

    Chapters m_idle, m_force, m_elite;
};
inline kxDataConfig g_DataConfig;

// For cells and tips: an unknown resource has the invalid icon and no name, an unknown hero still a face.
Resource describe(EResourceType, int id);

}  // namespace kx
