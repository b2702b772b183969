/*
 * Builds the sorted entry lists for the bag's tabs and draws the progress of box pieces. Each list
 * function walks the player's holdings, filters them by their table row and gives each entry a
 * rank of up to four numbers. Ranking sorts while collecting and drops empty stacks. The entries
 * are snapshots, so the lists must be built again after a change.
 */
#include "gamelogic/bag/bag_lists.h"

#include "gamecore/player/fragments.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/shared/progress.h"
#include "platform/draw/label.h"

#include <cmath>

namespace kx {

namespace {

// The row is null for an id that the table does not know; such a piece passes only where the
// filter does not look at the type. Fragments never get here, as bagEquipList handles them apart.
bool passes(const Equip* row, EquipFilter filter) {
    switch (filter) {
        case EquipFilter::Weapons: return row && row->type == EEquipType::Weapon;
        case EquipFilter::Horses: return row && row->type == EEquipType::Armor;
        // Relies on the order of the enum: Mount and each type after it count as suit pieces.
        case EquipFilter::SuitPieces: return row && row->type >= EEquipType::Mount;
        default: return true;
    }
}

bool passes(const Item* row, ItemFilter filter) {
    using enum EItemType;
    switch (filter) {
        case ItemFilter::All: return true;
        case ItemFilter::Boxes:
            return row && (row->type == RandBox || row->type == SelectBox || row->type == ComposeBox);
        case ItemFilter::CostItems: return row && row->type == Cost;
        case ItemFilter::Gems: return row && row->type == Gem;
        // This covers Currencies, which takes no items because bagItemList adds the money rows
        // itself.
        default: return false;
    }
}

// Collects entries with their ranks, so that sorting looks no row up again. The lowest rank comes first.
class Ranking {
public:
    using Rank = std::array<int, 4>;
    // Ranks compare number by number, and places left out are 0. Entries with equal ranks stay in
    // the order of adding.
    void add(Rank rank, BagEntry entry) {
        if (entry.goods.Count > 0) m_entries.emplace(rank, std::move(entry));
    }
    std::vector<BagEntry> take() {
        std::vector<BagEntry> entries;
        // The entries are moved out, so a Ranking can be taken only once.
        for (auto& [rank, entry] : m_entries) entries.push_back(std::move(entry));
        return entries;
    }

private:
    std::multimap<Rank, BagEntry> m_entries;
};

}  // namespace

bool BagEntry::isSame(const BagEntry& other) const {
    // Two pieces of the same template are different entries, so equipment compares by its own id;
    // stacks compare by type and id, whatever their count.
    if (equip && other.equip) return equip->EquipId == other.equip->EquipId;
    return goods.Type == other.goods.Type && goods.Id == other.goods.Id;
}

std::vector<BagEntry> bagEquipList(EquipFilter filter) {
    Ranking list;
    if (filter == EquipFilter::Fragments) {
        for (const auto& held : kEquipFragHandler.all())
            list.add({-kxEquipTable.getEquipQuality(held->Id), held->Id},
                     {{EResourceType::EquipFrag, held->Id, held->Count}});
    } else {
        // Negated values sort the highest first: at quality 5, a level 10 piece ranks {-5, id,
        // -10} and precedes a level 3 piece of the same template with {-5, id, -3}. A piece
        // without a row takes quality 0.
        for (const auto& piece : kEquipHandler.all())
            if (const Equip* row = kxEquipTable.getRecord(piece->TemplateId); passes(row, filter))
                list.add({row ? -row->quality : 0, piece->TemplateId, -piece->Level},
                         {{EResourceType::Equip, piece->TemplateId, 1}, piece});
    }
    return list.take();
}

std::vector<BagEntry> bagItemList(ItemFilter filter) {
    // The group is the first number of the rank, so currencies precede items, and items without a
    // table row come last whatever their quality.
    enum Group { Currencies, Items, Unknown };
    Ranking list;
    if (filter == ItemFilter::All || filter == ItemFilter::Currencies)
        for (const Money& row : kxMoneyTable)
            if (row.show)
                list.add({Currencies, -row.quality, row.id},
                         {{EResourceType::Money, row.id, getResourceByType(EResourceType::Money, row.id)}});
    for (const auto& held : kItemHandler.all())
        if (const Item* row = kxItemTable.getRecord(held->Id); passes(row, filter))
            list.add(row ? Ranking::Rank{Items, -row->quality, row->subType, row->id} : Ranking::Rank{Unknown},
                     {{EResourceType::Item, held->Id, held->Count}});
    return list.take();
}

std::vector<BagEntry> bagPropsList() {
    Ranking list;
    for (const auto& held : kPropsHandler.all())
        list.add({-kxPropsTable.getPropsQuality(held->Id), held->Id},
                 {.goods = {EResourceType::Props, held->Id, held->Count}, .expires = held->ExpireTm});
    return list.take();
}

const Item* composeBoxOf(const Award& stack) {
    const Item* row = stack.Type == EResourceType::Item ? kxItemTable.getRecord(stack.Id) : nullptr;
    // A cost of 0 or less is rejected, so callers can divide by boxCost and compare counts with
    // it.
    return row && row->type == EItemType::ComposeBox && row->boxCost > 0 ? row : nullptr;
}

void showPieces(Node& controls, const Item& box, std::int64_t held) {
    constexpr double kNeverFull = 99.9;
    get<Label>(controls, "piecesCount").setText(str(held, '/', box.boxCost));
    // Rounding up keeps a tiny share visible: 1 of 300 pieces becomes 1 percent. A full 100 is
    // capped at 99.9.
    get<Bar>(controls, "piecesBar")
        .setPercent(std::min(std::ceil(percentOf(static_cast<double>(held), box.boxCost)), kNeverFull));
    get(controls, "piecesReady").setVisible(held >= box.boxCost);
}

}  // namespace kx
