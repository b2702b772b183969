// What a rank pays: an award each day, and one for reaching it.
#include "gamelogic/peerage/openers.h"
#include "gamelogic/peerage/peerage_parts.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/layout_page.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_peerage.h"

namespace kx {
namespace {

constexpr AwardLook kLook{.name = false, .light = true};

// The daily award of the player's rank.
class DailyPage : public LayoutPage {
public:
    explicit DailyPage(Node& layer) : LayoutPage(layer, "layout/peerage/award_daily") {
        m_claim.onTap([] { send(GS_Peerage_DailyAward_Req{}); });
    }

    void refresh() override {
        // The peerage data must have arrived before the page is drawn, as info() is used
        // unchecked. A rank without a table row clears the awards and leaves the rest as it was.
        const Peerage* rank = kxPeerageTable.getRecord(kPeerageHandler.info()->BaseInfo.PeerageId);
        fillAwards(get("awards"), rank ? rank->dailyAwardList : std::vector<Award>(), kLook);
        if (!rank) return;
        bindRank(m_panel, *rank);
        // The player always holds the rank whose daily award is shown, so the first argument is
        // fixed, and "taken" is simply the absence of a waiting award.
        showClaim(m_claim, claimOf(true, !kPeerageHandler.haveDailyAward()));
        m_claim.setEnabled(kPeerageHandler.haveDailyAward());
    }

private:
    Button& m_claim = get<Button>("btnDailyAward");
};

// The column of one rank with its one-time award.
struct kxPeerageAwardItem : Panel {
    kxPeerageAwardItem() : Panel("layout/peerage/tb_peerageawarditem") {}

    void refresh(const Peerage& rank, bool open) {
        get("cover").setVisible(!open);
        get("open").setVisible(open);
        // A covered column is not filled; it keeps its old content under the cover.
        if (!open) return;
        bindRank(*this, rank);
        fillAwards(get("awards"), rank.unlockAwardList, kLook);
        // There are three cases: a rank not reached shows the sign and no button, a reached one an
        // enabled button, and one already paid a disabled button.
        bool reached = rank.id <= kPeerageHandler.getPeerageId();
        get("notReached").setVisible(!reached);
        auto& claim = get<Button>("btnGetAward");
        claim.setVisible(reached);
        bool taken = kPeerageHandler.getPeerageAwardState(rank.id);
        showClaim(claim, claimOf(reached, taken));
        claim.setEnabled(!taken);
        // Set at each refresh with the id by value, so a column that is filled for another rank
        // claims that rank's award.
        claim.onTap([id = rank.id] { send(GS_Peerage_UnlockAward_Req{id}); });
    }
};

// The one-time awards of the ranks up to two above the player's.
class kxPeerageAwardPanel : public LayoutPage {
public:
    explicit kxPeerageAwardPanel(Node& layer) : LayoutPage(layer, "layout/peerage/award_ranks") {}

    void refresh() override {
        std::vector<const Peerage*> ranks;
        // Ranks without a one-time award get no column, so a column's place need not match the
        // rank's id.
        for (const Peerage& rank : kPeerageHandler.getRanksInSight())
            if (!rank.unlockAwardList.empty()) ranks.push_back(&rank);
        int own = kPeerageHandler.getPeerageId();
        // The last column is covered, unless the player has reached it.
        m_columns.fill(ranks, [own, last = ranks.empty() ? nullptr : ranks.back()](auto& column, const Peerage* rank) {
            // At rank 3 with columns up to rank 5, column 4 is open but not reached and column 5
            // is covered. At the highest rank the last column is the player's own and stays open.
            column.refresh(*rank, rank != last || rank->id <= own);
        });
        // Scrolls only when the number of columns has changed, as on the first fill. A refresh
        // after a claim leaves the list where the player moved it.
        if (std::exchange(m_count, ranks.size()) != ranks.size()) m_columns.show(own - 1);
    }

private:
    Grid<kxPeerageAwardItem> m_columns{get("columns"), {.scrollFrom = 3}};
    std::size_t m_count = 0;
};

// Hands out both kinds of award, each on its tab.
class kxPeerageAwardWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/peerage/peerage_award", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};

    kxPeerageAwardWnd() {
        initTab({{.key = "daily",
                  .page = [](Node& layer, Button&) { return std::make_unique<DailyPage>(layer); },
                  .dot = [] { return kPeerageHandler.haveDailyAward(); }},
                 {.key = "ranks",
                  .page = [](Node& layer, Button&) { return std::make_unique<kxPeerageAwardPanel>(layer); },
                  .dot = [] { return kPeerageHandler.havePeerageLvAward(); }}});
        // One handler serves both tabs, since any peerage answer can change the pages as well as
        // their dots.
        registerEvent(*this, Event_Peerage_Data_Ack, [this] { onData(); });
    }
    void refresh() { onData(); }
};

}  // namespace

void showPeerageAwardWnd() { open<kxPeerageAwardWnd>(); }

}  // namespace kx
