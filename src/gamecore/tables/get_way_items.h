#pragma once
#include "gamecore/award.h"

#include <functional>
#include <unordered_map>
#include <vector>

namespace kx {

inline constexpr int kNoStoryLevel = 999999;

// One place where a resource can be got. Only story and elite levels name their chapter and level.
struct ItemWay {
    EItemGetWayType wayType{};
    int forceId = 0, levelId = 0;
    EResourceType itemType{};  // under which it is given there
};

// All sources of one resource, in the order of registration.
struct kxItemWays {
    int templateId = 0;
    std::vector<ItemWay> ways;
};

// Where every resource can be got. The tables fill it while they load: a row that gives something says so
// through `gives`. A hero and its fragments, which share their id, share one list.
class GetWayItems {
public:
    void clear() { m_itemWays.clear(); }
    // One entry for each resource and kind of source: the first stays.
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
    // Elite levels passed that give it, the last one first.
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
