// Moves equipment between the bag and the heroes, and upgrades all of a hero's pieces at once.
#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/equip_growth.h"
#include "gamecore/tables/resources.h"
#include "localserver/game/equip.h"
#include "localserver/game/making.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_hero.h"

namespace kx {
namespace {

using Piece = std::shared_ptr<const HeldEquip>;

bool fits(const Piece& piece, EEquipType slot, const HeldHero& hero) {
    const Hero& row = existing(kxHeroTable.getRecord(heldKey(hero)), EErrorCode::ConfigAbnormal);
    return !piece || kxEquipHandler::fits(*piece, slot, row.heroType);
}

// Puts a piece into the slot, or empties it; returns what was there.
Piece putOn(HeldHero& hero, EEquipType slot, Piece piece) {
    require(fits(piece, slot, hero));
    Piece before = kxHeroHandler::getHeroEquipByPos(hero, slot);
    std::erase_if(hero.EquipList, [&](const WornEquip& worn) { return worn.EquipType == slot; });
    if (piece) hero.EquipList.push_back({slot, std::move(piece)});
    return before;
}

// Exchanges what a hero wears in a slot for a piece of the bag, or for nothing.
void exchangeWithBag(Holdings& holdings, int heroId, EEquipType slot, const Piece& fromBag) {
    if (fromBag) holdings.removeEquip(fromBag->EquipId);
    HeldHero hero = holdings.hero(heroId);
    Piece before = putOn(hero, slot, fromBag);
    holdings.put(std::move(hero));
    if (before) holdings.put(*before);
}

// Swaps one slot of two heroes. Returns false if both slots are empty or a hero cannot wear the other's piece.
bool exchangeBetween(Holdings& holdings, int firstId, int secondId, EEquipType slot) {
    require(firstId != secondId);
    HeldHero first = holdings.hero(firstId), second = holdings.hero(secondId);
    Piece ofFirst = kxHeroHandler::getHeroEquipByPos(first, slot),
          ofSecond = kxHeroHandler::getHeroEquipByPos(second, slot);
    if ((!ofFirst && !ofSecond) || !fits(ofFirst, slot, second) || !fits(ofSecond, slot, first)) return false;
    putOn(first, slot, ofSecond);
    putOn(second, slot, ofFirst);
    holdings.put(std::move(first));
    holdings.put(std::move(second));
    return true;
}

}  // namespace

SERVE(GS_Hero_EquipWear_Req) {
    const EquipSlotRef &from = request.SrcSlot, &to = request.DstSlot;
    Holdings holdings(caller.player());
    Piece piece = std::make_shared<const HeldEquip>(holdings.equip(from.EquipId));
    EEquipType slot = existing(kxEquipTable.getRecord(piece->TemplateId), EErrorCode::ConfigAbnormal).type;
    bool toHero = to.SlotType == EEquipSlotType::Hero;
    if (from.SlotType == EEquipSlotType::Hero) {
        Piece worn = kxHeroHandler::getHeroEquipByPos(holdings.hero(from.HeroTid), slot);
        require(worn && worn->EquipId == from.EquipId, EErrorCode::BagEquipNotExists);
        if (toHero) require(exchangeBetween(holdings, from.HeroTid, to.HeroTid, slot));
        else exchangeWithBag(holdings, from.HeroTid, slot, nullptr);
    } else {
        require(toHero);
        exchangeWithBag(holdings, to.HeroTid, slot, piece);
    }
    return holdings.addTo(Reply());
}

SERVE(GS_Hero_EquipSwap_Req) {
    Holdings holdings(caller.player());
    int swapped = 0;
    for (EEquipType slot : kEquipSlots) swapped += exchangeBetween(holdings, request.SrcHero, request.DstHero, slot);
    require(swapped > 0);
    return holdings.addTo(Reply());
}

SERVE(GS_Hero_EquipUpgrade_Req) {
    Role& role = caller.player();
    Holdings holdings(role);
    std::int64_t gold = holdings.count(EResourceType::Money, static_cast<int>(EMoneyType::Gold));
    Strengthened all = strengthenAll(existing(heldHero(role, request.TemplateId)), role.level(), gold);
    holdings.pay(money(EMoneyType::Gold, all.price));  // refuses if not even one level can be paid
    require(all.levels > 0);
    for (HeldEquip& piece : all.pieces) {
        assess(piece);
        holdings.put(std::move(piece));
    }
    role.did(Deed::EquipLevelUp, all.levels);
    return holdings.addTo(Reply());
}

SERVE(GS_Hero_EquipTakeoff_Req) {
    Holdings holdings(caller.player());
    for (EEquipType slot : kEquipSlots) exchangeWithBag(holdings, request.TemplateId, slot, nullptr);
    return holdings.addTo(Reply());
}

// Gives each slot the piece with which the hero is strongest. Bonds and suits count.
SERVE(GS_Hero_EquipTakeon_Req) {
    Role& role = caller.player();
    Holdings holdings(role);
    HeldHero hero = holdings.hero(request.TemplateId);
    std::int64_t strongest = strengthOf(role, hero).fightValue;
    for (EEquipType slot : kEquipSlots) {
        Piece best;
        for (const Piece& piece : role.read<EquipList>()) {
            if (!fits(piece, slot, hero)) continue;
            HeldHero dressed = hero;
            putOn(dressed, slot, piece);
            std::int64_t value = strengthOf(role, dressed).fightValue;
            if (value <= strongest) continue;
            strongest = value;
            best = piece;
        }
        if (!best) continue;
        putOn(hero, slot, best);
        exchangeWithBag(holdings, heldKey(hero), slot, best);
    }
    return holdings.addTo(Reply());
}

}  // namespace kx
