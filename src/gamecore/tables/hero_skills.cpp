/*
 * Computes skill strength, builds the coloured skill texts and prices skill upgrades. A text is
 * filled with its value first, then spaced, then coloured. The upgrade prices come from a table
 * whose size is also the highest skill level, and the one-tap price depends on the skill
 * experience the player holds at that moment.
 */
#include "gamecore/tables/hero_skills.h"

#include "gamebase/fill_text.h"
#include "gamebase/text_util.h"
#include "gamecore/player/holdings.h"
#include "gamecore/tables/price_of_levels.h"

namespace kx {

HeroSkillTable kxHeroSkillTable{{.file = "config/hero/heroSkillCsv", .key = by(&HeroSkill::id)}};
HeroSkillUpgradeTable kxHeroSkillUpgradeTable{{.file = "config/hero/heroSkillUpgradeCsv", .key = position()}};

namespace {

constexpr std::string_view kWhite = "0xFFFFFF", kGreen = "0x0DFF2F";

// The rich label sets a number and its percent sign too close to the next character.
std::string spacedPercents(std::string_view text) {
    std::string out;
    for (char c : text) {
        out += c;
        if (c == '%') out += ' ';
    }
    return out;
}

// The span from the first opening character to the last closing one is green, the rest white; without a span
// the text stays as it is.
std::string markSpan(const std::string& text, char open, char close) {
    std::size_t first = text.find(open), last = text.rfind(close);
    if (first == text.npos || last == text.npos || last < first) return text;
    // Both brackets stay in the green part: in "atk (5)!" the three characters "(5)" are green.
    return kxUtil::getRichColorString(text.substr(0, first), kWhite) +
           kxUtil::getRichColorString(text.substr(first, last + 1 - first), kGreen) +
           kxUtil::getRichColorString(text.substr(last + 1), kWhite);
}

std::string levelText(const HeroSkill& skill, int level) {
    // The cast drops the fraction, so 157.5 is shown as 157. Spacing comes before colouring so
    // that it works on the text alone and not on the colour markup.
    return markSpan(spacedPercents(fillText(skill.descLevel, static_cast<std::int64_t>(skill.value(level)))), '[', ']');
}

}  // namespace

// The division must stay an integer one, as it makes the factor jump every five levels: levels 1
// to 5 give 2 × 0.5 = 1, level 6 gives 3 × 0.5 = 1.5. With base 100 and growth 10, level 5 yields
// 150 and level 6 yields 240.
double skillValue(double base, double growth, int level) { return (base + growth * level) * ((level + 9) / 5) * 0.5; }
double HeroSkill::value(int level) const { return skillValue(baseVar, growthVar, level); }

HeroSkillTable::Label HeroSkillTable::getSkillLabel(int level, const HeroSkill& skill) const {
    return {markSpan(spacedPercents(skill.descBase), '(', ')'), levelText(skill, std::max(level, 1)),
            level > 0 ? levelText(skill, level + 1) : ""};
}

HeroSkillTable::Awakened HeroSkillTable::getSkillAwake(int skillId) const {
    const HeroSkill* skill = getRecord(skillId);
    if (!skill) return {};
    std::size_t awake = skill->descBase.find("觉醒");
    // Without the marker word the description is returned with no colour markup at all.
    if (awake == std::string::npos) return {skill->name, skill->descBase};
    return {skill->name, kxUtil::getRichColorString(skill->descBase.substr(0, awake), kWhite) +
                             kxUtil::getRichColorString(skill->descBase.substr(awake), kGreen)};
}

std::int64_t HeroSkillUpgradeTable::getHeroSkillLevelUpNeed(int level) const {
    const HeroSkillUpgrade* row = getRecord(level);
    return row ? row->skillPoint : 0;
}

std::int64_t HeroSkillUpgradeTable::getHeroSkillNeedPoint(int from, int to) const {
    return priceOfLevels(*this, &HeroSkillUpgrade::skillPoint, from, to);
}

std::int64_t HeroSkillUpgradeTable::getHeroSkillFastPoint(int heroLevel, std::span<const int> skillLevels) const {
    std::int64_t held = kMoneyHandler.count(EMoneyType::SkillExp);
    constexpr std::int64_t kUnaffordable = 99999999;  // the price when all skills are locked
    std::int64_t total = 0, cheapest = kUnaffordable;
    // Beyond the last row the need reads as 0, so the hero's level is capped to the levels that
    // have a price.
    heroLevel = std::min(heroLevel, size());
    auto unlocked = skillLevels | std::views::filter([](int level) { return level > 0; });
    // The test for emptiness must come first, because the minimum of an empty range is undefined.
    if (!unlocked.empty() && std::ranges::min(unlocked) >= size()) return 0;  // all have reached the top
    for (int level : unlocked) {
        // A skill at the top has no next row; its need of 0 would otherwise become the cheapest
        // price.
        if (level >= size()) continue;
        cheapest = std::min(cheapest, getHeroSkillLevelUpNeed(level + 1));
        // Raises one skill as far as it can go before the next gets a turn. With 100 points held,
        // hero level 3, two skills at level 1 and steps costing 30 and 50, the first takes 80, the
        // second cannot add 30, and the result is 80.
        while (level < heroLevel && total + getHeroSkillLevelUpNeed(level + 1) <= held)
            total += getHeroSkillLevelUpNeed(++level);
    }
    return total ? total : cheapest;
}

}  // namespace kx
