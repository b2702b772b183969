#pragma once
#include "network/request.h"

namespace kx {

struct GS_Operate_LimitTimeShop_Req {
    std::string UUID;
    int Index = 0, Count = 0;
};
REQUEST(GS_Operate_LimitTimeShop_Req, UUID, Index, Count)

}  // namespace kx
