/*
 * Builds the activity window from the list of tabs on offer at the moment it is created. Each tab
 * carries its own page factory and dot test, and the window hands these on to the tab strip. While
 * a draw runs, touchFlag blocks changing tabs, closing and redrawing, because a redraw would end
 * the spin early. Hiding the window cannot be blocked that way, so it completes the draw instead.
 */
#include "gamecore/player/activity.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/novice.h"
#include "gamecore/tables/zhanling.h"
#include "gamelogic/activity/openers.h"
#include "gamelogic/activity/pages.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/zhanling/openers.h"
#include "network/global_util.h"
#include "network/msg_activity.h"

namespace kx {
namespace {

// In the order of EActivityTab.
constexpr const char* kKeys[] = {"sign",          "luckyDiamond",  "turntable",    "tili",   "loginAward",
                                 "zhanlingLevel", "zhanlingForce", "zhanlingPata", "subject"};
// The enum counts from 1 and the array from 0: the value 1 gives "sign". A new tab needs its key
// at the matching place in kKeys.
const char* keyOf(EActivityTab tab) { return kKeys[static_cast<int>(tab) - 1]; }

// A tab that the window offers at present.
struct OfferedTab {
    EActivityTab kind;
    std::string_view title;
    std::function<std::unique_ptr<TabPage>(Node&, ActivityHost&)> page;
    // Empty for a tab that has no dot, such as Subject.
    std::function<bool()> dot = {};
};

std::vector<OfferedTab> offeredTabs() {
    using enum EActivityTab;
    // Wraps a test of the handler so that it runs each time the dot is asked for, not once when
    // the list is built.
    auto when = [](bool (kxActivityHandler::*test)() const) { return [test] { return (kActivityHandler.*test)(); }; };
    std::vector<OfferedTab> tabs = {
        {Sign, "每日签到", createActivityWnd_Sign, when(&kxActivityHandler::hasSignNotify)},
        {LuckyDiamond, "聚财山庄", createActivityWnd_LuckyDiamond, when(&kxActivityHandler::hasLuckyDiamondNotify)},
        {Turntable, "愿望转盘", createActivityWnd_Turntable, when(&kxActivityHandler::hasTurntableNotify)},
        {Tili, "天天美食", createActivityWnd_Tili, when(&kxActivityHandler::hasTiliNotify)},
    };
    if (kNoviceTaskHandler.isNoviceTask7Open())
        tabs.push_back(
            {LoginAward, "登录礼包", createActivityWnd_LoginAward, when(&kxActivityHandler::hasLoginAwardNotify)});
    for (auto [kind, key] : {std::pair(ZhanlingLevel, EFuncType::RoleLevel), std::pair(ZhanlingForce, EFuncType::Force),
                             std::pair(ZhanlingPata, EFuncType::Pata)}) {
        // Not checked for null because all three keys occur in kZhanlingTracks. The lambdas below
        // may keep the pointer, as that array lives as long as the program.
        const ZhanlingTrack* track = zhanlingTrack(key);
        // A track is offered only while the player has data for it.
        if (kActivityHandler.getZhanlingData(key))
            tabs.push_back({kind, track->title,
                            [track](Node& layer, ActivityHost&) { return createActivityWnd_Zhanling(layer, *track); },
                            [track] { return kActivityHandler.hasZhanlingNotify(track->key); }});
    }
    if (g_GlobalUtil.channelType != "iOS") tabs.push_back({Subject, "官方Q群", createActivityWnd_Subject});
    return tabs;
}

// The window of the permanent activities, with a tab for each. It is rebuilt when it opens with different tabs.
class kxActivityWnd : public ActivityHost {
public:
    static constexpr WndDesc desc{.layout = "layout/activity/activity",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .name = "wndActivity"};
    // Made from the same list as m_tabs, so that a difference between these keys and those of an
    // existing window reveals that its tabs are out of date.
    static std::vector<std::string> tabKeys() {
        std::vector<std::string> keys;
        for (const OfferedTab& tab : offeredTabs()) keys.emplace_back(keyOf(tab.kind));
        return keys;
    }

    kxActivityWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Turntable});
        std::vector<Tab> tabs;
        // The page lambda keeps a reference to the entry. This holds because m_tabs is a constant
        // member, filled before the constructor's body runs and alive as long as the window.
        for (const OfferedTab& tab : m_tabs)
            tabs.push_back({.key = keyOf(tab.kind),
                            .page = [this, &tab](Node& layer, Button&) { return tab.page(layer, *this); },
                            .bopen = [this] { return !touchFlag; },
                            .dot = tab.dot,
                            .title = std::string(tab.title)});
        // A tab selected while the window is hidden sends no request.
        m_strip.onSelect = [this] {
            if (isShow()) fetch();
        };
        initTab(std::move(tabs));
        for (GameEvent event : {Event_Activity_Ack, Event_Update_NoviceTask7Info})
            registerEvent(*this, event, [this] {
                // News that arrives during a draw is not shown at once, since the redraw would cut
                // the spin short.
                if (isShow() && !touchFlag) onData();
            });
        // The previous window may have been destroyed while a draw was still running.
        turnTableData.finish();
        luckData.finish();
    }

    // Without a tab the current selection is left alone.
    void refresh(std::optional<EActivityTab> tab) {
        if (tab) selectTab(keyOf(*tab));
    }

    // A request to close is ignored until the running draw has ended.
    void onClose() override {
        if (!touchFlag) ActivityHost::onClose();
    }

private:
    void onShow() override { selectTab(keyOf(EActivityTab::Sign)); }
    // Only the lucky diamond page needs more than the common activity data: its list of winners,
    // asked for anew on each visit.
    void fetch() override {
        if (m_strip.currTab() == keyOf(EActivityTab::LuckyDiamond)) send(GS_Activity_LuckyDiamondRecord_Req{});
    }
    void onHide() override {
        if (touchFlag) onData();  // A redraw ends the spin and hands out its prize.
        luckData.settle();        // The digits wait for the player's return, but not what he has won.
    }

    const std::vector<OfferedTab> m_tabs = offeredTabs();
};

// Going here only sends the request; the window opens when the answer arrives, so it starts with
// fresh data. The turntable destination below opens at once with the data at hand.
const Destination kActivity({"activity"}, [] { send(GS_Activity_Data_Req{}, Wish::Window); });
const Destination kTurntable({"turntable"}, [] { showActivityWnd(EActivityTab::Turntable); });

}  // namespace

void showActivityWnd(std::optional<EActivityTab> tab) { open<kxActivityWnd>(tab); }

}  // namespace kx
