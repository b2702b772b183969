/*
 * Shows the ranking of a friend boss from the list handed to refresh(). The window passes each
 * entry to a row, which takes the player, rank, damage and time from it and keeps no copy.
 */
#include "gamebase/text_util.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/friends/openers.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/person_row.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/draw/label.h"

namespace kx {
namespace {

// One attacker, with the total damage and the time of the last attack.
struct kxFriendBossRankItem : PersonRow {
    kxFriendBossRankItem() : PersonRow("layout/friends/tb_friendboss_rank") {}

    void refresh(const RankEntry& entry) {
        setPlayer(entry.RoleBaseInfo);
        // The rank comes from the entry and not from the row's place in the grid, so the two agree
        // only if the list arrives in order of rank.
        setRank(entry.RankData.Rank);
        setValue(str(entry.RankData.Value));
        // The time zone offset is added before formatting, as the formatter receives nothing but
        // the sum.
        get<Label>("lbTime").setText(kxUtil::SprintfHHMMSS(entry.RankData.RankTm + kTimeHandler.getTimeZoneDelt()));
    }
};

// Ranks the attackers of a friend boss by their damage.
class kxFriendBossRankWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/friends/friendboss_rank",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndFriendBossRank"};

    void refresh(const std::vector<RankEntry>& ranking) {
        // Neither sorts nor filters: the rows appear in the order of the list.
        m_rows.fill(ranking, [](kxFriendBossRankItem& row, const RankEntry& entry) { row.refresh(entry); });
    }

private:
    Grid<kxFriendBossRankItem> m_rows{get("list"), {.empty = &get("empty")}};
};

}  // namespace

void showFriendBossRankWnd(const std::vector<RankEntry>& ranking) { open<kxFriendBossRankWnd>(ranking); }

}  // namespace kx
