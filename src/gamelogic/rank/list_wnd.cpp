/*
 * Shows one leaderboard: the leaders on the podium, the entries in a list and the player's own
 * place in a separate row. Opening it for a type clears the old contents, then draws the listing
 * held by kRankHandler, or requests it if it is stale. The answer arrives as Event_Update_Rank and
 * is drawn by onRankAck. Podium and list are filled from the same entries, so the leaders appear
 * in both.
 */
#include "gamebase/text_util.h"
#include "gamecore/event.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/rank.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/rank/openers.h"
#include "gamelogic/rank/rank_look.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/person_row.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_rank.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// A row of a leaderboard.
class kxRankCell : public PersonRow {
public:
    kxRankCell() : PersonRow("layout/rank/tb_rank_cell") { opensCard(); }

    void refresh(const RankEntry& entry, ERankType type) {
        setPlayer(entry.RoleBaseInfo);
        refreshRankData(entry.RankData, type);
    }

    void refreshMyRank(ERankType type) {
        setSelf();
        // Without a SelfRank the row is drawn from a default RankData.
        refreshRankData(kRankHandler.rankList[type].SelfRank.value_or(RankData()), type);
    }

private:
    void refreshRankData(const RankData& place, ERankType type) {
        setRank(place.Rank);
        // The Arena value is the fight value of the row's player, so setPlayer or setSelf must run
        // before this method. A rank below 1 leaves the value empty.
        setValue(place.Rank < 1 ? "" : rankLook(type).text(type == ERankType::Arena ? player().FV : place.Value));
        double time = place.RankTm + kTimeHandler.getTimeZoneDelt();
        // The test uses the raw RankTm, because the shifted time can differ from zero even when no
        // time is recorded.
        get<Label>("time").setText(place.RankTm ? str(kxUtil::SprintfMMDD(time), ' ', kxUtil::SprintfHHMM(time)) : "");
    }
};

// One of the first three, on the podium.
class kxRankTopItem : public PersonRow {
public:
    kxRankTopItem() : PersonRow("layout/rank/tb_rank_top") { opensCard(); }

    void refresh(const RankEntry& entry, ERankType type) {
        const RankLook& look = rankLook(type);
        setVisible(true);
        setPlayer(entry.RoleBaseInfo);
        setRank(entry.RankData.Rank);
        setValue(look.onPodium.empty() ? "" : str(look.onPodium, look.text(entry.RankData.Value)));
        showRankedFigure(get<kxHeroAvatar>("figure"), entry.RoleBaseInfo);
    }
};

// One leaderboard: its podium, its list and the player's own place.
class kxRankListWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/rank/rank_list",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .fillFirst = true,
                                  .name = "wndRankList"};

    kxRankListWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
        // The order of the nodes decides their places: the first one found takes rank 1, the next
        // rank 2.
        for (Node* place : getAll("podium")) m_podium.push_back(&place->emplace<kxRankTopItem>());
        m_award.onTap([this] { send(GS_Rank_ReachAward_Req{m_type}); });
        registerEvent(*this, Event_Update_Rank, [this] {
            if (isShow()) onRankAck();
        });
        registerEvent(*this, Event_RankAward_Ack, [this] { refreshNotify(); });
    }

    // The type is stored first, because the notify dot, the entries and the request all read
    // m_type.
    void refresh(ERankType type) {
        m_type = type;
        get<Label>("title").setText(std::string(rankLook(type).title));
        get<Label>("lbValueTitle").setText(std::string(rankLook(type).column));
        get("lbTimeTitle").setVisible(type != ERankType::Arena);
        m_award.setVisible(kxRankAwardTable.isRankAwardByType(type));
        refreshNotify();
        // Removes the rows and podium of the previous leaderboard, which would otherwise stand
        // under the new title until the answer comes.
        showEntries({});
        m_own.setVisible(false);
        // Comes after showEntries, since the list uses this node as its sign for having no
        // entries. Until an answer arrives it is not known whether the leaderboard is empty.
        m_empty.setVisible(false);
        if (!kRankHandler.rankList[type].isStale()) onRankAck();
        else if (isShow()) fetch();  // The opening of the window does so by itself.
    }

private:
    // Asks just for a stale listing, so it can be called both by the opening of the window and by
    // refresh.
    void fetch() override {
        if (kRankHandler.rankList[m_type].isStale()) send(GS_Rank_List_Req{m_type});
    }
    // Any arena fight can change the ranks, so that list is requested at every opening.
    void onHide() override { kRankHandler.rankList[ERankType::Arena].lastRefreshTime = -1; }

    void refreshNotify() { setDot(m_award, kRankHandler.hasRankAwardNotifyByType(m_type)); }

    void onRankAck() {
        const RankListing& listing = kRankHandler.rankList[m_type];
        // The event does not say which leaderboard was updated, so this one may still be without
        // data. A negative time marks that state, and onHide sets it for the Arena.
        if (listing.lastRefreshTime < 0) return;
        showEntries(listing.RankList);
        m_own.refreshMyRank(m_type);
        m_own.setVisible(true);
        refreshNotify();
        // The flag is cleared by the first listing drawn, so later updates and other leaderboards
        // change the rows without the animation.
        if (std::exchange(m_isFirstIn, false)) revealRows();
    }

    // Hides the whole podium first, so a place without an entry stays hidden. Ranks count from 1:
    // rank 2 goes to m_podium[1], while with three podium nodes rank 4 appears in the list alone.
    // Rank 0 is not put on the podium.
    void showEntries(const std::vector<RankEntry>& entries) {
        for (kxRankTopItem* place : m_podium) place->setVisible(false);
        for (const RankEntry& entry : entries)
            if (int rank = entry.RankData.Rank; rank >= 1 && rank <= std::ssize(m_podium))
                m_podium[rank - 1]->refresh(entry, m_type);
        m_list.fill(entries, [this](kxRankCell& row, const RankEntry& entry) { row.refresh(entry, m_type); });
    }

    // Reveals the rows' contents, because the list controls the visibility of the rows themselves.
    void revealRows() {
        constexpr int kInSight = 5;
        constexpr double kNextRow = 0.04;
        std::vector<Node*> rows;
        // A short leaderboard has fewer than five cells, and those missing are skipped.
        for (int i = 0; i < kInSight; ++i)
            if (kxRankCell* row = m_list.cell(i)) rows.push_back(&row->get("row"));
        m_list.show(0);
        reveal(rows, 0, kNextRow, kNextRow);
    }

    // Must be declared before m_list, whose initializer takes its address: members are initialized
    // in the order of their declaration.
    Node& m_empty = get("empty");
    Grid<kxRankCell> m_list{get("list"), {.empty = &m_empty}};
    kxRankCell& m_own = get("own").emplace<kxRankCell>();
    Button& m_award = get<Button>("btnAward");
    std::vector<kxRankTopItem*> m_podium;
    ERankType m_type{};
    bool m_isFirstIn = true;
};

}  // namespace

kxBaseWnd& showRankListWnd(ERankType type) { return open<kxRankListWnd>(type); }

}  // namespace kx
