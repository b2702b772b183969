/*
 * Sums up the running holiday plans as cards and leads from a card to the matching tab of the
 * holiday window. refresh() reduces the list from kHolidayHandler to one plan per card, fills the
 * cards and shows the joint dates. A tap fetches the list again, opens the tab and hides the
 * overview. The city entry at the end makes the window reachable and takes its visibility and its
 * gift mark from the same handler.
 */
#include "gamecore/player/server_time.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/holiday/openers.h"
#include "gamelogic/operate/openers.h"
#include "gamelogic/operate/plan_page.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/sprite.h"

namespace kx {
namespace {

std::string monthDay(double time) {
    return kxUtil::SprintfMMDDCh(kxUtil::SprintfYYYYMMDD(time + kTimeHandler.getTimeZoneDelt()));
}

// The holiday overview: up to six cards, one for the first plan of each kind, and the dates that these plans span.
class kxHolidayMainWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/holiday/holiday", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};

    void refresh() {
        std::vector<PlanTab> plans = kHolidayHandler.tabs();
        std::erase_if(plans, [](const PlanTab& tab) { return tab.kind == EPlanKind::LimitTimeHero; });
        // Only neighbours are compared, so this counts on plans of one kind standing together:
        // kinds A, A, B become A, B.
        plans.erase(std::ranges::unique(plans, {}, &PlanTab::kind).begin(), plans.end());
        plans.resize(std::min(plans.size(), m_cards.size()));

        for (std::size_t i = 0; i < m_cards.size(); ++i) {
            m_cards[i]->setVisible(i < plans.size());
            if (i < plans.size()) showCard(*m_cards[i], plans[i]);
        }
        arrange(get("cards"));
        get("empty").setVisible(plans.empty());
        get("nodeTime").setVisible(!plans.empty());
        if (!plans.empty()) showSpan(plans);
    }

private:
    void showCard(Button& card, const PlanTab& tab) {
        kx::get<Label>(card, "lbTitle").setText(tab.plan.Title);
        setPicture(kx::get<Sprite>(card, "icon"), str("icons/", lookOf(tab.kind).icon));
        setDot(kx::get(card, "plate"), tab.hasGift());
        // The kind is copied into the handler, since the plans are local to refresh() and gone
        // when the tap comes.
        card.onTap([this, kind = tab.kind] { onTouchs(kind); });
    }

    void showSpan(const std::vector<PlanTab>& plans) {
        // The list must not be empty, which refresh() checks before the call.
        double start = plans.front().plan.StartTm, end = 0;
        for (const PlanTab& tab : plans) {
            start = std::min(start, tab.plan.StartTm);
            end = std::max(end, lastDay(tab.plan));
        }
        get<Label>("lbTime").setText(str("活动时间：", monthDay(start), " - ", monthDay(end)));
    }

    // The tab is found only now, since plans may have begun or ended while the overview was open.
    void onTouchs(EPlanKind kind) {
        std::vector<PlanTab> tabs = kHolidayHandler.tabs();
        // Tabs count from 1 in the full list, not among the cards: with kinds A, A, B the second
        // card stands for B and opens tab 3.
        if (!tabs.empty())
            showHolidayWnd(static_cast<int>(std::ranges::find(tabs, kind, &PlanTab::kind) - tabs.begin()) + 1);
        hide();
    }

    std::vector<Button*> m_cards = getAll<Button>("card");
};

const CityEntry kHoliday("holiday", {.shown = [] { return kHolidayHandler.getHolidayCount() > 0; },
                                     .due = [] { return kHolidayHandler.hasHolidayGift(); },
                                     .go = showHolidayMainWnd});

}  // namespace

void showHolidayMainWnd() { open<kxHolidayMainWnd>(); }

}  // namespace kx
