/*
 * Says what the client can ask for its heroes: fetch and compose them, raise them in several ways,
 * move equipment between them and develop their souls. Upgrades that can be repeated in one go
 * carry a Count, the others only the id. Awakening takes two messages, a calculation and a
 * confirmation; the second can say only which hero is meant, not which outcome.
 */
#pragma once
#include "network/msg_equip.h"

// A hero is always named by his template id.
namespace kx {

struct GS_Hero_Data_Req {};
REQUEST(GS_Hero_Data_Req)

struct GS_Hero_Compose_Req {
    int TemplateId = 0;
};
REQUEST(GS_Hero_Compose_Req, TemplateId)

// ---- Growth. The server grants as much of a `Count` as limits and holdings allow. ----

struct GS_Hero_LevelUpgrade_Req {
    // Count starts at 0, so the sender has to set it along with the hero.
    int TemplateId = 0, Count = 0;
};
REQUEST(GS_Hero_LevelUpgrade_Req, TemplateId, Count)

struct GS_Hero_QualityUpgrade_Req {
    int TemplateId = 0;
};
REQUEST(GS_Hero_QualityUpgrade_Req, TemplateId)

struct GS_Hero_StarUpgrade_Req {
    int TemplateId = 0;
};
REQUEST(GS_Hero_StarUpgrade_Req, TemplateId)

struct GS_Hero_SkillUpgrade_Req {
    // Index tells the skills of one hero apart. The fast variant below has neither Index nor Count
    // and so addresses the hero as a whole.
    int TemplateId = 0, Index = 0, Count = 0;
};
REQUEST(GS_Hero_SkillUpgrade_Req, TemplateId, Index, Count)

struct GS_Hero_SkillFastUpgrade_Req {
    int TemplateId = 0;
};
REQUEST(GS_Hero_SkillFastUpgrade_Req, TemplateId)

struct GS_Hero_XiulianUpgrade_Req {
    int TemplateId = 0, Count = 0;
};
REQUEST(GS_Hero_XiulianUpgrade_Req, TemplateId, Count)

struct GS_Hero_XiulianTupo_Req {
    int TemplateId = 0;
};
REQUEST(GS_Hero_XiulianTupo_Req, TemplateId)

struct GS_Hero_AwakeCalc_Req {
    int TemplateId = 0;
};
REQUEST(GS_Hero_AwakeCalc_Req, TemplateId)

struct GS_Hero_AwakeConfirm_Req {
    int TemplateId = 0;
};
REQUEST(GS_Hero_AwakeConfirm_Req, TemplateId)

// ---- Equipment ----

struct GS_Hero_EquipWear_Req {
    // The order matters: source first, destination second. The slot type reaches this header
    // through msg_equip.h, as REQUEST does.
    EquipSlotRef SrcSlot, DstSlot;
};
REQUEST(GS_Hero_EquipWear_Req, SrcSlot, DstSlot)

struct GS_Hero_EquipSwap_Req {
    // Names two heroes rather than two slots, so it concerns their equipment as a whole.
    int SrcHero = 0, DstHero = 0;
};
REQUEST(GS_Hero_EquipSwap_Req, SrcHero, DstHero)

struct GS_Hero_EquipUpgrade_Req {
    int TemplateId = 0;
};
REQUEST(GS_Hero_EquipUpgrade_Req, TemplateId)

struct GS_Hero_EquipTakeoff_Req {
    int TemplateId = 0;
};
REQUEST(GS_Hero_EquipTakeoff_Req, TemplateId)

struct GS_Hero_EquipTakeon_Req {
    int TemplateId = 0;
};
REQUEST(GS_Hero_EquipTakeon_Req, TemplateId)

// ---- Souls and picture scrolls ----

struct GS_HeroSoul_Data_Req {};
REQUEST(GS_HeroSoul_Data_Req)

struct GS_HeroSoul_Activate_Req {
    int TemplateId = 0;
};
REQUEST(GS_HeroSoul_Activate_Req, TemplateId)

struct GS_HeroSoul_LevelUpgrade_Req {
    int TemplateId = 0;
};
REQUEST(GS_HeroSoul_LevelUpgrade_Req, TemplateId)

struct GS_HeroSoul_ActiveHuijuan_Req {
    // Belongs to the scrolls, while the other soul requests take a hero's TemplateId; the two
    // kinds of id must not be mixed.
    int Id = 0;
};
REQUEST(GS_HeroSoul_ActiveHuijuan_Req, Id)

}  // namespace kx
