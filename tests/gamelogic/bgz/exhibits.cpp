/*
 * Poses the bgz windows for the gallery. An exhibit first stores a made-up floor through
 * setFloorState and then opens its window, which finds that floor in the game data.
 */
#include "../gallery.h"
#include "../story/story_state.h"
#include "gamecore/player/bgz.h"
#include "gamelogic/bgz/openers.h"

namespace kx {
namespace {

using enum ECommonState;

// The box decides the target too: YES sets its second number to 6, equal to Level, any other state
// to 7, one beyond it.
void setFloorState(int stage, ECommonState box) {
    story::have(BgzInfo{.Level = 6,
                        .MapStep = stage,
                        .MapClue = {2, 1, 3, 1, 0, 0, 0, 3},
                        .MapBox = box,
                        .MapRoad = {{1, NO, {1011}}, {2, YES, {3008}}, {3, NO, {4009}}},
                        .ClueCount = 2,
                        .DailyCount = 8,
                        .CombatCount = 5,
                        .DailyAward = {YES},
                        .TargetAward = {6, box == YES ? 6 : 7, {{EResourceType::Money, 13, 1}}}});
}

const Exhibit kExhibits[] = {
    {"bgz",
     [] {
         setFloorState(3, NO);
         showBgzWnd();
     },
     3.2},
    {"bgz_box",
     [] {
         setFloorState(7, YES);
         showBgzWnd();
     }},
    {"bgz_clues",
     [] {
         setFloorState(3, NO);
         showBgzXiansuoWnd();
     }},
};

}  // namespace
}  // namespace kx
