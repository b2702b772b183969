/*
 * Loads the tables for formations and battle positions and derives from them skill texts, icons,
 * open cells and attribute bonuses. A Formation row is the hub: its actSkill and pasSkill lead to
 * the skill table, and its attrId, together with a level, to the attribute table. Only the
 * one-argument calFormationAttr reads player state; the other queries depend on the tables and
 * their arguments alone.
 */
#include "gamecore/tables/formations.h"

#include "gamebase/fill_text.h"
#include "gamecore/player/formation.h"

namespace kx {

FormationTable kxFormationCsvTable{
    {.file = "config/formation/formationCsv", .key = by(&Formation::id), .order = ascending(&Formation::peerageId)}};
ZhanweiTable kxZhanweiCsvTable{{.file = "config/formation/zhanweiCsv", .key = by(&Zhanwei::id)}};
Table<FormationActSkillUpgrade> kxFormationActSkillUpgradeTable{
    {.file = "config/formation/formationActSkillUpgradeCsv", .key = by(&FormationActSkillUpgrade::lvl)}};
FormationAttrTable kxFormationAttrCsvTable{
    {.file = "config/formation/formationAttrCsv", .key = by(&FormationAttr::id, &FormationAttr::lvl)}};
FormationGradeTable kxFormationGradeCsvTable{
    {.file = "config/formation/formationGradeCsv", .key = by(&FormationGrade::id, &FormationGrade::lvl)}};
FormationSkillTable kxFormationSkillCsvTable{
    {.file = "config/formation/formationSkillCsv", .key = by(&FormationSkill::id)}};
Table<FormationUpgrade> kxFormationUpgradeCsvTable{{.file = "config/formation/formationUpgradeCsv", .key = position()}};

// A passive's text is returned as it stands, while other skills have their value for the level
// filled in. With base1 100 and lvlFactor 20, level 3 shows 100 + 20 * 3 = 160. An unknown skill
// gives no value, which differs from an empty text.
std::optional<std::string> FormationSkillTable::getSkillLabel(int skillId, int level) const {
    const FormationSkill* skill = getRecord(skillId);
    if (!skill) return {};
    if (skill->type == static_cast<int>(ESkillType::Passive)) return skill->desc;
    return fillText(skill->desc, skill->value(level));
}

std::vector<int> FormationTable::getAllSkillId(int formationId) const {
    const Formation* formation = getRecord(formationId);
    if (!formation) return {};
    std::vector<int> ids = formation->pasSkill;
    // The active skill goes to the front, so callers can rely on index 0 being the active one and
    // the passives following in table order.
    ids.insert(ids.begin(), formation->actSkill);
    return ids;
}

std::string FormationTable::getFormationBigSkillIcon(int formationId) const {
    const Formation* formation = getRecord(formationId);
    // A missing formation and a missing skill row both end in the placeholder icon.
    const FormationSkill* skill = formation ? kxFormationSkillCsvTable.getRecord(formation->actSkill) : nullptr;
    return skill ? skill->icon : "image/icon/invalid/invald.png";
}

std::optional<std::array<bool, 9>> ZhanweiTable::getFormationSlots(int zhanweiId) const {
    const Zhanwei* zhanwei = getRecord(zhanweiId);
    if (!zhanwei) return {};
    std::array<bool, 9> open{};
    // Cells count from 1 and the array from 0, so cell 9 sets open[8]. at() throws for a cell
    // outside 1 to 9, including a 0 left in the row.
    for (int cell : zhanwei->position) open.at(cell - 1) = true;
    return open;
}

std::map<EAttrType, int> FormationAttrTable::calFormationAttr(int formationId) const {
    auto held = kFormation.getFormationDetail(formationId);
    // A formation that the player does not hold is looked up at level 0.
    return calFormationAttr(formationId, held ? held->Level : 0);
}

std::map<EAttrType, int> FormationAttrTable::calFormationAttr(int formationId, int level) const {
    const Formation* formation = kxFormationCsvTable.getRecord(formationId);
    // The bonus rows are keyed by attrId, not by the formation's own id, so the formation row must
    // be found first. Without a row for that level the map is empty.
    const FormationAttr* row = formation ? getRecord(formation->attrId, level) : nullptr;
    if (!row) return {};
    // The order matters: the loop below numbers the values by counting up from HP, so a column
    // moved or left out would shift each later bonus to the wrong attribute.
    const int values[] = {row->at4,  row->at5,  row->at6,  row->at7,  row->at8, row->at9,
                          row->at10, row->at11, row->at12, row->at13, row->at14};
    std::map<EAttrType, int> bonuses;
    int type = static_cast<int>(EAttrType::HP);
    for (int value : values) bonuses[static_cast<EAttrType>(type++)] = value;
    return bonuses;
}

// The table is keyed by formation and level cap, so a search by grade has to scan the rows.
const FormationGrade* FormationGradeTable::getRecordByGrade(int formationId, int grade) const {
    for (const FormationGrade& row : *this)
        if (row.id == formationId && row.grade == grade) return &row;
    return nullptr;
}

}  // namespace kx
