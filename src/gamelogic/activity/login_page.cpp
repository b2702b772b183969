/*
 * Shows a card for each day of the login event, one button for today's award and a countdown to
 * the end. Every refresh works out the cards anew from the event's current day and the claims
 * recorded in kNoviceTaskHandler. Claiming and repairing only send requests, so the page changes
 * when it is next refreshed.
 */
#include "gamebase/fill_text.h"
#include "gamecore/player/novice.h"
#include "gamelogic/activity/pages.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/event_countdown.h"
#include "gamelogic/shared/item.h"
#include "network/msg_novice.h"

namespace kx {
namespace {

constexpr int kHighlightedDays[] = {3, 6, 7};

// The page of the login awards of the first seven days. A missed award can be claimed later for diamonds.
class kxActivityWnd_LoginAward : public LayoutPage {
public:
    kxActivityWnd_LoginAward(Node& layer, kxBaseWnd& wnd)
        : LayoutPage(layer, "layout/activity/activity_loginaward"), m_wnd(wnd) {
        m_get.onTap([] { send(GS_NoviceTask7_LoginAward_Req{}); });
    }

    void refresh() override {
        const NoviceEvent& event = kNoviceTaskHandler.task7;
        // Once the event is over the entire window is hidden, not just this page.
        if (!event.isOpen()) return m_wnd.hide();
        // Cards take the days in layout order, starting from 1.
        int day = 0;
        for (Node* card : m_panel.getAll("nodeDay"))
            if (const NoviceLogin* row = kxNoviceLogin7Table.getRecord(++day)) refreshDay(*card, *row, event.today());
        bool taken = kNoviceTaskHandler.isLoginAwardGetted(event.today());
        m_get.setTitle(taken ? "今日已领" : "一键领取奖励");
        m_get.setEnabled(!taken);
        m_leftTime.start(event.leftTime());
    }

private:
    void refreshDay(Node& card, const NoviceLogin& row, int today) {
        // Days still to come never count as taken, whatever the record says.
        bool taken = row.day <= today && kNoviceTaskHandler.isLoginAwardGetted(row.day);
        // On day 4, an unclaimed day 2 is missed and offers the repair button, day 4 itself reads
        // as claimable today, and day 5 shows the text for days ahead.
        bool missed = row.day < today && !taken;
        // The prefix is needed because the page's own get hides the free function that searches
        // within a given node.
        auto& item = kx::get<kxItem>(card, "item");
        if (!row.awardList.empty())
            item.refreshAward(row.awardList[0],
                              {.name = false, .light = std::ranges::count(kHighlightedDays, row.day) > 0});
        item.setGrey(taken);
        kx::get(card, "today").setVisible(row.day == today);
        kx::get(card, "spriteGetted").setVisible(taken);
        kx::get(card, "spriteRequire").setVisible(missed);
        kx::get(card, "lbHint").setVisible(!taken && !missed);
        kx::get<Label>(card, "lbHint").setText(row.day == today ? "今日可领" : "敬请期待");
        auto& repair = kx::get<Button>(card, "btnTouch");
        repair.setVisible(missed);
        repair.onTap([this, &row] {
            // The diamonds are spent only after the player agrees; the request names the day, and
            // the price shown comes from its row.
            ask(m_panel, fillText("是否花费%d钻石补领第%d天奖励", row.cost, row.day),
                [&row] { send(GS_NoviceTask7_LoginAwardRepair_Req{.Day = row.day}); });
        });
    }

    kxBaseWnd& m_wnd;
    // Declared after the base has loaded the layout, which is what makes the lookup by name
    // possible here.
    Button& m_get = get<Button>("btnGet");
    kxTimeLabel m_leftTime{get<Label>("lbLeftTime"), eventCountdown("")};
};

}  // namespace

std::unique_ptr<TabPage> createActivityWnd_LoginAward(Node& layer, ActivityHost& wnd) {
    return std::make_unique<kxActivityWnd_LoginAward>(layer, wnd);
}

}  // namespace kx
