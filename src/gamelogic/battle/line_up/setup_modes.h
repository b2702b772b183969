#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace kx {

// The fight that a line-up is for. The parameters depend on the mode: a level, a player and a rank, a city and an
// enemy.
struct FightSetup {
    int mode = 0;  // EMBATTLE_TYPE_...
    std::int64_t param1 = -1;
    int param2 = 0;

    // The fight's scene, and its talks before and after.
    struct Venue {
        int scene = 1;
        std::vector<int> talks{};
        std::string title{};      // of an idle level
        bool transition = false;  // the window opens behind a curtain
    };
    Venue ground() const;
    void start() const;  // sends the mode's fight-start request

    int id() const { return static_cast<int>(param1); }
};

}  // namespace kx
