// month [days [seed]]: plays a new world as a diligent, non-paying player, and prints each day's progress.
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/resources.h"
#include "month_of_play/days.h"
#include "network/msg_login.h"
#include "platform/log.h"
#include "platform/stage.h"

#include <cstdio>

using namespace kx;

namespace {

void print(const month::DaySummary& summary) {
    std::string opened;
    for (const std::string& name : summary.opened) opened += " " + name;
    std::printf("%3d %5d %11lld %4d-%-2d %6d %7d %5d %s\n", summary.day, summary.level,
                static_cast<long long>(summary.fightValue), summary.storyLevel / 1000, summary.storyLevel % 1000,
                summary.heroes, summary.peerage, summary.towerFloor, opened.c_str());
    std::fflush(stdout);
}

void printFights(const month::Player& player) {
    std::printf("\nmode          from day  won then  fights  wins  best damage to a boss\n");
    for (const auto& [mode, tally] : player.tallies())
        std::printf("%-13s %8d %9s %7d %5d  %s\n", mode.c_str(), tally.firstDay,
                    tally.bestHurt        ? "-"
                    : tally.wonOnFirstDay ? "yes"
                                          : "no",
                    tally.fights, tally.wins, tally.bestHurt ? std::to_string(tally.bestHurt).c_str() : "");
}

// Prints the resources left at the end, to show which are in surplus and which are scarce.
void printLeftovers(const month::Player& player) {
    std::printf("\nleft over:");
    auto show = [&](EResourceType type, const auto& catalogue) {
        for (const auto& row : catalogue)
            if (long long count = player.held(type, row.id)) std::printf(" %s %lld", row.name.c_str(), count);
    };
    show(EResourceType::Money, kxMoneyTable);
    show(EResourceType::Item, kxItemTable);
    std::printf("\n");
}

}  // namespace

int main(int argc, char** argv) {
    int days = argc > 1 ? std::atoi(argv[1]) : month::kDays;
    std::uint64_t seed = argc > 2 ? std::strtoull(argv[2], nullptr, 10) : 1;
    setLogging(false);
    stage().setClock([] { return month::kBeginning; });
    g_DataConfig.init();
    World running(":memory:", {.seed = seed});
    month::Player player({.account = 1, .server = 10001});
    player.ask(RS_Role_Create_Req{.AvatarId = 1, .HeadId = 1, .RoleName = "玄德"});

    std::printf("day level fight value   story heroes peerage tower  opened\n");
    for (int day = 0; day < days; ++day) print(month::playDay(player));
    printFights(player);
    printLeftovers(player);
}
