#pragma once
#include "gamelogic/battle/stage/combat_scene.h"

namespace kx {

class kxIdleSystem;
struct Hero;

enum class IdleHeroState { None, Show, Fight, FocusTarget, Die, MoveForward, Sweep };

// One fighter of the idle display: a figure of the battle stage, and the states that move it. The formation, on the
// left, picks targets and hurts them; the enemies only swing their weapons.
class kxIdleHero final : public Carrier {
public:
    kxIdleHero(kxIdleSystem&, ForceType, const Hero&, int slot);
    ~kxIdleHero();

    void setCurrState(IdleHeroState);  // asking for the current state does nothing
    IdleHeroState state() const { return m_state; }
    void update();

    const Hero& row() const { return m_row; }
    Puppet& puppet() const { return *m_puppet; }
    int gid() const { return m_gid; }
    int targetUniqueId() const { return m_target; }  // 0: none
    bool isShowOk() const { return m_state != IdleHeroState::None && m_state != IdleHeroState::Show; }
    bool isDie() const { return m_hp <= 0; }
    bool isRealDied() const { return m_faded; }

    Point position() const override { return m_puppet->position(); }
    void setPosition(Point) override;
    double opacity() const override { return m_puppet->opacity(); }
    void setOpacity(double opacity) override { m_puppet->setOpacity(opacity); }

private:
    bool isLeft() const { return m_puppet->side() == ForceType::Left; }
    bool isMelee() const;
    void run(Steps);  // replaces the running steps
    void runTo(Point, std::function<void()> arrived = [] {}, double pace = 1);
    double duration(std::string_view clip) const;

    void appear();
    void chooseTarget();
    void attack();
    void strike();
    void swingIdly();
    void takeHit(int effectId);
    void die();
    void charge();

    kxIdleSystem& m_system;
    const Hero& m_row;
    const int m_slot, m_gid;
    const double m_maxHp;
    double m_hp = m_maxHp;
    Ref<Puppet> m_puppet;
    Ref<HeadBars> m_bars;  // only enemies have them
    std::string_view m_swing;
    EffectShow* m_shield = nullptr;  // only the first hero has it, during a charge
    IdleHeroState m_state = IdleHeroState::None;
    int m_target = 0;
    bool m_killTarget = false, m_faded = false;
};

}  // namespace kx
