/*
 * Follows the boss of a battle that has no big boss. refresh() chooses him and fills in his name
 * and skill, comeIn() shows the panel, and update() moves the bars from his current HP and MP. A
 * null m_boss means there is nothing to follow. The pointer does not own him, so the battle must
 * keep the unit even after his death.
 */
#include "gamecore/combat/battle.h"
#include "gamecore/player/icons.h"
#include "gamecore/tables/hero_skills.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/battle/hud/hud_part.h"
#include "gamelogic/battle/hud/sliding_bar.h"
#include "gamelogic/shared/panel.h"
#include "platform/sprite.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

constexpr double kFull = 99;      // percent; leaves a sliver of the section below visible
constexpr int kEmptySkill = 181;  // a boss with this skill has no bars until the HUD next slides in

// A boss's name, an HP bar in two coloured sections, an MP bar, and the big skill.
class BossHud : public HudPart {
public:
    explicit BossHud(Node& wnd) : m_root(get(wnd, "layerBoss")) {
        m_skill.on(ButtonEvent::Down, [this](Point) { m_skillDetail.setVisible(true); });
        m_skill.on(ButtonEvent::End, [this](Point) { m_skillDetail.setVisible(false); });
    }

    void refresh(const Battle& battle) override {
        // Big bosses are left out here; the damage panel with the boxes is shown for them.
        m_boss = battle.mode.boss.big ? nullptr : battle.getBossHero();
        const Hero* hero = m_boss ? kxHeroTable.getRecord(m_boss->entry.TemplateId) : nullptr;
        m_root.setVisible(m_boss && !(hero && hero->skillId[1] == kEmptySkill));
        m_skillDetail.setVisible(false);
        if (!m_boss) return;
        get<Label>(m_root, "lbBossName").setText(m_boss->heroRecord.name);
        showSkill(hero);
        m_upper.jumpTo(kFull);
        m_lower.jumpTo(kFull);
        m_mp.jumpTo(0);
    }

    // This also shows the bars of a boss whom refresh() has hidden for his skill.
    void comeIn() override { m_root.setVisible(m_boss != nullptr); }

    void moment(const Battle& battle, Moment what, const kxHero*) override {
        // If the same boss stays for the next wave, there is no refresh, which would set his bars
        // back to full.
        if (what == Moment::NextWave && battle.getBossHero() != m_boss) refresh(battle);
    }

    void update(const Battle&) override {
        if (!m_boss) return;
        // Runs from 2 at full health to 0. At 75% it is 1.5: the upper bar shows 50 and the lower
        // one its cap of 99. At 30% it is 0.6: the upper bar is empty and the lower shows 60.
        double sections = 2 * m_boss->curHp / (*m_boss)[EAttrType::HP];
        m_upper.show(std::clamp((sections - 1) * 100, 0.0, kFull));
        m_lower.show(std::clamp(sections * 100, 0.0, kFull));
        m_sections.setVisible(sections > 1);
        m_mp.show(m_boss->getMpPercent());
    }

private:
    void showSkill(const Hero* hero) {
        const HeroSkill* skill = hero ? kxHeroSkillTable.getRecord(hero->skillId[1]) : nullptr;
        // Without a skill the detail texts keep their old content, and hiding the button keeps the
        // player from opening them.
        m_skill.setVisible(skill && !isDaocaoren(hero->id));
        if (!skill) return;
        for (const char* icon : {"iconSkill", "iconSkill2"})
            setPicture(get<Sprite>(m_root, icon), kxIconHelper::getSkillIconPath(skill->id));
        get<Label>(m_skillDetail, "lbSkillName").setText(skill->name);
        get<Label>(m_skillDetail, "lbSkillDesc").setText(skill->descBase);
    }

    Node& m_root;
    Button& m_skill = get<Button>(m_root, "btnBossSkill");
    Node &m_skillDetail = get(m_root, "skillDetail"), &m_sections = get(m_root, "lbBossHpSection");
    SlidingBar m_lower{get<Bar>(m_root, "progressBossHp1")}, m_upper{get<Bar>(m_root, "progressBossHp2")};
    SlidingBar m_mp{get<Bar>(m_root, "progressBossMp")};
    const kxHero* m_boss = nullptr;  // kept after the boss has died
};

}  // namespace

std::unique_ptr<HudPart> bossHud(Node& wnd) { return std::make_unique<BossHud>(wnd); }

}  // namespace kx
