#include "gamecore/player/smelt.h"

#include "gamecore/player/heroes.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/resources.h"

namespace kx {

std::int64_t soulOfFragments(const HeldCount& fragments) {
    const Hero* hero = kxHeroTable.getRecord(fragments.Id);
    const HeroRarity* rarity = hero ? kxHeroRarityTable.getRecord(hero->rarity) : nullptr;
    return rarity ? rarity->soul * fragments.Count : 0;
}

std::vector<HeldCount> heroFragmentsOf(std::span<const int> rarities) {
    std::vector<HeldCount> stacks;
    for (const auto& stack : kHeroHandler.getHerosByRarityType(rarities))
        if (stack->Count > 0) stacks.push_back(*stack);
    std::ranges::stable_sort(stacks, {}, &HeldCount::Count);
    return stacks;
}

// Since a hero's main attribute has twice the limit of the others, its points become those of the other hero's main
// one.
static void exchangeTraining(HeldHero& left, HeldHero& right) {
    std::swap(left.Xiulian, right.Xiulian);
    for (auto& trained : {std::ref(left.Xiulian.AttrList), std::ref(right.Xiulian.AttrList)}) {
        auto mainOf = [&](const HeldHero& hero) {
            const Hero* row = kxHeroTable.getRecord(heldKey(hero));
            auto main = row ? static_cast<EAttrType>(row->heroType) : EAttrType();
            return std::ranges::find(trained.get(), main, &AttrBonus::type);
        };
        auto one = mainOf(left), other = mainOf(right);
        if (one != trained.get().end() && other != trained.get().end()) std::swap(one->value, other->value);
    }
}

bool exchangeGrowth(HeldHero& left, HeldHero& right) {
    std::string before = toJson(left);
    std::swap(left.HeroBaseInfo.Level, right.HeroBaseInfo.Level);
    std::swap(left.HeroBaseInfo.Quality, right.HeroBaseInfo.Quality);
    std::swap(left.HeroBaseInfo.QualityLevel, right.HeroBaseInfo.QualityLevel);
    exchangeTraining(left, right);
    for (HeldSkill& skill : left.SkillList)
        if (auto other = std::ranges::find(right.SkillList, skill.Index, &HeldSkill::Index);
            other != right.SkillList.end())
            std::swap(skill.Level, other->Level);
    return toJson(left) != before;
}

std::vector<kxItemHandler::Held> fiveLowestGems() {
    std::vector<kxItemHandler::Held> gems;
    int level = 0;
    for (const auto& stack : kItemHandler.getComposeGems()) {
        if (int own = kxItemTable.getRecord(stack->Id)->subType; std::exchange(level, own) != own) gems.clear();
        for (std::int64_t i = 0; i < stack->Count; ++i) {
            gems.push_back(stack);
            if (gems.size() == MAX_MAT_NUM_GEM) return gems;
        }
    }
    return {};
}

}  // namespace kx
