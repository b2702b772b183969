#pragma once
#include "gamecore/player/activity_info.h"
#include "gamecore/player/member.h"

namespace kx {

// Tells what can be claimed in the activities. A missing part of the record has nothing to claim.
struct kxActivityHandler {
    bool hasRedPoint() const;
    bool hasLoginAwardNotify() const;
    bool hasLuckyDiamondNotify() const;
    bool hasTurntableNotify() const;
    bool hasTiliNotify() const;
    bool hasRebateNotify() const;

    std::optional<EDailySignState> getSignStateByDay(int day) const;
    bool isSignTodayCanGet(int day) const { return getSignStateByDay(day) == EDailySignState::Signing; }
    bool isSignTargetGetted(int day) const;
    bool hasSignNotify() const;

    std::optional<ZhanlingInfo> getZhanlingData(EFuncType track) const;
    bool hasZhanlingNotify(EFuncType track) const;

    // The awards for clearing the first chapters.
    bool isBar50Getted(int fid) const;
    bool isBar50Over() const;
    bool hasBar50Gift() const;
};
inline Member<kxActivityHandler> kActivityHandler;

}  // namespace kx
