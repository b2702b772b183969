#pragma once
#include "gamelogic/shared/time_label.h"

namespace kx {

// The countdown format of event windows: kxTimeLabel m_left{get<Label>("lbLeftTime"), eventCountdown()};
inline Countdown eventCountdown(const std::string& before = "倒计时：") {
    return {.text = kxUtil::getPassTime2, .before = before, .idle = before + "已结束"};
}

}  // namespace kx
