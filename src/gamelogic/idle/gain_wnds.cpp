// The gains of the idle expedition: those gathered over time, and the fast gains that are bought.
#include "gamebase/text_util.h"
#include "gamecore/audio.h"
#include "gamecore/event.h"
#include "gamecore/tables/idle.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/idle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_idle.h"

namespace kx {
namespace {

constexpr int kAwardsPerLine = 8;
constexpr int kMinutesPerHour = 60;
constexpr int kRiderAvatar = 141;  // the galloping figure in the offer window
const GridSpec kAwardGrid{.perLine = kAwardsPerLine, .step = {100, 100}, .scale = 0.8};

void drawAward(kxItem& cell, const Award& award) {
    cell.setItemTouch(ItemTouch::Tap);
    cell.refreshAward(award, {.name = false});
}

// Both fast-gain windows buy through here. Neither closes because of the request itself: they wait
// for Event_GS_Idle_FastGain_Ack, so a refusal here leaves the window open.
void buyFastGain() {
    auto gains = kIdleHandler.fastGains();
    // The diamond check runs only while a charge is left, so nobody hears of missing diamonds for
    // a purchase that is not on offer.
    if (refuse(gains.left == 0, "冲锋次数已用完，提升贵族可获得冲锋次数。") ||
        shortOfDiamonds(gains.price, Shortage::Go))
        return;
    send(GS_Idle_FastGain_Req{});
}

}  // namespace

// What the last passed level yields by the hour, and what has piled up. Closing it collects, too.
class kxIdleAwardWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/idle/idle_award",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndIdleAward"};
    kxIdleAwardWnd() {
        m_get.onTap([this] { onClose(); });
        eachSecond(*this, [this] { refreshTime(); });
        registerEvent(*this, Event_Update_Idle, [this] {
            // The answer to the collecting request comes after hide(). Without this test the
            // update could refill a closed window or bring up the refusal in refresh().
            if (isShow()) refresh();
        });
    }
    void refresh();
    void onClose() override {
        hide();
        // The button carries the result of the time test in refreshTime(), so below
        // kIdleLeastSeconds the window closes without a request.
        if (m_get.enabled()) send(GS_Idle_GetGain_Req{});
    }

private:
    void refreshTime();

    Button& m_get = get<Button>("btnGet");
    Grid<kxItem> m_awards{get("layerContent"), kAwardGrid};
};

void kxIdleAwardWnd::refresh() {
    IdleInfo info = kIdleHandler.info();
    const IdleLevel* level = kxIdleLevelTable.getRecord(info.LevelId);
    // Level 0 means that nothing has been passed, and an unknown id has no row. Both must leave
    // here, because the loop below reads from level.
    if (refuse(info.LevelId == 0 || !level, "至少通过一关")) return hide();
    // The rates come from the level's table row, while the list of awards further down comes from
    // GainInfo. A gold value of 1200 reads "1200/小时".
    for (auto [label, perHour] : {std::pair{"lbRoleExp", level->roleExp},
                                  {"lbHeroExp", level->heroExp},
                                  {"lbSp", level->sp},
                                  {"lbGold", level->gold}})
        get<Label>(label).setText(str(perHour, "/小时"));
    refreshTime();
    m_awards.fill(info.GainInfo.AwardList, drawAward);
    get("empty").setVisible(info.GainInfo.AwardList.empty());
}

// Runs each second as well as from refresh(), and touches just what depends on the clock. The list
// of awards changes only with refresh().
void kxIdleAwardWnd::refreshTime() {
    double seconds = kIdleHandler.gatheredSeconds();
    m_get.setEnabled(seconds >= kIdleLeastSeconds);
    get("lbHint").setVisible(!m_get.enabled());
    get<Label>("lbTime").setText(kxUtil::SprintfHHMMSSNo24(seconds));
    get<Bar>("timeBar").setPercent(percentOf(seconds, kIdleMostSeconds));
}

// Offers a fast gain: the gains of some hours at once, for diamonds.
class kxIdleFastWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/idle/idle_fast",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndIdleFast"};
    kxIdleFastWnd() {
        auto& rider = get<kxUIAnimation>("rider");
        rider.refreshAvatarId(kRiderAvatar);
        rider.setAnimation("run", true);
        get<Button>("btnUse").onTap(buyFastGain);
        registerEvent(*this, Event_GS_Idle_FastGain_Ack, [this] { hide(); });
    }
    void refresh() {
        auto gains = kIdleHandler.fastGains();
        // The table counts in hours: 2 is shown as 120 minutes.
        get<Label>("lbTime").setText(str(kIdleBaseTable->fastGain.hour * kMinutesPerHour, "分钟"));
        get<Label>("lbPrice").setText(str(gains.price));
        // A gain with price 0 is free and must not be marked as a purchase.
        get<Button>("btnUse").setDear(gains.price > 0);
        get<Label>("lbCount").setText(str("(今日可冲锋次数", gains.left, '/', gains.allowed, ')'));
    }
};

// What a fast gain brought, with the offer of the next.
class kxIdleFastAwardWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/idle/idle_fastaward",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndIdleFastAward"};
    kxIdleFastAwardWnd() {
        // The count is read at the tap, not when the window was filled, so the action follows the
        // current state even if the title is older.
        get<Button>("btnGet").onTap([this] {
            if (kIdleHandler.fastGains().left > 0) buyFastGain();
            else hide();
        });
        // Buying from here brings another result, so this one hides when the answer comes and
        // makes room for it.
        registerEvent(*this, Event_GS_Idle_FastGain_Ack, [this] { hide(); });
    }
    void refresh(const std::vector<Award>& awards) {
        // charge() puts the new idle state in place, unless a newer one has arrived, before it
        // opens this window. The count and the price therefore belong to the next gain.
        auto gains = kIdleHandler.fastGains();
        get("offer").setVisible(gains.left > 0);
        get<Label>("lbPrice").setText(str(gains.price));
        get<Label>("lbCount").setText(str("(剩余次数", gains.left, '/', gains.allowed, ')'));
        get<Button>("btnGet").setTitle(gains.left > 0 ? "冲 锋" : "结 束");
        // With none left the button only closes the window, so a price must not mark it as a
        // purchase.
        get<Button>("btnGet").setDear(gains.left > 0 && gains.price > 0);
        m_awards.fill(awards, drawAward);
        g_Audio.playSound(AudioDefine::UI_AWARD);
    }

private:
    Grid<kxItem> m_awards{get("layerContent"), kAwardGrid};
};

void showIdleAward() { open<kxIdleAwardWnd>(); }
void showIdleFast() { open<kxIdleFastWnd>(); }
void showIdleFastAward(const std::vector<Award>& awards) { open<kxIdleFastAwardWnd>(awards); }

}  // namespace kx
