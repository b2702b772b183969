/*
 * The guild's home window and the way into its activities. The table kBuildings drives it: the
 * constructor wires a button and a red dot for each entry, refresh shows the locks, and
 * showLegionSceneWnd finds the building that a link wants. Taps and links both pass through enter,
 * so the lock applies to both. The guild's data is requested by fetch if absent, and each
 * Event_LegionDetailAck redraws the window.
 */
#include "gamecore/player/destinations.h"
#include "gamecore/player/fun_helper.h"
#include "gamelogic/legion/common.h"
#include "gamelogic/shared/ui_effect.h"

namespace kx {
namespace {

// A building of the home window: its button, the window that it opens and the test of its red dot.
struct GuildBuilding {
    std::string_view button;
    ElegionFuncType function;  // 0 for the hall, which has no lock and no link
    void (*show)();
    // May be null, as for "btnBless"; that building then gets no dot.
    bool (kxLegionHandler::*hasDot)() const;
};
// Each entry must name a button that exists in the layout, because the constructor looks it up
// without a test.
constexpr GuildBuilding kBuildings[] = {
    {"btnRolling", ElegionFuncType::Rolling, showLegionRolling, &kxLegionHandler::hasRedPointRolling},
    {"btnDinner", ElegionFuncType::Dinner, showLegionDinner, &kxLegionHandler::hasRedPointParty},
    {"btnBoss", ElegionFuncType::Boss, showLegionBossWnd, &kxLegionHandler::hasRedPointBoss},
    {"btnBless", ElegionFuncType::Bless, showLegionBless, nullptr},
    {"btnHall", {}, showLegionHallWnd, &kxLegionHandler::hasRedLegionHall},
    {"btnDonate", kLegionDonation, showLegionDonateWnd, &kxLegionHandler::hasRedPointDonate},
};

void enter(const GuildBuilding& building) {
    // The call both tests the lock and tells the player about it, so a locked building needs no
    // message here.
    if (!kxFunHelper::isLegionLockAndTip(building.function)) building.show();
}

// The guild's home window, a town in which each building opens one guild activity.
class kxLegionWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/legion/legion", .fullScreen = true, .name = "wndLegionScene"};

    kxLegionWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Legion});
        for (const GuildBuilding& building : kBuildings) {
            auto& button = get<Button>(building.button);
            // The lambdas keep a reference to the entry. The table has static storage, so the
            // reference outlives the window; with entries copied into a local it would dangle.
            button.onTap([&building] { enter(building); });
            if (building.hasDot)
                dot(kx::get(button, "plate"), [&building] { return (kLegionHandler.*building.hasDot)(); });
        }
        get<Button>("btnShop").onTap([] { kxLinkHelper::execLink("shop_3"); });
        get<Button>("btnNotice").onTap([this] { onNotice(); });
        get<Button>("btnLegionIcon").onTap([] {
            // Other members get no reaction from the emblem, as only officers may change it.
            if (kLegionHandler.isOfficer()) showLegionChangeWnd();
        });
        registerEvent(*this, Event_LegionDetailAck, [this] { refresh(); });
        hideWithoutLegion(*this);
    }

    void refresh() {
        auto guild = gameData<LegionDetail>();
        // On first opening the record may still be on its way. The event registered in the
        // constructor then calls refresh again.
        if (!guild) return;
        bindLegion(*this, guild->LegionBaseInfo);
        get<Label>("lbLevel").setText(fillText("%d级", guild->LegionBaseInfo.Level));
        showLegionExp(*this, *guild);
        const std::string& notice = guild->LegionSetInfo.LegionSign;
        get<Label>("lbNotice").setText(notice.empty() ? std::string(kNoLegionNotice) : notice);
        // "lock" is optional in the layout. This test is the silent one, since a redraw must not
        // show tips as a tap does.
        for (const GuildBuilding& building : kBuildings)
            if (Node* lock = get(building.button).find("lock"))
                lock->setVisible(kxFunHelper::isLegionLockNoTip(building.function));

        constexpr double kNoticeSeconds = 2;
        // The exchange returns the old flag and sets it, so the bubble is hidden after two seconds
        // only the first time. Because of the early return above, that time starts once the
        // guild's data is there.
        if (!std::exchange(m_noticeSeen, true)) play(m_bubble, steps().wait(kNoticeSeconds).hide());
    }

private:
    void fetch() override {
        // A record already held is not requested again; later changes come with the answers that
        // update it.
        if (!gameData<LegionDetail>()) send(GS_Legion_Data_Req{});
        if (kLegionHandler.getSelfOffice() == ELegionOfficial::Leader) send(GS_Legion_ApplyList_Req{});
    }

    void onNotice() {
        // Officers go to the editor, while for others the button shows or hides the bubble.
        if (kLegionHandler.isOfficer()) return showLegionChangeWnd(ELegionChangeTab::Notice);
        // The timed hiding may still be running. Without the stop it could close a bubble that the
        // player has just opened.
        stopSteps(m_bubble);
        m_bubble.setVisible(!m_bubble.visible());
    }

    Node& m_bubble = get("spriteNotice");
    bool m_noticeSeen = false;  // since the login
};

}  // namespace

void showLegionSceneWnd(std::optional<ElegionFuncType> building) {
    // The home window opens first, so that the building's window comes on top of it.
    open<kxLegionWnd>();
    // An empty optional equals no entry, not even the hall, whose function is 0. So without a
    // wanted building only the home window opens.
    for (const GuildBuilding& one : kBuildings)
        if (one.function == building) enter(one);
}

}  // namespace kx
