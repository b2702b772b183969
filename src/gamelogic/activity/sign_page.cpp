/*
 * Draws the sign-in calendar, the reward boxes and the featured hero from the player's `DailySign`
 * data, and sends the requests to sign, to make up a missed day or to claim a box. `refresh`
 * redraws through `onData` and then scrolls to the current day, while `onData` by itself leaves
 * the scrolling alone. The cells and boxes take their state from `kActivityHandler`. Boxes are
 * addressed by their row in `kxSignTargetTable`, and `m_days` turns that number into the day the
 * server expects.
 */
#include "gamebase/fill_text.h"
#include "gamecore/player/activity.h"
#include "gamecore/tables/activity.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/game_common.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/activity/featured_hero.h"
#include "gamelogic/activity/pages.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/progress.h"
#include "network/msg_activity.h"
#include "platform/log.h"

namespace kx {
namespace {

// One day of the calendar.
class kxActivitySignItem : public Panel {
public:
    kxActivitySignItem() : Panel("layout/activity/tb_activity_sign") {}

    void refresh(const Sign& row, const DailySignInfo& sign, Object& page) {
        auto state = kActivityHandler.getSignStateByDay(row.day);
        // Today can be signed only while its state is `Signing`; a day in the state `Repair` can
        // be made up whatever its date.
        bool open = row.day == sign.TodayDays && state == EDailySignState::Signing;
        bool missed = state == EDailySignState::Repair, taken = state == EDailySignState::Signed;
        get<Label>("lbDate").setText(str(row.day));
        m_item.refreshAward(row.award, {.name = false});
        m_item.setGrey(taken);
        get("spriteGeted").setVisible(taken);
        get("spriteRequire").setVisible(missed && sign.RepairCount == 0);
        get("spriteRequireNext").setVisible(missed && sign.RepairCount != 0);
        get("today").setVisible(row.day == sign.TodayDays);
        get("effectFinger").setVisible(open);
        m_touch.setVisible(open || missed);
        // The button is hidden unless the day is open or missed, so a tap that is not `open` means
        // a repair. `page` is held by reference and must outlive the cell's handler.
        m_touch.onTap([open, &page] { open ? send(GS_Activity_Sign_Req{}) : askRepair(page); });
    }

private:
    static void askRepair(Object& page) {
        int cost = gameCommonTable->dailySign.repairCost;
        // The balance is checked on confirmation, not before the question, so it is the amount
        // held at that moment that counts. `cost` is copied because the callback can run after
        // this function has returned.
        ask(page, fillText("确认花费%d钻石进行补签吗?", cost) + firstMissed(), [cost] {
            if (!shortOfDiamonds(cost, Shortage::Go)) send(GS_Activity_SignRepair_Req{});
        });
    }
    // The server signs the earliest missed day, whichever was tapped.
    static std::string firstMissed() {
        // Takes the first match in table order, so the rows must be sorted by day for it to be the
        // earliest.
        for (const Sign& row : kxSignTable)
            if (kActivityHandler.getSignStateByDay(row.day) == EDailySignState::Repair)
                return str("\n获得：最早漏签的", row.day, "日奖励：", describe(row.award.Type, row.award.Id).name, 'x',
                           row.award.Count);
        // With no missed day the question is asked without the extra line.
        return {};
    }

    kxItem& m_item = get<kxItem>("item");
    Button& m_touch = get<Button>("btnTouch");
};

// Keeps the order of the table, so that an index into the result is also the number of the box.
std::vector<int> targetDays() {
    std::vector<int> days;
    for (const SignTarget& row : kxSignTargetTable) days.push_back(row.day);
    return days;
}

// The sign-in page: the month's calendar, the boxes for the number of days signed, and the month's featured hero.
class kxActivityWnd_Sign : public LayoutPage {
public:
    kxActivityWnd_Sign(Node& layer, kxBaseWnd& wnd) : LayoutPage(layer, "layout/activity/activity_sign") {
        m_targets.onChest = [this](int i) { send(GS_Activity_SignTargetAward_Req{.Day = dayOf(i)}); };
        get<Button>("btnPreview").onTap([this, &wnd] {
            // `m_hero` stays null until a redraw has found a valid hero, and until then the tap
            // does nothing.
            if (m_hero) showHeroPreview(m_hero->country, m_hero->id).setPrevWnd(&wnd);
        });
    }

    void refresh() override {
        onData();
        // The first 18 days fill three lines of six and need no scrolling. On day 20 of 30 the
        // cell with index 19 is brought into view; the minimum keeps the index within the month.
        if (auto sign = activityInfo()->DailySign; sign && sign->TodayDays > kDaysInSight)
            m_calendar.show(std::min(sign->TodayDays, sign->TotalDays) - 1);
    }

    void onData() override {
        auto sign = activityInfo()->DailySign;
        get("content").setVisible(sign.has_value());
        get("empty").setVisible(!sign);
        if (!sign) return;
        refreshDetail(*sign);
        refreshTarget(*sign);
        std::vector<Sign> days;
        // The table may hold more days than the month: with 30 days in total, a row for day 31 is
        // left out.
        std::ranges::copy_if(kxSignTable, std::back_inserter(days),
                             [&](auto& row) { return row.day <= sign->TotalDays; });
        m_calendar.fill(days,
                        [this, sign](kxActivitySignItem& cell, const Sign& row) { cell.refresh(row, *sign, m_panel); });
    }

private:
    static constexpr int kDaysInLine = 6, kDaysInSight = 18, kFirstHighlightedBox = 3;

    int dayOf(int box) const { return m_days[static_cast<std::size_t>(box)]; }

    void refreshDetail(const DailySignInfo& sign) {
        get<Label>("lbRequire")
            .setText(str("今日可补签：", sign.DailyRepair - sign.RepairCount, '/', sign.DailyRepair));
        get<Label>("lbDay").setText(str(sign.SignDays, "天"));
        get<Label>("lbLessDay").setText(fillText("%d天后刷新", sign.TotalDays - sign.TodayDays));
        const Hero* hero = kxHeroTable.getRecord(sign.HeroTid);
        if (!hero) return echoError("error hero template id: ", sign.HeroTid);
        // Stores the new hero and compares it with the former one, so the portrait and texts are
        // rebuilt only when the hero changes. An unknown id returns above and leaves the former
        // hero in place.
        if (std::exchange(m_hero, hero) == hero) return;
        bindFeaturedHero(get("hero"), *hero);
        get<Label>("lbHeroDesc").setText(hero->desc1);
        get<kxHeroAvatar>("heroAvatar").refresh(hero->id);
    }

    void refreshTarget(const DailySignInfo& sign) {
        int box = 0;
        for (const SignTarget& row : kxSignTargetTable) {
            if (const Award* award = row.getAwardByMonth(sign.Month))
                m_targets.showAward(box, *award, box >= kFirstHighlightedBox);
            // Counts rows without an award for this month too; otherwise the later boxes would no
            // longer match `m_days`.
            ++box;
        }
        m_targets.refresh(sign.SignDays, [&](int i) {
            return claimOf(sign.SignDays >= dayOf(i), kActivityHandler.isSignTargetGetted(dayOf(i)));
        });
    }

    // Must be declared before `m_targets`, which is constructed from it.
    const std::vector<int> m_days = targetDays();
    ChestBar m_targets{get("targets"), m_days};
    Grid<kxActivitySignItem> m_calendar{get("calendar"), {.perLine = kDaysInLine}};
    const Hero* m_hero = nullptr;
};

}  // namespace

std::unique_ptr<TabPage> createActivityWnd_Sign(Node& layer, ActivityHost& wnd) {
    return std::make_unique<kxActivityWnd_Sign>(layer, wnd);
}

}  // namespace kx
