#include "gamecore/player/server_time.h"

#include "gamebase/text_util.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/role_info.h"
#include "platform/stage.h"

#include <ctime>

namespace kx {
namespace {

double nextRefresh() { return gameDataOrEmpty<RoleCommonInfo>()->NextRefresh; }

int weekday(double time) {  // on this device; Monday is 1, Sunday 7
    std::time_t whole = static_cast<std::time_t>(time);
    std::tm local{};
    localtime_r(&whole, &local);
    return local.tm_wday ? local.tm_wday : 7;
}

}  // namespace

void kxTimeHandler::start() { setServerTime(g_GameEnv.ServTime); }

void kxTimeHandler::setServerTime(double time) {
    m_serverTime = time;
    m_setAt = stage().now();
}

double kxTimeHandler::getServerTime() const { return m_serverTime + stage().now() - m_setAt; }
double kxTimeHandler::getTimeZoneDelt() const { return g_GameEnv.TimeZone * kHour; }

kxTimeHandler::Left kxTimeHandler::getRefreshLeftTime() const {
    double left = nextRefresh() - getServerTime();
    return {kxUtil::SprintfHHMMSSNo24(left), left};
}

// The weekly reset is on the first Monday after the day of the next daily reset, at the same hour.
std::string kxTimeHandler::getWeekRefreshLeftTime() const {
    double next = nextRefresh();
    double left = (8 - weekday(next)) * kDay + next - getServerTime();
    return left > kDay ? kxUtil::getPassTime2(left) : kxUtil::SprintfHHMMSSNo24(left);
}

std::string kxTimeHandler::getArenaRefreshLeftTime() const {
    constexpr int kBeforeRefresh = 10 * kHour;
    double left = nextRefresh() - kBeforeRefresh - getServerTime();
    return kxUtil::SprintfHHMMSSNo24(left < 0 ? left + kDay : left);
}

}  // namespace kx
