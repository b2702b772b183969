/*
 * Runs the server's clock between its messages by adding the local time passed since the last one,
 * and derives the countdowns to the resets from it.
 */
#include "gamecore/player/server_time.h"

#include "gamebase/text_util.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/role_info.h"
#include "platform/stage.h"

#include <chrono>

namespace kx {

static double nextRefresh() { return gameDataOrEmpty<RoleCommonInfo>()->NextRefresh; }

void kxTimeHandler::start() { setServerTime(g_GameEnv.ServTime); }

// Both values belong together: the clock is the server time plus the local time since m_setAt.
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

// The weekly reset is the daily one of a Monday.
std::string kxTimeHandler::getWeekRefreshLeftTime() const {
    using namespace std::chrono;
    double next = nextRefresh();
    // The zone offset gives the date that the servers show. Weekday differences wrap to 0 to 6
    // days, so a next reset on a Thursday adds 4 days, and one on a Monday adds none.
    sys_days day(days(static_cast<std::int64_t>((next + getTimeZoneDelt()) / kDay)));
    double left = static_cast<double>((Monday - weekday(day)).count()) * kDay + next - getServerTime();
    return left > kDay ? kxUtil::getPassTime2(left) : kxUtil::SprintfHHMMSSNo24(left);
}

std::string kxTimeHandler::getArenaRefreshLeftTime() const {
    constexpr int kBeforeRefresh = 10 * kHour;
    // With 3 hours to the daily reset this is -7 hours: today's settlement is over, and tomorrow's
    // is 17 hours away.
    double left = nextRefresh() - kBeforeRefresh - getServerTime();
    return kxUtil::SprintfHHMMSSNo24(left < 0 ? left + kDay : left);
}

}  // namespace kx
