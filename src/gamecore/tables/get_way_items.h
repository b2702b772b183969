#pragma once
#include "gamecore/award.h"

#include <functional>
#include <unordered_map>
#include <vector>

namespace kx {

inline constexpr int kNoStoryLevel = 999999;

// One source of a resource. Only story and elite levels have a chapter and level id.
struct ItemWay {
    EItemGetWayType wayType{};
    int forceId = 0, levelId = 0;
    EResourceType itemType{};  // the resource type that this source gives
};

// All sources of one resource, in the order of registration.
struct kxItemWays {
    int templateId = 0;
    std::vector<ItemWay> ways;
};

// The sources of all resources. Tables register them while loading, through `gives`. A hero and its fragments share an
// id, and so a list.
class GetWayItems {
public:
    void clear() { m_itemWays.clear(); }
    // Keeps only the first entry for each resource and kind of source.
    void addComonItem(int id, EItemGetWayType wayType, EResourceType itemType);
    // Every level has entries of its own.
    void addItemNewWays(int id, EItemGetWayType wayType, int forceId, int levelId, EResourceType itemType);
    void addForceItem(EItemGetWayType wayType, const auto& level) {
        for (const auto& award : level.awardList) addItemNewWays(award.Id, wayType, level.fid, level.id, award.Type);
    }

    kxItemWays getWays(int id) const;

    // The story level to send the player to: the last one that can be swept, else the first that gives the
    // resource; kNoStoryLevel when none does.
    int getWaysMaxForce(int id) const;
    // The passed elite levels that drop it, highest first.
    std::vector<int> getWaysForceEliteIds(int id) const;

private:
    std::unordered_map<int, kxItemWays> m_itemWays;
};
inline GetWayItems kxGetWayItemTable;

// For the declaration of a table: what its rows give. The columns hold awards, lists of them, or the type and
// the id of one.
template<class Row, class... Columns>
std::function<void(const Row&)> gives(EItemGetWayType wayType, Columns Row::*... columns) {
    return [=](const Row& row) {
        auto add = [&](EResourceType type, int id) { kxGetWayItemTable.addComonItem(id, wayType, type); };
        auto addAll = [&](const auto& column) {
            if constexpr (requires { column.Type; }) add(column.Type, column.Id);
            else
                for (const Award& award : column) add(award.Type, award.Id);
        };
        if constexpr (requires { add(row.*columns...); }) add(row.*columns...);
        else (addAll(row.*columns), ...);
    };
}

}  // namespace kx
