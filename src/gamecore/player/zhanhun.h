#pragma once
#include "gamecore/event.h"
#include "gamecore/tables/attr_bonus.h"
#include "gamecore/tables/zhanhun.h"

// The war-soul talents that a player has learnt, with queries that the local server also uses.
namespace kx {

struct ZhanhunDetail {
    int Id = 0, Level = 0;
    AttrBonus Attr;
};
RECORD(ZhanhunDetail, Id, Level, Attr)

struct ZhanhunList : std::vector<ZhanhunDetail> {
    static constexpr GameEvent event = Event_Update_Zhanhun;
    const ZhanhunDetail* getZhanhunDetail(int id) const;  // null for a talent that is not activated
    bool isLocked(const Zhanhun&) const;                  // a talent before it is not activated

    struct Progress {
        int done = 0, total = 0;  // levels
        bool complete() const { return done >= total; }
    };
    Progress getTypeProgress(int type) const;
    bool isTypeLocked(int type, int roleLevel) const;  // until the type before is complete and the level reached
    bool canLearn(int type, int roleLevel) const;      // a further level of one of its talents

    std::vector<AttrBonus> getTotalAttr() const;  // one sum for each attribute
};

inline int zhanhunId(int type, int index) { return type * 100 + index; }
inline int zhanhunValue(const Zhanhun& talent, int level) { return talent.attrBase + (level - 1) * talent.attrGrowth; }

}  // namespace kx
