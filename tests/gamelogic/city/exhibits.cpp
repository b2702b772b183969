/*
 * Stages the city, its crowds and the pop-ups that belong to it for the gallery. Since no server
 * answers, scenes put sample records straight into the game data or hand prepared frames to
 * receiveFrame as if they had arrived. The city scenes go through city(), which sets the data,
 * opens the city and scrolls it; most pop-ups are opened by a single call.
 */
#include "../friends/people.h"
#include "../gallery.h"
#include "arrive.h"
#include "gamecore/event.h"
#include "gamecore/player/activity_info.h"
#include "gamecore/player/friends.h"
#include "gamecore/player/gift.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/role_info.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/function_unlock.h"
#include "gamelogic/city/celebrations.h"
#include "gamelogic/city/head_wnd.h"
#include "gamelogic/city/main_wnd.h"

namespace kx {
namespace {

template<class T> void hold(T record) { setGameData(std::make_shared<const T>(std::move(record))); }

// Sample records that the local server would send.
void setCityState() {
    // Both times are set relative to the server's clock, so the countdowns have the same time left
    // whenever the gallery is made.
    hold(RoleCommonInfo{.NextRefresh = kTimeHandler.getServerTime() + 40000, .RoleExp = 1060});
    hold(ActivityInfo{std::make_shared<const OnlineGift>(
        kTimeHandler.getServerTime() + 200,
        std::vector<Award>{{EResourceType::Money, 2, 20}, {EResourceType::Money, 13, 1}})});
}

// The data comes first, so that the city finds it on opening. The ranking frame has the sequence
// number 3 because arriveInCity has used 2. Scrolling comes last, as it needs the open main
// window; 0 is the western end and -1920 the eastern.
void city(double position) {
    setCityState();
    arriveInCity();
    receiveFrame(
        packFrame(MSG_ID::GS_Rank_Top_Ack,
                  R"({"RankTopList":[{"RankType":2,"RankDetail":{"RoleBaseInfo":{"RoleName":"老瞒","HeadId":1001}}}]})",
                  3, g_Login.appsecret));
    found<kxMainWnd>()->city().rotateScene(position);
}

// A street on which twenty players meet.
void crowd() {
    hold(VipShopInfo{.GiftShop = {{41001, 6, kTimeHandler.getServerTime() + 36000}}});
    FriendsList friends;
    FriendRecommendList strangers;
    // person(0) to person(9) become friends and person(10) to person(19) strangers, so nobody is
    // in both lists.
    for (int i = 0; i < 10; ++i) {
        friends.push_back({.RoleBaseInfo = people::person(i)});
        strangers.push_back({.RoleBaseInfo = people::person(10 + i)});
    }
    hold(std::move(friends));
    hold(std::move(strangers));
    // Both lists are in place before the city opens.
    city(-1000);
}

const Exhibit kExhibits[] = {
    {"city", [] { city(-1000); }, 12},
    {"city_west", [] { city(0); }, 9},
    {"city_east", [] { city(-1920); }, 9},
    {"city_under_popup",
     [] {
         city(-1000);
         showSettingWnd();
         // Folds the bars directly, for the strongest kind of window now open, so this has to
         // follow the opening of the settings.
         found<kxMainWnd>()->foldBars(kxWndScene::current().strongestKind());
     },
     1.5},
    {"city_crowd", crowd, 30},
    {"change_name", showChangeNameWnd},
    {"gift_code", showCodeWnd},
    {"head", [] { showHeadWnd(); }},
    {"head_frames", [] { static_cast<kxTabWnd&>(showHeadWnd()).selectTab("frames"); }},
    {"head_frame_new", [] { open<kxActiveWnd>(4021407); }},
    {"lock_tip", [] { showLockTipWnd(EFuncType::CrossGradeRace); }},
    {"next_function", [] { showNewFuncWnd(kxFunctionUnlockTable.getRecord(EFuncType::Zhanhun)); }, 2},
    {"next_function_open", [] { showNewFuncWnd(kxFunctionUnlockTable.getRecord(EFuncType::Arena)); }, 2},
    {"online_gift",
     [] {
         // The pop-up shows the sample gift, which has to be in the game data first: it falls due
         // 200 seconds from now and holds two awards.
         setCityState();
         showMainOnlineGiftWnd();
     }},
    {"level_up",
     [] {
         // Works on a copy, because the stored record is const. The raised level goes through
         // updateBaseInfo before the window opens, so that the window finds a rise to show.
         RoleBaseInfo raised = *gameData<RoleBaseInfo>();
         ++raised.Level;
         g_Self.updateBaseInfo(JsonDoc::parse(toJson(raised))->root());
         open<kxShowLevelUpWnd>();
     },
     2.5},
    {"star_up",
     [] { showHeroStarUpWnd(EChenggongType::StarUp, (*kHeroHandler.all().begin())->HeroBaseInfo.TemplateId); }, 2.5},
    {"awakened",
     [] { showHeroStarUpWnd(EChenggongType::Awake, (*kHeroHandler.all().begin())->HeroBaseInfo.TemplateId); }, 2.5},
    {"new_function", [] { checkShowNewFuncWnd(*kxFunctionUnlockTable.getRecord(EFuncType::Arena)); }, 2},
    {"new_formation", [] { ShowNewTechWnd(2); }, 2},
    {"new_chapter", [] { showNewForceChapterWnd(3, {}); }, 1},
    {"new_boss", [] { showNewBossWnd(4001, {}); }, 2},
    {"new_boss_without_name_picture", [] { showNewBossWnd(1005, {}); }, 2},
};

}  // namespace
}  // namespace kx
