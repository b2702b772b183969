// The time to load all design tables, compared with only reading and splitting the same files, and the time of a
// look-up by key.
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/resources.h"
#include "platform/csv.h"
#include "platform/json.h"
#include "platform/sys/files.h"
#include "processor_time.h"

#include <cstdio>
#include <filesystem>

#include <sys/wait.h>
#include <unistd.h>

using namespace kx;

namespace {

// The processor time of the best of many runs, in milliseconds. Each run has a fresh process, like a start of the game.
template<class Run> double best(Run&& run) {
    double least = 1e9;
    for (int i = 0; i < 100; ++i) {
        int ends[2];
        if (pipe(ends) != 0) return 0;
        if (fork() == 0) {
            double start = processorTime();
            run();
            double time = processorTime() - start;
            _exit(write(ends[1], &time, sizeof time) != sizeof time);
        }
        double time = 0;
        if (read(ends[0], &time, sizeof time) == sizeof time) least = std::min(least, time);
        wait(nullptr);
        close(ends[0]);
        close(ends[1]);
    }
    return least;
}

}  // namespace

int main() {
    std::vector<std::string> files{"image/scene/scenes.csv"};
    std::uintmax_t bytes = 0;
    for (auto& entry : std::filesystem::recursive_directory_iterator(assetFolder() + "/config")) {
        std::string ending = entry.path().extension();
        if (ending == ".csv" || ending == ".json") files.push_back(entry.path()), bytes += entry.file_size();
    }
    std::size_t cells = 0;
    double split = best([&] {
        for (const std::string& file : files) {
            std::string text = *readFile(file);
            if (file.ends_with(".json")) cells += JsonDoc::parse(text)->root().size();
            else cells += Csv(std::move(text)).rows();
        }
    });
    double load = best([] { g_DataConfig.init(); });
    std::printf("%zu files, %ju KB\n", files.size(), bytes / 1024);
    std::printf("reading and splitting %6.2f ms\n", split);
    std::printf("loading the tables    %6.2f ms, %.2f times as long\n", load, load / split);

    constexpr int kLookups = 100000;
    long sum = 0;
    double lookups = best([&] {
        for (int i = 0; i < kLookups; ++i) sum += kxItemTable.getRecord(4030201 + i % 4)->quality;
    });
    std::printf("a look-up by key      %6.1f ns\n", lookups * 1e6 / kLookups);
    return cells && sum ? 0 : 1;
}
