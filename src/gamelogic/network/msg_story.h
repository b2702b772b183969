#pragma once
#include "network/request.h"

#include <vector>

namespace kx {

struct GS_Force_Data_Req {};
REQUEST(GS_Force_Data_Req)
struct GS_Force_LevelAward_Req { int ForceId = 0, Index = 0; };  // a box of a chapter, from 1
REQUEST(GS_Force_LevelAward_Req, ForceId, Index)
struct GS_Force_TargetAward_Req {};
REQUEST(GS_Force_TargetAward_Req)
struct GS_Force_MapMove_Req {
    int MapId = 0;
    std::vector<int> OpenList;  // fog that may lift on the way
};
REQUEST(GS_Force_MapMove_Req, MapId, OpenList)

}  // namespace kx
