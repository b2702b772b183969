/*
 * Describes the grades of the race and its settings, and offers lookups by grade id. The getters
 * all go through row(), which substitutes an empty Grade for an unknown id, so callers need no
 * null check.
 */
#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/settings.h"
#include "gamecore/tables/table.h"

namespace kx {

struct Grade {
    int id = 0;
    std::string name;
    int quality = 0;   // of its tier
    int score = 0;     // the score at which it begins
    int bigGrade = 0;  // above 0: the last grade of its tier
    std::vector<Award> historyAward, settleAward;
};
RECORD(Grade, id, name, quality, score, bigGrade, historyAward, settleAward)

struct GradeBase {
    struct Score {
        int gradeWin = 0, gradeFail = 0, upgradeWin = 0, upgradeFail = 0, victory3 = 0;
    } score;
    struct Random {
        int initNum = 0, recover = 0;
    } random;
    struct Select {
        int initNum = 0;
        std::vector<int> buyCost;
    } select;
    struct Upgrade {
        int buffCost = 0;
        std::vector<int> buffList;
    } upgrade;
};
RECORD(GradeBase::Score, gradeWin, gradeFail, upgradeWin, upgradeFail, victory3)
RECORD(GradeBase::Random, initNum, recover)
RECORD(GradeBase::Select, initNum, buyCost)
RECORD(GradeBase::Upgrade, buffCost, buffList)
RECORD(GradeBase, score, random, select, upgrade)

// For an id without a row these give "", 0, false and no awards.
struct GradeTable : Table<Grade> {
    using Table::Table;
    // The row count equals the highest id only while ids run from 1 without gaps.
    int maxId() const { return size(); }
    std::string getNameById(int id) const { return row(id).name; }
    int getScoreById(int id) const { return row(id).score; }
    bool isBigGrade(int id) const { return row(id).bigGrade > 0; }
    // Returns a reference without copying, which works because row() refers to a table row or to a
    // static object, never to a temporary.
    const std::vector<Award>& getSettleAward(int id) const { return row(id).settleAward; }
    // To tell an unknown id from a real grade, use getRecord() instead, as the substitute looks
    // like an ordinary row.
    const Grade& row(int id) const;
};
extern GradeTable kxGradeTable;
extern Settings<GradeBase> kGradeBaseTable;

}  // namespace kx
