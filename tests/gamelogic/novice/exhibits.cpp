/*
 * Shows the two novice task windows in the gallery; each entry sets the sample state first and
 * then opens its window.
 */
#include "../activity/activity_state.h"
#include "../gallery.h"
#include "gamelogic/novice/openers.h"

namespace kx {
namespace {

using namespace activityState;

const Exhibit kExhibits[] = {
    {"novice_7",
     [] {
         setState(novice<NoviceTask7Info>(kNoviceTaskHandler.task7, 3));
         showNoviceTask7Wnd();
     }},
    {"novice_14",
     [] {
         setState(novice<NoviceTask14Info>(kNoviceTaskHandler.task14, 4));
         showNoviceTask14Wnd();
     }},
};

}  // namespace
}  // namespace kx
