/*
 * Lists the awards that unlock as the server's sales of a pass grow, with the current count above
 * them. The window keeps only a pointer to its track and reads the pass data afresh at each
 * redraw, on opening and on every activity answer. A row turns its state into the look of its
 * claim button and sends the claim, whose result comes back through that same event.
 */
#include "gamebase/fill_text.h"
#include "gamecore/event.h"
#include "gamecore/player/activity.h"
#include "gamecore/tables/zhanling.h"
#include "gamelogic/shared/claim_row.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/zhanling/openers.h"
#include "network/msg_zhanling.h"
#include "platform/draw/digits.h"
#include "platform/draw/pictures.h"

namespace kx {
namespace {

// The row of one sales threshold and its award.
struct kxZhanlingWelfareItem : ClaimRow {
    kxZhanlingWelfareItem() : ClaimRow("layout/zhanling/tb_zhanling_welfare") {}

    void refreshDetail(const ZhlWelfare& row, const ZhanlingInfo& pass) {
        refresh(fillText("本服累计次数达到%d次", row.count), row.awardList);
        ECommonState state = pass.welfareState(row.count);
        // NO means that the threshold is not reached, and shows as locked with the text 未达成. The
        // other states are translated by claimOf.
        claim.refresh(state == ECommonState::NO ? Claim::Locked : claimOf(state), "未达成");
        claim.onClaim([request = GS_Zhanling_WelfareAward_Req{pass.FuncType, row.count}] { send(request); });
    }
};

// Lists the awards that all players, buyers or not, can claim as the server's sales of a pass grow.
class kxZhanlingWelfareWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/zhanling/zhanling_welfare", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxZhanlingWelfareWnd() {
        m_count->replace(&get("count"));
        // Anchored at the middle of its left edge, so the number grows to the right as it gains
        // digits.
        m_count->setAnchor({0, 0.5});
        m_count->setScale(kDigitScale);
        registerEvent(*this, Event_Activity_Ack, [this] { refreshDetail(); });
    }

    void refresh(EFuncType track) {
        m_track = zhanlingTrack(track);
        refreshDetail();
    }

private:
    static constexpr int kRowsInSight = 4;
    static constexpr double kDigitScale = 0.9 * 0.68;

    void refreshDetail() {
        // The event is registered in the constructor, before refresh has set a track, and the
        // lookup in refresh can also find none.
        if (!m_track) return;
        // Missing pass data becomes an empty pass, so the rows are still listed, with a count of
        // 0.
        ZhanlingInfo pass = kActivityHandler.getZhanlingData(m_track->key).value_or(ZhanlingInfo());
        m_count->setText(str(std::max(pass.WelfareAward.BoughtCount.value_or(0), 0)));
        const auto& rows = m_track->welfare;
        m_list.fill(rows,
                    [pass](kxZhanlingWelfareItem& item, const ZhlWelfare& row) { item.refreshDetail(row, pass); });
        // Brings the first claimable row into sight. With thresholds 10, 50 and 100, where 10 is
        // taken and 50 can be claimed, it shows index 1. If nothing can be claimed, the list is
        // not moved.
        auto first =
            std::ranges::find(rows, ECommonState::YES, [&](auto& row) { return pass.welfareState(row.count); });
        if (first != rows.end()) m_list.show(static_cast<int>(first - rows.begin()));
    }

    const ZhanlingTrack* m_track = nullptr;
    Ref<Digits> m_count = make<Digits>(picture("font/rank_num_yellow.png"));
    Grid<kxZhanlingWelfareItem> m_list{get("list"), {.scrollFrom = kRowsInSight - 1}};
};

}  // namespace

void showZhanlingWelfareWnd(EFuncType track) { open<kxZhanlingWelfareWnd>(track); }

}  // namespace kx
