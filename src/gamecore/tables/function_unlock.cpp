/*
 * Answers which game function the player unlocks next, has just unlocked or must still wait for.
 * loaded() splits the sorted rows into one list by player level and one by story chapter, and the
 * queries take the first fitting row of a list. Because the rows ascend by unlockVal and then id,
 * that first row is also the earliest unlock. Player level, claimed awards and story progress are
 * read afresh on each call.
 */
#include "gamecore/tables/function_unlock.h"

#include "gamebase/fill_text.h"
#include "gamecore/combat/mode.h"
#include "gamecore/player/local_settings.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"

namespace kx {
namespace {

// The first match is the earliest unlock only because the lists keep the table's order.
const FunctionUnlock* firstOf(const std::vector<const FunctionUnlock*>& rows, auto&& test) {
    auto found = std::ranges::find_if(rows, [&](const FunctionUnlock* row) { return test(*row); });
    return found == rows.end() ? nullptr : *found;
}

}  // namespace

FunctionUnlockTable kxFunctionUnlockTable{{.file = "config/functionUnlockCsv",
                                           .key = by(&FunctionUnlock::id),
                                           .order = ascending(&FunctionUnlock::unlockVal, &FunctionUnlock::id)}};

void FunctionUnlockTable::loaded() {
    // The lists hold pointers to rows, so they are emptied before refilling; otherwise a second
    // load would keep entries from the previous one.
    levelRecords.clear();
    mainRecords.clear();
    for (const FunctionUnlock& row : *this) {
        if (row.unlockType == EUnlockType::RoleLevel) levelRecords.push_back(&row);
        if (row.unlockType == EUnlockType::MainLevel) mainRecords.push_back(&row);
    }
}

const FunctionUnlock* FunctionUnlockTable::getNextMainFunction() const {
    int chapter = kForceHandler.getCurForceId();
    // The current chapter is not passed yet, so a row for it still lies ahead, hence >= and not >.
    // In chapter 3, rows for 2, 3 and 5 give the one for 3.
    return firstOf(mainRecords, [&](auto& row) { return row.unlockVal >= chapter; });
}

const FunctionUnlock* FunctionUnlockTable::getNextFunction() const {
    return firstOf(levelRecords, [](auto& row) {
        // The player's level plays no part, so a function that is already open stays the answer
        // until its award is claimed. Rows with unlockVal 0 are skipped.
        return row.unlockVal && row.showTime != EFunShowTime::NoTip && !g_Self.isFuncAwardGetted(row.id);
    });
}

const FunctionUnlock* FunctionUnlockTable::getCurNewFunction(bool levelUp) const {
    if (!levelUp) return nullptr;
    return firstOf(levelRecords, [level = g_Self.getLevel()](auto& row) {
        // Only an exact level matches; if two rows share it, the lower id wins.
        return row.unlockVal == level && row.showTime != EFunShowTime::NoTip;
    });
}

const FunctionUnlock* FunctionUnlockTable::getMainLevelFunction() const {
    // The chapter before the current one is the one just passed: with 3001 as the next level and 3
    // as the chapter, rows for chapter 2 are wanted.
    int next = kForceHandler.getCurForceLevelId(), passed = kForceHandler.getCurForceId() - 1;
    if (numberOfLevel(next) != 1) return nullptr;  // only on the first level after a chapter
    return firstOf(mainRecords, [&](auto& row) {
        return row.unlockVal == passed && row.showTime != EFunShowTime::NoTip && kSetHandler.newFunction(row.id).due();
    });
}

// Partner slots are consecutive functions, so slot 1 is 65 and slot 3 is 67. Gives 0 if the row is
// missing or does not unlock by player level.
int FunctionUnlockTable::getParterOpenLevel(int index) const {
    constexpr int kFirstPartnerFunction = 65;
    const FunctionUnlock* row = getRecord(kFirstPartnerFunction + index - 1);
    return row && row->unlockType == EUnlockType::RoleLevel ? row->unlockVal : 0;
}

std::string FunctionUnlockTable::getUnlockDesc(EFuncType id) const {
    const FunctionUnlock* row = getRecord(id);
    return row ? fillText(row->unlockDesc, row->unlockVal) : "";
}

std::string combatSkip(int combatType) {
    // A skipAfter of 0 means no condition. With 3, the toast appears while the current chapter is
    // 3 or lower, and stops at chapter 4.
    int chapter = battleMode(combatType).skipAfter;
    return chapter && kForceHandler.getCurForceId() <= chapter ? str("通过主线第", chapter, "章解锁") : "";
}

}  // namespace kx
