#include "gamelogic/boss/openers.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/person_row.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// A row of the ranking: the player, the damage and the award of that rank.
struct kxWorldBossRankItem : PersonRow {
    kxWorldBossRankItem() : PersonRow("layout/boss/tb_worldboss_rank") {}

    void refresh(const RankEntry& entry, const BossRanking& ranking) {
        int rank = entry.RankData.Rank;
        setPlayer(entry.RoleBaseInfo);
        setRank(rank);
        setValue(str(entry.RankData.Value));
        fillAwards(get("awards"), rank > 0 ? ranking.awardsOf(rank) : std::vector<Award>(), {.name = false});
        arrange(get("columns"));
    }
};

// The ranking by damage, each place with its award, and the player's own place below it.
class kxWorldBossRankWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/boss/worldboss_rank",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndWorldBossRank"};

    void refresh(const BossRanking& ranking) {
        m_ranking = ranking;
        m_rows.fill(m_ranking.list,
                    [this](kxWorldBossRankItem& row, const RankEntry& entry) { row.refresh(entry, m_ranking); });
        if (auto player = gameData<RoleBaseInfo>()) m_own.refresh({*player, m_ranking.own}, m_ranking);
    }

private:
    BossRanking m_ranking;
    Grid<kxWorldBossRankItem> m_rows{get("layerContent"), {.empty = &get("lbHint")}};
    kxWorldBossRankItem& m_own = get("nodeSelf").emplace<kxWorldBossRankItem>();
};

}  // namespace

void showBossRankWnd(const BossRanking& ranking) { open<kxWorldBossRankWnd>(ranking); }

}  // namespace kx
