/*
 * Turns the equipment and gems the player holds into strength for the line-up. The growth pass
 * first hands pieces to the heroes, then composes gems, and only then upgrades, so that materials
 * go into the pieces worn after the change. The team is served before the partners throughout,
 * which gives it first call on whatever they share. Many requests are sent without checking their
 * cost; a refusal simply ends that line of upgrades.
 */
#include "gamecore/player/fragments.h"
#include "gamecore/tables/resources.h"
#include "habits.h"
#include "localserver/game/equip.h"
#include "network/msg_equip.h"
#include "network/msg_hero.h"
#include "network/msg_smelt.h"

namespace kx::month {

namespace {

// Returns references made of hero and piece ids, so that a piece can be looked up afresh after
// requests have changed the records. Each hero must be held, as the result of heldHero is used
// directly.
std::vector<EquipSlotRef> wornPieces(const Player& player, const std::vector<int>& heroes) {
    std::vector<EquipSlotRef> pieces;
    for (int hero : heroes)
        for (const WornEquip& worn : heldHero(player.role(), hero)->EquipList)
            if (worn.Equip) pieces.push_back(equipSlotRef(hero, worn.Equip->EquipId));
    return pieces;
}

// Equips the team and, with what it leaves, the partners. Unused pieces are melted, which also refunds their upgrades.
void equipTeam(Player& player) {
    for (const auto& fragments : player.read<EquipFragList>())
        if (fragments->Count >= kxEquipTable.getEquipComposeNeeds(fragments->Id).frag)
            player.ask(GS_Equip_Compose_Req{fragments->Id});
    // Team first: the partners choose from what is left.
    for (const auto& heroes : {player.team(), player.partners()})
        for (int hero : heroes) player.ask(GS_Hero_EquipTakeon_Req{hero});
    GS_Smelt_EquipMeltConfirm_Req spare;
    // Read only after all the requests to put pieces on, because everything this list still holds
    // goes into the melt request.
    for (const auto& piece : player.read<EquipList>()) spare.EquipList.push_back(piece->EquipId);
    if (player.hasOpened(EFuncType::SmeltEquipMelt)) player.ask(spare);
}

// Sets the best gem of its shape into each hole.
void setGems(Player& player, const EquipSlotRef& piece) {
    player.repeat(GS_Equip_HoleOpen_Req{piece});
    // Holes are numbered from 1. The count goes up before anything is decided, so holes that keep
    // their gem are counted too.
    int index = 0;
    for (const GemHole& hole : equipAt(player.role(), piece).GemList) {
        ++index;
        // The search starts from the gem already in the hole, and only a higher subType replaces
        // it. With a gem of subType 3 set and ones of 3 and 5 held, 5 wins; with only 3 held, the
        // id stays the same and no request is sent.
        const Item* best = kxItemTable.getRecord(hole.GemTid);
        // Read again for each hole, since setting a gem changes what is held.
        for (const auto& held : player.read<ItemList>()) {
            const Item* item = kxItemTable.getRecord(held->Id);
            if (held->Count > 0 && item->type == EItemType::Gem && item->gemShape == hole.Shape &&
                (!best || item->subType > best->subType))
                best = item;
        }
        if (best && best->id != hole.GemTid) player.ask(GS_Equip_GemSet_Req{piece, index, best->id});
    }
}

void upgradeWorn(Player& player, const std::vector<int>& heroes) {
    constexpr int kTemperStepsAtOnce = 10;
    for (int hero : heroes) player.ask(GS_Hero_EquipUpgrade_Req{hero});
    // inTurns works on its own copy of this list, so a piece that drops out of one kind of upgrade
    // still takes part in the next.
    std::vector<EquipSlotRef> worn = wornPieces(player, heroes);
    if (player.hasOpened(EFuncType::EquipQuality))
        inTurns(worn, [&](auto& piece) { return player.ask(GS_Equip_QualityUpgrade_Req{piece}); });
    if (player.hasOpened(EFuncType::EquipStar))
        inTurns(worn, [&](auto& piece) { return player.ask(GS_Equip_StarUpgrade_Req{piece}); });
    if (player.hasOpened(EFuncType::EquipCuilian))
        inTurns(worn, [&](auto& piece) {
            // The second request is sent only if the first is refused, so a piece leaves the turns
            // only when both fail.
            return player.ask(GS_Equip_CuilianTupo_Req{piece}) ||
                   player.ask(GS_Equip_CuilianUpgrade_Req{piece, kTemperStepsAtOnce});
        });
    if (!player.hasOpened(EFuncType::EquipGem)) return;
    for (const EquipSlotRef& piece : worn) setGems(player, piece);
}

}  // namespace

void growEquipment(Player& player) {
    equipTeam(player);
    // Done before upgradeWorn, whose setGems chooses among the gems held at that moment.
    if (player.hasOpened(EFuncType::EquipGem))
        player.ask(GS_Smelt_GemFastCompose_Req{static_cast<int>(EGemType::Level4)});
    upgradeWorn(player, player.team());
    upgradeWorn(player, player.partners());
}

}  // namespace kx::month
