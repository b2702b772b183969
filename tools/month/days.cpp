/*
 * Plays one day in three sessions by moving the world's clock to each and running the player's
 * habits in a fixed order. Story and growth come first in a session, so that the habits after them
 * find the player as strong as he can get. The summary is taken at the very end.
 */
#include "days.h"

#include "gamecore/player/pata.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/function_unlock.h"
#include "habits.h"
#include "network/msg_comm.h"

namespace kx::month {

namespace {

constexpr double kSessions[] = {12.5, 18.5, 21.5};  // hours of the day, at which meals are served
constexpr double kDayTurnsAt = 5;

void waitUntil(double hour) {
    // The day starts at 5, so 12.5 lies 7.5 hours after its start. If that moment has passed, the
    // next day's is meant: at 13:00 the clock moves on by 23.5 hours.
    double time = World::startOfDay(world().day()) + (hour - kDayTurnsAt) * kHour;
    world().advanceClock(time - world().now() + (time < world().now() ? kDay : 0));
}

void sitDown(Player& player) {
    player.ask(GS_Game_Data_Req{});
    world().transact([&] { SecondHook::run(world().role(player.role().id())); });
    advanceStory(player);
    // Growth may make the next stage beatable, and a stage may pay for more growth. The loop ends
    // when growing no longer helps the story on.
    do grow(player);
    while (advanceStory(player));
    for (auto habit : {playIdle, spendStamina, playChallenges, playContests, playCampaign, playFriendsAndGuild,
                       playPeerage, goShopping})
        habit(player);
}

}  // namespace

void grow(Player& player) {
    for (auto habit : {claimAwards, joinEvents, recruitHeroes, openBoxes, growHeroes, growEquipment, growFormations})
        habit(player);
}

DaySummary playDay(Player& player) {
    // Noted before the first session, so that those open at the end are the ones that opened
    // during this day.
    std::vector<const FunctionUnlock*> locked;
    for (const FunctionUnlock& function : kxFunctionUnlockTable)
        if (!player.hasOpened(function.id)) locked.push_back(&function);

    for (double hour : kSessions) {
        waitUntil(hour);
        sitDown(player);
    }
    // Spends what the last session has brought in.
    grow(player);
    tryOtherLineUps(player);

    const RoleBaseInfo& info = player.role().info();
    DaySummary summary{.day = player.day(),
                       .level = info.Level,
                       .fightValue = info.FV,
                       .storyLevel = player.read<ForceInfo>().LevelId,
                       .heroes = static_cast<int>(player.read<HeroList>().size()),
                       .peerage = info.PeerageId,
                       .towerFloor = player.read<PataInfo>().Level};
    for (const FunctionUnlock* function : locked)
        if (player.hasOpened(function->id)) summary.opened.push_back(function->name);
    return summary;
}

}  // namespace kx::month
