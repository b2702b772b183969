/*
 * Runs the fight display as a state machine driven by update(). start() fills both sides and sets
 * Ready, which becomes Fight once both sides pass isShowOk; sweep() switches to Sweep from
 * whatever state it finds, and endSweep() goes back to Fight. An update advances the runner first,
 * then the state, the left heroes, the talk, the scene and the coins. Sides are rebuilt as a whole
 * from table rows, so raw pointers into them, such as m_speaker, must be dropped before that.
 */
#include "gamelogic/idle/display/idle_system.h"

#include "gamecore/tables/idle.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/shared/input_block.h"
#include "gamelogic/shared/panel.h"
#include "gamelogic/shared/ui_effect.h"
#include "platform/rig/skeletons.h"
#include "platform/sys/random.h"

namespace kx {
namespace {

// Waves take these sizes in turn, capped by the number of enemies the chapter has. With four
// enemies they are 2, 3, 4, then 2 again.
constexpr std::size_t kWaveSizes[] = {2, 3, 5};
constexpr int kCriticalPermille = 150;
constexpr double kTalkLasts = 5, kTalkPause = 10;

constexpr std::string_view kSweepEffect = "effect/rig/ui_tuitu_chongfeng1_2/ui_tuitu_chongfeng1_2";
constexpr int kSweepHitEffect = 3003;
constexpr std::size_t kSweepFigures = 5;
constexpr double kFirstFigure = 900, kFigureGap = 400, kMeeting = 130;  // along the middle lane
constexpr Point kSweepEffectPlace{0, IDLE_LINE_3_POS_Y}, kSweepHitPlace{130, 80};

std::vector<const Hero*> rowsOf(const std::vector<int>& ids) {
    std::vector<const Hero*> rows;
    for (int id : ids)
        if (const Hero* row = kxHeroTable.getRecord(id)) rows.push_back(row);
    return rows;
}

}  // namespace

IdleDamage calcIdleDamage(double damageShow) {
    // A damageShow of 1000 with a draw of 10100 gives 1010, and a critical hit doubles that
    // rounded value to 2020.
    double damage = std::ceil(damageShow * randomBetween(9800, 10200) / 10000);
    bool critical = randomBetween(1, 1000) <= kCriticalPermille;
    return {critical ? 2 * damage : damage, critical};
}

// ---- A side ----

void kxIdlePlayer::refreshHeros(kxIdleSystem& system, ForceType side, std::vector<const Hero*> rows) {
    heros.clear();
    // The order sets the places, so sorting comes before the loop. Heroes of equal range keep the
    // order of the given rows. Rows beyond the last slot are dropped, the longest ranges first.
    std::ranges::stable_sort(rows, {}, &Hero::attackRange);
    for (std::size_t i = 0; i < std::min(rows.size(), kIdleSlots.size()); ++i)
        heros.push_back(std::make_unique<kxIdleHero>(system, side, *rows[i], static_cast<int>(i) + 1));
    setCurrState(IdleHeroState::Show);
}

void kxIdlePlayer::setCurrState(IdleHeroState state) {
    for (auto& hero : heros) hero->setCurrState(state);
}

bool kxIdlePlayer::all(bool (kxIdleHero::*test)() const) const { return std::ranges::all_of(heros, std::mem_fn(test)); }

kxIdleHero* kxIdlePlayer::getHero(int gid) const {
    auto found = std::ranges::find(heros, gid, &kxIdleHero::gid);
    return found == heros.end() ? nullptr : found->get();
}

// ---- The display ----

kxIdleSystem::kxIdleSystem(Node& heroLayer, Node& coinLayer, CoinTargets targets)
    : m_scene(make<kxCombatScene>()), m_gold(make<kxBatchGold>(std::move(targets))), m_sweepNumbers(make<Node>()),
      m_speech(make<Panel>("layout/idle/speech")) {
    heroLayer.add(m_scene);
    coinLayer.add(m_gold);
    m_speech->setVisible(false);
    m_scene->add(m_speech, kxCombatScene::kWordsOrder);
}

kxIdleSystem::~kxIdleSystem() = default;

double kxIdleSystem::damageShow() const { return m_chapter ? static_cast<double>(m_chapter->damageShow) : 0; }

double kxIdleSystem::groundSpeed() const {
    return m_state == IdleState::Sweep ? IDLE_SCENE_MOVE_SPEED_SWEEP : m_moving ? IDLE_SCENE_MOVE_SPEED : 0;
}

void kxIdleSystem::start(const std::vector<int>& heroIds) {
    endSweep();
    // Must come before the left side is rebuilt, because m_speaker points to one of its heroes.
    endTalk();
    m_left.refreshHeros(*this, ForceType::Left, rowsOf(heroIds));
    nextWave();
    m_state = IdleState::Ready;
    m_moving = false;
}

void kxIdleSystem::update(double dt) {
    m_runner.advance(dt);
    if (m_state == IdleState::Fight) {
        updateFight();
    } else if (m_state == IdleState::Sweep) {
        updateSweep(dt);
    } else if (m_state == IdleState::Ready && m_left.all(&kxIdleHero::isShowOk) && m_right.all(&kxIdleHero::isShowOk)) {
        m_state = IdleState::Fight;
        m_moving = true;
    }
    for (auto& hero : m_left.heros) hero->update();
    updateTalk(dt);
    m_scene->tick(dt);
    m_gold->update(dt);
}

// ---- Waves ----

void kxIdleSystem::nextWave() {
    std::vector<const Hero*> rows = m_chapter ? rowsOf(m_chapter->idleEnemy) : std::vector<const Hero*>();
    // Cuts the list in the chapter's order, before refreshHeros() sorts it by range. start() does
    // not reset the counter, so a restart continues the cycle.
    rows.resize(std::min(rows.size(), kWaveSizes[m_waves++ % std::size(kWaveSizes)]));
    m_right.refreshHeros(*this, ForceType::Right, std::move(rows));
}

void kxIdleSystem::updateFight() {
    // An empty side passes this test too, so a display without enemies asks for a wave on its next
    // update.
    if (m_right.all(&kxIdleHero::isRealDied)) {
        nextWave();
        m_left.setCurrState(IdleHeroState::MoveForward);
        m_moving = true;
    }
    if (isAllNpcInFight()) m_moving = false;
}

bool kxIdleSystem::isAllNpcInFight() const {
    // all_of is true of an empty range, so without this test the ground would stop while there is
    // no enemy.
    return !m_right.heros.empty() &&
           std::ranges::all_of(m_right.heros, [](auto& enemy) { return enemy->state() == IdleHeroState::Fight; });
}

// Pairs compare their first part first, and false sorts before true, so a free enemy at squared
// distance 400 beats a taken one at 100. The targets of all left heroes count, the asking one
// included. Returns null when no enemy lives.
const kxIdleHero* kxIdleSystem::searchTarget(Point from) const {
    auto rank = [&](const kxIdleHero& enemy) {
        bool taken = std::ranges::count(m_left.heros, enemy.gid(), &kxIdleHero::targetUniqueId) > 0;
        return std::pair(taken, distSq(from, enemy.position()));
    };
    const kxIdleHero* best = nullptr;
    for (auto& enemy : m_right.heros)
        if (!enemy->isDie() && (!best || rank(*enemy) < rank(*best))) best = enemy.get();
    return best;
}

// ---- The charge ----

void kxIdleSystem::sweep(std::function<void()> over) {
    // Stored before the state test, so that a call during a charge still gets its callback in. The
    // callback it replaces is dropped without being called.
    m_sweepOver = std::move(over);
    if (std::exchange(m_state, IdleState::Sweep) == IdleState::Sweep) return;
    m_right.heros.clear();
    m_left.setCurrState(IdleHeroState::Sweep);
    endTalk();

    // The figures move as fast as the ground, so they seem to stand on it. The last one is the first enemy again.
    std::vector<const Hero*> rows = m_chapter ? rowsOf(m_chapter->idleEnemy) : std::vector<const Hero*>();
    for (std::size_t i = 0; i < kSweepFigures && !rows.empty(); ++i) {
        // With three enemies the indices are 0, 1, 2, 0, 0; with four or more they are 0, 1, 2, 3,
        // 0. Without enemies there are no figures, and the next updateSweep() may end the charge
        // at once.
        auto figure = make<Puppet>(rows[i % (kSweepFigures - 1) % rows.size()]->avatarId, ForceType::Right);
        figure->mute();
        figure->loop("idle");
        figure->setPosition({kFirstFigure + kFigureGap * static_cast<double>(i), IDLE_LINE_3_POS_Y});
        m_scene->addHero(figure);
        m_sweepFigures.push_back(figure);
    }
    // Made once and kept, since endSweep() only detaches it. If creation fails, the charge runs
    // without it and the next one tries again.
    if (!m_sweepEffect && (m_sweepEffect = createSkeleton(kSweepEffect))) {
        m_sweepEffect->setPosition(kSweepEffectPlace);
        m_sweepEffect->setMirrored(true);
        m_sweepEffect->play("animation", true);
    }
    if (m_sweepEffect) m_scene->field().add(m_sweepEffect);  // behind the heroes
}

void kxIdleSystem::updateSweep(double dt) {
    for (auto& figure : m_sweepFigures)
        m_scene->placeHero(*figure, figure->position() - Point(IDLE_SCENE_MOVE_SPEED_SWEEP * dt, 0));
    // The figures start at 900, 1300 and so on to 2500, so the first bursts after 770 of travel
    // and the last after 2370. A long frame may bring several to the meeting point, hence the
    // loop.
    while (!m_sweepFigures.empty() && m_sweepFigures.front()->position().x <= kMeeting) {
        m_scene->removeHero(*m_sweepFigures.front());
        m_sweepFigures.erase(m_sweepFigures.begin());
        burst();
    }
    // Its result would come up under the finger that closes what lies over it, such as a new level.
    if (m_sweepFigures.empty() && !kxModelWnd::isCovered()) endSweep();
}

void kxIdleSystem::burst() {
    m_gold->emitSweepGold({kMeeting, IDLE_LINE_3_POS_Y});
    if (m_left.heros.empty()) return;
    Puppet& first = m_left.heros.front()->puppet();
    if (EffectShow* hit = m_scene->effect(kSweepHitEffect, ForceType::Left, first)) {
        hit->setPosition(kSweepHitPlace);
        hit->setRotation(randomBetween(0, 360));
    }
    m_sweepNumbers->setPosition(first.position() + Point(randomBetween(75, 125), 0));
    double damage = std::ceil(damageShow() * randomBetween(400, 500) / 100);
    m_scene->words().show(kIdleCriticalText, *m_sweepNumbers, first.headHeight(), damage);
}

void kxIdleSystem::endSweep() {
    if (m_state != IdleState::Sweep) return;
    m_state = IdleState::Fight;  // the next update finds no enemies and sends a new wave
    for (auto& figure : std::exchange(m_sweepFigures, {})) m_scene->removeHero(*figure);
    if (m_sweepEffect) m_sweepEffect->detach();
    // The state has changed and the member is empty before the call, so the callback may start
    // another charge, and a nested endSweep() returns at once.
    if (auto over = std::exchange(m_sweepOver, {})) over();
}

// ---- Talk: one hero at a time says a line ----

void kxIdleSystem::updateTalk(double dt) {
    m_talkIn -= dt;
    if (m_talkIn <= 0 && m_speaker) {
        endTalk();
    } else if (m_talkIn <= 0 && !m_left.heros.empty()) {
        auto& hero =
            m_left.heros[static_cast<std::size_t>(randomBetween(1, static_cast<int>(m_left.heros.size())) - 1)];
        bool busy = hero->state() == IdleHeroState::Fight || hero->state() == IdleHeroState::MoveForward;
        // The timer stays at or below zero here, so the next update draws a hero again.
        if (!busy || hero->row().shortWord1.empty()) return;
        m_speaker = hero.get();
        m_talkIn = kTalkLasts;
        setWords(*m_speech, hero->row().shortWord1);
        m_speech->setVisible(true);
    }
    if (m_speaker) m_speech->setPosition(m_speaker->position() + Point(0, m_speaker->puppet().headHeight()));
}

void kxIdleSystem::endTalk() {
    // Without a speaker the pause must not start again, or a call during it would push back the
    // next line.
    if (!std::exchange(m_speaker, nullptr)) return;
    m_speech->setVisible(false);
    m_talkIn = kTalkPause;
}

}  // namespace kx
