#pragma once
#include "gamecore/player/heroes.h"

// Hero growth rules that the windows and the local server share.
namespace kx {

struct HeroQuality;
struct HeroXiulianUpgrade;

HeroBaseInfo newHeroInfo(const Hero&);  // a newly recruited hero
std::string growthText(double growth);  // to one decimal: 12, 12.5

// ---- Quality and stars ----

const HeroQuality* nextQuality(const HeroBaseInfo&);  // null at the rarity's highest quality level

inline constexpr int kStarSteps = 7;  // between two stars
bool isTopStar(const HeroBaseInfo&);
AttrBonus starStepBonus(const HeroBaseInfo&, int star, int step);
// The costs of the next star step: hero soul, fragments, and materials for an awakened hero's next star.
std::vector<Award> starCosts(const HeroBaseInfo&);

bool canAwaken(const HeroBaseInfo&);  // does not check the materials

// ---- Training ----

inline constexpr int kTrainingPoints = 2;     // added to one attribute by one use
inline constexpr int kTrainingDiamonds = 10;  // for a use, when no training item is held

struct TrainedAttr {
    EAttrType type{};
    int value = 0, cap = 0;
    int usesLeft() const { return (std::max(cap - value, 0) + kTrainingPoints - 1) / kTrainingPoints; }
};
using TrainedAttrs = std::array<TrainedAttr, 3>;  // strength, intelligence, vitality

const HeroXiulianUpgrade* trainingStage(const HeroBaseInfo&, int stage);  // null beyond the last one
TrainedAttrs trainedAttrs(const HeldHero&, int stage);                    // with the caps of this stage
int trainingUsesLeft(const HeldHero&);                                    // until the breakthrough
Award costItem(ECostType, std::int64_t count);

// ---- Equipment ----

inline constexpr EEquipType kEquipSlots[] = {EEquipType::Weapon, EEquipType::Armor, EEquipType::Mount,
                                             EEquipType::Cloak,  EEquipType::Book,  EEquipType::Magic};
bool wears(const HeldHero&, int equipTemplateId);

// The pieces that a hero wears, strengthened in one go: the lowest by a level, again and again, up to the player's own
// level or while the gold lasts.
struct Strengthened {
    std::vector<HeldEquip> pieces;
    int levels = 0;          // in all
    std::int64_t price = 0;  // if no level can be paid, that of the first one; 0: no piece can rise
};
Strengthened strengthenAll(const HeldHero&, int playerLevel, std::int64_t gold);

}  // namespace kx
