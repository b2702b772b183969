/*
 * Lets the player raise a hero's skills singly or all together. Each row handles one press as a
 * small state machine: pressing down checks whether a level is possible, holding counts further
 * levels as a preview, and the release sends the count in one request. The end of the press throws
 * the preview away, and the real levels arrive with a later refresh. The page hands the hero to
 * its rows and clears the reported success once they have all seen it.
 */
#include "gamebase/colors.h"
#include "gamecore/audio.h"
#include "gamecore/constants.h"
#include "gamecore/player/icons.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/hero_skills.h"
#include "gamecore/tables/resources.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/hero/detail/hero_page.h"
#include "gamelogic/hero/hero_answers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/tip_common.h"
#include "network/msg_hero.h"

#include <deque>

namespace kx {
namespace {

constexpr std::string_view kShortOfPoints = "技能经验值不足", kAtCap = "技能等级已达当前最大等级";

std::int64_t heldPoints() { return kMoneyHandler.count(EMoneyType::SkillExp); }

// The hero's level sets the highest skill level: with a skillLvl of 20, a skill at 19 may rise and
// one at 20 may not. A hero level without a row counts as capped.
bool isAtCap(int skillLevel, int heroLevel) {
    const HeroLevelUpgrade* row = kxHeroLevelUpgradeTable.getRecord(heroLevel);
    return !row || skillLevel >= row->skillLvl;
}

// A step of 0 is left out, so the text then names only the quality.
std::string unlockNote(int qualityLevel) {
    auto [quality, step] = kxHeroQualityTable.exchangeHeroQuality(qualityLevel);
    return str(getItemColorDesc(quality), step ? str(" +", step) : "", "品质解锁");
}

// The row of one skill. A tap on its plus raises it by a level; holding the plus counts further levels.
class kxHeroDetailWnd_SkillDesc {
public:
    kxHeroDetailWnd_SkillDesc(Node& row, int index) : m_row(row), m_index(index) {
        auto& touch = get<Button>(row, "btnTouch");
        touch.on(ButtonEvent::ReleaseInside, [this](Point at) { showTips(at); });
        // The release must be handled before End, which resets the state and the count that
        // onUpgrade reads. Both kinds of release send, so sliding off the button doesn't cancel
        // the press.
        m_plus.on(ButtonEvent::Down, [this](Point) { onTouchDown(); });
        m_plus.setHold({.after = 0.6, .every = 0.2, .onHold = [this] { onAddExp(); }});
        m_plus.on(ButtonEvent::ReleaseInside, [this](Point) { onUpgrade(); });
        m_plus.on(ButtonEvent::ReleaseOutside, [this](Point) { onUpgrade(); });
        m_plus.on(ButtonEvent::End, [this](Point) { onTouchEnd(); });
    }
    kxHeroDetailWnd_SkillDesc(const kxHeroDetailWnd_SkillDesc&) = delete;

    void refresh(const HeldHero& hero) {
        // Skills are matched by their Index and not by their place in the list. A missing entry,
        // an id of 0 or an id without a table row hides the whole row.
        auto skill = std::ranges::find(hero.SkillList, m_index, &HeldSkill::Index);
        m_record =
            skill != hero.SkillList.end() && skill->SkillId > 0 ? kxHeroSkillTable.getRecord(skill->SkillId) : nullptr;
        m_row.setVisible(m_record != nullptr);
        if (!m_record) return;
        // Kept as a copy because the touch handlers need the hero's level, quality and id after
        // this call.
        m_hero = hero.HeroBaseInfo;
        m_level = std::clamp(skill->Level, 0, MAX_ROLE_LEVEL);

        get<kxItem>(m_row, "icon")
            .refresh({.icon = kxIconHelper::getSkillIconPath(m_record->id), .grey = m_level == 0});
        get(m_row, "ground").setGrey(m_level == 0);
        get<Label>(m_row, "name").setText(m_record->name);
        get<Label>(m_row, "kind").setText(std::string(skillKindName(m_index)));
        // Any reason against the upgrade takes the place of the plus, so the button is reachable
        // only if the note is empty.
        std::string why = note();
        get<Label>(m_row, "note").setText(why);
        get(m_row, "skillUpgrade").setVisible(why.empty());
        showCount();

        // The value isn't cleared here, since the rows after this one still have to compare
        // themselves with it. A skill at level 0 plays no effect, even when all skills were
        // raised.
        int risen = kHeroSuccesses.skill;
        if (m_level > 0 && (risen == m_index || risen == HeroSuccesses::kAllSkills)) playSuccess();
    }

private:
    enum class Press { None, Counting, AtLimit };  // A refused press stays None.

    // Why the skill cannot rise; "" if it can.
    std::string note() const {
        if (m_level >= MAX_ROLE_LEVEL) return "已达最大等级";
        // A skill that has a level is limited by the hero's level. One at level 0 depends on the
        // hero's quality instead.
        if (m_level > 0)
            return isAtCap(m_level, m_hero.Level)
                       ? str("(需要武将", kxHeroLevelUpgradeTable.getHeroSkillMinLevel(m_level), "级)")
                       : "";
        int unlocks = kxHeroTable.getHeroSkillLockLevel(m_hero.TemplateId, m_index);
        return m_hero.Quality < unlocks ? unlockNote(unlocks) : "";
    }

    void showCount() {
        // At level 7 with nothing counted this shows lv.7 and the need for level 8. With three
        // levels counted it shows lv.10 and the need for level 10. The price is that of a single
        // level, but its colour tells whether the points cover all the counted ones.
        m_levelLabel.setText(str("lv.", m_level + m_counted));
        m_cost.setText(str(kxHeroSkillUpgradeTable.getHeroSkillLevelUpNeed(m_level + std::max(m_counted, 1))));
        setEnough(m_cost, affords(std::max(m_counted, 1)));
    }

    // Adds up the levels from the current one, as none of the counted levels has been paid for
    // yet.
    bool affords(int levels) const {
        return kxHeroSkillUpgradeTable.getHeroSkillNeedPoint(m_level, m_level + levels) <= heldPoints();
    }

    void playSuccess() {
        g_Audio.playSound(AudioDefine::UI_HERO_SKILL);
        auto& effect = get<kxUIAnimation>(m_row, "effect");
        effect.refreshBone(kHeroUpgradeEffect);
        effect.setAnimation("animation", false);
    }

    void showTips(Point at) { open<kxSkillDescTipsWnd>(m_level, *m_record, m_index).refreshPos(at); }

    void onTouchDown() {
        // Checks for one level only. If it is refused, m_press stays None, and neither holding nor
        // releasing has an effect.
        if (refuse(!affords(1), kShortOfPoints) || refuse(isAtCap(m_level, m_hero.Level), kAtCap)) return;
        m_press = Press::Counting;
    }

    void onAddExp() {
        if (m_press != Press::Counting) return;
        // Tests the level about to be added. A skill at 5 under a hero of level 8 can count three
        // levels, and the fourth is refused because 5 + 3 has reached 8.
        if (refuse(m_level + m_counted >= m_hero.Level, "技能等级不能超过角色") ||
            refuse(!affords(m_counted + 1), kShortOfPoints)) {
            // AtLimit ends the counting but still lets the release send what was counted. With
            // nothing counted, None makes the release send nothing.
            m_press = m_counted ? Press::AtLimit : Press::None;
            return;
        }
        ++m_counted;
        showCount();
        play(m_plus, steps().scaleTo(1.1, 0.05).scaleTo(1, 0.05));
    }

    void onUpgrade() {
        if (m_press == Press::None) return;
        // A short tap has counted nothing and asks for one level. A hold that counted three asks
        // for three.
        send(GS_Hero_SkillUpgrade_Req{
            .TemplateId = m_hero.TemplateId, .Index = m_index, .Count = std::max(m_counted, 1)});
    }

    // The counted level was only a preview; the server's answer brings the real one.
    void onTouchEnd() {
        m_press = Press::None;
        m_counted = 0;
        showCount();
    }

    Node& m_row;
    int m_index;
    Button& m_plus = get<Button>(m_row, "btnAddUp");
    Label &m_levelLabel = get<Label>(m_row, "level"), &m_cost = get<Label>(m_row, "needPoint");
    // Null while the row is hidden. showTips relies on it being set, as it can only be tapped on a
    // visible row.
    const HeroSkill* m_record = nullptr;
    HeroBaseInfo m_hero;
    int m_level = 0, m_counted = 0;
    Press m_press = Press::None;
};

// Raises a hero's five skills, one by one or all at once.
class kxHeroDetailWnd_Skill : public HeroPage {
public:
    explicit kxHeroDetailWnd_Skill(Place place) : HeroPage(place, "layout/hero/page_skill", EMoneyType::SkillExp) {
        // The rows are numbered from 1 in the order of the layout, and this number is what the
        // held skills' Index is compared with.
        for (int index = 1; Node * row : m_panel.getAll("skill")) m_skills.emplace_back(*row, index++);
        get<Button>("btnFast").onTap([this] {
            if (!shortOf(std::array{fastCost()})) send(GS_Hero_SkillFastUpgrade_Req{.TemplateId = heroId()});
        });
    }

private:
    Award fastCost() const {
        std::vector<int> levels;
        // Clamped in the same way as in the rows, so the price is based on the levels they show.
        for (const HeldSkill& skill : hero().SkillList) levels.push_back(std::clamp(skill.Level, 0, MAX_ROLE_LEVEL));
        return {EResourceType::Money, static_cast<int>(EMoneyType::SkillExp),
                kxHeroSkillUpgradeTable.getHeroSkillFastPoint(hero().HeroBaseInfo.Level, levels)};
    }

    void show(const HeldHero& hero, const Hero&) override {
        for (auto& skill : m_skills) skill.refresh(hero);
        get<CostCell>("costFast").refresh(fastCost(), true);
        kHeroSuccesses.skill = 0;
    }

    // A deque doesn't move its elements when it grows at the end. The rows need this, because
    // their handlers hold their addresses and they can't be copied.
    std::deque<kxHeroDetailWnd_SkillDesc> m_skills;
};

}  // namespace

std::unique_ptr<HeroPage> createHeroDetailSkillPanel(HeroPage::Place place) {
    return std::make_unique<kxHeroDetailWnd_Skill>(place);
}

}  // namespace kx
