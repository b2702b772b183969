// The player's layout, and the team that it makes.
#include "localserver/game/formation.h"

#include "gamecore/player/formation.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/peerage.h"
#include "gamecore/tables/player.h"
#include "localserver/game/making.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_fight.h"

#include <cmath>

namespace kx {
namespace {

// A team as the answers to a layout tell it, for the buff list.
struct ToldTeam : BattleTeam {
    AttrSource Peerage, HeadFrame;
};

Bonuses ofPeerage(const Role& role) {
    Bonuses all;
    if (const Peerage* rank = kxPeerageTable.getRecord(std::max(role.read<RoleBaseInfo>().PeerageId, 1)))
        for (auto [type, value] : rank->attr)
            if (value) all.push_back({type, EAttrAdditionType::Fixed, static_cast<double>(value)});
    return all;
}

Bonuses ofHeadFrame(const Role& role) {
    using enum EAttrType;
    Bonuses all;
    const HeadFrame* frame = kxHeadFrameTable.getRecord(role.read<RoleBaseInfo>().HeadFrameId);
    if (frame && frame->rate > 0)
        for (EAttrType type : {HP, PhysicAttack, PhysicDefend, MagicAttack, MagicDefend})
            all.push_back({type, EAttrAdditionType::Percent, frame->rate});
    return all;
}

Bonuses ofPosition(const Role& role) {
    const Zhanwei* row = kxZhanweiCsvTable.getRecord(role.read<BattleLayout>().ZhanweiId);
    if (!row) return {};
    return {{row->attrType1, EAttrAdditionType::Percent, row->attrRate1},
            {row->attrType2, EAttrAdditionType::Percent, row->attrRate2}};
}

BattleHero unitOf(const HeldHero& held, int slot, Bonuses bonuses) {
    const HeroBaseInfo& hero = held.HeroBaseInfo;
    BattleHero unit{.Index = slot,
                    .TemplateId = hero.TemplateId,
                    .HeroId = hero.HeroId,
                    .AvatarId = hero.AvatarId,
                    .Level = hero.Level,
                    .Star = hero.Star,
                    .QualityLevel = hero.QualityLevel,
                    .Awake = hero.Awake};
    for (const HeldSkill& skill : held.SkillList) unit.SkillList.push_back({skill.SkillId, skill.Level});
    std::ranges::copy(held.AttrList, std::back_inserter(bonuses));
    unit.AttrList = summed(bonuses);
    return unit;
}

const FormationDetail* heldFormation(const Role& role, int id) {
    auto& held = role.read<FormationInfo>().FormationList;
    auto found = std::ranges::find(held, id, &FormationDetail::FormationId);
    return found == held.end() ? nullptr : &*found;
}

}  // namespace
RECORD(ToldTeam, RoleBaseInfo, Formation, Factor, BuffList, HeroList, Peerage, HeadFrame)

BattleTeam ownTeam(const Role& role) {
    const auto& layout = role.read<BattleLayout>();
    const auto& player = role.read<RoleBaseInfo>();
    BattleTeam team{.RoleBaseInfo = BattleRole{player, player.RoleId}};
    if (const FormationDetail* god = heldFormation(role, layout.FormationId))
        team.Formation = {god->FormationId, god->Level, {god->ActSkill.SkillId, god->ActSkill.Level}, god->PasSkill};

    Bonuses bonuses = role.read<FormationInfo>().AttrList;
    for (auto source : {ofPeerage, ofHeadFrame, ofPosition})
        std::ranges::copy(source(role), std::back_inserter(bonuses));
    int slot = 0;
    for (int hero : layout.Layout) {
        ++slot;
        if (const HeldHero* held = heldHero(role, hero)) team.HeroList.push_back(unitOf(*held, slot, bonuses));
    }
    return team;
}

static Reply tellLayout(Role& role) {
    Holdings holdings(role);
    holdings.strengthChanged();
    holdings.settle();
    ToldTeam team{ownTeam(role), {ofPeerage(role)}, {ofHeadFrame(role)}};
    return holdings.tell(Reply().add(role.record<BattleLayout>()).add("BattleTeam", team));
}

SERVE(GS_Formation_SetLayout_Req) {
    Role& role = caller.player();
    auto open = kxZhanweiCsvTable.getFormationSlots(request.ZhanweiId);
    if (!open) throw Refused{EErrorCode::NotPossible};
    for (std::size_t slot = 0; slot < request.Layout.size(); ++slot) {
        int hero = request.Layout[slot];
        bool closed = slot < open->size() && !(*open)[slot];
        if (hero && (closed || !heldHero(role, hero) || std::ranges::count(request.Layout, hero) > 1))
            throw Refused{EErrorCode::NotPossible};
    }
    auto& layout = role.record<BattleLayout>();
    layout.Layout = request.Layout;
    layout.ZhanweiId = request.ZhanweiId;
    return tellLayout(role);
}

SERVE(GS_Formation_SetFormation_Req) {
    Role& role = caller.player();
    if (!heldFormation(role, request.FormationId)) throw Refused{EErrorCode::NotPossible};
    role.record<BattleLayout>().FormationId = request.FormationId;
    return tellLayout(role);
}

}  // namespace kx
