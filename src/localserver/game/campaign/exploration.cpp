/*
 * Keeps the state of one walk through the open campaign and carries out what the request handlers
 * ask of it. A handler builds an Exploration on the role's records, lets it walk or approach an
 * event, finishes that event, and answers with mapReply. Walking lifts the fog and collects the
 * path, and finishing an event runs triggers that change others. The run lasts until the campaign
 * is closed or begun anew, while the progress, the opened boxes and the beaten enemies outlive it.
 */
#include "localserver/game/campaign/exploration.h"

#include "gamecore/player/formation.h"
#include "localserver/game/story.h"

namespace kx {
namespace {

using enum ECampaignEventType;

constexpr int kSight = 3;  // cells
constexpr ECampaignEventState kFinished{1};

// The enemies beaten in earlier explorations stand again, but count for ever, as the boxes do.
struct BeatenEnemies {
    int CampaignId = 0;
    std::vector<std::string> Names{};
};
RECORD(BeatenEnemies, CampaignId, Names)
struct CampaignVictories : std::vector<BeatenEnemies> {
    static constexpr bool kServerOnly = true;
};

CampaignEntry& openEntry(Role& role) {
    auto& info = role.record<CampaignInfo>();
    require(info.OpenInfo.OpenId != 0, EErrorCode::CampaignNotOpen);
    return entry(info.CampaignList, &CampaignEntry::CampaignId, info.OpenInfo.OpenId);
}

// Sets the counter that belongs to the box's type and looks whether it was the secret one, so the
// mapping of types stays in CampaignBoxes.
bool isSecret(const CampaignEventRow& box) {
    CampaignBoxes kinds;
    kinds.of(existing(kxEventBoxTable.getRecord(box.eventTid), EErrorCode::ConfigAbnormal).type) = 1;
    return kinds.secret;
}

}  // namespace

Exploration::Exploration(Role& role)
    : role(role), entry(openEntry(role)), set(kxCampaignTable.getMapSet(entry.CampaignId)),
      run(role.record<CampaignRun>()) {
    require(!set.empty(), EErrorCode::CampaignMapException);
    // The triggers and the event name describe a single request, so they start afresh with each
    // Exploration, while the map and the bag carry on.
    run.State.TriggerList = {0};
    run.State.EventName.clear();
}

Exploration Exploration::begin(Role& role, int campaignId) {
    // The id must be set before the Exploration is built, since its constructor looks up the open
    // campaign.
    role.record<CampaignInfo>().OpenInfo.OpenId = campaignId;
    role.record<CampaignRun>() = {};
    Exploration here(role);
    CampaignRun& run = here.run;

    for (const CampaignEventRow& row : here.set.events()) {
        CampaignEventDetail event{.EventName = row.eventName};
        if (!row.hidden) event.Visible = ECampaignEventVisible::True;
        if (std::ranges::count(here.entry.BoxList, row.eventName)) event.State = kFinished;
        if (row.eventType == BuffCard) event.Extra = drawCards(row.eventTid, false);
        if (row.eventType == Helper) event.Extra = drawHelpers(row.eventTid);
        run.Map.EventList.push_back(std::move(event));
    }
    // Rounds up to whole words: at 32 cells a word, 65 cells need 64 / 32 + 1 = 3. A finished
    // campaign starts without fog. The words must exist before the first stepOn, which sets bits
    // in them.
    auto words = static_cast<std::size_t>((here.set.cells() - 1) / CampaignMap::kCellsPerWord + 1);
    run.Map.VisibleMap.assign(words, here.entry.Progress < kCampaignFinished ? 0 : ~0u);
    here.stepOn(here.set.getObjectMindex(kCampaignBirth));

    // The run gets its own copy of the usual formation, with hero ids in the layout. Places
    // without a held hero stay empty.
    const auto& usual = role.read<BattleLayout>();
    run.ZhanweiId = usual.ZhanweiId;
    run.FormationId = usual.FormationId;
    for (std::size_t i = 0; i < run.Layout.size(); ++i)
        if (const HeldHero* hero = heldHero(role, usual.Layout[i])) run.Layout[i] = hero->HeroBaseInfo.HeroId;
    return here;
}

// ---- Events ----

CampaignEventDetail& Exploration::detail(std::string_view name) {
    auto found = std::ranges::find(run.Map.EventList, name, &CampaignEventDetail::EventName);
    require(found != run.Map.EventList.end(), EErrorCode::CampaignMapException);
    return *found;
}

// Checks that an event can be used now, without moving the player: it has the expected type, is
// visible and out of the fog, and is not finished.
const CampaignEventRow& Exploration::waiting(std::string_view name, ECampaignEventType type) {
    const CampaignEventRow& row = existing(set.getEventRecord(name), EErrorCode::CampaignMapException);
    require(row.eventType == type, EErrorCode::CampaignEventTypeError);
    require(detail(name).isVisible() && run.Map.isExplored(set.getObjectMindex(name)),
            EErrorCode::CampaignVisibleFalse);
    require(!isFinished(name), EErrorCode::CampaignEventTriggerError);
    return row;
}

bool Exploration::isBeside(const CampaignEventRow& row) const {
    int cell = set.getObjectMindex(row.eventName);
    return cell == run.State.RoleSite || std::ranges::count(set.getAroundId(cell), run.State.RoleSite);
}

void Exploration::finish(const CampaignEventRow& row, Remains remains) {
    CampaignEventDetail& event = detail(row.eventName);
    // The state is set before the triggers run, so a trigger that names this same event can change
    // its visibility but not reopen it.
    event.State = kFinished;
    event.Extra.reset();
    if (remains == Remains::Gone) event.Visible = {};
    if (!row.log.empty()) run.Log.push_back({row.eventName, std::floor(world().now())});

    run.State.EventName = row.eventName;
    for (int group : {row.trigger, row.nextTrigger})
        if (group) runTriggers(group);
}

void Exploration::runTriggers(int group) {
    // The list ends with the 0 it began with, so groups 5 and 7 give {5, 7, 0}.
    run.State.TriggerList.insert(run.State.TriggerList.end() - 1, group);
    for (const CampaignTrigger& row : set.getEventTrigger(group)) {
        int cell = set.getObjectMindex(row.eventName);
        if (!cell) continue;
        CampaignEventDetail& event = detail(row.eventName);
        if (!isFinished(row.eventName)) event.State = row.state;
        event.Visible = row.visible;
        // An event that is shown also clears the fog from the cells around it, a hidden one just
        // from its own cell.
        reveal(cell, event.isVisible() ? 1 : 0);
    }
}

// The enemies ever beaten count, and the boxes ever opened. Secret boxes are extras.
bool Exploration::raiseProgress() {
    int all = 0, done = 0;
    auto& beaten = kx::entry(role.record<CampaignVictories>(), &BeatenEnemies::CampaignId, entry.CampaignId).Names;
    for (const CampaignEventRow& row : set.events()) {
        if (row.eventType != Enemy && (row.eventType != Box || isSecret(row))) continue;
        ++all;
        // Looked up before the name is added, so a new victory is stored once and counted once. An
        // enemy that stands again in a later run still counts through this list.
        bool known = std::ranges::count(beaten, row.eventName) > 0;
        if (!known && row.eventType == Enemy && isFinished(row.eventName)) beaten.push_back(row.eventName);
        done += known || isFinished(row.eventName);
    }
    // The division rounds down, so the full value is reached only when everything counted is done.
    // A map with nothing to count is complete at once.
    int progress = all ? kCampaignFinished * done / all : kCampaignFinished;
    // Progress never falls, and this return also keeps the deed below from being reported again
    // for a finished campaign.
    if (progress <= entry.Progress) return false;
    entry.Progress = progress;
    if (progress == kCampaignFinished) {
        std::ranges::fill(run.Map.VisibleMap, ~0u);
        role.did(Deed::CampaignPass);
    }
    return true;
}

// ---- Walking ----

// The shortest path, without the player's own cell.
std::vector<int> Exploration::wayTo(int goal) const {
    auto passable = [this](int cell) { return run.Map.isExplored(cell) && set.isCanMove(cell, run.State.RoleState); };
    require(passable(goal), EErrorCode::CampaignUnableReach);

    constexpr int kBarred = -1;
    // Holds for each reached cell the one before it. Cells of waiting events are entered
    // beforehand as barred, so the search cannot cross them; portals and the birth do not bar.
    std::map<int, int> cameFrom;
    for (const CampaignEventDetail& event : run.Map.EventList) {
        const CampaignEventRow* row = set.getEventRecord(event.EventName);
        if (row && event.isWaiting() && row->eventType != Portal && row->eventName != kCampaignBirth)
            cameFrom[set.getObjectMindex(event.EventName)] = kBarred;
    }
    // The goal may hold a waiting event, since approach needs a way to it.
    cameFrom.erase(goal);
    std::vector<int> reached{run.State.RoleSite};
    cameFrom[run.State.RoleSite] = 0;
    for (std::size_t i = 0; i < reached.size() && !cameFrom.contains(goal); ++i)
        for (int next : set.getAroundId(reached[i]))
            if (passable(next) && cameFrom.emplace(next, reached[i]).second) reached.push_back(next);
    require(cameFrom.contains(goal), EErrorCode::CampaignUnableReach);

    std::vector<int> way;
    // Follows the cells back from the goal. For a walk from 4 over 5 to 6 this collects 6 and 5,
    // which are then reversed.
    for (int cell = goal; cell != run.State.RoleSite; cell = cameFrom[cell]) way.push_back(cell);
    std::ranges::reverse(way);
    return way;
}

void Exploration::walkTo(int cell) {
    // This check is needed because wayTo lifts the bar from its goal, and a plain move must not
    // end on a waiting event.
    for (const CampaignEventRow* row : set.getObjectEventByMindex(cell))
        require(row->eventName == kCampaignBirth || !detail(row->eventName).isWaiting(),
                EErrorCode::CampaignUnableReach);
    for (int step : wayTo(cell)) stepOn(step);
}

const CampaignEventRow& Exploration::approach(std::string_view name, ECampaignEventType type) {
    const CampaignEventRow& row = waiting(name, type);
    std::vector<int> way = wayTo(set.getObjectMindex(name));
    // The player stops beside the event, but steps onto traps and portals. A way of 5, 6, 7 to a
    // box on 7 ends on 6, and an empty way means he already stands there.
    if (!way.empty() && type != Trap && type != Portal) way.pop_back();
    for (int step : way) stepOn(step);
    run.State.EventName = name;
    return row;
}

void Exploration::stepOn(int cell) {
    using enum ECampaignRoleState;
    run.State.RoleSite = cell;
    // A cell that cannot be walked on puts the player in a boat. Whether the cell can be reached
    // is not checked here, so that a portal can lead anywhere.
    run.State.RoleState = set.isCanMove(cell, Init) ? Init : Boat;
    m_path.push_back({cell, reveal(cell, kSight)});
}

// Returns the cells that were in fog.
std::vector<int> Exploration::reveal(int centre, int radius) {
    // Each ring goes over a copy of the set, so cells added in it spread only in the next ring and
    // the radius holds.
    std::set<int> seen{centre};
    for (int ring = 0; ring < radius; ++ring)
        for (int cell : std::set(seen))
            for (int next : set.getAroundId(cell)) seen.insert(next);

    std::vector<int> revealed;
    for (int cell : seen) {
        if (run.Map.isExplored(cell)) continue;
        // Cells count from 1 and bits from 0. At 32 cells a word, cell 33 is bit 0 of the second
        // word.
        auto bit = static_cast<std::size_t>(cell) - 1;
        run.Map.VisibleMap[bit / CampaignMap::kCellsPerWord] |= 1u << bit % CampaignMap::kCellsPerWord;
        revealed.push_back(cell);
    }
    return revealed;
}

// The path holds the steps taken since this Exploration was built, each as its cell and the cells
// it revealed, such as [[4,[9,10]],[5,[]]].
Reply Exploration::mapReply() const {
    std::string path;
    for (const CampaignStep& step : m_path)
        path += str(path.empty() ? "[" : ",[", step.Cell, ',', toJson(step.Revealed), ']');
    return Reply().add(run.Map).add(run.State).addJson("PathList", str('[', path, ']'));
}

}  // namespace kx
