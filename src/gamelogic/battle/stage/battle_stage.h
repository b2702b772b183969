#pragma once
#include "gamecore/combat/battle.h"
#include "gamelogic/battle/stage/big_skill_show.h"
#include "gamelogic/battle/stage/combat_scene.h"

namespace kx {

struct GodRow;

// Shows a battle on a scene. The window that holds the scene makes one of these, hands it to g_CombatLinks, and
//
//     battleStage.open(*g_CombatSystem->battle(), g_CombatSystem->combatSceneId);   // when it is shown
//     battleStage.update(g_CombatSystem->isPaused() ? 0 : actionTime);               // each frame, after the battle's
//     battleStage.close();                                                           // when it goes
class BattleStage : public CombatStage {
public:
    explicit BattleStage(Ref<kxCombatScene>);
    ~BattleStage() override;

    void open(const Battle&, int sceneId);
    void close();
    void update(double dt);

    kxCombatScene& scene() { return *m_scene; }
    Point getFocusPos(const kxHero&);  // his middle on the field, where rings and touches go
    // What happens besides, for banners, rings, balls and counters.
    std::function<void(Moment, const kxHero*)> onMoment;

    void clip(const kxHero&, std::string_view clip, std::string_view then) override;
    void behit(const kxHero&, const kxBaseSkill*) override;
    void hp(const kxHero&, const HpChange&) override;
    void text(const kxHero&, ECombatBubble, Time delay) override;
    void skillName(const kxBaseSkill&) override;
    void effect(const EffectCue&) override;
    void missile(const Flight&) override;
    void dark(const kxHero*, const kxBaseSkill*) override;
    void lift(const Units&) override;
    void legend(const kxCombatLegend&, bool) override;
    void sound(std::string_view) override;
    void moment(Moment, const kxHero*) override;

private:
    struct Unit {
        const kxHero* hero;
        std::weak_ptr<const kxHero> alive;
        Ref<Puppet> puppet;
        Ref<HeadBars> bars;
        std::uint64_t signs = 0;  // of its buffs, as they were last drawn
    };
    Puppet* puppet(const kxHero&);
    void enter(const kxHero&);
    void showBuffs(Unit&);
    void preload();
    void darkenForTap(const kxHero& target);
    void stayOrLeave(int id, const EffectCue&);
    struct God;
    God& godOf(ForceType side) { return m_gods[side == ForceType::Right]; }
    void updateGod(God&, ForceType, double dt);

    Ref<kxCombatScene> m_scene;
    Ref<BigSkillShow> m_bigSkill;
    const Puppet* m_darkBy = nullptr;  // whose big skill it is
    const Battle* m_battle = nullptr;
    std::vector<Unit> m_units;
    std::vector<EffectShow*> m_staying;  // oldest first
    struct God {  // in its big skill
        const GodRow* row = nullptr;
        double time = 0;
        std::size_t next = 0;
        EffectShow* figure = nullptr;
    };
    std::array<God, 2> m_gods;
};

}  // namespace kx
