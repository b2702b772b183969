#pragma once
#include "gamelogic/shared/time_label.h"

namespace kx {

// How the windows of events tell the time left: kxTimeLabel m_left{get<Label>("lbLeftTime"), eventCountdown()};
inline Countdown eventCountdown(const std::string& before = "倒计时：") {
    return {.text = kxUtil::getPassTime2, .before = before, .idle = before + "已结束"};
}

}  // namespace kx
