#pragma once
#include "gamecore/enums.h"
#include "network/request.h"

// The requests of the shared windows.
namespace kx {

struct GS_Exchange_Money_Req {
    EMoneyType MoneyType{};
    int Count = 0;
};
REQUEST(GS_Exchange_Money_Req, MoneyType, Count)

struct GS_Formation_TipsInfo_Req {
    std::int64_t PlayerId = 0;
    int ServerId = 0;
};
REQUEST(GS_Formation_TipsInfo_Req, PlayerId, ServerId)

}  // namespace kx
