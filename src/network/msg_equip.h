/*
 * Defines the requests that compose, improve and socket equipment. Apart from composing, which
 * starts from a template id, they point at an existing piece through an EquipSlotRef in SrcSlot.
 * equipSlotRef builds that reference from a hero and an equipment id, so that slot type and hero
 * agree.
 */
#pragma once
#include "gamecore/enums.h"
#include "network/request.h"

namespace kx {

// Where a piece of equipment is.
struct EquipSlotRef {
    EEquipSlotType SlotType = EEquipSlotType::Bag;
    int HeroTid = 0;
    std::string EquipId;  // "": an empty slot of the hero
};
RECORD(EquipSlotRef, SlotType, HeroTid, EquipId)

// With hero 0, in the bag.
inline EquipSlotRef equipSlotRef(int heroTid, std::string equipId) {
    // The braces fill the members in the order of their declaration, so reordering EquipSlotRef
    // would break this line. Hero 12 with "a" gives {Hero, 12, "a"}, and hero 0 gives {Bag, 0,
    // "a"}. A negative hero also selects Bag, but its number is passed on unchanged.
    return {heroTid > 0 ? EEquipSlotType::Hero : EEquipSlotType::Bag, heroTid, std::move(equipId)};
}

struct GS_Equip_Compose_Req {
    int TemplateId = 0;
};
REQUEST(GS_Equip_Compose_Req, TemplateId)

struct GS_Equip_LevelUpgrade_Req {
    EquipSlotRef SrcSlot;
    int Count = 0;
};
REQUEST(GS_Equip_LevelUpgrade_Req, SrcSlot, Count)

struct GS_Equip_QualityUpgrade_Req {
    EquipSlotRef SrcSlot;
};
REQUEST(GS_Equip_QualityUpgrade_Req, SrcSlot)

struct GS_Equip_StarUpgrade_Req {
    EquipSlotRef SrcSlot;
};
REQUEST(GS_Equip_StarUpgrade_Req, SrcSlot)

struct GS_Equip_CuilianUpgrade_Req {
    EquipSlotRef SrcSlot;
    int Count = 0;
};
REQUEST(GS_Equip_CuilianUpgrade_Req, SrcSlot, Count)

struct GS_Equip_CuilianTupo_Req {
    EquipSlotRef SrcSlot;
};
REQUEST(GS_Equip_CuilianTupo_Req, SrcSlot)

struct GS_Equip_HoleOpen_Req {
    EquipSlotRef SrcSlot;
};
REQUEST(GS_Equip_HoleOpen_Req, SrcSlot)

struct GS_Equip_HoleRefresh_Req {
    EquipSlotRef SrcSlot;
};
REQUEST(GS_Equip_HoleRefresh_Req, SrcSlot)

struct GS_Equip_GemSet_Req {
    EquipSlotRef SrcSlot;
    int Index = 0;
    // Setting a gem needs its template id as well as the index; GS_Equip_GemRemove_Req makes do
    // with the index.
    int GemTid = 0;
};
REQUEST(GS_Equip_GemSet_Req, SrcSlot, Index, GemTid)

struct GS_Equip_GemRemove_Req {
    EquipSlotRef SrcSlot;
    int Index = 0;
};
REQUEST(GS_Equip_GemRemove_Req, SrcSlot, Index)

}  // namespace kx
