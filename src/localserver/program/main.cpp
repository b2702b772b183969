#include "gamecore/tables/data_config.h"
#include "localserver/commands.h"
#include "localserver/local_servers.h"
#include "platform/log.h"
#include "platform/net/io.h"
#include "platform/stage.h"
#include "platform/sys/clock.h"
#include "platform/sys/files.h"

#include <filesystem>
#include <random>
#include <ranges>
#include <span>

using namespace kx;

namespace {

constexpr const char* kUsage =
    R"(kx_localserver [folder]              serves until it is ended
kx_localserver [folder] --for PID    serves until that process has ended
kx_localserver [folder] OPTION...    changes the saved world and ends:
    --days N                         sets the clock forward
    --role NAME                      whom the following options concern; without it, the newest role
    --level N  --chapter N  --give TYPE,ID,COUNT)";

// A process that has ended has no program anymore, even while its parent has not yet asked how it ended.
bool isRunning(std::string_view process) {
    std::error_code gone;
    return !std::filesystem::read_symlink(str("/proc/", process, "/exe"), gone).empty();
}

void serve(const LocalServers& servers, std::string_view client) {
    echo("KX_NETWORK=", servers.settingsFile());
    echo("account service ", servers.account.address(), ", login server ", servers.login.address(), ", game server ",
         servers.game.address("ws"));
    std::fflush(stdout);
    constexpr double kLongestWait = 0.1;  // for what is due by the clock
    while (client.empty() || isRunning(client)) {
        awaitArrivals(kLongestWait);
        stage().frame();
        stage().endFrame();
    }
}

// The role of this name, or the newest one if no name is given.
std::int64_t playerNamed(std::string_view name) {
    for (auto roles = world().roles(); Role * role : roles | std::views::reverse)
        if (!role->isBot() && (name.empty() || role->info().RoleName == name)) return role->id();
    throw std::runtime_error(str("there is no role ", name));
}

template<class T> T valueOf(const std::string& text) {
    auto value = fromJson<T>(text);
    return value ? *value : throw std::runtime_error(kUsage);
}

void runOptions(std::span<char*> options) {
    std::string name;
    for (; options.size() >= 2; options = options.subspan(2)) {
        std::string option = options[0], value = options[1];
        if (option == "--days") world().advanceClock(valueOf<double>(value) * kDay);
        else if (option == "--role") name = value;
        else if (option == "--level") commands::setLevel(playerNamed(name), valueOf<int>(value));
        else if (option == "--chapter") commands::setChapter(playerNamed(name), valueOf<int>(value));
        else if (option == "--give") commands::give(playerNamed(name), {valueOf<Award>(str('[', value, ']'))});
        else break;
    }
    if (!options.empty()) throw std::runtime_error(kUsage);
}

}  // namespace

int main(int count, char** words) try {
    std::span arguments(words + 1, words + count);
    bool hasFolder = !arguments.empty() && arguments[0][0] != '-';
    std::string folder =
        hasFolder ? std::filesystem::absolute(arguments[0]).string() : writableFolder() + "/localserver";
    auto options = arguments.subspan(hasFolder);
    g_DataConfig.init();
    LocalServers servers(folder, {.seed = std::random_device()(), .clockIsRight = clockIsSynchronized});
    if (options.empty()) serve(servers, {});
    else if (options.size() == 2 && options[0] == std::string_view("--for")) serve(servers, options[1]);
    else world().transact([&] { runOptions(options); });
} catch (const Refused& refused) {
    echoError("refused: ", errorText(refused.code));
    return 1;
} catch (const std::exception& error) {
    echoError(error.what());
    return 1;
}
