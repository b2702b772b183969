#pragma once
#include "gamecore/award.h"

#include <string>
#include <unordered_map>

namespace kx {

// The name and look of a resource of any type. A fragment is described by what it composes.
struct Resource {
    std::string name, icon, desc;
    int quality = 0;  // 0 for heroes, who have a rarity
    int rarity = 0;
    int sellPrice = 0;
};

// Loads the design tables, and answers queries that span several of them.
class kxDataConfig {
public:
    void init();

    // The first and last level of a chapter. 0 for a chapter without levels, and, with a warning, for an unknown one.
    int getMinIdleLevelId(int chapterId) const { return bound(m_idle, chapterId, "MinIdle").min; }
    int getMaxIdleLevelId(int chapterId) const { return bound(m_idle, chapterId, "MaxIdle").max; }
    int getMinForceLevelId(int chapterId) const { return bound(m_force, chapterId, "MinForce").min; }
    int getMaxForceLevelId(int chapterId) const { return bound(m_force, chapterId, "MaxForce").max; }
    int getMaxForceEliteLevelId(int chapterId) const { return bound(m_elite, chapterId, "MaxForceElite").max; }

    // Empty for an unknown resource, except that an unknown currency gives gold.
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

// For cells and tips. An unknown resource has no name and the invalid icon; an unknown hero has a fallback portrait.
Resource describe(EResourceType, int id);

}  // namespace kx
