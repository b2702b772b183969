#pragma once
#include "network/request.h"

// Raising formations and war souls. The requests for the battle layout are in msg_fight.h.
namespace kx {

struct GS_Formation_Activate_Req {
    int FormationId = 0;
};
REQUEST(GS_Formation_Activate_Req, FormationId)

struct GS_Formation_LevelUpgrade_Req {
    int FormationId = 0, Count = 1;
};
REQUEST(GS_Formation_LevelUpgrade_Req, FormationId, Count)

struct GS_Formation_GradeUpgrade_Req {
    int FormationId = 0;
};
REQUEST(GS_Formation_GradeUpgrade_Req, FormationId)

struct GS_Formation_ActSkillLevel_Req {
    int FormationId = 0;
};
REQUEST(GS_Formation_ActSkillLevel_Req, FormationId)

struct GS_Zhanhun_Active_Req {
    int Id = 0;
};
REQUEST(GS_Zhanhun_Active_Req, Id)

struct GS_Zhanhun_Upgrade_Req {
    int Id = 0;
};
REQUEST(GS_Zhanhun_Upgrade_Req, Id)

struct GS_Zhanhun_Reset_Req {};
REQUEST(GS_Zhanhun_Reset_Req)

}  // namespace kx
