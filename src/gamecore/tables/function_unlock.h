#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/table.h"

namespace kx {

// What opens a function of the game, and how its opening is announced.
struct FunctionUnlock {
    EFuncType id{};
    std::string name, functionDesc;
    std::string icon, linkIcon;  // of the function; of its announcement
    std::string linkUrl;         // link key of its window
    EUnlockType unlockType{};
    int unlockVal = 0;       // the player level or the story chapter; 0: open from the start
    std::string unlockDesc;  // has a place for unlockVal
    EFunShowTime showTime{};
    std::vector<Award> awardList;
};
RECORD(FunctionUnlock, id, name, functionDesc, icon, linkIcon, linkUrl, unlockType, unlockVal, unlockDesc, showTime,
       awardList)

class FunctionUnlockTable : public Table<FunctionUnlock> {
public:
    using Table::Table;

    const FunctionUnlock* getNextMainFunction() const;            // the next that story progress opens
    const FunctionUnlock* getNextFunction() const;                // the next by level whose award waits
    const FunctionUnlock* getCurNewFunction(bool levelUp) const;  // to announce at the level just reached
    const FunctionUnlock* getMainLevelFunction() const;           // opened by the chapter just passed
    int getParterOpenLevel(int index) const;                      // of partner slot 1, 2 or 3
    std::string getUnlockDesc(EFuncType id) const;

    // What a player level opens, and what a story chapter opens; the first to open first.
    std::vector<const FunctionUnlock*> levelRecords, mainRecords;

private:
    void loaded() override;
};
extern FunctionUnlockTable kxFunctionUnlockTable;

// Why the story has not come far enough to skip a battle of this type; "" when it has.
std::string combatSkip(int combatType);

}  // namespace kx
