/*
 * Lists shared windows, tips, toasts and dialogs as exhibits, each a name with an action that
 * brings it on the screen filled with sample data. Two helpers in front of the table build lists
 * of awards and place tips. The actions expect a player who owns at least one hero, since two of
 * them take the first hero of kHeroHandler without a check. The player's tip needs an answer from
 * the server, so its action supplies a hand-made one.
 */
#include "../gallery.h"
#include "gamecore/bubble.h"
#include "gamecore/constants.h"
#include "gamecore/error_report.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/hero_skills.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/shared/award_wnds.h"
#include "gamelogic/shared/broadcast.h"
#include "gamelogic/shared/exchange.h"
#include "gamelogic/shared/input_block.h"
#include "gamelogic/shared/message_box.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/tip_common.h"
#include "network/answer.h"
#include "network/login.h"
#include "network/net_tip_connecting.h"
#include "network/network_windows.h"
#include "network/ws_msg_handler.h"
#include "platform/stage.h"

namespace kx {
namespace {

// Four fixed awards come first and items from the table follow until count is reached: 4 takes no
// items, 23 takes up to 19. The resize at the end cuts the list when count is below 4, and pads it
// with default awards when the table runs out early.
std::vector<Award> awards(std::size_t count) {
    std::vector<Award> all{{EResourceType::Money, 1, 5000},
                           {EResourceType::Money, 2, 200},
                           {EResourceType::HeroFrag, 2002, 12},
                           {EResourceType::Equip, 1040201, 1}};
    // The ids taken divide by 3, so positive ones give amounts from 1 to 88: an id of 93 would
    // give 93 % 90 + 1 = 4.
    for (const Item& item : kxItemTable)
        if (all.size() < count && item.id % 3 == 0) all.push_back({EResourceType::Item, item.id, item.id % 90 + 1});
    all.resize(count);
    return all;
}

// The content goes in before the tip is placed, at half the width and 0.3 of the height of the
// stage.
template<class Fill> void tip(Fill fill) {
    auto& wnd = open<kxTipCommonWnd>();
    fill(wnd);
    wnd.refreshPos({stage().size().width * 0.5, stage().size().height * 0.3});
}

// Whatever needs the tables, the stage or the player's data stays inside a lambda, so that
// building this static array reads none of it. A new row should do the same. Rows without a third
// value leave it to the default of Exhibit.
const Exhibit kExhibits[] = {
    {"message_box", [] { showMessageBoxWnd("是否消耗100钻石，购买10个募兵令?"); }},
    {"message_box_two", [] { showMessageNewBoxWnd("每日签到已中断，是否补签？", "补签需要消耗20钻石"); }},
    {"no_diamonds", showUnDiamondBoxWnd},
    {"wait_moment", [] { open<kxWaitMomentWnd>(); }, 0.01},
    {"blocker", [] { open<kxModelWnd>(1.); }},
    {"rules", [] { showRuleWnd(RuleType_Bgz); }},
    {"toast", [] { g_Bubble.bubbleInfo("今日兑换次数已用完"); }, 0.6},
    {"toast_code", [] { g_Bubble.bubbleErrorCode("该账号已经登录游戏", 30533); }, 0.6},
    {"awards", [] { showAwardWnd(awards(4)); }, 0.5},
    {"awards_many", [] { showAwardMuchWnd(awards(23)); }},
    {"fight_power",
     [] {
         // This is set before the window opens, so that the window can find the old value from its
         // first moment.
         g_Self.initFightPower = 80000;
         open<kxFightPowerUpWnd>();
     },
     0.9},
    {"tip_money", [] { tip([](auto& wnd) { wnd.showAwardTips(EResourceType::Money, 2); }); }},
    {"tip_item", [] { tip([](auto& wnd) { wnd.showAwardTips(EResourceType::Item, 4012401); }); }},
    {"tip_fragment", [] { tip([](auto& wnd) { wnd.showAwardTips(EResourceType::HeroFrag, 2002); }); }},
    {"tip_hero", [] { tip([](auto& wnd) { wnd.showHeroTips((*kHeroHandler.all().begin())->HeroBaseInfo); }); }},
    {"tip_skill", [] { tip([](auto& wnd) { wnd.showSkillTips(20021, 5); }); }},
    {"tip_skill_unowned",
     [] { open<kxSkillDescTipsWnd>(0, *kxHeroSkillTable.getRecord(20021), 2).refreshPos({700, 200}); }},
    {"hero", [] { showTipHeroWnd(**kHeroHandler.all().begin(), true); }},
    {"player",
     [] {
         // The question goes out first and the packed frame then plays its answer. Both name role
         // 7 on server 10002, so keep the ids equal when changing either.
         askTipPlayer(7, 10002, EFormationTip::Stranger);
         receiveFrame(
             packFrame(MSG_ID::GS_Formation_TipsInfo_Ack,
                       R"({"TipsInfo":{"RoleBaseInfo":{"RoleId":7,"RoleName":"常山赵子龙","Level":41,"VipLevel":5,
            "FV":128640,"HeadId":2005,"HeadFrameId":4,"ServerId":10002,"PeerageId":5},"RoleStateInfo":{"State":2},"RoleAuxInfo":{"LegionName":"桃园义勇军",
            "ForceLevel":5012},"HeroList":[{"TemplateId":2005,"Level":41,"Quality":6,"Star":4},{"TemplateId":2002,"Level":40,"Quality":5,"Star":3},
            {"TemplateId":3001,"Level":38,"Quality":4,"Star":3}]}})",
                       2, g_Login.appsecret));
         g_WsMsgHandler.start();  // nobody waits for the server's own reply
     }},
    {"marquee", [] { g_Broadcast.refresh({"scroll.worldboss.ready", {"10"}}); }, 2.4},
    {"exchange", [] { showGoldenTouch(EMoneyType::Tili); }},
    {"quantity", [] { showItemBatchWnd(EBatchType::E_BarSoldier, 7); }},
    {"get_way", [] { showGetWayWnd(EResourceType::HeroFrag, 2002, nullptr, 30); }},
    {"get_way_money", [] { showGetWayWnd(EResourceType::Money, static_cast<int>(EMoneyType::EquipSoul)); }},
    {"get_way_hero", [] { showHeroGetWay(2002); }},
    {"compose_hero", [] { showFragComposeWnd(2002, EEquipSlotType::Hero); }},
    {"compose_equip", [] { showFragComposeWnd(1040201, EEquipSlotType::Bag); }},
    {"reconnect", [] { g_NetworkWindows.showReconnect(); }},
    {"error",
     [] {
         // A made-up report lets the dialog be seen without a real failure.
         g_ErrorDialog(std::string(40, '-') + "\nPLAT: Debian\nERROR: no such window\n\nCall stack:\n\tkx::open() at "
                                              "window.cpp:120\n\tkx::kxBaseWnd::show()");
     }},
    {"waiting", [] { kxNetTipConnecting::spinner(true); }, 0.3},
};

}  // namespace
}  // namespace kx
