#include "gamecore/player/server_time.h"

#include "gamebase/fill_text.h"
#include "gamebase/text_util.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/role_info.h"
#include "platform/stage.h"

#include <cmath>
#include <ctime>

namespace kx {
namespace {

double nextRefresh() { return gameDataOrEmpty<RoleCommonInfo>()->NextRefresh; }

std::tm onServer(double time) {  // what the server's calendar shows
    std::time_t local = static_cast<std::time_t>(time + kTimeHandler.getTimeZoneDelt());
    std::tm parts{};
    gmtime_r(&local, &parts);
    return parts;
}

}  // namespace

void kxTimeHandler::start() { setServerTime(g_GameEnv.ServTime); }

void kxTimeHandler::setServerTime(double time) {
    m_serverTime = time;
    m_setAt = stage().now();
}

double kxTimeHandler::getServerTime() const { return m_serverTime + stage().now() - m_setAt; }
double kxTimeHandler::getTimeZoneDelt() const { return g_GameEnv.TimeZone * kHour; }

std::string kxTimeHandler::getToday() const {
    double next = nextRefresh();
    double start = next + std::floor((getServerTime() - next) / kDay) * kDay;
    std::tm day = onServer(start);
    return fillText("%02d-%02d", day.tm_mon + 1, day.tm_mday);
}

kxTimeHandler::Left kxTimeHandler::getRefreshLeftTime() const {
    double left = nextRefresh() - getServerTime();
    return {kxUtil::SprintfHHMMSSNo24(left), left};
}

// The weekly reset is the daily one of a Monday.
std::string kxTimeHandler::getWeekRefreshLeftTime() const {
    constexpr int kMonday = 1, kWeek = 7;
    double next = nextRefresh();
    double left = (kMonday + kWeek - onServer(next).tm_wday) % kWeek * kDay + next - getServerTime();
    return left > kDay ? kxUtil::getPassTime2(left) : kxUtil::SprintfHHMMSSNo24(left);
}

std::string kxTimeHandler::getArenaRefreshLeftTime() const {
    constexpr int kBeforeRefresh = 10 * kHour;
    double left = nextRefresh() - kBeforeRefresh - getServerTime();
    return kxUtil::SprintfHHMMSSNo24(left < 0 ? left + kDay : left);
}

}  // namespace kx
