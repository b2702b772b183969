#pragma once
#include "network/request.h"

// Messages that belong to no single feature.
namespace kx {

struct GS_Game_Data_Req {};  // the whole snapshot again
REQUEST(GS_Game_Data_Req)
struct GS_Game_ActCode_Req {
    std::string Code;
};
REQUEST(GS_Game_ActCode_Req, Code)
struct GS_Reset_RoleName_Req {
    std::string RoleName;
};
REQUEST(GS_Reset_RoleName_Req, RoleName)
struct GL_Game_Process_Req {
    std::string Name;
};
REQUEST(GL_Game_Process_Req, Name)

// Whether the request only asks for data. The server may ask the client to repeat it.
bool isSyncable(MSG_ID request);

// Reports a milestone of the tutorial, unless this device has reported it or a later one.
void sendProcess(const std::string& milestone);

}  // namespace kx
