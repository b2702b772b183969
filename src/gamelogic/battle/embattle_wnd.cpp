/*
 * Lets the player arrange a team opposite the enemy's and start the fight in the mode for which
 * the window was opened. The refresh functions draw the enemy, the own side with its bench and
 * turn order, and the scene, from the data held at that moment. Drags on the field and taps on the
 * bench change the slots of kFormation and save them, and the formation event redraws the own
 * side. The fight button turns the mode and its parameters into a request, and the window closes
 * when the fight is acknowledged.
 */
#include "gamelogic/battle/embattle_wnd.h"

#include "gamecore/audio.h"
#include "gamecore/backdrop.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/icons.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/idle.h"
#include "gamecore/tables/resources.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_fight.h"
#include "platform/stage.h"
#include "platform/ui/bar.h"
#include "platform/ui/fingers.h"

namespace kx {
namespace {

// What the button "fight" asks of the server, by mode: GS_<name>_FightStart_Req with the window's parameters.
struct FightMode {
    // mode is the key that the window is opened with; combatType finds the scene of modes that
    // have no level table. An empty parameter name means that nothing is sent for it.
    int mode, combatType;
    std::string_view name, param1 = {}, param2 = {};
};
constexpr FightMode kModes[] = {
    {EMBATTLE_TYPE_IDLE, COMBAT_TYPE_IDLE, "Idle"},
    {EMBATTLE_TYPE_ARENA, COMBAT_TYPE_ARENA, "Arena", "PlayerId", "Rank"},
    {EMBATTLE_TYPE_FRIEND, COMBAT_TYPE_FRIEND, "Friends", "PlayerId"},
    {EMBATTLE_TYPE_TRIAL, COMBAT_TYPE_TRIAL, "Trial", "TrialType"},
    {EMBATTLE_TYPE_PATA, COMBAT_TYPE_PATA, "Pata"},
    {EMBATTLE_TYPE_BGZ, COMBAT_TYPE_BGZ, "Bgz", "Road"},
    {EMBATTLE_TYPE_FRIENDBOSS, COMBAT_TYPE_FRIENDBOSS, "FriendsBoss", "Bid"},
    {EMBATTLE_TYPE_WORLDBOSS, COMBAT_TYPE_WORLDBOSS, "WorldBoss", "Bid"},
    {EMBATTLE_TYPE_FORCE, COMBAT_TYPE_FORCE, "Force", "LevelId"},
    {EMBATTLE_TYPE_VISIT, COMBAT_TYPE_VISIT, "Visit", "VisitId", "NpcId"},
    {EMBATTLE_TYPE_FORCEELITE, COMBAT_TYPE_FORCEELITE, "ForceElite", "LevelId"},
};

// Null for a mode without a row: groundOf then falls back to scene 1 and onFight sends nothing.
const FightMode* fightMode(int mode) {
    auto row = std::ranges::find(kModes, mode, &FightMode::mode);
    return row == std::end(kModes) ? nullptr : row;
}

// Where the fight takes place. The defaults, scene 1 without talks or a name, also stand in for a
// level that has no record.
struct Ground {
    int scene = 1;
    std::vector<int> talks;
    std::string name;
};
// Levels of the force, idle and elite modes bring their own scene and name, though elite ones get
// no talks. Trials choose by kind and the other modes by their combat type, so id matters to the
// first four alone.
Ground groundOf(int mode, int id) {
    constexpr int kTrialScenes[] = {1, 9, 1, 3, 8, 15};  // by their kind
    auto level = [](const auto* row) { return row ? Ground{row->sceneId, {row->talkId.begin(), row->talkId.end()}, row->name} : Ground{}; };
    if (mode == EMBATTLE_TYPE_FORCE) return level(kxForceLevelTable.getRecord(id));
    if (mode == EMBATTLE_TYPE_IDLE) return level(kxIdleLevelTable.getRecord(id));
    if (mode == EMBATTLE_TYPE_FORCEELITE) {
        const ForceEliteLevel* row = kxForceEliteLevelTable.getRecord(id);
        return row ? Ground{row->sceneId, {}, row->name} : Ground{};
    }
    // Kinds 1 to 5 are looked up, kind 4 giving scene 8; 0 and everything out of range gives scene
    // 1.
    if (mode == EMBATTLE_TYPE_TRIAL) return {id > 0 && id < static_cast<int>(std::size(kTrialScenes)) ? kTrialScenes[id] : 1, {}, {}};
    const FightMode* row = fightMode(mode);
    return {row ? battleMode(row->combatType).scene : 1, {}, {}};
}

// The field as it is drawn: three lines, the enemy's cells mirrored.
constexpr double kColumn = 142, kLineShift = 62, kFront = 636, kLineTops[] = {342, 436, 530};
Point placeOf(int cell, bool enemy) {
    int line = lineOf(cell) - 1;
    double x = kFront - (columnOf(cell) - 1) * kColumn - line * kLineShift;
    return {enemy ? 1480 - x : x, 720 - kLineTops[line]};
}

constexpr double kRaised = 132;      // the scenery, above the bench
// A finger has to travel more than 20 units before a touch counts as a drag.
constexpr double kDragFrom = 400;    // squared
constexpr double kTapPause = 1.5;
constexpr int kBenchPage = 8;
constexpr int kCells = 9;

double speedOf(const BattleHero& hero) { return kxHeroHelper::getHeroAttributeTable(hero.AttrList)[EAttrType::Speed]; }

}  // namespace

// ---- The pieces ----

kxEmbattleWnd::Place::Place(int cell) : Panel("layout/tb_formation_slot"), cell(cell) {
    setAnchor({0.5, 0});
    // Lines nearer to the viewer are drawn larger: 0.84, 0.89 and 0.94.
    setScale(0.84 + (lineOf(cell) - 1) * 0.05);
}

// Shows a hero on the place, or clears it when templateId is 0. The id is kept in hero, from which
// the drag code tells whether there is anything to pick up. An empty place is dimmed unless it is
// open.
void kxEmbattleWnd::Place::stand(int templateId, bool awake, bool open) {
    hero = templateId;
    if (!hero) figure.free();
    else if (figure.refreshHeroTemplateId(hero)) figure.setAnimation("idle", true);
    figure.setVisible(hero);
    awakened.setVisible(hero && awake);
    get("ground").setOpacity(hero || open ? 255 : 90);
    // Also wipes the turn number, so refreshSpeed has to run after the places have been set.
    on.setVisible(false);
    turn.setText("");
}

// One entry of the turn order: a face with a mark for its side.
struct kxEmbattleWnd::Turn : Panel {
    Turn() : Panel("layout/tb_embattle") {}
    Sprite& face = get<Sprite>("face");
    Node &own = get("own"), &enemy = get("enemy");
};

// One hero on the bench, marked while in the formation.
struct kxEmbattleWnd::Card : Panel {
    Card() : Panel("layout/tb_embattle_hero") {}
    Button& touch = get<Button>("touch");
    Node& used = get("used");
};

// ---- The window ----

kxEmbattleWnd::kxEmbattleWnd()
    : m_dragged(get<kxUIAnimation>("dragged")), m_order(get("order"), {.step = {54, 54}}), m_bench(get("bench"), {.step = {106, 106}}) {
    Node& field = get("field");
    for (bool enemy : {false, true})
        for (int line = 1; line <= 3; ++line)  // lower lines stand before upper ones
            for (int cell = line + 6; cell > 0; cell -= 3) {
                auto place = make<Place>(cell);
                place->setName(str(enemy ? "enemy" : "own", cell));
                place->setPosition(placeOf(cell, enemy));
                place->figure.setMirrored(!enemy);
                field.add(place, line);
                (enemy ? m_enemy : m_own).push_back(place);
                // The enemy's places take no touches.
                if (!enemy) takeDrags(*place);
            }

    get<Button>("btnBuffTip").onTap(showBuffListWnd);
    get<Button>("btnFight").onTap([this] { onFight(); });
    get<Button>("btnFormation").onTap([] { kxLinkHelper::execLink("formation"); });
    get<Button>("benchLeft").onTap([this] { m_bench.show(0); });
    // Scrolls to the last hero; benchLeft goes back to the first.
    get<Button>("benchRight").onTap([this] { m_bench.show(kHeroHandler.all().size() - 1); });
    dot(get("btnFormation"), [] { return kFormation.hasRedPoint(); });
    registerEvent(*this, Event_Update_Formation, [this] { refreshLeft(); });
    registerEvent(*this, Event_CommFight_Ack, [this] { hide(); });
}

// Follows one touch from the place where it began. Moves go to drag and the release goes to drop
// with the place under the finger, which may be none.
void kxEmbattleWnd::takeDrags(Place& place) {
    Node& area = place.get("touch");
    onTouch(area, [this, &place, &area](TouchPhase phase, const Touch& touch) {
        if (phase == TouchPhase::Moved) drag(touch.at);
        if (phase == TouchPhase::Ended) drop(placeAt(touch.at));
        if (phase != TouchPhase::Began) return true;
        // An empty place turns the touch down, because drag reads the hero from m_from.
        if (!place.hero || !area.holds(touch.at)) return false;
        m_from = &place;
        m_touched = touch.at;
        return true;
    });
}

// The enemy's side comes first: its stand calls wipe the turn numbers, which refreshLeft writes at
// its end through refreshSpeed.
void kxEmbattleWnd::refresh(int mode, std::int64_t param1, int param2) {
    m_mode = mode;
    m_param1 = param1;
    m_param2 = param2;
    // Allows one new request for the own team each time the window is opened.
    m_askedForTeam = false;
    refreshRight();
    refreshLeft();
    refreshScene();
}

// Releases the figures of both sides; the next refresh loads them again through stand.
void kxEmbattleWnd::onHide() {
    m_dragged.free();
    for (auto* side : {&m_own, &m_enemy})
        for (auto& place : *side) place->figure.free();
}

void kxEmbattleWnd::refreshRight() {
    auto team = gameData<EnemyTeam>();
    for (auto& place : m_enemy) {
        auto stands = [&](const BattleHero& unit) { return unit.Index == place->cell; };
        auto unit = team ? std::ranges::find_if(team->HeroList, stands) : std::vector<BattleHero>::const_iterator();
        // The test of team comes first, since without a team unit is an empty iterator that must
        // not be compared.
        bool there = team && unit != team->HeroList.end();
        place->stand(there ? unit->TemplateId : 0, there && unit->Awake, false);
    }
    get<Label>("enemyPower").setText(str(team && team->RoleBaseInfo ? team->RoleBaseInfo->FV : 0));
}

void kxEmbattleWnd::refreshLeft() {
    // An event that arrives while the window is not shown must not load the figures that onHide
    // has freed.
    if (!isShow()) return;
    for (auto& place : m_own) {
        // Cells count from 1 and slots from 0. An id that the player does not hold is drawn as an
        // empty place.
        int id = kFormation.slots[static_cast<std::size_t>(place->cell) - 1];
        auto hero = kHeroHandler.find(id);
        place->stand(hero ? id : 0, hero && hero->HeroBaseInfo.Awake, mayStand(place->cell));
    }
    std::int64_t own = g_Self.getFightValue();
    auto team = gameData<EnemyTeam>();
    // The stronger side fills its bar and the other is measured against it: 300 against 400 gives
    // 75 and 100. The floor of 1 prevents a division by zero when both are 0.
    double enemy = team && team->RoleBaseInfo ? static_cast<double>(team->RoleBaseInfo->FV) : 0, most = std::max({enemy, static_cast<double>(own), 1.0});
    get<Label>("selfPower").setText(str(own));
    get<Bar>("selfBar").setPercent(100 * static_cast<double>(own) / most);
    get<Bar>("enemyBar").setPercent(100 * enemy / most);

    auto layout = gameData<BattleLayout>();
    const Formation* god = layout ? kxFormationCsvTable.getRecord(layout->FormationId) : nullptr;
    auto held = god ? kFormation.getFormationDetail(god->id) : nullptr;
    get<Label>("formationName").setText(god ? god->name : "");
    get<Label>("formationLevel").setText(held ? str("Lv.", held->Level) : "");

    m_bench.fill(kHeroHandler.getSortedHeros(), [this](Card& card, const kxHeroHandler::Held& hero) {
        int id = hero->HeroBaseInfo.TemplateId;
        bindHero(card, hero->HeroBaseInfo);
        card.used.setVisible(kFormation.isInFormation(id));
        // The id is captured by value because the tap comes long after this callback has returned.
        card.touch.onTap([this, id] { toggle(id); });
    });
    refreshSpeed();
}

// Who acts when, as far as it is known before the fight. The player's own speeds come with a layout's answer; until the
// first one the unchanged layout is saved again, once.
void kxEmbattleWnd::refreshSpeed() {
    auto own = gameData<BattleTeam>();
    auto enemy = gameData<EnemyTeam>();
    if (!own) {
        // The flag is set before saving, so an answer that leads back here still without a team
        // does not trigger another save.
        if (!std::exchange(m_askedForTeam, true)) kFormation.save(0, true);
        return;
    }
    struct Actor {
        int cell, hero;
        bool enemy;
    };
    std::vector<Actor> order;
    // Appends a unit to the order and writes its number on its place; as the size is read after
    // the append, numbers start at 1. Missing units and those with an index above 9 are passed
    // over without using up a number.
    auto act = [&](const BattleHero* unit, bool isEnemy) {
        if (!unit || unit->Index > kCells) return;
        order.push_back({unit->Index, unit->TemplateId, isEnemy});
        for (auto& place : isEnemy ? m_enemy : m_own)
            if (place->cell == unit->Index) place->turn.setText(str(order.size()));
    };
    // Null when the team is absent or its list is shorter, so one side can go on alone.
    auto at = [](const auto& team, std::size_t i) { return team && i < team->HeroList.size() ? &team->HeroList[i] : nullptr; };
    for (std::size_t i = 0; i < kCells; ++i) {
        const BattleHero *mine = at(own, i), *other = at(enemy, i);
        // The lists are paired by position and the faster unit of each pair acts first, the
        // player's on a tie. If the first pair has speeds 120 and 150, the enemy gets turn 1 and
        // the player turn 2, and the next pair continues with 3.
        bool otherFirst = mine && other && mine->Index <= kCells && speedOf(*mine) < speedOf(*other);
        if (otherFirst) act(other, true);
        act(mine, false);
        if (!otherFirst) act(other, true);
    }
    m_order.fill(order, [](Turn& card, const Actor& actor) {
        const Hero* row = kxHeroTable.getRecord(actor.hero);
        setPicture(card.face, kxIconHelper::getHeroSurnamePath(row ? row->avatarId : 0));
        card.own.setVisible(!actor.enemy);
        card.enemy.setVisible(actor.enemy);
    });
}

// Besides drawing the backdrop, this leaves the scene and the talks in g_CombatSystem, so opening
// the window already changes the state there.
void kxEmbattleWnd::refreshScene() {
    Ground ground = groundOf(m_mode, static_cast<int>(m_param1));
    g_CombatSystem->combatSceneId = ground.scene;
    g_CombatSystem->combatTalkIdList = ground.talks;
    Node& scene = get("scene");
    // The window can be refreshed repeatedly, and backdrops would pile up without this.
    scene.removeChildren();
    auto backdrop = make<Backdrop>(ground.scene);
    backdrop->setPosition({0, kRaised});
    scene.add(backdrop);
    get<Label>("level").setText(ground.name);
}

void kxEmbattleWnd::onFight() {
    // An empty formation is answered with a message, a tap too soon after the last accepted one
    // with nothing. Ignored taps do not extend the pause.
    if (refuse(kFormation.isEmpty(), "请选择上阵角色") || stage().now() - m_lastFightTap < kTapPause) return;
    m_lastFightTap = stage().now();
    g_Audio.preLoadMgr.stop();
    const FightMode* mode = fightMode(m_mode);
    if (!mode) return;
    std::string record;
    // Builds the body by hand: Arena with 42 and 7 sends GS_Arena_FightStart_Req with
    // {"PlayerId":42,"Rank":7}, and Idle sends {}. The second parameter brings its own comma, so a
    // row that names param2 must name param1 too.
    if (!mode->param1.empty()) record = str('"', mode->param1, "\":", m_param1);
    if (!mode->param2.empty()) record += str(",\"", mode->param2, "\":", m_param2);
    sendMessage(messageNamed(str("GS_", mode->name, "_FightStart_Req")), str('{', record, '}'));
}

// ---- Places ----

kxEmbattleWnd::Place* kxEmbattleWnd::placeAt(Point screen) {
    // Stays null away from the own places, which drop treats as a cancelled drag.
    Place* found = nullptr;
    for (auto& place : m_own)
        if (place->get("touch").holds(screen)) found = place.get();  // the lines in front come last
    return found;
}

// Tells whether the current layout opens this cell, which must be from 1 to 9. Until a layout is
// known, or if it has no slots on record, every cell counts as closed.
bool kxEmbattleWnd::mayStand(int cell) const {
    auto layout = gameData<BattleLayout>();
    auto open = layout ? kxZhanweiCsvTable.getFormationSlots(layout->ZhanweiId) : std::nullopt;
    return open && (*open)[static_cast<std::size_t>(cell) - 1];
}

// The visibility of m_dragged doubles as the sign that a drag is under way, so the figure is set
// up once, on the first move that goes far enough.
void kxEmbattleWnd::drag(Point screen) {
    if (!m_dragged.visible()) {
        // A move by (12, 16) gives exactly 400 and is still a tap; (15, 15) gives 450 and picks
        // the hero up.
        if (distSq(screen, m_touched) <= kDragFrom) return;
        m_dragged.refreshHeroTemplateId(m_from->hero);
        m_dragged.setAnimation("pickup", true);
        m_dragged.setMirrored(true);
        m_dragged.setVisible(true);
        m_from->figure.setVisible(false);
    }
    m_dragged.setPosition(m_dragged.parent()->ownPoint(screen));
    Place* under = placeAt(screen);
    // Highlights at most one place: the open one under the finger, unless the hero came from
    // there.
    for (auto& place : m_own) place->on.setVisible(place.get() == under && under != m_from && mayStand(under->cell));
}

void kxEmbattleWnd::drop(Place* target) {
    m_dragged.setVisible(false);
    Place* from = std::exchange(m_from, nullptr);
    if (target && target != from && mayStand(target->cell)) {
        kFormation.exchange(from->cell, target->cell, from->hero);
        kFormation.save();
    }
    // Needed after a cancelled drag too, since drag hid the figure on its old place.
    refreshLeft();
}

// Takes a hero off the field if he stands there, and otherwise puts him on the first free open
// cell. Either change is saved and drawn at once; a refused one leaves the slots as they were.
void kxEmbattleWnd::toggle(int hero) {
    auto& slots = kFormation.slots;
    auto cell = std::ranges::find(slots, hero);
    if (cell != slots.end()) {
        // Keeps the last working hero in the formation.
        if (refuse(kFormation.isWorking(hero) && kFormation.getWorkingHeroCount() == 1, "至少需要一名武将上阵")) return;
        *cell = 0;
    } else {
        // Goes through the cells in order of number and skips occupied and closed ones. If cell 1
        // is taken and cell 2 closed, the hero goes to cell 3; reaching 10 means that there is no
        // room.
        int free = 1;
        while (free <= kCells && (slots[static_cast<std::size_t>(free) - 1] || !mayStand(free))) ++free;
        if (refuse(free > kCells, "上阵武将已满，请先点选下阵")) return;
        slots[static_cast<std::size_t>(free) - 1] = hero;
    }
    kFormation.save();
    refreshLeft();
}

void showEmbattleNormal(int mode, std::int64_t param1, int param2) { open<kxEmbattleWnd>(mode, param1, param2); }

}  // namespace kx
