/*
 * Answers what a player has learnt and may still learn, by comparing the list of learnt talents
 * with the talent tables. canLearn builds on isTypeLocked, and both rest on getTypeProgress, which
 * looks up each talent of a type through getZhanhunDetail.
 */
#include "gamecore/player/zhanhun.h"

#include <algorithm>

namespace kx {

const ZhanhunDetail* ZhanhunList::getZhanhunDetail(int id) const {
    auto found = std::ranges::find(*this, id, &ZhanhunDetail::Id);
    return found == end() ? nullptr : &*found;
}

bool ZhanhunList::isLocked(const Zhanhun& talent) const {
    return std::ranges::any_of(talent.preId, [this](int id) { return !getZhanhunDetail(id); });
}

ZhanhunList::Progress ZhanhunList::getTypeProgress(int type) const {
    Progress progress;
    for (const Zhanhun& talent : kxZhanhunTable) {
        if (talent.type != type) continue;
        progress.total += talent.maxLvl;
        // The clamp keeps a stored level above maxLvl from making up for another talent of the
        // type that is unfinished.
        if (const ZhanhunDetail* learnt = getZhanhunDetail(talent.id))
            progress.done += std::clamp(learnt->Level, 0, talent.maxLvl);
    }
    return progress;
}

bool ZhanhunList::isTypeLocked(int type, int roleLevel) const {
    if (type <= 1) return false;
    const ZhanhunType* row = kxZhanhunTypeTable.getRecord(type);
    // A type without talents has progress 0 of 0, which counts as complete, so the type after it
    // waits for the role level alone.
    return !row || roleLevel < row->roleLvl || !getTypeProgress(type - 1).complete();
}

bool ZhanhunList::canLearn(int type, int roleLevel) const {
    return !isTypeLocked(type, roleLevel) && !getTypeProgress(type).complete();
}

std::vector<AttrBonus> ZhanhunList::getTotalAttr() const {
    std::vector<AttrBonus> totals;
    for (const ZhanhunDetail& talent : *this) {
        auto same = std::ranges::find(totals, talent.Attr.type, &AttrBonus::type);
        if (same == totals.end()) totals.push_back(talent.Attr);
        else same->value += talent.Attr.value;
    }
    return totals;
}

}  // namespace kx
