#pragma once
#include "gamecore/award.h"
#include "gamecore/event.h"
#include "gamecore/player/member.h"
#include "gamecore/tables/attr_bonus.h"

#include <optional>
#include <span>

namespace kx {

struct HeroSoul;
struct HeroSoulUpgrade;

// A soul has a record from its activation on, which gives level 1.
struct HeldSoul {
    int TemplateId = 0, Level = 0;
};
RECORD(HeldSoul, TemplateId, Level)

struct SoulHall {
    ECountryType Country{};
    std::vector<HeldSoul> HeroList;
};
RECORD(SoulHall, Country, HeroList)

struct HeroSoulInfo {
    static constexpr GameEvent event = Event_Update_HeroSoul;
    std::vector<SoulHall> HallList;
    std::vector<AttrBonus> AttrList;  // of all souls together
};
RECORD(HeroSoulInfo, HallList, AttrList)

// the picture scrolls that are activated
struct HuijuanInfo : std::vector<int> {
    static constexpr GameEvent event = Event_Update_HeroSoul;
};

std::vector<Award> soulCosts(int heroId, const HeroSoulUpgrade&);  // the hero's fragments come last

// The souls in the four halls, and the picture scrolls that groups of souls unlock.
class kxHeroSoulHandler {
public:
    std::optional<SoulHall> getHallDetail(ECountryType) const;
    std::optional<HeldSoul> getHeroSoulDetail(int heroId) const;  // in any hall
    std::optional<HeldSoul> getHallHeroDetail(ECountryType, int heroId) const;
    static const AttrBonus* getHallAttrDetail(std::span<const AttrBonus>, EAttrType);
    int getActiveCount(ECountryType) const;
    int getActiveCount(std::span<const int> heroIds) const;
    bool isHuijuanGetted(int scrollId) const;

    // ---- Upgrade checks ----
    bool canActivate(const HeroSoul&) const;
    bool canUpgrade(const HeroSoul&) const;
    bool hasHeroRedPoint(const HeroSoul& place) const { return canActivate(place) || canUpgrade(place); }
    bool hasCountryRedPoint(ECountryType) const;
    bool hasHuijuanIdRedPoint(int scrollId) const;
    bool hasHuijuanRedPoint() const;
    bool hasRedPoint() const;  // never while the hall is locked
};
inline Member<kxHeroSoulHandler> kHeroSoulHandler;

}  // namespace kx
