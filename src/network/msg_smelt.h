/*
 * Covers the recycling and conversion of heroes, equipment, fragments and gems. The hero reset and
 * the melting and demerging of equipment each come as a Calc and a Confirm request with the same
 * fields, so the caller has to keep its selection from the first to the second.
 */
#pragma once
#include "network/msg_equip.h"

namespace kx {

using FragEntry = std::array<int, 2>;  // id, count

struct GS_Smelt_HeroFrag_Req {
    // The order within an entry is fixed: `{1001, 30}` stands for 30 pieces of fragment 1001.
    std::vector<FragEntry> FragList;
};
REQUEST(GS_Smelt_HeroFrag_Req, FragList)

struct GS_Smelt_HeroResetCalc_Req {
    int TemplateId = 0;
};
REQUEST(GS_Smelt_HeroResetCalc_Req, TemplateId)

struct GS_Smelt_HeroResetConfirm_Req {
    int TemplateId = 0;
};
REQUEST(GS_Smelt_HeroResetConfirm_Req, TemplateId)

struct GS_Smelt_Chuangong_Req {
    int SrcHid = 0;
    int DstHid = 0;
};
REQUEST(GS_Smelt_Chuangong_Req, SrcHid, DstHid)

struct GS_Smelt_EquipMeltCalc_Req {
    std::vector<std::string> EquipList;
};
REQUEST(GS_Smelt_EquipMeltCalc_Req, EquipList)

struct GS_Smelt_EquipMeltConfirm_Req {
    std::vector<std::string> EquipList;
};
REQUEST(GS_Smelt_EquipMeltConfirm_Req, EquipList)

struct GS_Smelt_EquipFragMelt_Req {
    std::vector<FragEntry> FragList;
};
REQUEST(GS_Smelt_EquipFragMelt_Req, FragList)

struct GS_Smelt_EquipDemergeCalc_Req {
    std::vector<std::string> EquipList;
};
REQUEST(GS_Smelt_EquipDemergeCalc_Req, EquipList)

struct GS_Smelt_EquipDemergeConfirm_Req {
    std::vector<std::string> EquipList;
};
REQUEST(GS_Smelt_EquipDemergeConfirm_Req, EquipList)

struct GS_Smelt_EquipInherit_Req {
    // Both ends are named by slot, not by the strings used for melting and demerging.
    EquipSlotRef SrcSlot;
    EquipSlotRef DstSlot;
};
REQUEST(GS_Smelt_EquipInherit_Req, SrcSlot, DstSlot)

struct GS_Smelt_GemCompose_Req {
    // Lists the gems one by one, while the fast variant below gives only a Level.
    std::vector<int> GemList;
};
REQUEST(GS_Smelt_GemCompose_Req, GemList)

struct GS_Smelt_GemFastCompose_Req {
    int Level = 0;
};
REQUEST(GS_Smelt_GemFastCompose_Req, Level)

}  // namespace kx
