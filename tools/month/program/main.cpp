// month [days [seed]]: plays a new world as a diligent, non-paying player, and prints each day's progress. In the
// evening the real client touches every red dot. The program fails, and names them, if a dot is left that no touch can
// clear, if a touch has cost more than the screen named, or if a function has opened without being announced.
#include "gamecore/tables/resources.h"
#include "month_client/client.h"
#include "month_of_play/days.h"
#include "platform/log.h"

#include <cstdio>
#include <filesystem>
#include <unistd.h>

using namespace kx;

namespace {

// Keeps the client's files apart from the user's own.
struct Folder {
    std::string path = std::filesystem::temp_directory_path() / str("kx_month_", getpid());
    Folder() { setWritableFolder(path); }
    ~Folder() { std::filesystem::remove_all(path); }
};

void print(const month::DaySummary& summary) {
    std::string opened;
    for (const std::string& name : summary.opened) opened += " " + name;
    std::printf("%3d %5d %11lld %4d-%-2d %6d %7d %5d %s\n", summary.day, summary.level,
                static_cast<long long>(summary.fightValue), summary.storyLevel / 1000, summary.storyLevel % 1000,
                summary.heroes, summary.peerage, summary.towerFloor, opened.c_str());
    std::fflush(stdout);
}

// Returns false if the day has broken a promise.
bool print(const month::LooseEnds& ends) {
    auto list = [](const char* title, const std::vector<std::string>& entries) {
        for (const std::string& entry : entries) std::printf("    %s %s\n", title, entry.c_str());
    };
    list("a dot stays:", ends.kept);
    list("A DOT THAT NO TOUCH CLEARED:", ends.dots);
    list("OPENED WITHOUT BEING ANNOUNCED:", ends.silent);
    list("A CHARGE THAT NO WINDOW NAMED:", ends.charges);
    return ends.dots.empty() && ends.silent.empty() && ends.charges.empty();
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
    Folder folder;
    month::Client client(seed);
    month::Player& player = client.player();

    bool complete = true;
    std::printf("day level fight value   story heroes peerage tower  opened\n");
    for (int day = 0; day < days; ++day) {
        print(month::playDay(player));
        complete &= print(client.endDay());
    }
    printFights(player);
    printLeftovers(player);
    return complete ? 0 : 1;
}
