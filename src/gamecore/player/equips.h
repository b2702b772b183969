#pragma once
#include "gamecore/player/held_list.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/member.h"
#include "gamecore/tables/attr_bonus.h"

#include <map>

namespace kx {

struct Equip;

struct GemHole {
    EGemShape Shape{};
    int GemTid = 0;  // the gem's item id; 0: empty
};
RECORD(GemHole, Shape, GemTid)

struct EquipAttrInfo {
    std::vector<AttrBonus> MAttr, SAttr;  // main and secondary
    double Addition = 0;                  // a bonus rate on the main attributes
};
RECORD(EquipAttrInfo, MAttr, SAttr, Addition)

// A piece of equipment, in the bag or worn.
struct HeldEquip {
    std::string EquipId;
    int TemplateId = 0, Level = 0, Quality = 0, Star = 0;
    int CLevel = 0, CCount = 0;  // temper level, and the steps made in it: ten, then the breakthrough
    int SLucky = 0;              // luck gathered towards the next star
    std::int64_t FV = 0;
    std::vector<GemHole> GemList;  // the open holes
    EquipAttrInfo AttrInfo;
};
RECORD(HeldEquip, EquipId, TemplateId, Level, Quality, Star, CLevel, CCount, SLucky, FV, GemList, AttrInfo)
inline const std::string& heldKey(const HeldEquip& equip) { return equip.EquipId; }
struct EquipList : HeldRecords<HeldEquip> {
    static constexpr GameEvent event = Event_Update_Equip;
};

// A display name and the quality that colours it.
struct QualityName {
    std::string text;
    int quality = 0;
};

// The equipment in the bag, and the upgrade checks for any piece. Worn pieces are stored in their hero's record.
class kxEquipHandler : public HeldList<EquipList> {
public:
    Held getEquipById(const std::string& id) const;                    // in the bag or worn
    int isEquipOnHero(const std::string& id) const;                    // the wearer's template id, or 0
    bool btempIdEquipHave(int templateId) const;                       // in the bag
    static bool fits(const HeldEquip&, EEquipType, EHeroType);         // may be worn there
    std::vector<Held> getEquipByHeroPos(EEquipType, EHeroType) const;  // all that fit; the best first

    // What the smelter's quick-select button picks.
    std::vector<Held> getFastSmeltEquip() const;
    std::vector<std::shared_ptr<const HeldCount>> getFastSmeltEquipFrag() const;

    static QualityName getEquipName(const Equip&, const HeldEquip* = nullptr);
    static std::vector<std::string> getAttrLines(const std::vector<AttrBonus>&);
    // The main attributes at the level, quality and star of this record.
    static std::map<EAttrType, double> calEquipMainList(const HeldEquip&);

    static int isAddition(const std::vector<GemHole>&);  // counts neighbouring holes of equal shape in the ring
    static bool isEquipGemShapeSame(const HeldEquip&);

    // Whether each upgrade is possible now.
    bool getEquipCanUpgrade(const HeldEquip&) const;
    bool getEquipCanStarUp(const HeldEquip&) const;
    bool getEquipCanJueXing(const HeldEquip&) const;     // the next quality
    bool getEquipCanCuilian(const HeldEquip&) const;     // temper
    bool getEquipCanEnchant(const HeldEquip&) const;     // gems
    bool getEquipNonUpgradeRed(const HeldEquip&) const;  // any but the level
    bool getEquipRed(const HeldEquip&) const;
};
inline Member<kxEquipHandler> kEquipHandler;

}  // namespace kx
