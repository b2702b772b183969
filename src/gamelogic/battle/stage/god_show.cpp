/*
 * Plays one side's god skill as a timed list of effects and sounds. `begin` picks a row and resets
 * the clock, `update` fires the steps that have come due, and `end` drops the row and stops the
 * figure. After an attack the hidden units return a moment later, so `update` must go on being
 * called after `end`.
 */
#include "gamelogic/battle/stage/god_show.h"

#include "gamecore/audio.h"
#include "gamecore/combat/battle.h"
#include "gamecore/combat/legend.h"
#include "gamecore/combat/melee.h"
#include "platform/text.h"

namespace kx {

// An effect and a sound of a god's big skill.
struct GodStep {
    // Steps of a row must stand in rising order, because `update` stops at the first one that is
    // not yet due.
    double at;  // seconds since the skill began
    int effect;
    enum Where : std::uint8_t { OwnSide, EnemySide, EachAlly, Caster } where = OwnSide;
    std::string_view sound;
};
struct GodRow {
    std::string_view figure, move;
    int hit;  // the effect on the units struck; 0 for a god who helps his own side
    std::vector<GodStep> steps;
};

namespace {

using enum GodStep::Where;
constexpr double kComes = 16 / 30.0, kStands = 119 / 30.0, kUntilEnd = 1000, kOwnReturn = 0.1;
constexpr double kBehindArmy = 1.12;  // how much taller one is who stands behind his own units
constexpr int kGodFigure = 7000000, kMiddleCell = 5;
constexpr std::string_view kRise = "rise_normal", kGlory = "legend_jinguangxuanmu";

// The index is the god's id minus one, so the order of the rows matters.
const std::array<GodRow, 4> kGods{{
    {"forestgod@moment",
     "moment",
     0,
     {{kComes, 7010100, OwnSide, kRise}, {1.9, 7010101, OwnSide, kGlory}, {137 / 30.0, 7010103, EachAlly}}},
    {"windgod", "mill", 30110002, {{kComes, 7010200, OwnSide, kRise}, {2, 7010201, EnemySide}}},
    {"mountaingod@moment",
     "moment",
     0,
     {{kComes, 7010300, OwnSide, kRise},
      {61 / 30.0, 7010301, OwnSide, kGlory},
      {131 / 30.0, 7010302, EachAlly, "cure"}}},
    {"firegod",
     "heaven",
     1710001,
     {{kComes, 7010400, OwnSide, kRise}, {109 / 30.0, 7010401, EnemySide}, {130 / 30.0, 7010402, EnemySide}}},
}};
const GodRow kScriptedGod{
    "", "", 30110002, {{0, 7010200, Caster}, {2, 7010201, EnemySide}, {63 / 30.0, 0, EnemySide, "bomb_2"}}};

}  // namespace

int GodShow::hitEffect() const { return m_row ? m_row->hit : 0; }

std::vector<Puppet*> GodShow::ownLiving() const {
    std::vector<Puppet*> puppets;
    for (const UnitShow& unit : m_units)
        if (unit.hero().forceType == m_side && !unit.hero().isDie()) puppets.push_back(&unit.puppet());
    return puppets;
}

// The first unit serves only to reach the battle, so the list of units must not be empty. With no
// foe left alive, the enemy's middle cell stands in.
Point GodShow::middleOfFoes() const {
    Units foes = m_units.front().hero().battle.foes(m_side).living();
    return foes.empty() ? getCombatHeroPos(getFlipForceType(m_side), kMiddleCell) : middleOf(foes);
}

void GodShow::begin(int godId, bool scripted) {
    if (godId < 1 || godId > std::ssize(kGods)) return;
    m_id = godId;
    m_row = scripted ? &kScriptedGod : &kGods[static_cast<std::size_t>(godId) - 1];
    m_time = 0;
    m_next = 0;
    m_stands = false;
    // Cancels a return still pending from the last skill, which would otherwise show the units in
    // the middle of this one.
    m_ownReturn = 0;
    bool strikes = m_row->hit != 0;
    for (Puppet* puppet : ownLiving()) puppet->setVisible(scripted || !strikes);

    Point cell = getCombatHeroPos(m_side, kMiddleCell);
    m_scene.darken();
    m_scene.light(cell);
    for (const UnitShow& unit : m_units)
        if (strikes || unit.hero().forceType == m_side) m_scene.liftHero(unit.puppet());
    if (scripted) return;

    m_figure = m_scene.blast(kGodFigure, m_side, cell);
    // Without a figure the skill still runs: the steps in `update` don't depend on it.
    if (!m_figure) return;
    m_figure->wear(m_row->figure, m_row->move);
    if (!strikes) m_figure->setScale(m_figure->scale() * kBehindArmy);
    m_figure->last(kUntilEnd);
    m_figure->travel({m_side == ForceType::Left ? 0 : m_scene.size().width, cell.y}, cell, kComes, false, true);
}

void GodShow::update(double dt) {
    // Comes before the check of the row, because `end` has already cleared the row while this
    // countdown runs.
    if (m_ownReturn > 0 && (m_ownReturn -= dt) <= 0) showOwn();
    if (!m_row) return;
    m_time += dt;
    if (m_figure && m_row->hit && m_time >= kStands && !std::exchange(m_stands, true)) m_figure->loop("idle");
    // A long frame can fire several steps: from 1.9 to 2.2 seconds, the scripted row fires both
    // its step at 2 and the one at 2.1.
    for (; m_next < m_row->steps.size() && m_time >= m_row->steps[m_next].at; ++m_next) {
        const GodStep& step = m_row->steps[m_next];
        if (!step.sound.empty()) g_Audio.playSound(str("audio/sound/", step.sound, ".mp3"));
        Point at = getCombatHeroPos(m_side, step.where == Caster ? kScriptedCasterCell : kMiddleCell);
        if (step.where == EnemySide) at = middleOfFoes();
        // The opening step, at `kComes` or at 0, does not move the view.
        if (step.at > kComes) m_scene.approach(at);
        if (step.where != EachAlly) m_scene.blast(step.effect, m_side, at);
        else
            for (Puppet* puppet : ownLiving()) m_scene.effect(step.effect, m_side, *puppet);
    }
}

void GodShow::showOwn() {
    for (Puppet* puppet : ownLiving()) puppet->setVisible(true);
}

// The row must be read before it is cleared, since it decides whether the units wait 0.1 seconds
// or show at once.
void GodShow::end() {
    if (m_row && m_row->hit) m_ownReturn = kOwnReturn;
    else showOwn();
    m_scene.stop(std::exchange(m_figure, nullptr));
    m_row = nullptr;
}

}  // namespace kx
