/*
 * Gives the global feature flags their values when the game part starts, by walking one list that
 * refers to the globals themselves.
 */
#include "gamecore/review_flags.h"

#include "gamecore/game_part.h"
#include "platform/sys/store.h"

namespace kx {
namespace {

struct Flag {
    std::string_view setting;
    bool& value;
    // Copied while the list is built, before any setting is applied, so a missing setting restores
    // this value.
    bool byDefault = value;
};
const Flag kFlags[] = {{"g_TESTCheck", g_TESTCheck},
                       {"g_VIPCheck", g_VIPCheck},
                       {"g_IOSTSCheck", g_IOSTSCheck},
                       {"g_GRADECheck", g_GRADECheck}};

void readFlags() {
    for (const Flag& flag : kFlags)
        flag.value = store().get(flag.setting).empty() ? flag.byDefault : store().number(flag.setting) != 0;
}

const GamePart kReviewFlags({.name = "review flags", .start = readFlags});

}  // namespace
}  // namespace kx
