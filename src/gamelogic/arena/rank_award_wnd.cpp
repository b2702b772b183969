/*
 * Shows a table of daily honour by rank bracket, and below it the player's own rank and honour.
 * The brackets come from a fixed table and are filled once in the constructor, so an update of the
 * arena data redraws only the player's line. Both parts draw their award through showHonour, which
 * hides the cell when there is nothing to give.
 */
#include "gamecore/player/arena.h"
#include "gamecore/tables/arena.h"
#include "gamelogic/arena/openers.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

void showHonour(kxItem& cell, int honour) {
    cell.refreshAward({EResourceType::Money, static_cast<int>(EMoneyType::Arena), honour}, {.name = false});
    // Visibility is set on each call in both directions, so a cell hidden for an honour of 0 comes
    // back once the honour is positive.
    cell.setVisible(honour > 0);
}

// A bracket of ranks and its daily honour.
struct kxArenaRankAwardItem : Panel {
    kxArenaRankAwardItem() : Panel("layout/arena/tb_arena_rankaward") {}

    void refresh(const ArenaDailyAward& row) {
        get<Label>("lbRank").setText(row.showRank);
        showHonour(get<kxItem>("award"), row.rankMoney);
    }
};

// Lists the daily honour of every bracket of ranks, with the player's own below.
class kxArenaRankAwardWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/arena/arena_rankaward",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndArenaRankAward"};

    kxArenaRankAwardWnd() {
        m_list.fill(kxArenaDailyAwardTable, std::mem_fn(&kxArenaRankAwardItem::refresh));
        registerEvent(*this, Event_Update_ArenaInfo, [this] { refresh(); });
    }

    void refresh() {
        auto arena = gameData<ArenaInfo>();
        // Without arena data the rank is shown as 0, and the award is whatever the table gives for
        // rank 0.
        int rank = arena ? arena->Rank : 0;
        get<Label>("ownRank").setText(str(rank));
        showHonour(get<kxItem>("ownAward"), arenaDailyHonour(rank));
    }

private:
    Grid<kxArenaRankAwardItem> m_list{get("list"), {.perLine = 2}};
};

}  // namespace

void showArenaRankAwardWnd() { open<kxArenaRankAwardWnd>(); }

}  // namespace kx
