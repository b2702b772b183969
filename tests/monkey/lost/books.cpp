#include "books.h"

#include "gamecore/player/equips.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/resources.h"
#include "localserver/world/world.h"
#include "platform/text.h"

namespace kx {
namespace {

template<class Row> std::string nameIn(const Table<Row>& table, int id) {
    const Row* row = table.getRecord(id);
    return row ? row->name : str(id);
}

}  // namespace

Books Books::read() {
    Books books;
    const Role* found = world().findRole(g_Self.getPlayerId());
    if (!found) return books;  // he has logged out
    const Role& role = *found;
    for (const auto& money : role.read<MoneyList>())
        books.held[nameIn(kxMoneyTable, static_cast<int>(money->Id))] = money->Count;
    for (const auto& item : role.read<ItemList>()) books.held[nameIn(kxItemTable, item->Id)] = item->Count;
    for (const auto& props : role.read<PropsList>()) books.held[nameIn(kxPropsTable, props->Id)] = props->Count;
    for (const auto& frag : role.read<HeroFragList>())
        books.held[str("fragments of ", nameIn(kxHeroTable, frag->Id))] = frag->Count;
    for (const auto& frag : role.read<EquipFragList>())
        books.held[str("fragments of ", nameIn(kxEquipTable, frag->Id))] = frag->Count;
    for (const auto& equip : role.read<EquipList>()) ++books.held[nameIn(kxEquipTable, equip->TemplateId)];
    auto snapshot = JsonDoc::parse(role.snapshot());
    for (std::size_t i = 0; i < snapshot->root().size(); ++i)
        books.records[std::string(snapshot->root().name(i))] = snapshot->root().at(i).compact();
    return books;
}

std::map<std::string, std::int64_t> spent(const Books& earlier, const Books& later) {
    std::map<std::string, std::int64_t> less;
    for (const auto& [name, count] : earlier.held) {
        auto left = later.held.find(name);
        std::int64_t difference = count - (left == later.held.end() ? 0 : left->second);
        if (difference > 0) less[name] = difference;
    }
    return less;
}

std::vector<std::string> changed(const Books& earlier, const Books& later) {
    std::vector<std::string> names;
    for (const auto& [name, record] : later.records)
        if (auto old = earlier.records.find(name); old == earlier.records.end() || old->second != record)
            names.push_back(name);
    return names;
}

}  // namespace kx
