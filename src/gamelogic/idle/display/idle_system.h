#pragma once
#include "gamelogic/idle/display/coins.h"
#include "gamelogic/idle/display/idle_define.h"
#include "gamelogic/idle/display/idle_hero.h"

#include <memory>

namespace kx {

class Panel;
struct IdleChapter;

inline constexpr ECombatBubble kIdleHitText = ECombatBubble::SelfDecHp;  // chosen for its red colour
inline constexpr ECombatBubble kIdleCriticalText = ECombatBubble::EnemyViolentDecHp;

struct IdleDamage {
    double damage;
    bool critical;
};
IdleDamage calcIdleDamage(double damageShow);

// One side of the display: up to five heroes, with the melee heroes in front.
struct kxIdlePlayer {
    std::vector<std::unique_ptr<kxIdleHero>> heros;

    void refreshHeros(kxIdleSystem&, ForceType, std::vector<const Hero*> rows);
    void setCurrState(IdleHeroState);
    bool all(bool (kxIdleHero::*test)() const) const;  // true of an empty side
    kxIdleHero* getHero(int gid) const;                // finds dead ones too, until their wave is replaced
};

enum class IdleState { Invalid, Ready, Fight, Sweep };

// The display battle of the idle window: the formation meets endless waves of the chapter's enemies and never loses.
// It is only for show, so it decides nothing and sends nothing. It pauses while it is not updated.
class kxIdleSystem {
public:
    // Both layers have their origin where the two sides meet.
    kxIdleSystem(Node& heroLayer, Node& coinLayer, CoinTargets);
    ~kxIdleSystem();

    void setChapter(const IdleChapter& chapter) { m_chapter = &chapter; }  // takes effect with the next wave
    void start(const std::vector<int>& heroIds);
    void update(double dt);
    IdleState state() const { return m_state; }
    double groundSpeed() const;

    // The formation charges through a row of enemies. A second call during the charge only replaces `over`.
    void sweep(std::function<void()> over);
    void endSweep();  // ends a running charge at once

    kxBatchGold& batchGold() { return *m_gold; }
    const kxIdlePlayer& leftPlayer() const { return m_left; }
    const kxIdlePlayer& rightPlayer() const { return m_right; }

    // ---- For its heroes ----
    kxCombatScene& scene() { return *m_scene; }
    Runner& runner() { return m_runner; }
    int nextGid() { return ++m_lastGid; }
    double damageShow() const;
    bool isAllNpcInFight() const;
    // The nearest living enemy whom nobody attacks yet; failing that, the nearest living one.
    const kxIdleHero* searchTarget(Point from) const;

private:
    void nextWave();
    void updateFight();
    void updateSweep(double dt);
    void burst();  // the formation has run into a figure
    void updateTalk(double dt);
    void endTalk();

    const IdleChapter* m_chapter = nullptr;
    Ref<kxCombatScene> m_scene;
    Ref<kxBatchGold> m_gold;
    Runner m_runner;
    kxIdlePlayer m_left, m_right;
    IdleState m_state = IdleState::Invalid;
    bool m_moving = false;
    std::size_t m_waves = 0;
    int m_lastGid = 0;

    std::function<void()> m_sweepOver;
    std::vector<Ref<Puppet>> m_sweepFigures;  // the nearest first
    Ref<Skeleton> m_sweepEffect;
    Ref<Node> m_sweepNumbers;  // the numbers of a charge rise from here

    Ref<Panel> m_speech;
    const kxIdleHero* m_speaker = nullptr;
    double m_talkIn = 0;  // seconds until a line ends, or until the next may begin
};

}  // namespace kx
