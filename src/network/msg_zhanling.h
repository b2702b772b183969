/*
 * Fetches the data and claims two kinds of award, each addressed by a FuncType and a number, Pass
 * or Count.
 */
#pragma once
#include "gamecore/enums.h"
#include "network/request.h"

namespace kx {

struct GS_Zhanling_Data_Req {};
REQUEST(GS_Zhanling_Data_Req)

struct GS_Zhanling_PassAward_Req {
    EFuncType FuncType{};
    int Pass = 0;
};
REQUEST(GS_Zhanling_PassAward_Req, FuncType, Pass)

struct GS_Zhanling_WelfareAward_Req {
    EFuncType FuncType{};
    int Count = 0;
};
REQUEST(GS_Zhanling_WelfareAward_Req, FuncType, Count)

}  // namespace kx
