// Loading all design tables, beside reading and splitting the same files with nothing done to their rows; and a
// look-up by key.
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/resources.h"
#include "platform/csv.h"
#include "platform/json.h"
#include "platform/sys/files.h"

#include <chrono>
#include <cstdio>
#include <filesystem>

using namespace kx;

namespace {

// The best of many runs, in milliseconds.
template<class Run> double best(Run&& run) {
    double least = 1e9;
    for (int i = 0; i < 200; ++i) {
        auto start = std::chrono::steady_clock::now();
        run();
        std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - start;
        least = std::min(least, took.count());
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
