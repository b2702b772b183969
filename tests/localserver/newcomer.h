#pragma once
#include "in_world.h"
#include "month_of_play/days.h"
#include "month_of_play/habits.h"

namespace kx {

// The world and the simulated player of tools/month, who has only the hero that every new role starts with. A test can
// be one of them, or judge many, one after another.
struct Newcomer : InWorld {
    explicit Newcomer(std::uint64_t seed = 1) : InWorld(0), player(arrive(seed)) {}

    void TestBody() override {}

    month::Player player;

private:
    Caller arrive(std::uint64_t seed) {
        now = month::kBeginning;
        m_world.emplace(":memory:", WorldOptions{.seed = seed});
        g_WantsTutorial = true;
        caller = newPlayer("玄德");
        g_WantsTutorial = false;
        return caller;
    }
};

}  // namespace kx
