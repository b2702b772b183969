// Saves the player's battle layout, and computes the battle team from it.
#include "localserver/game/formation.h"

#include "gamecore/player/formation.h"
#include "gamecore/player/zhanhun.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/function_unlock.h"
#include "gamecore/tables/player.h"
#include "localserver/game/legion/blessings.h"
#include "localserver/game/making.h"
#include "localserver/game/peerage.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_fight.h"

#include <cmath>

namespace kx {
namespace {

// The team in the answers to a layout request. It also lists the bonuses by source, for the buff list window.
struct ToldFormation : BattleFormation {
    Bonuses AttrList;
};
RECORD(ToldFormation, FormationId, Level, ActSkill, PasSkill, AttrList)
struct ToldTeam : BattleTeam {
    // Hides the member of the same name in BattleTeam, so the plain one has to be reached as
    // BattleTeam::Formation.
    std::optional<ToldFormation> Formation;
    AttrSource Support, Peerage, HeadFrame;
};

// The formations and the war souls.
Bonuses ofFormations(const Role& role) {
    Bonuses all = role.read<FormationInfo>().AttrList;
    std::ranges::copy(role.read<ZhanhunList>().getTotalAttr(), std::back_inserter(all));
    return summed(all);
}

// A partner adds a tenth of its attack, defence or health, depending on its slot, to each fighter.
Bonuses ofPartners(const Role& role, const BattleLayout& layout) {
    using enum EAttrType;
    constexpr double kShare = 0.1;
    // Pairs of partner slot and lent attribute: slot 1 lends both kinds of attack, slot 2 both
    // kinds of defence, slot 3 health.
    constexpr std::pair<int, EAttrType> kLent[] = {
        {1, PhysicAttack}, {1, MagicAttack}, {2, PhysicDefend}, {2, MagicDefend}, {3, HP}};
    Bonuses all;
    for (auto [partner, type] : kLent) {
        // The partners follow the fighters in the layout, so partner 1 stands at index
        // kFormationCells.
        const HeldHero* hero = heldHero(role, layout.Layout.at(kFormationCells + partner - 1));
        if (!hero) continue;
        auto own = std::ranges::find(hero->AttrList, type, &AttrBonus::type);
        // An attack of 1234 lends 123 points. The result is a fixed bonus, whatever the fighter's
        // own attack is.
        if (own != hero->AttrList.end())
            all.push_back({type, EAttrAdditionType::Fixed, std::round(own->value * kShare)});
    }
    return all;
}

// The best frame counts, whichever the player wears.
Bonuses ofHeadFrame(const Role& role) {
    using enum EAttrType;
    double rate = 0;
    for (int id : role.read<HeadFrameList>())
        if (const HeadFrame* frame = kxHeadFrameTable.getRecord(id)) rate = std::max(rate, frame->rate);
    Bonuses all;
    // Without a frame that has a rate, no bonuses are listed at all, instead of five with the
    // value zero.
    if (rate > 0)
        for (EAttrType type : {HP, PhysicAttack, PhysicDefend, MagicAttack, MagicDefend})
            all.push_back({type, EAttrAdditionType::Percent, rate});
    return all;
}

// Converts a share, such as 10 % crit, into the rating points that have this effect in a battle at this level.
AttrBonus ratingFor(EAttrType type, double share, int level) {
    constexpr double kLeastScaleOfChances = 600;
    double scale = 100 + 10 * level;  // as kxHero::levelScale
    // At level 20 the scale is 300. Types before PierceDamage in the enum are raised to 600, so a
    // share of 0.1 becomes 60 points for them and 30 for the others. From level 50 on, both give
    // the same. The comparison depends on the order of EAttrType.
    if (type < EAttrType::PierceDamage) scale = std::max(scale, kLeastScaleOfChances);
    return {type, EAttrAdditionType::Fixed, std::round(share * scale)};
}

// A position adds flat points: most heroes have 0 in these ratings, so a percentage would add nothing.
Bonuses ofPosition(int zhanweiId, int level) {
    // An unknown position gives no bonuses and is not an error here; the layout request is what
    // refuses it.
    const Zhanwei* row = kxZhanweiCsvTable.getRecord(zhanweiId);
    if (!row) return {};
    return {ratingFor(row->attrType1, row->attrRate1, level), ratingFor(row->attrType2, row->attrRate2, level)};
}

// Takes the bonuses by value because the hero's own attributes are appended to them before
// everything is summed by type.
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

// The pointer leads into the role's own record, so it must not be kept while that list may change.
// Null means that the player does not have the formation.
const FormationDetail* heldFormation(const Role& role, int id) {
    auto& held = role.read<FormationInfo>().FormationList;
    auto found = std::ranges::find(held, id, &FormationDetail::FormationId);
    return found == held.end() ? nullptr : &*found;
}

}  // namespace
RECORD(ToldTeam, RoleBaseInfo, Formation, Factor, BuffList, HeroList, Support, Peerage, HeadFrame)

BattleTeam ownTeam(const Role& role) { return ownTeam(role, role.read<BattleLayout>()); }

// Collects the bonuses that all heroes share once, and then adds the position's bonuses for each
// hero, since those depend on the hero's level.
BattleTeam ownTeam(const Role& role, const BattleLayout& layout) {
    const auto& player = role.read<RoleBaseInfo>();
    BattleTeam team{.RoleBaseInfo = BattleRole{player, player.RoleId}};
    // The team simply has no formation if the saved id is not among the held ones.
    if (const FormationDetail* god = heldFormation(role, layout.FormationId))
        team.Formation = {god->FormationId, god->Level, {god->ActSkill.SkillId, god->ActSkill.Level}, god->PasSkill};

    Bonuses bonuses;
    for (const Bonuses& source :
         {ofFormations(role), ofPartners(role, layout), peerageBonuses(role), ofHeadFrame(role), ofBlessings(role)})
        std::ranges::copy(source, std::back_inserter(bonuses));
    int slot = 0;
    for (int hero : layout.Layout) {
        // Empty cells count too, so heroes in cells 2 and 5 get the indexes 2 and 5. The loop also
        // passes the partner cells, whose heroes therefore join the list with an index above
        // kFormationCells.
        ++slot;
        const HeldHero* held = heldHero(role, hero);
        if (!held) continue;
        Bonuses own = ofPosition(layout.ZhanweiId, held->HeroBaseInfo.Level);
        std::ranges::copy(bonuses, std::back_inserter(own));
        team.HeroList.push_back(unitOf(*held, slot, std::move(own)));
    }
    return team;
}

// Call this only after the new layout has been written: the team and the partner bonuses are both
// computed from the saved record.
static Reply layoutReply(Role& role) {
    Holdings holdings(role);
    holdings.strengthChanged();
    holdings.settle();
    ToldTeam team{
        ownTeam(role), {}, {ofPartners(role, role.read<BattleLayout>())}, {peerageBonuses(role)}, {ofHeadFrame(role)}};
    // The team already contains these bonuses within the heroes' attributes; here they are listed
    // again for display only.
    if (const auto& god = team.BattleTeam::Formation) team.Formation = ToldFormation{*god, ofFormations(role)};
    return holdings.addTo(Reply().add(role.record<BattleLayout>()).add("BattleTeam", team));
}

SERVE(GS_Formation_SetLayout_Req) {
    Role& role = caller.player();
    auto open = kxZhanweiCsvTable.getFormationSlots(request.ZhanweiId);
    if (!open) throw Refused{EErrorCode::NotPossible};
    for (std::size_t slot = 0; slot < request.Layout.size(); ++slot) {
        int hero = request.Layout[slot];
        // Becomes 1 for the first cell after the fighters and is zero or less for a fighter's
        // cell. Partner cells open with the player's level, the others with the chosen position.
        int partner = static_cast<int>(slot) + 1 - kFormationCells;
        bool closed = partner > 0 ? role.level() < kxFunctionUnlockTable.getParterOpenLevel(partner) : !(*open)[slot];
        // An empty cell (0) is fine anywhere, even in a closed slot. A hero has to be held, stand
        // in an open cell and appear only once in the whole layout, partners included.
        if (hero && (closed || !heldHero(role, hero) || std::ranges::count(request.Layout, hero) > 1))
            throw Refused{EErrorCode::NotPossible};
    }
    // Written only after each cell has passed, so a refused request leaves the saved layout whole.
    auto& layout = role.record<BattleLayout>();
    layout.Layout = request.Layout;
    layout.ZhanweiId = request.ZhanweiId;
    return layoutReply(role);
}

SERVE(GS_Formation_SetFormation_Req) {
    Role& role = caller.player();
    if (!heldFormation(role, request.FormationId)) throw Refused{EErrorCode::NotPossible};
    role.record<BattleLayout>().FormationId = request.FormationId;
    return layoutReply(role);
}

}  // namespace kx
