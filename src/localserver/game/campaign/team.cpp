// The campaign's team: its layout, its helpers, its fights, and the wounds that it keeps from one to the next.
#include "gamecore/player/formation.h"
#include "gamecore/tables/buffs.h"
#include "gamecore/tables/formations.h"
#include "localserver/game/campaign/exploration.h"
#include "localserver/game/fights.h"
#include "localserver/game/formation.h"
#include "localserver/game/making.h"
#include "localserver/world/holdings.h"
#include "network/msg_campaign.h"

namespace kx {
namespace {

using enum ECampaignEventType;
using Remains = Exploration::Remains;

constexpr double kUnhurt = 100, kTrapDamage = 15, kRevived = 50;  // percent of health
constexpr int kGoldPerLevel = 300;                                // of a beaten enemy
constexpr int kHelpersOffered = 5;
constexpr std::int64_t kFirstHelperId = 2'000'000'000;        // above the ids of the players' heroes
constexpr int kFirstNamedHero = 1001, kLastNamedHero = 4999;  // the others are soldiers and figures of the story
// Positions in one unit's row of the battle result. Health and Energy follow Dead as 7 and 8, so
// the numbers must stay in step with the order in which a row is filled.
enum ResultColumn : std::size_t { UnitId = 0, Dead = 6, Health, Energy };

// Null for an id that isn't in the player's hero list, which is how callers tell a lent helper or
// an empty slot from an own hero.
const HeldHero* ownHero(const Role& role, std::int64_t heroId) {
    for (const auto& hero : role.read<HeroList>())
        if (hero->HeroBaseInfo.HeroId == heroId) return hero.get();
    return nullptr;
}

// The pointer leads into `run.Helpers`, so don't keep it while a helper is being added.
const BattleHero* helper(const CampaignRun& run, std::int64_t heroId) {
    auto found = std::ranges::find(run.Helpers, heroId, &BattleHero::HeroId);
    return found == run.Helpers.end() ? nullptr : &*found;
}

// A team of one, whose level and difficulty come from the tier's row. The offer and the helper
// finally taken are both built here, so the same tier gives both the same strength.
BattleTeam loneHelper(int templateId, int tier) {
    const EventHelper& strength = existing(kxEventHelperTable.getRecord(tier), EErrorCode::ConfigAbnormal);
    return team({.p = {templateId}, .lv = strength.lv, .diff = strength.diff});
}

// A hero without an entry gets one at full health and no energy. This may append to the list, so
// don't hold a returned reference across a call for another hero.
CampaignHeroState& woundsOf(CampaignRun& run, std::int64_t heroId) {
    auto& all = run.Wounds.HeroList;
    auto found = std::ranges::find(all, heroId, &CampaignHeroState::HeroId);
    return found != all.end() ? *found : all.emplace_back(CampaignHeroState{heroId, kUnhurt, 0});
}

// The team as it enters a fight, with its helpers and cards.
BattleTeam campaignTeam(const Exploration& here) {
    const CampaignRun& run = here.run;
    BattleLayout layout;
    layout.ZhanweiId = run.ZhanweiId;
    layout.FormationId = run.FormationId;
    std::vector<BattleHero> helpers;
    for (std::size_t i = 0; i < run.Layout.size(); ++i) {
        // Own heroes go into the layout by template for `ownTeam` to build, while helpers are set
        // aside with their place already filled in. Places count from one: slot 0 becomes Index 1.
        if (auto* own = ownHero(here.role, run.Layout[i])) layout.Layout[i] = own->HeroBaseInfo.TemplateId;
        else if (auto* lent = helper(run, run.Layout[i])) helpers.emplace_back(*lent).Index = static_cast<int>(i) + 1;
    }
    BattleTeam team = ownTeam(here.role, layout);
    std::ranges::copy(helpers, std::back_inserter(team.HeroList));
    // The helpers were appended at the end, so sorting puts them among the own heroes by place.
    std::ranges::sort(team.HeroList, {}, &BattleHero::Index);

    // Card factors are added, not multiplied: two cards of 0.1 each give 1.2, not 1.21. The sum
    // scales the fight value of the whole team, helpers included.
    double factor = 1;
    for (int id : run.Bag.CardList) {
        const HeroBuffCard& card = existing(kxHeroBuffCardTable.getRecord(id), EErrorCode::ConfigAbnormal);
        team.BuffList.push_back({static_cast<double>(card.buffid)});
        factor += card.fvFactor;
    }
    team.RoleBaseInfo->FV = std::llround(static_cast<double>(fightValue(team)) * factor);
    return team;
}

// Built from the same team that would enter a fight, so the fight value shown already counts
// helpers and cards.
SelfTeam selfTeamOf(const Exploration& here) {
    BattleTeam team = campaignTeam(here);
    SelfTeam selfTeam{{here.run.ZhanweiId}, {here.run.FormationId}, {team.RoleBaseInfo->FV}};
    for (const BattleHero& unit : team.HeroList) selfTeam.HeroList.push_back({unit.Index, unit.HeroId});
    return selfTeam;
}

// Fallen heroes leave the layout.
void takeWounds(CampaignRun& run, const BattleResult& result) {
    for (std::int64_t& hero : run.Layout) {
        auto row = std::ranges::find(result.Self, static_cast<double>(hero), [](auto& unit) { return unit[UnitId]; });
        // Empty slots and heroes that the result doesn't mention keep the state they had.
        if (!hero || row == result.Self.end()) continue;
        CampaignHeroState& wounds = woundsOf(run, hero);
        // Zero health is reserved for the fallen. A survivor reported at 0.4 is therefore kept at
        // 1, and one reported at 120 at 100.
        wounds.HP = (*row)[Dead] > 0 ? 0 : std::clamp((*row)[Health], 1., kUnhurt);
        wounds.MP = wounds.HP > 0 ? std::clamp((*row)[Energy], 0., 100.) : 0;
        // `hero` refers to the slot itself, so this empties it in the run's layout.
        if (wounds.HP <= 0) hero = 0;
    }
}

}  // namespace

// ---- The layout ----

SERVE(GS_Campaign_SetLayout_Req) {
    Exploration here(caller.player());
    auto open = kxZhanweiCsvTable.getFormationSlots(request.ZhanweiId);
    require(open.has_value());
    // Every slot is checked before anything is stored, so a refused request leaves the former
    // layout in force.
    for (std::size_t i = 0; i < request.Layout.size(); ++i) {
        std::int64_t hero = request.Layout[i];
        if (!hero) continue;
        require((*open)[i] && std::ranges::count(request.Layout, hero) == 1);
        // Ownership is tested first because `woundsOf` would otherwise create an entry for an
        // unknown id. A fallen hero can't be placed until a spring has revived him.
        require((ownHero(here.role, hero) || helper(here.run, hero)) && woundsOf(here.run, hero).HP > 0);
    }
    here.run.ZhanweiId = request.ZhanweiId;
    here.run.Layout = request.Layout;
    return Reply().add(selfTeamOf(here));
}

SERVE(GS_Campaign_SetFormation_Req) {
    Exploration here(caller.player());
    const auto& held = here.role.read<FormationInfo>().FormationList;
    // Only a formation that the player holds can be chosen; the heroes keep their slots.
    require(std::ranges::count(held, request.FormationId, &FormationDetail::FormationId) > 0);
    here.run.FormationId = request.FormationId;
    return Reply().add(selfTeamOf(here));
}

// ---- Helpers, traps and springs ----

JsonDoc drawHelpers(int tier) {
    std::vector<int> left;
    for (const Hero& hero : kxHeroTable)
        if (hero.id >= kFirstNamedHero && hero.id <= kLastNamedHero) left.push_back(hero.id);
    std::vector<std::vector<std::int64_t>> offers;
    for (int i = 0; i < kHelpersOffered; ++i) {
        int templateId = world().pick(left);
        // Taking the picked hero out of the pool keeps him from being offered twice in one draw.
        std::erase(left, templateId);
        BattleTeam alone = loneHelper(templateId, tier);
        const BattleHero& unit = alone.HeroList.front();
        // Tier 1, for example, gives grade 3.
        int grade = tier + 2;  // its quality and its stars
        // The order matters: these bare values are later read back as `CampaignHelperOffer`. Each
        // offer gets its own id, even if it is never chosen.
        offers.push_back({tier, kFirstHelperId + world().nextId("helper"), templateId, unit.AvatarId, unit.Level, grade,
                          grade, unit.Awake, fightValue(alone)});
    }
    return *JsonDoc::parse(toJson(offers));
}

SERVE(GS_CampaignEvent_Helper_Req) {
    Exploration here(caller.player());
    const CampaignEventRow& row = here.approach(request.EventName, Helper);
    auto offers = here.detail(row.eventName).extra<std::vector<CampaignHelperOffer>>();
    // The client counts offers from one, so 0 is refused and 1 means the first.
    require(request.Index >= 1 && request.Index <= std::ssize(offers));
    const CampaignHelperOffer& chosen = offers[static_cast<std::size_t>(request.Index) - 1];
    // `HelperId` carries the tier of the offer. The unit is built anew from it, then takes over
    // the offered id, by which the layout finds him, and the offered stars.
    BattleHero unit = loneHelper(chosen.TemplateId, chosen.HelperId).HeroList.front();
    unit.HeroId = chosen.HeroId;
    unit.Star = chosen.Star;
    // The helper is kept twice: as a fighter for `campaignTeam` and as the chosen offer in the
    // bag, which is sent back.
    here.run.Helpers.push_back(unit);
    here.run.Bag.HelperList.push_back(chosen);
    here.finish(row, Remains::Gone);
    return here.mapReply().add(here.run.Bag);
}

// A trap hurts the heroes in the layout, but kills none.
SERVE(GS_CampaignEvent_Trap_Req) {
    Exploration here(caller.player());
    here.finish(here.approach(request.EventName, Trap), Remains::Gone);
    for (std::int64_t hero : here.run.Layout) {
        if (!hero) continue;
        CampaignHeroState& wounds = woundsOf(here.run, hero);
        // From 100 a hero drops to 85, and from 10 to 1 rather than below zero, which would count
        // as fallen.
        wounds.HP = std::max(wounds.HP - kTrapDamage, 1.);
    }
    return here.mapReply().add(here.run.Wounds);
}

SERVE(GS_CampaignEvent_Recover_Req) {
    Exploration here(caller.player());
    here.finish(here.approach(request.EventName, Recover), Remains::Gone);
    // Heroes without an entry are unhurt anyway. The fallen return at half health but not to their
    // slots, so the player has to place them again. Energy stays as it was.
    for (CampaignHeroState& wounds : here.run.Wounds.HeroList) wounds.HP = wounds.HP > 0 ? kUnhurt : kRevived;
    return here.mapReply().add(here.run.Wounds);
}

// ---- Fights ----

SERVE(GS_CampaignEvent_Enemy_Req) {
    // Walks up to the enemy and shows both teams. The event keeps waiting, as the fight itself
    // begins with a separate request.
    Exploration here(caller.player());
    const CampaignEventRow& row = here.approach(request.EventName, Enemy);
    return here.mapReply().add(selfTeamOf(here)).add("EnemyTeam", teams({row.eventTid}, kxEventEnemyTable).front());
}

SERVE(GS_CampaignEvent_FightStart_Req) {
    Exploration here(caller.player());
    const CampaignEventRow& row = here.waiting(request.EventName, Enemy);
    // Unlike the preview, this doesn't move the player; he must already stand beside the enemy.
    require(here.isBeside(row), EErrorCode::CampaignUnableReach);
    BattleInfo info =
        beginFight(here.role, EFuncType::Campaign, row.eventTid, teams({row.eventTid}, kxEventEnemyTable));
    // The player's side is the campaign team, with its helpers and card buffs. It is empty when
    // nobody is left in the layout, and then the fight is refused.
    info.Self = {campaignTeam(here)};
    require(!info.Self.front().HeroList.empty());
    return Reply().add("EventName", row.eventName).add(info);
}

// Only a victory that takes the player further than before is paid, since a campaign can be opened again at no cost.
SERVE(GS_CampaignEvent_FightResult_Req) {
    Exploration here(caller.player());
    // A beaten enemy no longer waits, so the same victory can't be reported twice.
    const CampaignEventRow& row = here.waiting(request.EventName, Enemy);
    require(here.isBeside(row), EErrorCode::CampaignUnableReach);
    int stars = finishFight(here.role, EFuncType::Campaign, row.eventTid, request.BattleResult);
    // Wounds count after a defeat too. The enemy then keeps waiting, and the player can try again
    // with whoever is left.
    takeWounds(here.run, request.BattleResult);
    here.role.did(Deed::CampaignFight);

    Holdings holdings(here.role);
    if (stars > 0) {
        here.finish(row, Remains::Gone);
        // The event is finished first, then progress is compared with the best so far. A level 20
        // enemy pays 300 * 20 = 6000 gold.
        if (here.raiseProgress())
            holdings.give(money(EMoneyType::Gold, kGoldPerLevel * kxEventEnemyTable.getRecord(row.eventTid)->lv));
    }
    return holdings.addTo(here.mapReply()
                              .add(here.role.read<CampaignInfo>())
                              .add(here.run.Wounds)
                              .add("ResultInfo", Reply().add("Result", stars)));
}

}  // namespace kx
