/*
 * Looks the player's role up in the local server's world at each call and boils it down in two
 * ways: to amounts by name, which `spent` can compare, and to one snapshot string. Without a role
 * both come out empty.
 */
#include "books.h"

#include "gamecore/player/equips.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/resources.h"
#include "localserver/world/world.h"
#include "platform/text.h"

namespace kx {
namespace {

// An id that the table lacks serves as the name itself, 7 as "7", so what it counts is not
// dropped.
template<class Row> std::string nameIn(const Table<Row>& table, int id) {
    const Row* row = table.getRecord(id);
    return row ? row->name : str(id);
}

const Role* player() { return world().findRole(g_Self.getPlayerId()); }  // null after a logout

}  // namespace

Belongings belongings() {
    Belongings held;
    const Role* role = player();
    if (!role) return held;
    for (const auto& money : role->read<MoneyList>())
        held[nameIn(kxMoneyTable, static_cast<int>(money->Id))] = money->Count;
    for (const auto& item : role->read<ItemList>()) held[nameIn(kxItemTable, item->Id)] = item->Count;
    for (const auto& props : role->read<PropsList>()) held[nameIn(kxPropsTable, props->Id)] = props->Count;
    for (const auto& frag : role->read<HeroFragList>())
        held[str("fragments of ", nameIn(kxHeroTable, frag->Id))] = frag->Count;
    for (const auto& frag : role->read<EquipFragList>())
        held[str("fragments of ", nameIn(kxEquipTable, frag->Id))] = frag->Count;
    // A piece of equipment has no count here, so equal ones add up: three of one template give 3.
    for (const auto& equip : role->read<EquipList>()) ++held[nameIn(kxEquipTable, equip->TemplateId)];
    return held;
}

// Gains do not show. From 5 to 3 gives 2, and a name that is gone counts in full.
Belongings spent(const Belongings& earlier, const Belongings& later) {
    Belongings less;
    for (const auto& [name, count] : earlier) {
        auto left = later.find(name);
        std::int64_t difference = count - (left == later.end() ? 0 : left->second);
        if (difference > 0) less[name] = difference;
    }
    return less;
}

std::string records() {
    const Role* role = player();
    return role ? role->snapshot() : "";
}

}  // namespace kx
