#pragma once
#include "gamecore/combat/battle.h"
#include "gamelogic/battle/stage/big_skill_show.h"
#include "gamelogic/battle/stage/god_show.h"
#include "gamelogic/battle/stage/skill_banner.h"

namespace kx {

// Shows a battle on a scene. The window that holds the scene makes one of these, hands it to g_CombatLinks, and
//
//     battleStage.open(*g_CombatSystem->battle(), g_CombatSystem->ground().combatSceneId);   // when it is shown
//     battleStage.update(g_CombatSystem->isPaused() ? 0 : actionTime);               // each frame, after the battle's
//     battleStage.close();                                                           // when it is hidden
class BattleStage : public CombatStage {
public:
    explicit BattleStage(Ref<kxCombatScene>);
    ~BattleStage() override;

    void open(const Battle&, int sceneId);
    void close();
    void update(double dt);

    kxCombatScene& scene() { return *m_scene; }
    Point getFocusPos(const kxHero&);  // the unit's middle on the field, for rings and touches
    Puppet* puppet(const kxHero&);     // its figure; null when it has none
    bool isBigSkillShown() const;      // until its opening and its name have gone
    // Passes every moment on to the controls: banners, rings, balls and counters.
    std::function<void(Moment, const kxHero*)> onMoment;

    void clip(const kxHero&, std::string_view clip, std::string_view then, std::span<const ClipBlow>) override;
    void behit(const kxHero&, const kxBaseSkill*) override;
    void damaged(const kxHero&, const kxBaseSkill&) override;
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
    const UnitShow* unit(const kxHero&);
    GodShow& godOf(ForceType side) { return m_gods[side == ForceType::Right]; }
    void preload();
    double intoFrame() const;  // how many seconds of the coming frame the battle has computed
    void sayWords();
    void showDeath(const kxHero&);
    void showRevival(const kxHero&);
    void stayOrLeave(int id, const EffectCue&);
    void darkenForTap(const kxHero& target);
    void endBigSkill();
    void lightenIfOver();
    void nameWhoActs();

    Ref<kxCombatScene> m_scene;
    Ref<BigSkillShow> m_bigSkill = make<BigSkillShow>();
    Ref<SkillBanner> m_banner = make<SkillBanner>();
    Puppet* m_darkBy = nullptr;            // the unit whose big skill darkens the field
    const kxBaseSkill* m_skill = nullptr;  // that one
    bool m_lightensSoon = false;           // when the last blow has been seen
    double m_sinceBlow = 0;                // of a big skill or a god
    const Battle* m_battle = nullptr;
    Time m_shown = 0;  // the battle's time in the last frame
    std::vector<UnitShow> m_units;
    struct Said {
        const kxHero* hero;
        ECombatBubble kind;
        Time delay;
    };
    std::vector<Said> m_said;            // in this frame
    std::vector<EffectShow*> m_staying;  // oldest first
    std::array<GodShow, 2> m_gods{{{ForceType::Left, *m_scene, m_units}, {ForceType::Right, *m_scene, m_units}}};
};

}  // namespace kx
