/*
 * Lists the awards that the player can claim for the score gathered on one limited-time plan, and
 * sends the claim when he taps a row's button. Opening the window hands it the UUID of a plan;
 * each operate update afterwards makes it look that plan up again and fill the labels and rows
 * anew. A tap only sends a request and changes nothing on screen by itself.
 */
#include "gamecore/player/operate.h"
#include "gamelogic/bar/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_operate.h"

namespace kx {
namespace {

// A row of the score window: an award, its price in score, and how many claims are left.
struct kxBarScoreItem : Panel {
    kxBarScoreItem() : Panel("layout/bar/tb_bar_score") {}

    void refresh(const TimeHeroScore& entry, int hasScore, const std::string& uuid) {
        get<Label>("lbScore").setText(str(entry.Score, "积分"));
        // A LimitNum of 0 leaves the label empty. With a limit of 5 and 3 claims made it reads
        // 2/5, and a Count above the limit still shows 0 left.
        get<Label>("lbLimit").setText(
            entry.LimitNum ? str(std::max(entry.LimitNum - entry.Count, 0), '/', entry.LimitNum) : "");
        fillAwards(get("awards"), entry.AwardList, {.name = false});
        setGrey(isUsedUp(entry));

        auto& exchange = get<Button>("btnExchange");
        bool tooFew = entry.Score > hasScore;
        exchange.setEnabled(!isUsedUp(entry));
        setDot(exchange, !isUsedUp(entry) && !tooFew);
        // The callback outlives this call, so it holds copies of the index and the UUID rather
        // than a reference to the entry.
        exchange.onTap([tooFew, uuid, index = entry.Index] {
            if (!refuse(tooFew, "积分不足")) send(GS_Operate_LimitTimeHeroScore_Req{.UUID = uuid, .Index = index});
        });
    }
};

// Shows the score of a limited-time hero's plan and its awards. Once the plan has ended, the contents stay unchanged.
class kxBarScoreWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/bar/bar_score",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndBarScore"};

    kxBarScoreWnd() {
        registerEvent(*this, Event_Update_Operate, [this] { refresh(m_uuid); });
    }

    // Takes the UUID by value because the update event passes m_uuid itself: the move then comes
    // from a copy, not from the member being assigned.
    void refresh(std::string uuid) {
        m_uuid = std::move(uuid);
        auto plan = kOperateHandler.getTimeHeroInfoByActId(m_uuid);
        if (!plan) return;
        get<Label>("lbTotalScore").setText(str(plan->BaseData.TotalScore));
        get<Label>("lbLeftScore").setText(str(plan->BaseData.LeftScore));
        m_rows.fill(plan->ScoreList, [left = plan->BaseData.LeftScore, uuid = m_uuid](auto& row, const auto& entry) {
            row.refresh(entry, left, uuid);
        });
    }

private:
    std::string m_uuid;
    Grid<kxBarScoreItem> m_rows{get("list")};
};

}  // namespace

void showBarScoreWnd(const std::string& planUuid) { open<kxBarScoreWnd>(planUuid); }

}  // namespace kx
