#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/table.h"

#include <map>

// The four formations, which fight beside an army as gods, and the eight battle positions.
namespace kx {

struct FormationSkill {
    int id = 0;  // formation × 100 + 1 for the active skill, 2 to 9 for the passives
    std::string name, desc, icon;
    int type = 0;    // 1 active, 2 passive
    int unlock = 0;  // formation level at which a passive opens
    int base1 = 0, lvlFactor = 0;

    int value(int level) const { return base1 + lvlFactor * level; }
};
RECORD(FormationSkill, id, name, desc, icon, type, unlock, base1, lvlFactor)

struct FormationSkillTable : Table<FormationSkill> {
    using Table::Table;
    std::optional<std::string> getSkillLabel(int skillId, int level) const;
};
extern FormationSkillTable kxFormationSkillCsvTable;

struct Formation {
    int id = 0;
    std::string name, desc, descShort;
    std::string icon, nameicon;
    std::string path, upgradePath;  // animations while idle and when taken into use
    int peerageId = 0;              // nobility rank that opens it
    int attrId = 0;
    int actSkill = 0;
    std::vector<int> pasSkill;
};
RECORD(Formation, id, name, desc, descShort, icon, nameicon, path, upgradePath, peerageId, attrId, actSkill, pasSkill)

// The formations, in the order in which ranks unlock them.
struct FormationTable : Table<Formation> {
    using Table::Table;
    std::vector<int> getAllSkillId(int formationId) const;
    std::string getFormationBigSkillIcon(int formationId) const;
};
extern FormationTable kxFormationCsvTable;

// Which five of a side's nine cells hold heroes. Cells 1 to 3 are the front, 7 to 9 the rear.
struct Zhanwei {
    int id = 0;
    std::string name, desc, descShort, icon;
    std::array<int, 5> position{};
    EAttrType attrType1{};
    double attrRate1 = 0;
    EAttrType attrType2{};
    double attrRate2 = 0;
};
RECORD(Zhanwei, id, name, desc, descShort, icon, position, attrType1, attrRate1, attrType2, attrRate2)

struct ZhanweiTable : Table<Zhanwei> {
    using Table::Table;
    std::optional<std::array<bool, 9>> getFormationSlots(int zhanweiId) const;  // open cells
};
extern ZhanweiTable kxZhanweiCsvTable;

// A step to a level of the active skill.
struct FormationActSkillUpgrade {
    int lvl = 0;
    double rate = 0;  // its chance
    int bless = 0;    // blessing gained by a failed attempt
    std::vector<Award> costList;
};
RECORD(FormationActSkillUpgrade, lvl, rate, bless, costList)
extern Table<FormationActSkillUpgrade> kxFormationActSkillUpgradeTable;

// Flat bonuses of a formation at a level: column atN is that of attribute N.
struct FormationAttr {
    int id = 0, lvl = 0;
    int at4 = 0, at5 = 0, at6 = 0, at7 = 0, at8 = 0, at9 = 0, at10 = 0, at11 = 0, at12 = 0, at13 = 0, at14 = 0;
};
RECORD(FormationAttr, id, lvl, at4, at5, at6, at7, at8, at9, at10, at11, at12, at13, at14)

struct FormationAttrTable : Table<FormationAttr> {
    using Table::Table;
    std::map<EAttrType, int> calFormationAttr(int formationId) const;  // at the level of the player's formation
    std::map<EAttrType, int> calFormationAttr(int formationId, int level) const;
};
extern FormationAttrTable kxFormationAttrCsvTable;

// A grade's level cap and the cost of reaching the grade.
struct FormationGrade {
    int id = 0, grade = 0, lvl = 0;
    std::vector<Award> costList;
};
RECORD(FormationGrade, id, grade, lvl, costList)

// The grades; getRecord() finds one by formation and level cap.
struct FormationGradeTable : Table<FormationGrade> {
    using Table::Table;
    const FormationGrade* getRecordByGrade(int formationId, int grade) const;
};
extern FormationGradeTable kxFormationGradeCsvTable;

struct FormationUpgrade {
    int lvl = 0;
    std::int64_t exp = 0;  // formation experience from the level below to this one
};
RECORD(FormationUpgrade, lvl, exp)
extern Table<FormationUpgrade> kxFormationUpgradeCsvTable;

}  // namespace kx
