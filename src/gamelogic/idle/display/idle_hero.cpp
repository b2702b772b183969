/*
 * Drives one fighter of the idle display through its states, with timed steps that move the figure
 * and call back into the next state. Both sides appear and run to their slots; enemies then swing
 * on the spot, while the formation waits until all enemies are in position. From there a formation
 * hero alternates between FocusTarget and Fight: it finds a target, strikes it until it falls and
 * searches again. Targets are kept as ids and looked up through the system on each use, since an
 * enemy may be gone by then.
 */
#include "gamelogic/idle/display/idle_hero.h"

#include "gamecore/audio.h"
#include "gamecore/constants.h"
#include "gamecore/tables/hero_skills.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/idle/display/idle_system.h"
#include "platform/log.h"
#include "platform/sys/random.h"

namespace kx {
namespace {

constexpr int kAppearEffect = 3001, kShieldEffect = 3002;
constexpr int kBossSlot = 3;          // the enemy there drops more coins
constexpr double kHpPerHit = 1.125;   // times the chapter's damage, so that an enemy takes 2 to 5 hits
constexpr double kLookAround = 0.25;  // seconds between two searches for a target
constexpr double kReach = 154;        // the distance at which a melee hero stops before the target
constexpr double kHitEffectScale = 0.45;
constexpr double kUsualHit = 0.5, kLeastRest = 0.1, kEnemyRest = 1;  // seconds of a swing
constexpr double kClipTail = 0.1;                                    // the end of a clip is not waited for
constexpr double kFadeIn = 0.5, kDeathRest = 0.05, kFadeOut = 0.125;
constexpr double kSweepPace = 2;  // of the run clip in a charge
constexpr double kNumberBelowHead = 30;

}  // namespace

using enum IdleHeroState;

// The puppet must be initialised before m_swing, because duration() asks it for the clip length;
// the order of the members in the class ensures this. With a chapter damage of 100, the health is
// between 112.5 and 450.
kxIdleHero::kxIdleHero(kxIdleSystem& system, ForceType side, const Hero& row, int slot)
    : m_system(system), m_row(row), m_slot(slot), m_gid(system.nextGid()),
      m_maxHp(std::max(1.0, system.damageShow() * randomBetween(1, 4) * kHpPerHit)),
      m_puppet(make<Puppet>(row.avatarId, side, IDLE_HERO_SCALE)),
      m_swing(duration("skillx") > 0 ? "skillx" : "skill0") {
    if (m_swing != "skillx" && isMelee()) echo("------ waring: can not find skillx animation: ", row.name);
    m_puppet->mute();
    if (!isLeft()) {
        m_bars = make<HeadBars>(side);
        m_bars->show({.health = 100, .hasEnergy = false});
    }
    m_system.scene().addHero(m_puppet, m_bars);
}

kxIdleHero::~kxIdleHero() { m_system.scene().removeHero(*m_puppet); }

bool kxIdleHero::isMelee() const { return m_row.attackRange == static_cast<int>(EIdleAttackType::Normal); }

void kxIdleHero::setPosition(Point place) {
    m_system.scene().placeHero(*m_puppet, place);
    // The formation is drawn over all enemies, and still under the effects.
    if (isLeft()) m_puppet->setOrder(m_puppet->order() + ZORDER_DARK);
}

void kxIdleHero::run(Steps steps) { m_system.runner().run(*this, std::move(steps)); }

// The pace speeds up only the clip. The time of the move follows from the distance alone, so 200
// units take half a second.
void kxIdleHero::runTo(Point place, std::function<void()> arrived, double pace) {
    m_puppet->loop("run", pace);
    run(steps().moveTo(place, idleCalcSpeedTime(position(), place)).call(std::move(arrived)));
}

// A clip no longer than the tail counts as 0, which the constructor treats as having no such clip.
double kxIdleHero::duration(std::string_view clip) const {
    return std::max(0.0, m_puppet->clipLength(clip) - kClipTail);
}

// ---- States ----

void kxIdleHero::setCurrState(IdleHeroState state) {
    // The new state is stored before anything starts, so a repeated request returns here and
    // cannot restart the steps or, for Die, drop coins twice.
    if (std::exchange(m_state, state) == state) return;
    m_system.scene().stop(std::exchange(m_shield, nullptr));
    setOpacity(255);  // the fade-in may have been cut short
    // chooseTarget() sets the target just before it asks for Fight, so it must survive that
    // change; every other state begins without one.
    m_target = state == Fight ? m_target : 0;
    switch (state) {
        case Show: return appear();
        case MoveForward:
            // The formation goes on running on the spot, while the ground moves under it.
            return runTo(getIdleHeroPos(m_puppet->side(), m_slot), [this] {
                if (!isLeft()) setCurrState(Fight);
            });
        case FocusTarget:
            m_puppet->loop("idle");
            return run(steps().forever(steps().wait(kLookAround).call([this] { chooseTarget(); })));
        case Fight: m_killTarget = false; return isLeft() ? attack() : swingIdly();
        case Die: return die();
        case Sweep: return charge();
        case None: return;
    }
}

void kxIdleHero::update() {
    // The formation has no arrival step of its own that ends MoveForward, so this check is what
    // releases it.
    if (isLeft() && m_state == MoveForward && m_system.isAllNpcInFight()) setCurrState(FocusTarget);
}

void kxIdleHero::appear() {
    // The formation enters about 300 behind its slots, the enemies about 1000 beyond theirs.
    int tenths = randomBetween(9, 11);
    setPosition(getIdleHeroPos(m_puppet->side(), m_slot) + Point(isLeft() ? -30 * tenths : 900 + 10 * tenths, 0));
    m_puppet->loop("idle");
    if (isLeft()) m_system.scene().effect(kAppearEffect, ForceType::Left, *m_puppet);
    // This has to come after setCurrState() has set full opacity. The fade-in is part of the
    // standing time, so a stand of 1.2 seconds waits another 0.7 after it.
    setOpacity(0);
    double stands = randomBetween(115, 130) / 100.;
    run(steps().fadeIn(kFadeIn).wait(stands - kFadeIn).call([this] { setCurrState(MoveForward); }));
}

void kxIdleHero::charge() {
    auto raiseShield = [this] {
        if (m_slot == 1) m_shield = m_system.scene().effect(kShieldEffect, ForceType::Left, *m_puppet);
    };
    runTo(getIdleSweepHeroPos(m_slot), raiseShield, kSweepPace);
}

// ---- Fighting ----

void kxIdleHero::chooseTarget() {
    const kxIdleHero* target = m_system.searchTarget(position());
    if (!target) return;
    m_target = target->gid();
    if (!isMelee()) return setCurrState(Fight);
    // Running replaces the repeated search, so the target stays fixed on the way. If it is gone on
    // arrival, attack() returns to FocusTarget.
    runTo(target->position() - Point(kReach, 0), [this] { setCurrState(Fight); });
}

void kxIdleHero::attack() {
    // A kill is noted in strike() but acted on here, so the swing plays out before the hero looks
    // for a new target.
    if (m_killTarget || !m_system.rightPlayer().getHero(m_target)) return setCurrState(FocusTarget);
    const HeroAvatar* avatar = kxHeroAvatarTable.getRecord(m_row.avatarId);
    double hit = avatar && avatar->idleHitFrame > 0 ? avatar->idleHitFrame / 30. : kUsualHit;
    m_puppet->play(m_swing);
    if (avatar && avatar->idleRiseEffect) m_system.scene().effect(avatar->idleRiseEffect, ForceType::Left, *m_puppet);
    // For a clip of 1.2 seconds, duration() gives 1.1; with a hit at 0.5 the rest is 0.6. A late
    // hit still leaves the minimum rest before the next swing.
    double rest = std::max(duration(m_swing) - hit, kLeastRest);
    run(steps().wait(hit).call([this] { strike(); }).wait(rest).call([this] { attack(); }));
}

void kxIdleHero::strike() {
    // The target is looked up again, because it may have vanished between the start of the swing
    // and the hit.
    kxIdleHero* target = m_system.rightPlayer().getHero(m_target);
    if (!target) return;
    const HeroSkill* skill = m_row.skillId[0] ? kxHeroSkillTable.getRecord(m_row.skillId[0]) : nullptr;
    target->takeHit(skill ? skill->hitEffectId : 0);
    m_killTarget = target->isDie();
    if (auto* sound = kxHeroAvatarSoundTable.getAttackSoundRecord(m_row.avatarId, 0))
        g_Audio.playSound(sound->attackSound);
}

void kxIdleHero::swingIdly() {
    m_puppet->play(m_swing, "idle");
    run(steps().wait(std::max(duration(m_swing), kLeastRest) + kEnemyRest).call([this] { swingIdly(); }));
}

// Call this only on enemies, as m_bars is not created for the formation. The percentage is rounded
// up so that a living enemy does not show 0: 1 of 450 gives 1.
void kxIdleHero::takeHit(int effectId) {
    auto [damage, critical] = calcIdleDamage(m_system.damageShow());
    m_hp -= damage;
    kxCombatScene& scene = m_system.scene();
    scene.words().show(critical ? kIdleCriticalText : kIdleHitText, *m_puppet,
                       m_puppet->headHeight() - kNumberBelowHead, -damage);
    m_bars->show({.health = static_cast<int>(std::ceil(std::max(m_hp, 0.0) * 100 / m_maxHp)),
                  .alive = !isDie(),
                  .hasEnergy = false});
    if (EffectShow* spark = scene.effect(effectId, ForceType::Left, *m_puppet))
        spark->setScale(spark->row().scale * kHitEffectScale);
    if (isDie()) setCurrState(Die);
    else m_puppet->play("behit", "idle");
}

// The coins fall as the death clip starts, but isRealDied() turns true only after the clip, a
// short rest and the fade-out, so the figure has to be kept until then.
void kxIdleHero::die() {
    m_puppet->play("die");
    m_system.batchGold().emitNpcFallGold(position(), m_slot == kBossSlot);
    run(steps().wait(duration("die") + kDeathRest).fadeOut(kFadeOut).call([this] { m_faded = true; }));
}

}  // namespace kx
