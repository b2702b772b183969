#pragma once
#include "gamecore/award.h"
#include "gamecore/player/heroes.h"
#include "localserver/serve.h"

#include <map>
#include <set>

namespace kx {

// What a request gives the player and takes from him. The answer tells it as "DataChange", with what was given as
// "AwardList":
//
//     Holdings holdings(caller.player());
//     holdings.pay({EResourceType::Money, 2, 50});
//     holdings.give(row->awardList);
//     return holdings.tell(Reply());
class Holdings {
public:
    explicit Holdings(Role&);  // with the stamina that has come back meanwhile
    std::int64_t count(EResourceType, int id) const;
    void pay(const Award&);  // refuses who has too little
    void add(const Award&);  // what is held in numbers, without naming it as an award
    void give(const Award&);
    void give(const std::vector<Award>& awards) {
        for (const Award& award : awards) give(award);
    }
    // A whole record, such as RoleBaseInfo. Its last state is told.
    template<Record T> void changed(const T& record) { m_records[std::string(recordName<T>())] = toJson(record); }
    Reply& tell(Reply& reply) const;
    Reply tell(Reply&& reply) const { return tell(reply); }

private:
    void join(int heroId);
    void equip(const Award&);
    Role& m_role;
    std::vector<Award> m_given;
    std::vector<HeldHero> m_joined;
    std::vector<HeldEquip> m_forged;
    std::set<std::pair<EResourceType, int>> m_changed;
    std::map<std::string, std::string> m_records;  // as JSON, by their names
};

}  // namespace kx
