/*
 * Fits the shared novice window to an event without preview or discount: it supplies the spec,
 * decides which days carry a mark and writes captions on the chests. The data answer replaces the
 * stored info and opens the window if the request wished for it.
 */
#include "gamelogic/novice/novice_wnd.h"
#include "gamelogic/novice/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/answer.h"
#include "network/msg_novice.h"

namespace kx {
namespace {

constexpr int kHuaTuo = 4010;

// The window of the second week's event. Each day has one list of tasks, and future days cannot be viewed.
class kxNoviceTask14Wnd : public NoviceWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/novice/novicetask14", .kind = EWinType::Pop_OnlyDark_NoHide, .name = "wndNoviceTask14"};
    // The base class copies this temporary spec. Its two senders capture nothing, which lets them
    // convert to plain function pointers.
    kxNoviceTask14Wnd()
        : NoviceWnd({.event = kNoviceTaskHandler.task14,
                     .updated = Event_Update_NoviceTask14Info,
                     .animation = "animation/huodong/14day_huatuo_1/14day_huatuo_1",
                     .hero = kHuaTuo,
                     .daysAhead = 0,
                     .claimTask = [](int id) { send(GS_NoviceTask14_Award_Req{.TaskId = id}); },
                     .claimTarget = [](int score) { send(GS_NoviceTask14_TargetAward_Req{.Score = score}); }}) {}

private:
    std::optional<bool> isCompleteByDay(int day) const override {
        // Only past days carry a mark: with today at 3, days 1 and 2 show one and day 3 does not
        // yet.
        if (day >= m_event.today()) return {};
        return m_event.isDayClaimed(day);
    }

    void redraw() override {
        NoviceWnd::redraw();
        int position = 0;
        // The position is raised before the lookup, so the first chest reads record 1. A chest
        // without a record keeps its text.
        for (Node* box : getAll("chest"))
            if (const NoviceTarget* row = m_event.targets->getRecord(++position))
                kx::get<Label>(*box, "value").setText(m_event.isTargetGetted(row->score) ? "已领取" : str(row->score));
    }
};

ANSWER(GS_NoviceTask14_Data_Ack, replace<NoviceTask14Info>, opensIfWished<kxNoviceTask14Wnd>)

}  // namespace

void showNoviceTask14Wnd() { open<kxNoviceTask14Wnd>(); }

}  // namespace kx
