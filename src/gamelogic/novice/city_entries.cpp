// The city's buttons for the novice events.
#include "gamebase/text_util.h"
#include "gamecore/player/novice.h"
#include "gamecore/player/story.h"
#include "gamelogic/city/entries.h"
#include "network/msg_novice.h"

namespace kx {
namespace {

template<class DataRequest> EntryRule entryOf(const NoviceEvent& event, int fromChapter) {
    return {.shown = [&event, fromChapter] { return kForceHandler.getCurForceId() >= fromChapter && event.isOpen(); },
            .due = [&event] { return event.hasNotify(); },
            .caption = [&event] { return kxUtil::TimeMainBtn(event.leftTime()); },
            .go = [] { send(DataRequest{}, Wish::Window); }};
}

constexpr int kAfterTutorial = 3, kAtOnce = 0;
const CityEntry kNovice7("novice7", entryOf<GS_NoviceTask7_Data_Req>(kNoviceTaskHandler.task7, kAfterTutorial));
const CityEntry kNovice14("novice14", entryOf<GS_NoviceTask14_Data_Req>(kNoviceTaskHandler.task14, kAtOnce));

}  // namespace
}  // namespace kx
