// The city's buttons for the novice events.
#include "gamebase/text_util.h"
#include "gamecore/player/novice.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/story.h"
#include "gamelogic/city/entries.h"
#include "network/msg_novice.h"

namespace kx {
namespace {

bool atOnce() { return true; }
// Both limits must hold: force id 3 at level 4 is still refused, and so is force id 2 at level 9.
bool afterTutorial() {
    constexpr int kFirstChapter = 3, kFirstLevel = 5;
    return kForceHandler.getCurForceId() >= kFirstChapter && g_Self.getLevel() >= kFirstLevel;
}

// The rule refers to the event and does not copy it, so the event must outlive the rule. A tap
// only sends DataRequest with a wish for the window; the handler of its answer opens it.
template<class DataRequest> EntryRule entryOf(const NoviceEvent& event, bool (*isOffered)()) {
    return {.shown = [&event, isOffered] { return isOffered() && event.isOpen(); },
            .due = [&event] { return event.hasNotify(); },
            .caption = [&event] { return kxUtil::TimeMainBtn(event.leftTime()); },
            .go = [] { send(DataRequest{}, Wish::Window); }};
}

const CityEntry kNovice7("novice7", entryOf<GS_NoviceTask7_Data_Req>(kNoviceTaskHandler.task7, afterTutorial));
const CityEntry kNovice14("novice14", entryOf<GS_NoviceTask14_Data_Req>(kNoviceTaskHandler.task14, atOnce));

}  // namespace
}  // namespace kx
