#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/table.h"

namespace kx {

// What unlocks a game function, and how it is announced.
struct FunctionUnlock {
    EFuncType id{};
    std::string name, functionDesc;
    std::string icon, linkIcon;  // of the function; of its announcement
    std::string linkUrl;         // link key of its window
    EUnlockType unlockType{};
    int unlockVal = 0;       // the player level or the story chapter; 0: open from the start
    std::string unlockDesc;  // a template for unlockVal
    EFunShowTime showTime{};
    std::vector<Award> awardList;
};
RECORD(FunctionUnlock, id, name, functionDesc, icon, linkIcon, linkUrl, unlockType, unlockVal, unlockDesc, showTime,
       awardList)

// The unlock rows, with queries for what the player unlocks next.
class FunctionUnlockTable : public Table<FunctionUnlock> {
public:
    using Table::Table;

    const FunctionUnlock* getNextMainFunction() const;            // the next that story progress opens
    const FunctionUnlock* getNextFunction() const;                // the next by level with an unclaimed award
    const FunctionUnlock* getCurNewFunction(bool levelUp) const;  // to announce at the level just reached
    const FunctionUnlock* getMainLevelFunction() const;           // opened by the chapter just passed
    int getParterOpenLevel(int index) const;                      // of partner slot 1, 2 or 3
    std::string getUnlockDesc(EFuncType id) const;

    // The rows unlocked by player level and by story chapter, each in unlock order.
    std::vector<const FunctionUnlock*> levelRecords, mainRecords;

private:
    void loaded() override;
};
extern FunctionUnlockTable kxFunctionUnlockTable;

// The toast that explains why this type of battle cannot be skipped yet; "" when it can.
std::string combatSkip(int combatType);

}  // namespace kx
