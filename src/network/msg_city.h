#pragma once
#include "gamecore/enums.h"
#include "network/request.h"

// The requests of the city and of the player's profile.
namespace kx {

struct GS_Reset_HeadId_Req {
    int HeadId = 0;
};
REQUEST(GS_Reset_HeadId_Req, HeadId)
struct GS_Reset_HeadFrameId_Req {
    int HeadFrameId = 0;
};
REQUEST(GS_Reset_HeadFrameId_Req, HeadFrameId)
struct GS_Bag_HeadFrameActive_Req {
    int TemplateId = 0;  // the item that unlocks the frame
};
REQUEST(GS_Bag_HeadFrameActive_Req, TemplateId)

struct GS_Func_UnlockAward_Req {
    EFuncType FuncType{};
};
REQUEST(GS_Func_UnlockAward_Req, FuncType)

}  // namespace kx
