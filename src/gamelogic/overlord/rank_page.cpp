/*
 * Lists the ranked players with the awards of their places. Fetching and drawing are separate:
 * fetch decides whether to request the list, and refresh fills the rows from the list that is
 * stored, so a new answer shows only after a further refresh.
 */
#include "gamecore/player/server_time.h"
#include "gamelogic/overlord/overlord_parts.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/person_row.h"
#include "network/msg_overlord.h"

namespace kx {
namespace {

// A ranked player and the awards of that place.
struct kxOverlordWnd_RankItem : PersonRow {
    kxOverlordWnd_RankItem() : PersonRow("layout/overlord/tb_overlord_rank") { opensCard(); }

    void refresh(const RankEntry& entry) {
        setPlayer(entry.RoleBaseInfo);
        setRank(entry.RankData.Rank);
        setValue(str(entry.RankData.Value));
        const OverlordRankAward* bracket = kxOverlordRankAwardTable.getRecord(entry.RankData.Rank);
        // A place without a table row passes an empty list, so a reused row does not keep the
        // awards of another place.
        fillAwards(get("awards"), bracket ? bracket->awardList : std::vector<Award>(), {.name = false});
    }
};

// The ranking by season level. Selecting the tab again within some seconds does not request it again.
class kxOverlordWnd_Rank : public LayoutPage {
public:
    explicit kxOverlordWnd_Rank(Node& layer) : LayoutPage(layer, "layout/overlord/ranking") {}

    void fetch() override {
        constexpr double kFreshSeconds = 10;
        double now = kTimeHandler.getServerTime();
        // Without a stored list the request goes out however recent the last one was. With one, a
        // request at 100 holds until 110 inclusive.
        if (gameData<OverlordRankList>() && now - m_requestedAt <= kFreshSeconds) return;
        // Counts from the sending, not from the answer.
        m_requestedAt = now;
        send(GS_Overlord_RankList_Req{});
    }

    void refresh() override {
        // Gives an empty list while none is stored, and the grid then has "nobody" to show.
        m_rows.fill(*gameDataOrEmpty<OverlordRankList>(),
                    [](auto& row, const RankEntry& entry) { row.refresh(entry); });
    }

private:
    Grid<kxOverlordWnd_RankItem> m_rows{get("list"), {.empty = &get("nobody")}};
    double m_requestedAt = 0;  // server time
};

}  // namespace

std::unique_ptr<TabPage> createOverlordRank(Node& layer) { return std::make_unique<kxOverlordWnd_Rank>(layer); }

}  // namespace kx
