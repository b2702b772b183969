/*
 * Fits the shared novice window to an event whose days also have sub-tabs and a discount offer.
 * The task list depends on both the day, kept by the base class, and the sub-tab, kept here. A
 * redraw runs the base part first and then adds the offer and the sub-tab dots. Claims and
 * purchases send requests, and the update event brings their result to the screen.
 */
#include "gamelogic/novice/novice_wnd.h"
#include "gamelogic/novice/openers.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/answer.h"
#include "network/msg_novice.h"

namespace kx {
namespace {

constexpr int kDiaoChan = 4009;

// The window of the first week's event. Each day has two tabs of tasks and a discount offer; tomorrow can be previewed.
class kxNoviceTask7Wnd : public NoviceWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/novice/novicetask7", .kind = EWinType::Pop_OnlyDark_NoHide, .name = "wndNoviceTask7"};
    kxNoviceTask7Wnd()
        : NoviceWnd({.event = kNoviceTaskHandler.task7,
                     .updated = Event_Update_NoviceTask7Info,
                     .animation = "animation/huodong/7day_diaochan_1/7day_diaochan_1",
                     .hero = kDiaoChan,
                     .daysAhead = 1,
                     .claimTask = [](int id) { send(GS_NoviceTask7_Award_Req{.TaskId = id}); },
                     .claimTarget = [](int score) { send(GS_NoviceTask7_TargetAward_Req{.Score = score}); }}) {
        int subTab = 0;
        // The sub-tab buttons are already collected here, because member initializers run before
        // the constructor body. Each handler keeps its own number, counted from 1.
        for (Button* button : m_subTabs) button->onTap([this, subTab = ++subTab] { onSubBtn(subTab); });
        // The day is read at the tap, so the purchase is for the day selected at that moment.
        m_buy.onTap([this] { send(GS_NoviceTask7_Discount_Req{.Day = m_day}); });
    }

private:
    static constexpr int kDiscountTab = 3;

    bool lists(const NoviceTask& row) const override { return row.day == m_day && row.showtype == m_currSubTab; }

    // Today already counts here, and a day is complete only when its tasks are claimed and its
    // offer is bought. With today at 2, day 2 with all tasks claimed but no purchase gives false,
    // while day 3 gives no mark.
    std::optional<bool> isCompleteByDay(int day) const override {
        if (day > m_event.today()) return {};
        return m_event.isDayClaimed(day) && kNoviceTaskHandler.isNoviceDiscountBought(day);
    }

    void onSubBtn(int subTab) {
        // Only this assignment changes the sub-tab, so it survives a change of day.
        m_currSubTab = subTab;
        if (m_event.isOpen()) redraw();
    }

    void redraw() override {
        NoviceWnd::redraw();
        // With today at 2, the previewed day 3 is not on sale: its button is disabled and says
        // that it can be bought tomorrow.
        bool bought = kNoviceTaskHandler.isNoviceDiscountBought(m_day), onSale = m_day <= m_event.today();
        get("discount").setVisible(m_currSubTab == kDiscountTab);
        if (m_currSubTab == kDiscountTab) {
            // Cleared before the dots are set below, so the offer's dot goes out in the same
            // redraw that shows the offer. It then stays out on every day for as long as this
            // window object lives.
            m_firstTouchDiscount = false;
            refreshOffer();
            m_buy.setTitle(bought ? "已购买" : onSale ? "购买" : "明日可买");
            m_buy.setEnabled(onSale && !bought);
        }
        int subTab = 0;
        for (Button* button : m_subTabs) {
            // The counter is raised here and used again for the dot, so this statement must come
            // first.
            button->setSelected(++subTab == m_currSubTab);
            setDot(*button, subTab == kDiscountTab ? m_firstTouchDiscount && onSale && !bought
                                                   : m_event.hasTaskListNotify(m_day, subTab));
        }
    }

    void refreshOffer() {
        const NoviceDiscount* offer = kxNoviceDiscount7Table.getRecord(m_day);
        if (!offer || offer->awardList.empty()) return;
        // Only the first award of the offer is displayed.
        get<kxItem>("offer").refreshAward(offer->awardList[0], {.name = false});
        get<Label>("lbOldPrice").setText(str(offer->showDiamond));
        get<Label>("lbNewPrice").setText(str(offer->saleDiamond));
    }

    std::vector<Button*> m_subTabs = getAll<Button>("subTab");
    Button& m_buy = get<Button>("btnBuy");
    int m_currSubTab = 1;
    bool m_firstTouchDiscount = true;
};

ANSWER(GS_NoviceTask7_Data_Ack, replace<NoviceTask7Info>, opensIfWished<kxNoviceTask7Wnd>)

}  // namespace

void showNoviceTask7Wnd() { open<kxNoviceTask7Wnd>(); }

}  // namespace kx
