/*
 * Stores the ranked race's data as separate records and answers from them whether the season runs,
 * what its countdown says and whether an award can be claimed. updateGradeRaceInfo() splits an
 * answer into its parts; the season and award queries read the base part. Without that part the
 * season counts as closed, the countdown text is empty and nothing is claimable.
 */
#include "gamecore/player/grade_race.h"

#include "gamecore/event.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/server_time.h"
#include "gamecore/review_flags.h"
#include "gamecore/tables/vip.h"

#include <algorithm>

namespace kx {

static const RedPoint kRaceRedPoint(ERedPointType::PVP_Arena,
                                    [] { return g_GRADECheck && kGradeHandler.hasGradeNotify(); });

int GradeFightInfo::fought(EUpgradeRaceState outcome) const {
    return static_cast<int>(std::ranges::count(UpgradeRecord, outcome));
}

void kxGradeHandler::updateGradeRaceInfo(const std::optional<GradeRaceInfo>& info) {
    if (!info) return;
    // Holds the shared event back until all three records are replaced, so handlers do not see a
    // new part beside an old one.
    RecordChanges together;
    auto part = [](const auto& held) {
        using T = std::remove_cvref_t<decltype(*held)>;
        // An absent part is stored as null, which forgets the old one; kLasts keeps it only across
        // snapshots.
        setGameData<T>(held ? std::make_shared<const T>(*held) : nullptr);
    };
    setGameData(std::make_shared<const GradeRaceBaseInfo>(*info));
    part(info->AchieveInfo);
    part(info->FightInfo);
}

std::optional<GradeOpenInfo> kxGradeHandler::openInfo() const {
    auto base = gameData<GradeRaceBaseInfo>();
    return base ? base->OpenInfo : std::nullopt;
}

std::optional<GradeSelfInfo> kxGradeHandler::selfInfo() const {
    auto base = gameData<GradeRaceBaseInfo>();
    return base ? base->SelfInfo : std::nullopt;
}

AttemptOffer GradeSelfInfo::more(int vip) const {
    return {.bought = SelectBuy, .most = kxVipTable.allowed(vip, &Vip::gradeSelectBuy)};
}

bool kxGradeHandler::isGradeRaceOpen() const {
    auto season = openInfo();
    return season && season->isOpen(kTimeHandler.getServerTime());
}

std::string kxGradeHandler::getGradeRaceTimeDesc() const {
    auto season = openInfo();
    if (!season) return {};
    double now = kTimeHandler.getServerTime();
    if (now < season->StartTm) return "开启倒计时：" + kxUtil::TimeMainBtn(season->StartTm - now);
    // Both ends belong to the season, as in isOpen(): at exactly StartTm the text already counts
    // down to EndTm.
    if (now <= season->EndTm) return "结束倒计时：" + kxUtil::TimeMainBtn(season->EndTm - now);
    return "本赛季已结束";
}

bool kxGradeHandler::isClaimable(GradeAward GradeSelfInfo::* award) const {
    auto self = selfInfo();
    return self && isGradeRaceOpen() && ((*self).*award).State == ECommonState::YES;
}

bool kxGradeHandler::hasGradeNotify() const {
    return !kxFunHelper::isLockNoTip(EFuncType::CrossGradeRace) && (hasGradeHistoryNotify() || hasGradeAwardNotify());
}

}  // namespace kx
