/*
 * Fills the ranking window in one pass from data that the opener passes in. Each entry becomes a
 * row of the grid, and the player's own row below it is of the same row type. Nothing is kept for
 * later, and new data closes the window.
 */
#include "gamelogic/grade_race/openers.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/person_row.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// A row of the ranking: place, player and points.
struct kxGradeRankItem : PersonRow {
    kxGradeRankItem() : PersonRow("layout/grade_race/tb_grade_rank") {}

    void refresh(const RankEntry& entry) {
        setPlayer(entry.RoleBaseInfo);
        showPlace(entry.RankData);
    }
    // Separate from refresh, because the own row has only a RankData and no entry to read a player
    // from.
    void showPlace(const RankData& place) {
        setRank(place.Rank);
        setValue(str(place.Value));
    }
};

// The season's ranking by points, with the player's own place below it.
class kxGradeRankWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/grade_race/grade_rank",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndGradeRank"};

    void refresh(const std::vector<RankEntry>& entries, const std::optional<RankData>& own) {
        m_list.fill(entries, std::mem_fn(&kxGradeRankItem::refresh));
        m_own.setSelf();
        // Without a place of his own the player still gets a row, filled from a default RankData.
        m_own.showPlace(own.value_or(RankData()));
    }

private:
    Grid<kxGradeRankItem> m_list{get("list"), {.empty = &get("empty")}};
    kxGradeRankItem& m_own = get("own").emplace<kxGradeRankItem>();
};

}  // namespace

void showGradeRankWnd(const std::vector<RankEntry>& entries, const std::optional<RankData>& own) {
    open<kxGradeRankWnd>(entries, own);
}

}  // namespace kx
