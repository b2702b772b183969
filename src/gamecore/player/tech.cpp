/*
 * Finds the next upgrade step of a formation and decides whether the player can take it now. The
 * two step functions only read the tables and the held state; the handler's checks add the
 * conditions on rank, player level, locks and cost. The red point asks these checks for each
 * formation in the table and is lit by the first that succeeds.
 */
#include "gamecore/player/tech.h"

#include "gamecore/player/fun_helper.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/peerage.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/self_role.h"

namespace kx {
namespace {

const RedPoint kTechPoint(ERedPointType::Tech, [] { return kTechHandler.hasRedPoint(); });

// An id without a table row is refused, so callers need not check it first.
bool rankAllows(int formationId) {
    const Formation* formation = kxFormationCsvTable.getRecord(formationId);
    return formation && kPeerageHandler.info()->BaseInfo.PeerageId >= formation->peerageId;
}

}  // namespace

TechStep nextTechStep(const FormationDetail& held) {
    // The level equal to the table's size is the last one. Stopping there keeps the lookup of
    // Level + 1 below within the table, whose rows must run from 1 without gaps because the result
    // is not tested.
    if (held.Level < 0 || held.Level >= kxFormationUpgradeCsvTable.size()) return {};
    const FormationGrade* grade = kxFormationGradeCsvTable.getRecordByGrade(held.FormationId, held.Grade);
    // At the cap of its grade a formation can gain no level until the grade rises. If grade 2 has
    // lvl 20, a formation at level 20 is offered grade 3, or Top when there is no grade 3.
    if (grade && grade->lvl == held.Level) {
        const FormationGrade* next = kxFormationGradeCsvTable.getRecordByGrade(held.FormationId, held.Grade + 1);
        return next ? TechStep{TechStep::Grade, next->costList, next->lvl} : TechStep{};
    }
    std::int64_t exp = kxFormationUpgradeCsvTable.getRecord(held.Level + 1)->exp;
    return {TechStep::Level, {{EResourceType::Money, static_cast<int>(EMoneyType::FormationExp), exp}}};
}

const FormationActSkillUpgrade* nextActSkillStep(const FormationDetail& held) {
    // Matches the row one above the present level: a skill at level 3 gets the row with lvl 4.
    for (const FormationActSkillUpgrade& step : kxFormationActSkillUpgradeTable)
        if (step.lvl - 1 == held.ActSkill.Level) return &step;
    return nullptr;
}

bool kxTechHandler::getTechCanActive(int formationId) const {
    return rankAllows(formationId) && !kFormation.isTechOpen(formationId);
}

bool kxTechHandler::getTechCanUpgrade(int formationId) const {
    auto held = kFormation.getFormationDetail(formationId);
    if (!held || !rankAllows(formationId)) return false;
    TechStep step = nextTechStep(*held);
    // A level step must also stay within the player's own level, but a grade step need not. Top is
    // never due, so its empty cost list does not reach canPay.
    bool due = step.kind == TechStep::Grade || (step.kind == TechStep::Level && held->Level < g_Self.getLevel());
    return due && canPay(step.costs);
}

bool kxTechHandler::getTechCanActSkill(int formationId) const {
    auto held = kFormation.getFormationDetail(formationId);
    if (!held || kxFunHelper::isLockNoTip(EFuncType::FormationSkill)) return false;
    const FormationActSkillUpgrade* step = nextActSkillStep(*held);
    return step && kxFormationSkillCsvTable.getRecord(held->ActSkill.SkillId) && canPay(step->costList);
}

bool kxTechHandler::getTechCanZhanhun() const {
    return !kxFunHelper::isLockNoTip(EFuncType::Zhanhun) && kMoneyHandler.enough(EMoneyType::Zhanhun, 1);
}

bool kxTechHandler::getHeroNotify(int formationId) const {
    // A formation that is not open can only be activated; the upgrade checks apply once it is
    // held.
    if (!kFormation.isTechOpen(formationId)) return getTechCanActive(formationId);
    return getTechCanUpgrade(formationId) || getTechCanActSkill(formationId) || getTechCanZhanhun();
}

bool kxTechHandler::hasRedPoint() const {
    return !kxFunHelper::isLockNoTip(EFuncType::Formation) &&
           std::ranges::any_of(kxFormationCsvTable,
                               [this](const Formation& row) { return rankAllows(row.id) && getHeroNotify(row.id); });
}

}  // namespace kx
