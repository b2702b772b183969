/*
 * Puts a tour or a city into the story state and opens the window that shows it, once for each
 * gallery exhibit.
 */
#include "../gallery.h"
#include "../story/story_state.h"
#include "gamecore/player/visit.h"
#include "gamelogic/visit/openers.h"

namespace kx {
namespace {

void showCities(VisitInfo tour) {
    story::have(tour);
    showVisitWnd();
}

void showWheel(VisitDetail city) {
    story::have(std::move(city));
    showVisitStoryWnd();
}

const Exhibit kExhibits[] = {
    {"visit_cities", [] { showCities({18, 1}); }},
    {"visit_first_city", [] { showCities({1, 0}); }},
    {"visit_wheel_new", [] { showWheel({1, 0, 0, 20}); }},
    {"visit_wheel",
     [] {
         VisitDetail city{2, 1, 15, 20, {{4, EBattleResult::Win3}, {5}}};
         showWheel(city);
         // The answer follows the window's opening, so that the open wheel receives it; it sends
         // back the same city that the window began with.
         story::answer(
             MSG_ID::GS_Visit_Start_Ack,
             str(R"({"Index":12,"AwardList":[{"Type":1,"Id":14,"Count":1}],"VisitInfo":{"VisitId":2,"Star":1},)",
                 R"("VisitDetail":)", toJson(city), '}'));
     },
     5},
};

}  // namespace
}  // namespace kx
