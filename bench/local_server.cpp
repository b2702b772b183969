// What the local server costs: its start with a new and with a saved world, and the requests of a player who has every
// hero and 1,000 pieces of equipment, commit included.
#include "gamecore/player/formation.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/resources.h"
#include "localserver/commands.h"
#include "localserver/message_server.h"
#include "localserver/world/holdings.h"
#include "network/msg_comm.h"
#include "network/msg_fight.h"
#include "network/msg_friends.h"
#include "network/msg_login.h"
#include "network/msg_rank.h"
#include "network/msg_shared.h"
#include "platform/log.h"

#include <chrono>
#include <cstdio>
#include <filesystem>

using namespace kx;

namespace {

// Calls the server's code directly in this process and measures wall time. main() starts a world
// in an empty folder, fills it with a rich player, closes it, and starts it again from what was
// saved before the requests are measured. Each request goes through ask(), which serves it in the
// name of g_caller and appends its time to a list. The player is used only while a World is
// running.
Caller g_caller{.account = 1, .server = 10001};

// Wall time includes waiting, for instance for the disk, which processor time would leave out.
double milliseconds(auto&& work) {
    auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

template<Request T> JsonDoc ask(const T& request, std::vector<double>& times) {
    JsonDoc fields = *JsonDoc::parse(toJson(request));
    std::string answer;
    // Only serving is timed; turning the request into JSON and parsing the answer stay outside.
    times.push_back(milliseconds([&] { answer = serveRequest(messageId(&request), fields.root(), g_caller); }));
    return *JsonDoc::parse(answer);
}

void makeFullRole() {
    std::vector<double> unused;
    // The role comes first, because the commands below address the player by id.
    ask(RS_Role_Create_Req{.AvatarId = 1, .HeadId = 1, .RoleName = "玄德"}, unused);
    std::vector<Award> all{{EResourceType::Equip, kxEquipTable.begin()->id, 1000}};
    for (const Hero& hero : kxHeroTable)
        if (hero.munualShow) all.push_back({EResourceType::Hero, hero.id, 1});
    commands::give(g_caller.player().id(), all);
    commands::setLevel(g_caller.player().id(), 100);
    commands::setChapter(g_caller.player().id(), 80);
}

void measureRequests() {
    std::map<std::string, std::vector<double>> times;
    BattleLayout layout = g_caller.player().read<BattleLayout>();
    for (int i = 0; i < 500; ++i) {
        commands::give(g_caller.player().id(), {money(EMoneyType::Tili, 5)});
        ask(HB_HeartBeat_Req{}, times["heartbeat"]);
        ask(GS_Rank_Top_Req{}, times["leaders"]);
        ask(GS_Friends_Recommend_Req{}, times["proposed friends"]);
        // Goes round 300 ids, so i = 300 asks for the first one again.
        ask(GS_Formation_TipsInfo_Req{World::kFirstBot + i % 300}, times["player card"]);
        ask(GS_Formation_SetLayout_Req{layout.ZhanweiId, layout.Layout}, times["layout"]);
        // The result has to name its fight, so the UUID is copied from the answer to the start
        // request, which must therefore come first.
        GS_Force_FightResult_Req result{.LevelId = 1001, .BattleResult = {.Result = EBattleResult::Win3}};
        readJson(ask(GS_Force_FightStart_Req{1001}, times["fight start"]).root()["BattleInfo"]["UUID"],
                 result.BattleResult.UUID);
        ask(result, times["fight result"]);
        ask(GS_Game_Data_Req{}, times["snapshot"]);
    }
    for (auto& [name, all] : times) {
        // With 500 samples the median is at index 250 and the 99th percentile at 495.
        std::ranges::sort(all);
        std::printf("%-18s median %6.2f ms, 99th percentile %6.2f ms\n", name.c_str(), all[all.size() / 2],
                    all[all.size() * 99 / 100]);
    }
}

}  // namespace

int main() {
    setLogging(false);
    auto folder = std::filesystem::temp_directory_path() / "kx_bench_local_server";
    // Leftovers of an interrupted run would turn the "new world" into a saved one.
    std::filesystem::remove_all(folder);
    std::printf("design tables      %6.0f ms\n", milliseconds([] { g_DataConfig.init(); }));
    std::optional<World> running;
    auto start = [&] { running.emplace(folder / "world.db", WorldOptions{}); };
    std::printf("new world          %6.0f ms\n", milliseconds(start));
    makeFullRole();
    // Closes the world, so that the next start opens the file that this one leaves behind.
    running.reset();
    std::printf("saved world        %6.0f ms\n", milliseconds(start));
    measureRequests();
    // The world is closed before its folder is deleted.
    running.reset();
    std::filesystem::remove_all(folder);
}
