#pragma once
#include "gamecore/award.h"
#include "gamecore/player/heroes.h"
#include "localserver/world/hooks.h"
#include "localserver/world/world.h"

#include <map>
#include <set>

namespace kx {

inline constexpr EErrorCode kStaminaFull{31471};

Award money(EMoneyType, std::int64_t count);
std::int64_t staminaIn(const std::vector<Award>&);
const HeldHero* heldHero(const Role&, int templateId);  // null if the role does not own that hero

// Changes a player's currencies, items, heroes and equipment during one request. `addTo` puts the changes into the
// answer as "DataChange", and the awards given as "AwardList":
//
//     Holdings holdings(role);
//     holdings.pay(money(EMoneyType::Diamond, 50));
//     holdings.give(row.awardList);
//     return holdings.addTo(Reply());
//
// Spending and gaining are reported as deeds. To give awards to a player other than the caller, send a mail.
class Holdings {
public:
    explicit Holdings(Role&);  // also credits the stamina that has regenerated since the last time

    // ---- Countable resources: currencies, props, items and fragments ----
    std::int64_t count(EResourceType, int id) const;
    void requireHeld(const Award&) const;  // refuses if the player has too little
    void pay(const Award&);                // the same
    void pay(const std::vector<Award>& costs);
    void add(const Award&);   // does not list it in "AwardList"
    void give(const Award&);  // also heroes and equipment; experience raises the player's level
    void give(const std::vector<Award>&);
    // Pays and gives. Refuses what would be paid for in vain: goods that the player cannot use now, and stamina that he
    // cannot store.
    void buy(const std::vector<Award>& costs, const std::vector<Award>& goods);
    std::int64_t roomForStamina() const;  // by the VIP level; it is more than what regenerates
    const std::vector<Award>& given() const { return m_given; }

    // ---- Heroes and equipment. To change one, edit a copy and `put` it back. ----
    HeldHero hero(int templateId) const;  // refuses if the player does not own the hero
    void put(HeldHero);
    HeldEquip equip(const std::string& id) const;  // in the bag or worn; refuses an unknown one
    void put(HeldEquip);                           // replaces the piece of the same id, or adds it to the bag
    void removeEquip(const std::string& id);       // from the bag; refuses one that is not there

    // Call after changing anything that attributes or the fight value depend on. `put` calls it by itself.
    void strengthChanged() { m_strengthChanged = true; }
    // Returns RoleBaseInfo, RoleCommonInfo or VipExpInfo for writing, and includes the record in "DataChange".
    template<class T> T& change() {
        m_records[recordName<T>()] = [](const Role& role) { return toJson(role.read<T>()); };
        return m_role.record<T>();
    }

    void settle();  // recomputes attributes and fight values where needed; `addTo` calls it first
    Reply addTo(Reply);

private:
    void giveHero(int heroId, std::int64_t copies);

    Role& m_role;
    std::vector<Award> m_given;
    std::set<std::pair<EResourceType, int>> m_changed;
    std::set<int> m_heroes;
    std::set<std::string> m_equips;  // ids that are no longer in the bag are sent as deleted
    std::map<std::string_view, std::string (*)(const Role&)> m_records;
    bool m_strengthChanged = false;
};

}  // namespace kx
