/*
 * Finds and orders the held heroes and derives their rarity, name and growth from the static
 * tables. The list queries rest on find(), select() and ranked() of the shared list, where a
 * hero's key is the template id. They return shared pointers to constant records, which stay
 * readable after an update but keep the old values. getRarity() ties the tables to a hero's state,
 * since it counts awakenings; code that needs the plain rarity reads the Hero row instead.
 */
#include "gamecore/player/heroes.h"

#include "gamecore/player/formation.h"
#include "gamecore/player/fragments.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/resources.h"
#include "platform/log.h"

#include <cmath>

namespace kx {
namespace {

// Pairs compare from left to right, so Level matters only between heroes of equal FV.
auto strength(const HeldHero& hero) { return std::pair(hero.HeroBaseInfo.FV, hero.HeroBaseInfo.Level); }
bool any(const HeldHero&) { return true; }

}  // namespace

int getRarity(const HeroBaseInfo& hero) {
    constexpr int kMostAwakenings = 9;  // keeps an absurd answer from overflowing the sum
    // A base of 3 with one awakening gives 4. Negative counts add nothing, and 12 would add only
    // 9.
    return kxHeroTable.getHeroRarity(hero.TemplateId) + std::clamp(hero.Awake, 0, kMostAwakenings);
}

// ---- Finding ----

kxHeroHandler::Held kxHeroHandler::getHeroByHeroId(std::int64_t heroId) const {
    // HeroId is not the key of the list, so find() cannot be used here.
    for (const Held& hero : all())
        if (hero->HeroBaseInfo.HeroId == heroId) return hero;
    return nullptr;
}

std::shared_ptr<const HeldEquip> kxHeroHandler::getHeroEquipByPos(int templateId, EEquipType slot) const {
    Held hero = find(templateId);
    return hero ? getHeroEquipByPos(*hero, slot) : nullptr;
}

std::shared_ptr<const HeldEquip> kxHeroHandler::getHeroEquipByPos(const HeldHero& hero, EEquipType slot) {
    for (const WornEquip& worn : hero.EquipList)
        if (worn.EquipType == slot && worn.Equip && worn.Equip->TemplateId) return worn.Equip;
    return nullptr;
}

std::vector<kxHeroHandler::Held> kxHeroHandler::getWorkHeros() const {
    // True ranks above false in the descending order, so working heroes come before the rest of
    // the formation.
    return ranked([](const HeldHero& hero) { return kFormation.isInFormation(heldKey(hero)); },
                  [](const HeldHero& hero) { return std::pair(kFormation.isWorking(heldKey(hero)), strength(hero)); });
}

std::vector<kxHeroHandler::Held> kxHeroHandler::getHeroByCountry(ECountryType country, EHeroType type) const {
    // The place outweighs strength: a partner with an FV of 100 comes before an idle hero with
    // 900.
    auto place = [](int hero) { return kFormation.isWorking(hero) ? 2 : kFormation.isPartner(hero) ? 1 : 0; };
    return ranked(
        [&](const HeldHero& hero) {
            // Zero values stand for no filter. With neither set, even heroes without a table row
            // are kept; with one set, those are dropped.
            if (country == ECountryType{} && type == EHeroType{}) return true;
            const Hero* row = kxHeroTable.getRecord(heldKey(hero));
            return row && (country == ECountryType{} || row->country == country) &&
                   (type == EHeroType{} || row->heroType == type);
        },
        [&](const HeldHero& hero) { return std::pair(place(heldKey(hero)), strength(hero)); });
}

std::vector<kxHeroHandler::Held> kxHeroHandler::getNoUseHeros() const {
    // Rarity includes awakenings here and goes before strength.
    return ranked([](const HeldHero& hero) { return !kFormation.isInFormation(heldKey(hero)); },
                  [](const HeldHero& hero) { return std::pair(getRarity(hero.HeroBaseInfo), strength(hero)); });
}

std::vector<kxHeroHandler::Held> kxHeroHandler::getSortedHeros() const {
    return ranked(any, [](const HeldHero& hero) {
        // Quality breaks ties in FV and Level those in Quality; full ties keep the order of the
        // holdings.
        return std::tuple(hero.HeroBaseInfo.FV, hero.HeroBaseInfo.Quality, hero.HeroBaseInfo.Level);
    });
}

int kxHeroHandler::getHasCountryNum(ECountryType country) const {
    return static_cast<int>(std::ranges::count_if(all(), [&](const Held& hero) {
        const Hero* row = kxHeroTable.getRecord(heldKey(*hero));
        // Heroes whose row lacks munualShow are held but not counted.
        return row && row->country == country && row->munualShow;
    }));
}

std::vector<std::shared_ptr<const HeldCount>> kxHeroHandler::getHerosByRarityType(std::span<const int> rarities) const {
    // Searches the fragments, not the heroes, so the result can contain heroes that the player
    // does not hold. The rarity is the row's own, without awakenings.
    return kHeroFragHandler.select([&](const HeldCount& frag) {
        const Hero* row = kxHeroTable.getRecord(frag.Id);
        return row && std::ranges::count(rarities, row->rarity);
    });
}

int kxHeroHandler::getEmboitement(int templateId, std::span<const Equip* const> suit) const {
    int pieces = 0;
    // Weapon and armor are left out, so the result is at most 4.
    for (EEquipType slot : {EEquipType::Mount, EEquipType::Cloak, EEquipType::Book, EEquipType::Magic})
        if (auto equip = getHeroEquipByPos(templateId, slot))
            pieces += std::ranges::count(suit, equip->TemplateId, &Equip::id) > 0;
    return pieces;
}

// ---- Describing ----

QualityName kxHeroHandler::getHeroName(const HeroBaseInfo& hero, const Hero& row) {
    HeroQualityTable::Grade grade{hero.Quality, 0};
    // A quality level is split into a quality and a step within it. Without a level, the plain
    // quality is used with step 0, which adds no suffix; step 2 adds +2 to the name.
    if (hero.QualityLevel) grade = kxHeroQualityTable.exchangeHeroQuality(hero.QualityLevel);
    return {str(hero.Awake >= 1 ? "真·" : "", row.name, grade.step ? str('+', grade.step) : ""), grade.quality};
}

kxHeroHandler::Growth kxHeroHandler::getHeroGrow(const HeroBaseInfo& hero, int star, int qualityLevel, bool awake) {
    constexpr int kStars = 8;
    const Hero* row = kxHeroTable.getRecord(hero.TemplateId);
    if (!row) {
        echoWarning("getHeroGrow hero template id: ", hero.TemplateId);
        return {};
    }
    const HeroQuality* quality = kxHeroQualityTable.getRecord(std::min(qualityLevel, kxHeroQualityTable.size()));
    // Stars above 8 use the row of 8, always at step 0, so steps between stars don't change the
    // growth.
    const HeroStarUpgrade* stars = kxHeroStarUpgradeTable.getRecord(std::min(star, kStars), 0);
    const HeroRarity* rarity = kxHeroRarityTable.getRecord(awake ? getRarity(hero) : row->rarity);
    // The rates multiply, and a missing star or rarity row counts as 1: 1.2 * 1.5 * 1 is 1.8,
    // which turns a growth of 10 into 18.
    double rate = quality->mainAttrRate * (stars ? stars->mainAttrRate : 1) * (rarity ? rarity->rate : 1);
    return {row->strGrowth * rate, row->intGrowth * rate, row->vitGrowth * rate};
}

std::map<EAttrType, double> kxHeroHelper::getHeroAttributeTable(std::span<const AttrBonus> bonuses, double divisor) {
    std::map<EAttrType, double> values;
    for (const AttrBonus& bonus : bonuses) {
        double value = bonus.value / divisor;
        // Fixed values round to the nearest, the others up: 24 / 10 gives 2 if fixed and 3 if not.
        // A type that occurs twice keeps its last value; nothing is summed. The divisor must not
        // be 0.
        values[bonus.type] = bonus.addition == EAttrAdditionType::Fixed ? std::floor(value + 0.5) : std::ceil(value);
    }
    return values;
}

std::string kxHeroHelper::getAttributeString(const AttrBonus& bonus) {
    bool fixed = bonus.addition == EAttrAdditionType::Fixed;
    // Bonuses that are not fixed are stored as fractions: 0.5 is shown as +50%.
    return str(getItemPropStr(bonus.type), " +", fixed ? bonus.value : bonus.value * 100, fixed ? "" : "%");
}

}  // namespace kx
