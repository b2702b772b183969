/*
 * Defines the requests for draws, their target award and the choice of a country; enum fields
 * start as the value 0.
 */
#pragma once
#include "gamecore/enums.h"
#include "network/request.h"

namespace kx {

struct GS_Bar_Draw_Req {
    EBarType BarType{};
    int Count = 0;  // 1 or 10
};
REQUEST(GS_Bar_Draw_Req, BarType, Count)

struct GS_Bar_TargetAward_Req {
    EBarType BarType{};
};
REQUEST(GS_Bar_TargetAward_Req, BarType)

struct GS_Bar_SetCountry_Req {
    ECountryType Country{};
};
REQUEST(GS_Bar_SetCountry_Req, Country)

}  // namespace kx
