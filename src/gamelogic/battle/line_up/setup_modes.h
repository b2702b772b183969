#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace kx {

// Which fight a line-up is for. The parameters are its mode's: a level, a player and his rank, a city and its enemy.
struct FightSetup {
    int mode = 0;  // EMBATTLE_TYPE_...
    std::int64_t param1 = -1;
    int param2 = 0;

    // Where it takes place, and what is said before and after it.
    struct Ground {
        int scene = 1;
        std::vector<int> talks{};
        std::string title{};      // of an idle level
        bool transition = false;  // a curtain opens on it
    };
    Ground ground() const;
    void start() const;  // asks the server for it

    int id() const { return static_cast<int>(param1); }
};

}  // namespace kx
