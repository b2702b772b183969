// The wall time from starting the built game, with an empty data folder, until its first frame is on the screen. It
// needs a display: "xvfb-run -a build/bench/bench_start" provides one.
#include <signal.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <optional>
#include <string>

namespace {

constexpr int kStarts = 5;
constexpr double kAllowed = 1000;  // ms

struct Start {
    double wall, processor;  // ms
};

// The processor time of another process's main thread.
double processorTimeOf(int process) {
    double nanoseconds = 0;
    std::ifstream("/proc/" + std::to_string(process) + "/schedstat") >> nanoseconds;
    return nanoseconds / 1e6;
}

std::optional<Start> timeToFirstFrame() {
    auto start = std::chrono::steady_clock::now();
    // The shell prints its process id, which the game keeps after `exec`.
    std::FILE* log = popen("echo $$; exec '" KX_GAME "'", "r");
    int game = 0;
    if (!log || std::fscanf(log, "%d", &game) != 1) return {};
    std::optional<Start> time;
    for (char line[256]; !time && std::fgets(line, sizeof line, log);)
        if (std::string_view(line).starts_with("first frame shown"))
            time = {std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count(),
                    processorTimeOf(game)};
    kill(game, SIGTERM);
    pclose(log);
    return time;
}

}  // namespace

int main() {
    auto home = std::filesystem::temp_directory_path() / ("kx_bench_" + std::to_string(getpid()));
    setenv("KX_HOME", home.c_str(), 1);
    double longest = 0;
    for (int i = 0; i < kStarts; ++i) {
        std::optional<Start> time = timeToFirstFrame();
        std::filesystem::remove_all(home);
        if (!time) {
            std::puts("the game ended without showing a frame");
            return 1;
        }
        std::printf("first frame after %.0f ms; the main thread worked for %.0f ms\n", time->wall, time->processor);
        longest = std::max(longest, time->wall);
    }
    return longest < kAllowed ? 0 : 1;
}
