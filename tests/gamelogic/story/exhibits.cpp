#include "../gallery.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/story/force_wnd.h"
#include "gamelogic/story/level_wnds.h"
#include "gamelogic/story/openers.h"
#include "network/answer.h"
#include "network/login.h"
#include "network/ws_msg_handler.h"
#include "platform/stage.h"

namespace kx {
namespace {

// In the middle of the third chapter, with a box and a target to claim.
void tellStory(int level = 3005) {
    ForceInfo info{.LevelId = level, .ForceMap = {6010, {1, 2}}, .ForceCount = {13, {8, 13}}};
    using enum ECommonState;
    info.ForceList = {{1, {{1002, 3}, {1004, 3}}, {{1, END}, {2, END}, {3, YES}}}, {2, {{2002, 3}, {2004, 2}}, {{1, END}, {2, YES}, {3, NO}}},
                      {3, {{3001, 0}, {3002, 3}, {3003, 0}, {3004, 2}, {3005, 0}}, {{1, YES}, {2, NO}, {3, NO}}}};
    setGameData(std::make_shared<const ForceInfo>(std::move(info)));
}

void tellElite() {
    using enum ECommonState;
    setGameData(std::make_shared<const ForceEliteInfo>(ForceEliteInfo{2003, {{1, {{1, END}, {2, END}, {3, YES}}}, {2, {{1, END}, {2, YES}, {3, NO}}}}, {{2002, 5, 2}}}));
}

// Opens the map, and then touches it.
void openAndTap(std::function<Point()> where) {
    tellStory();
    showForceWnd();
    alongside(*found<kxForceWnd>(), steps().wait(1).call([where] {
        stage().touches().began(1, where());
        stage().touches().ended(1, where());
    }).wait(0.2).call([] {
        g_WsMsgHandler.start();  // waits for no answer any more
        receiveFrame(packFrame(MSG_ID::GS_Force_MapMove_Ack, R"({"ForceMap":{"MapId":6010,"FogList":[1,2]}})", 3, g_Login.appsecret));
    }));
}
Point middle(std::string_view control) {
    Node& node = *found<kxForceWnd>()->control(control);
    return node.screenPoint({node.size().width / 2, node.size().height / 2});
}

const Exhibit kExhibits[] = {
    {"story_map", [] { tellStory(); showForceWnd(); }, 2},
    {"story_chapters", [] { openAndTap([] { return middle("list"); }); }, 4},
    {"story_city", [] { openAndTap([] { return Point(stage().size().width / 2, stage().size().height / 2); }); }, 2},
    {"story_levels", [] { tellStory(); showForceLevelWnd(3); }},
    {"story_level", [] { tellStory(); showLevelWnd(*kxForceLevelTable.getRecord(3002)); }},
    {"story_level_hint", [] { tellStory(); showLevelWnd(*kxForceLevelTable.getRecord(3004)); }},
    {"story_sweep", [] { tellStory(); open<kxLevelSweepWnd>(std::vector(10, kxForceLevelTable.getRecord(3002)->awardList)); }, 5},
    {"story_boxes", [] { tellStory(); showForceAwardWnd(2); }},
    {"story_elite", [] { tellStory(8008); tellElite(); showForceEliteWnd(); }},
    {"story_elite_level", [] { tellStory(8008); tellElite(); showForceEliteDetailWnd(*kxForceEliteLevelTable.getRecord(2002)); }},
    {"story_challenges", showForceListWnd},
    {"story_targets", [] { tellStory(); showForceTargetWnd(); }},
};

}  // namespace
}  // namespace kx
