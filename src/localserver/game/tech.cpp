// Activates formations and raises their level, grade and active skill.
#include "gamecore/player/tech.h"

#include "gamecore/tables/game_common.h"
#include "localserver/game/making.h"
#include "localserver/game/unlock.h"
#include "localserver/serve.h"
#include "localserver/world/bots.h"
#include "localserver/world/deeds.h"
#include "localserver/world/holdings.h"
#include "localserver/world/world.h"
#include "network/msg_formation.h"

namespace kx {
namespace {

// Every activated formation gives its attributes, whichever is in use.
void sumAttributes(FormationInfo& info) {
    // Built from nothing each time, so summing twice does no harm. Only the level of a formation
    // counts here, not its grade or skills.
    Bonuses all;
    for (const FormationDetail& held : info.FormationList)
        for (auto [type, value] : kxFormationAttrCsvTable.calFormationAttr(held.FormationId, held.Level))
            all.push_back({type, EAttrAdditionType::Fixed, static_cast<double>(value)});
    info.AttrList = summed(all);
}

// A formation starts at level 1 and grade 1, with its active skill at level 0 and no passive
// skills.
void activate(FormationInfo& info, const Formation& row) {
    info.FormationList.push_back(
        {.FormationId = row.id, .Level = 1, .Grade = 1, .ActSkill = {row.actSkill, 0}, .PasSkill = {}});
    sumAttributes(info);
}

// Takes the formation that the battle layout names, so the layout must be set before. A role that
// already has one gets no second.
void giveFirstFormation(Role& role) {
    auto& info = role.record<FormationInfo>();
    if (info.FormationList.empty())
        activate(info, existing(kxFormationCsvTable.getRecord(role.read<BattleLayout>().FormationId)));
    for (FormationDetail& held : info.FormationList) held.Grade = std::max(held.Grade, 1);  // older saves have none
}

// Rebuilds the list from the level, so it must run after each change of level. A skill with an
// unlock of 20 is missing at level 19 and there at 20.
void learnPassiveSkills(FormationDetail& held) {
    held.PasSkill.clear();
    for (int id : existing(kxFormationCsvTable.getRecord(held.FormationId)).pasSkill)
        if (existing(kxFormationSkillCsvTable.getRecord(id)).unlock <= held.Level) held.PasSkill.push_back(id);
}

// The reference points into the role's list and holds only until a formation is added to it.
FormationDetail& activated(Role& role, int id) {
    auto& all = role.record<FormationInfo>().FormationList;
    auto found = std::ranges::find(all, id, &FormationDetail::FormationId);
    require(found != all.end());
    return *found;
}

// Pays for the step that is due, which must be of this kind.
void payStep(Holdings& holdings, const FormationDetail& held, TechStep::Kind kind) {
    // The step follows from the current level and grade, so the caller must raise them after each
    // payment and not before. A level cannot be bought while a grade is due, nor the other way
    // round.
    TechStep step = nextTechStep(held);
    require(step.kind == kind);
    holdings.pay(step.costs);
}

// Sums the attributes before it reports the changed strength, so that whoever reads them from then
// on finds the new values.
Reply formationsReply(Role& role, Holdings& holdings) {
    sumAttributes(role.record<FormationInfo>());
    holdings.strengthChanged();
    return holdings.addTo(Reply().add(role.read<FormationInfo>()));
}

}  // namespace

ON_NEW_ROLE(formation) {
    giveFirstFormation(role);
    assessRole(role);
}

// A bot has activated the formations that his level makes likely, and raised them to most of that level.
ON_NEW_BOT(formation) {
    constexpr int kGrowsFrom = 30, kLevelsAFormation = 10;
    giveFirstFormation(role);
    if (role.level() < kGrowsFrom) return;
    auto& info = role.record<FormationInfo>();
    // The first formation is already there, and the division drops the remainder. At level 30 the
    // limit is 0 and nothing is added; at 40 it is 1, which makes two formations; at 55 it is 2,
    // which makes three.
    for (const Formation& row : kxFormationCsvTable)
        if (std::ssize(info.FormationList) <= (role.level() - kGrowsFrom) / kLevelsAFormation &&
            !std::ranges::count(info.FormationList, row.id, &FormationDetail::FormationId))
            activate(info, row);
    for (FormationDetail& held : info.FormationList) {
        // Takes the steps in the order a player would have to, but without paying. A grade step
        // leaves the level as it is, so the loop runs on until the level itself gets to `reach`.
        for (int reach = botReach(role.level()); held.Level < reach;)
            ++(nextTechStep(held).kind == TechStep::Grade ? held.Grade : held.Level);
        learnPassiveSkills(held);
    }
    // activate summed these formations at level 1, so the sum is due again now that they are
    // raised.
    sumAttributes(info);
}

SERVE(GS_Formation_Activate_Req) {
    Role& role = playerOf(caller, EFuncType::Formation);
    const Formation& row = existing(kxFormationCsvTable.getRecord(request.FormationId));
    auto& info = role.record<FormationInfo>();
    require(!std::ranges::count(info.FormationList, row.id, &FormationDetail::FormationId), EErrorCode::AlreadyExists);
    // The peerage is the condition and there is no price. The holdings below are there for
    // formationsReply.
    require(role.info().PeerageId >= row.peerageId, EErrorCode::ActivateLimit);
    activate(info, row);
    Holdings holdings(role);
    return formationsReply(role, holdings);
}

SERVE(GS_Formation_LevelUpgrade_Req) {
    Role& role = playerOf(caller, EFuncType::Formation);
    FormationDetail& held = activated(role, request.FormationId);
    // A formation cannot pass its owner's level: at role level 40 and formation level 37, Count
    // may be 1 to 3.
    require(request.Count >= 1 && request.Count <= role.level() - held.Level);
    Holdings holdings(role);
    // The level rises between payments, so each step is paid at its own price. If a grade falls
    // due on the way, payStep refuses the request.
    for (int i = 0; i < request.Count; ++i, ++held.Level) payStep(holdings, held, TechStep::Level);
    learnPassiveSkills(held);
    role.did(Deed::FormationLevelUp, request.Count);
    return formationsReply(role, holdings);
}

SERVE(GS_Formation_GradeUpgrade_Req) {
    Role& role = playerOf(caller, EFuncType::Formation);
    FormationDetail& held = activated(role, request.FormationId);
    Holdings holdings(role);
    payStep(holdings, held, TechStep::Grade);
    ++held.Grade;
    role.did(Deed::FormationGradeUp);
    return formationsReply(role, holdings);
}

// A failure adds blessing, and the attempt that would fill it succeeds.
SERVE(GS_Formation_ActSkillLevel_Req) {
    constexpr int kAnnouncedFrom = 6;
    Role& role = playerOf(caller, EFuncType::FormationSkill);
    FormationDetail& held = activated(role, request.FormationId);
    const FormationActSkillUpgrade& step = existing(nextActSkillStep(held));
    Holdings holdings(role);
    // Paid for the attempt, whether it succeeds or not.
    holdings.pay(step.costList);

    FormationSkillHeld& skill = held.ActSkill;
    skill.Bless += step.bless;
    // The blessing of this attempt counts already. With a maximum of 100 and 10 for each failure,
    // a skill at 90 reaches 100 and succeeds without a roll.
    if (skill.Bless >= gameCommonTable->formation.skillBlessMax || world().chance(step.rate)) {
        // Replaces the whole skill, which also sets the blessing back for the next level.
        skill = {skill.SkillId, step.lvl};
        const std::string& name = existing(kxFormationCsvTable.getRecord(held.FormationId)).name;
        if (step.lvl >= kAnnouncedFrom)
            world().announce("scroll.formation.skill_level", {role.info().RoleName, name, str(step.lvl)});
    }
    // Counts attempts, so a failure also moves the tasks that ask for this deed.
    role.did(Deed::FormationSkillUp);
    return formationsReply(role, holdings);
}

}  // namespace kx
