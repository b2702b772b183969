/*
 * Lists the milestones of one leaderboard in a pop-up, where the player can claim the awards of
 * those already reached. The opener hands the milestones to refresh, which stores a copy, because
 * the rows have to be filled again after a claim. A claim just sends a request.
 * Event_RankAward_Ack then redraws the rows, whose claimed state is read from kRankHandler and not
 * kept here.
 */
#include "gamebase/fill_text.h"
#include "gamecore/event.h"
#include "gamecore/tables/rank.h"
#include "gamelogic/rank/openers.h"
#include "gamelogic/rank/rank_look.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/person_row.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_rank.h"

namespace kx {
namespace {

// A milestone: who reached it first, and the award that everybody can then claim.
struct kxRankAwardItem : PersonRow {
    kxRankAwardItem() : PersonRow("layout/rank/tb_rank_award") {}

    // Fills the row from its table record and from the milestone, whose RoleBaseInfo is absent
    // until somebody has reached it.
    void refresh(const RankAward& row, const RankMilestone& milestone) {
        bool claimed = kRankHandler.isGainByTypeAndId(row.type, row.id);
        get<Label>("lbDesc").setText(fillText(row.desc, rankLook(row.type).text(row.value)));
        setPlayer(milestone.RoleBaseInfo.value_or(RoleBaseInfo()));
        auto& award = get<kxItem>("award");
        if (!row.awardList.empty()) award.refreshAward(row.awardList.front(), {.name = false});
        award.setVisible(!row.awardList.empty());
        bool reached = milestone.RoleBaseInfo.has_value();
        // The closure holds copies of the flag and the request and no reference to the row, so it
        // can be given both to the button and to the row's own tap. Before the milestone is
        // reached it shows the toast and sends nothing.
        auto claim = [reached, request = GS_Rank_Award_Req{row.type, row.id}] {
            if (!refuse(!reached, "尚未达成")) send(request);
        };
        auto& button = get<ClaimButton>("claim");
        button.refresh(claimOf(reached, claimed));
        button.onClaim(claim);
        onTap(claim);
        get("touch").setVisible(!claimed);
    }
};

// The milestones of one leaderboard.
class kxRankAwardWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/rank/rank_award",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndRankAward"};

    kxRankAwardWnd() {
        registerEvent(*this, Event_RankAward_Ack, [this] {
            showMilestones();
            showUnclaimed();
        });
    }

    void refresh(ERankType type, const std::vector<RankMilestone>& milestones) {
        m_type = type;
        m_milestones = milestones;
        // Has to come before showMilestones, which dereferences the table record of each remaining
        // milestone without a test.
        std::erase_if(m_milestones, [&](auto& one) { return !kxRankAwardTable.getRecord(type, one.AwardId); });
        showMilestones();
        m_list.show(0);
        showUnclaimed();
    }

private:
    void showMilestones() {
        m_list.fill(m_milestones, [type = m_type](kxRankAwardItem& row, const RankMilestone& milestone) {
            row.refresh(*kxRankAwardTable.getRecord(type, milestone.AwardId), milestone);
        });
    }

    // After a claim the list moves only to what lies below the first rows.
    void showUnclaimed() {
        constexpr int kFirstRows = 3;
        // The search asks just whether an award is claimed, so a milestone that nobody has reached
        // yet also counts as unclaimed.
        auto unclaimed = std::ranges::find_if(
            m_milestones, [&](auto& one) { return !kRankHandler.isGainByTypeAndId(m_type, one.AwardId); });
        auto i = static_cast<int>(unclaimed - m_milestones.begin());
        // With the first unclaimed award at index 4 the list moves to row 4; at index 2 it stays
        // where it is. If all are claimed, the search gives the end and the list does not move.
        if (unclaimed != m_milestones.end() && i >= kFirstRows) m_list.show(i);
    }

    Grid<kxRankAwardItem> m_list{get("list"), {.empty = &get("empty")}};
    ERankType m_type{};
    std::vector<RankMilestone> m_milestones;
};

}  // namespace

void showRankAwardWnd(ERankType type, const std::vector<RankMilestone>& milestones) {
    open<kxRankAwardWnd>(type, milestones);
}

}  // namespace kx
