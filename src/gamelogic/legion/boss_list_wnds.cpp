/*
 * Holds two pop-ups about the guild boss: the pass awards of all stages, and the members ranked by
 * damage. The awards combine two sources, the guild's progress for what can be claimed and the
 * member's own record for what has been. A claim is only sent from here; the list changes when the
 * boss event arrives. The ranking is handed in by the caller and isn't requested here.
 */
#include "gamecore/player/server_time.h"
#include "gamelogic/legion/common.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/person_row.h"

namespace kx {
namespace {

// Without guild data this is 0, so no stage counts as passed and no award can be claimed.
int passedStages() {
    auto guild = gameData<LegionDetail>();
    return guild ? guild->LegionBossInfo.passedStages() : 0;
}

// One stage of the guild boss with its pass award.
class kxLegionBossAwardItem : public Panel {
public:
    kxLegionBossAwardItem() : Panel("layout/legion/tb_legionbossaward") {
        m_claim.onTap([this] {
            // Progress is checked again at the tap, and m_stage is read then too, so the row
            // claims for the stage it shows at that time.
            if (m_stage <= passedStages()) send(GS_LegionBoss_PassAward_Req{.BossId = m_stage});
        });
    }

    void refresh(const LegionBoss& stage) {
        m_stage = stage.bossid;
        get<Label>("lbStage").setText(str("第", m_stage, "关"));
        // The boss is drawn as if it were an award of one hero, which lets an ordinary item cell
        // show it.
        get<kxItem>("boss").refreshAward({EResourceType::Hero, stage.tid, 1}, {.name = false});
        fillAwards(get("awards"), stage.awardList, {.name = false, .light = true});
        bool claimed = kLegionHandler.getLegionBossAward(m_stage);
        get("lbClaimed").setVisible(claimed);
        m_claim.setVisible(!claimed);
        // A claimed award has already hidden the button, so here only passed or not passed
        // matters.
        showClaim(m_claim, claimOf(m_stage <= passedStages(), false));
    }

private:
    Button& m_claim = get<Button>("btnGet");
    int m_stage = 0;
};

// Lists all stages of the guild boss. Each member can claim the award of every stage that the guild has passed.
class kxLegionBossAwardWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc = legionPopUp("layout/legion/legion_bossaward", "wndLegionBossAward");

    kxLegionBossAwardWnd() {
        // Refreshes the rows without calling scrollToUnclaimed(), which runs only on opening.
        registerEvent(*this, Event_LegionBossAck, [this] { refresh(); });
    }

    void refresh() {
        get<Label>("title").setText(str("已通第", passedStages(), "关"));
        m_rows.fill(kxLegionBossTable, [](kxLegionBossAwardItem& row, const LegionBoss& stage) { row.refresh(stage); });
    }

    void scrollToUnclaimed() {
        int stage = 1;
        while (kLegionHandler.getLegionBossAward(stage)) ++stage;
        // Stages count from 1 and rows from 0. With stages 1 to 3 claimed, the loop stops at stage
        // 4 and row 3 is shown.
        m_rows.show(stage - 1);
    }

private:
    Grid<kxLegionBossAwardItem> m_rows{get("layerContent")};
};

// One member in the damage ranking.
struct kxLegionBossRankItem : PersonRow {
    kxLegionBossRankItem() : PersonRow("layout/legion/tb_legionbossrank") {}

    void refresh(const RankEntry& entry) {
        setPlayer(entry.RoleBaseInfo);
        setRank(entry.RankData.Rank);
        setValue(str(entry.RankData.Value));
        setLegionOffice(*this, entry.RoleBaseInfo.RoleId);
        // The time zone's offset is added first, so that the formatted time of day is a local one.
        get<Label>("lbTime").setText(kxUtil::SprintfHHMMSS(entry.RankData.RankTm + kTimeHandler.getTimeZoneDelt()));
    }
};

// Ranks the members by their damage to the guild boss.
class kxLegionBossRankWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc = legionPopUp("layout/legion/legion_bossrank", "wndLegionBossRank", OnNewData::Close);

    void refresh(const std::vector<RankEntry>& ranking) {
        m_rows.fill(ranking, [](kxLegionBossRankItem& row, const RankEntry& entry) { row.refresh(entry); });
    }

private:
    Grid<kxLegionBossRankItem> m_rows{get("layerContent"), {.empty = &get("lbHint")}};
};

}  // namespace

// The rows must be filled before one can be scrolled to, so this follows open().
void showLegionBossAward() { open<kxLegionBossAwardWnd>().scrollToUnclaimed(); }
void showLegionBossRank(const std::vector<RankEntry>& ranking) { open<kxLegionBossRankWnd>(ranking); }

}  // namespace kx
