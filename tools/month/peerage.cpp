#include "gamecore/player/peerage.h"
#include "gamecore/tables/peerage.h"
#include "gamecore/tables/player.h"
#include "gamecore/tables/resources.h"
#include "habits.h"
#include "network/msg_city.h"
#include "network/msg_peerage.h"

namespace kx::month {

namespace {

// The free heroes of the country that the dispatch asks for, those with the most stars first.
std::vector<int> heroesFor(const Player& player, const PeerageDailyTask& dispatch) {
    auto heroes = player.read<HeroList>();
    std::ranges::stable_sort(heroes, std::greater(), [](const auto& hero) { return hero->HeroBaseInfo.Star; });
    std::vector<int> chosen;
    for (const auto& hero : heroes)
        if (int id = heldKey(*hero); std::ssize(chosen) < dispatch.heroNum &&
                                     kxHeroTable.getRecord(id)->country == dispatch.heroCountry &&
                                     !isDispatched(player.role().read<PeerageInfo>(), id))
            chosen.push_back(id);
    return chosen;
}

void sendDispatches(Player& player) {
    for (const PeerageDispatch& task : player.read<PeerageInfo>().DailyTask)
        player.ask(GS_Peerage_TaskEnd_Req{task.Index, task.TaskId});
    for (const PeerageDispatch& task : player.read<PeerageInfo>().DailyTask)
        player.ask(GS_Peerage_TaskStart_Req{task.Index, task.TaskId,
                                            heroesFor(player, *kxPeerageDailyTaskTable.getRecord(task.TaskId))});
}

// Each title's frame strengthens the team more than the one before.
void wearNewFrame(Player& player) {
    for (const HeadFrame& frame : kxHeadFrameTable)
        if (frame.itemId && player.ask(GS_Bag_HeadFrameActive_Req{*frame.itemId}) && frame.rate > 0)
            player.ask(GS_Reset_HeadFrameId_Req{frame.id});
}

}  // namespace

// Talents and posts are skipped, because the game has no entrance to them.
void playPeerage(Player& player) {
    if (!player.hasOpened(EFuncType::Peerage)) return;
    sendDispatches(player);
    do player.ask(GS_Peerage_UnlockAward_Req{player.role().info().PeerageId});
    while (player.ask(GS_Peerage_Upgrade_Req{}));
    player.ask(GS_Peerage_DailyAward_Req{});
    wearNewFrame(player);
}

}  // namespace kx::month
