/*
 * Equips a test role with the means to try out everything about equipment. The constructor hands
 * out the materials, newPiece forges a piece into the bag and returns a reference to it, and piece
 * looks up the current state behind such a reference.
 */
#pragma once
#include "gamecore/player/equip_rules.h"
#include "gamecore/tables/resources.h"
#include "in_world.h"
#include "localserver/game/equip.h"
#include "localserver/game/making.h"
#include "network/msg_equip.h"

namespace kx {

// A player of level 60 with plenty of every material that equipment needs.
class WithEquip : public InWorld {
protected:
    static constexpr int kSword = 1040101, kHelmet = 2040301, kPlainSword = 1020101, kPlenty = 1'000'000;

    WithEquip() : InWorld(0) {
        commands::setLevel(role().id(), 60);
        std::vector<Award> plenty{{EResourceType::EquipFrag, kSword, kPlenty}};
        for (EMoneyType type : {EMoneyType::Gold, EMoneyType::Diamond, EMoneyType::EquipSoul, EMoneyType::EquipHole,
                                EMoneyType::EquipCuilian})
            plenty.push_back(money(type, 100 * kPlenty));
        for (const Item& item : kxItemTable) plenty.push_back({EResourceType::Item, item.id, kPlenty});
        give(plenty);
    }

    // Puts a new piece into the bag, edited as if it had been upgraded.
    EquipSlotRef newPiece(int templateId, const std::function<void(HeldEquip&)>& change = [](HeldEquip&) {}) {
        std::string id;
        commands::edit(role().id(), [&](Role& own) {
            // The template must exist in the table, as its record is dereferenced unchecked.
            HeldEquip made = forge(*kxEquipTable.getRecord(templateId));
            change(made);
            // Assessing follows the change so that it sees the edited values, and the finished
            // piece goes into the bag last.
            assess(made);
            id = made.EquipId;
            Holdings(own).put(made);
        });
        return equipSlotRef(0, id);
    }

    // Returns a copy, so a test has to call it again after each change.
    HeldEquip piece(const EquipSlotRef& slot) { return equipAt(role(), slot); }

    // Takes the first item with this shape whose subType equals the level; there must be one.
    static int gemOf(EGemShape shape, int level = 1) {
        return std::ranges::find_if(kxItemTable,
                                    [&](const Item& gem) { return gem.gemShape == shape && gem.subType == level; })
            ->id;
    }
};

}  // namespace kx
