#pragma once
#include "gamecore/player/equips.h"

namespace kx {

struct Hero;

struct HeroBaseInfo {
    std::int64_t HeroId = 0;
    int TemplateId = 0, AvatarId = 0;
    int Level = 0;
    // For a held hero both are the quality level, a row of the quality table. A record without QualityLevel has the
    // colour grade in Quality.
    int Quality = 0, QualityLevel = 0;
    int Star = 0, StarLevel = 0;  // StarLevel: steps made towards the next star
    int Awake = 0;
    std::int64_t FV = 0;
};
RECORD(HeroBaseInfo, HeroId, TemplateId, AvatarId, Level, Quality, QualityLevel, Star, StarLevel, Awake, FV)
int getRarity(const HeroBaseInfo&);  // the catalogue's rarity plus one for each awakening

struct WornEquip {
    EEquipType EquipType{};
    std::shared_ptr<const HeldEquip> Equip;
};
RECORD(WornEquip, EquipType, Equip)

struct HeldSkill {
    int Index = 0;               // slot 1 to 5
    int SkillId = 0, Level = 0;  // level 0: still locked
};
RECORD(HeldSkill, Index, SkillId, Level)

struct HeroTraining {
    int Level = 0;
    std::vector<AttrBonus> AttrList;
};
RECORD(HeroTraining, Level, AttrList)

struct HeldHero {
    kx::HeroBaseInfo HeroBaseInfo;
    std::vector<WornEquip> EquipList;
    std::vector<HeldSkill> SkillList;
    HeroTraining Xiulian;
    std::vector<AttrBonus> AttrList;  // the totals, computed by the server
};
RECORD(HeldHero, HeroBaseInfo, EquipList, SkillList, Xiulian, AttrList)
inline int heldKey(const HeldHero& hero) { return hero.HeroBaseInfo.TemplateId; }
struct HeroList : HeldRecords<HeldHero> {
    static constexpr GameEvent event = Event_Update_Hero;
    static constexpr bool kept = true;  // `Del` is ignored: heroes are never removed
};

// The player's heroes: lookups, sorted lists, display values and upgrade checks.
class kxHeroHandler : public HeldList<HeroList> {
public:
    Held getHeroByHeroId(std::int64_t heroId) const;  // by instance id; find() takes a template id
    std::shared_ptr<const HeldEquip> getHeroEquipByPos(int templateId, EEquipType) const;
    static std::shared_ptr<const HeldEquip> getHeroEquipByPos(const HeldHero&, EEquipType);

    // ---- Sorted for display ----
    std::vector<Held> getWorkHeros() const;  // those in the battle layout
    std::vector<Held> getHeroByCountry(ECountryType country = {}, EHeroType type = {}) const;  // 0: any
    std::vector<Held> getNoUseHeros() const;  // those outside the layout
    std::vector<Held> getSortedHeros() const;

    int getHasCountryNum(ECountryType) const;  // held ones that the handbook lists
    std::vector<std::shared_ptr<const HeldCount>> getHerosByRarityType(
        std::span<const int> rarities) const;  // fragments
    int getEmboitement(int templateId,
                       std::span<const Equip* const> suit) const;  // pieces of the suit that the hero wears

    // ---- Describing ----
    static QualityName getHeroName(const HeroBaseInfo&, const Hero&);
    // Attribute gain per level.
    struct Growth {
        double str = 0, int_ = 0, vit = 0;
    };
    // The star and quality level are given separately, for before-and-after comparisons.
    static Growth getHeroGrow(const HeroBaseInfo&, int star, int qualityLevel, bool awake = true);

    // ---- Upgrade checks ----
    bool getHeroCanUpgrade(const HeldHero&) const;
    bool getHeroCanskillUp(const HeldHero&) const;
    bool getHeroCanXiLian(const HeldHero&) const;   // training
    bool getHeroCanPhaseUp(const HeldHero&) const;  // the next quality level
    bool getHeroCanStarUp(const HeroBaseInfo&) const;
    bool getCanStarUp() const;                                      // any hero
    bool hasBestEquipCanChange(const HeldHero&, EEquipType) const;  // a better piece is in the bag
    bool hasComposeEquipChange(const HeldHero&, EEquipType) const;  // or can be composed
    bool getHeroEquipNotify(const HeldHero&) const;
    bool getHeroNotify(const HeldHero&) const;  // any of these
    bool hasRedPoint() const;
};
inline Member<kxHeroHandler> kHeroHandler;

namespace kxHeroHelper {
// The attributes by type, rounded to whole numbers. Types that do not occur are absent.
std::map<EAttrType, double> getHeroAttributeTable(std::span<const AttrBonus>, double divisor = 1);
std::string getAttributeString(const AttrBonus&);  // 血量 +450
}  // namespace kxHeroHelper

}  // namespace kx
