#pragma once
#include "gamecore/award.h"
#include "gamecore/player/heroes.h"
#include "localserver/world/hooks.h"
#include "localserver/world/world.h"

#include <map>
#include <set>

namespace kx {

Award money(EMoneyType, std::int64_t count);
const HeldHero* heldHero(const Role&, int templateId);  // null if the role does not have him

// What a request gives the player, takes from him and changes of what he holds. The answer tells it as "DataChange",
// with what was given as "AwardList":
//
//     Holdings holdings(role);
//     holdings.pay(money(EMoneyType::Diamond, 50));
//     holdings.give(row.awardList);
//     return holdings.tell(Reply());
//
// Spending and gaining are reported as deeds. Another player gets his awards by mail.
class Holdings {
public:
    explicit Holdings(Role&);  // with the stamina that has come back meanwhile

    // ---- What is held in numbers ----
    std::int64_t count(EResourceType, int id) const;
    void pay(const Award&);  // refuses if the player has too little
    void pay(const std::vector<Award>& costs);
    void add(const Award&);   // without naming it as an award
    void give(const Award&);  // also heroes and equipment; experience raises the player's level
    void give(const std::vector<Award>&);
    const std::vector<Award>& given() const { return m_given; }

    // ---- Heroes and equipment. A changed one is a copy that takes the place of the old. ----
    HeldHero hero(int templateId) const;  // refuses one that is not held
    void put(HeldHero);
    HeldEquip equip(const std::string& id) const;  // in the bag or worn; refuses an unknown one
    void put(HeldEquip);                           // where the piece of its id is, or else into the bag
    void removeEquip(const std::string& id);       // from the bag; refuses one that is not there

    // Call after changing anything that attributes or the fight value depend on. `put` calls it by itself.
    void strengthChanged() { m_assess = true; }
    // RoleBaseInfo, RoleCommonInfo or VipExpInfo, to change and tell.
    template<class T> T& change() {
        m_records[recordName<T>()] = [](const Role& role) { return toJson(role.read<T>()); };
        return m_role.record<T>();
    }

    void settle();  // computes attributes and fight values anew where needed; `tell` begins with it
    Reply tell(Reply);

private:
    void join(int heroId, std::int64_t copies);

    Role& m_role;
    std::vector<Award> m_given;
    std::set<std::pair<EResourceType, int>> m_changed;
    std::set<int> m_heroes;
    std::set<std::string> m_equips;  // those that are no longer in the bag are told as removed
    std::map<std::string_view, std::string (*)(const Role&)> m_records;
    bool m_assess = false;
};

}  // namespace kx
