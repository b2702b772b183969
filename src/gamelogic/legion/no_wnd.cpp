/*
 * Lets a player without a guild pick one from a list and apply to it. One grid serves two sources:
 * showPage fills it with ten recommended guilds at a time, cut from the whole list here, and
 * showFound with the result of a search. Both go through refreshItems, which selects the first
 * guild if none is selected. A selection redraws the rows and asks for that guild's details, which
 * refreshNotice draws when their event arrives. Both ways of joining must first get past the
 * cooldown.
 */
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/legion/common.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "platform/ui/edit_box.h"

namespace kx {
namespace {

constexpr int kPageSize = 10;

// JoinTm is the server time at which the cooldown ends, so the result is positive while it runs.
// With JoinTm at 500 and a server time of 440, 60 are left.
double cooldownLeft() { return kLegionHandler.legionInfo().JoinTm - kTimeHandler.getServerTime(); }

// Hands refuse a callback that opens the cooldown window where other checks pass a message text.
// Callers go on only if this returns false.
bool refusedByCooldown() {
    return refuse(cooldownLeft() > 0, [] { showLegionJoinCdClearWnd(cooldownLeft(), JoinCdKind::Cooldown); });
}

// One guild of the list.
struct kxLegionItem : Panel {
    kxLegionItem() : Panel("layout/legion/tb_legionitem") {}

    void refresh(const LegionBaseInfo& guild, bool selected) {
        bindLegion(*this, guild);
        get<Label>("lbMemberCount").setText(str(guild.MemberCount, '/', guild.MemberMax));
        get<Label>("lbActivity").setText(str(guild.Active));
        get<Label>("lbJoinLevel").setText(fillText("%d级", guild.JoinLvl));
        bool applied = kLegionHandler.isApplied(guild.LegionId);
        get<Label>("lbJoinMode").setText(guild.Confirm == 1 ? "需要审核" : "自动加入");
        get("lbJoinMode").setVisible(!applied);
        get("lbApplied").setVisible(applied);
        button.setSelected(selected);
    }

    Button& button = get<Button>("btnTouch");
};

// The window of a player without a guild. It lists guilds to join, page by page or by search, and offers to found one.
class kxLegionNoWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/legion/legion_have_nojoin", .fullScreen = true, .name = "wndLegionNo"};

    kxLegionNoWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
        get<Button>("btnPre").onTap([this] { turnPage(-1); });
        get<Button>("btnNext").onTap([this] { turnPage(1); });
        get<Button>("btnReq").onTap([this] { onReq(); });
        get<Button>("btnSearch").onTap([this] { onSearch(); });
        m_search.onDone = [this] { onSearch(); };
        get<Button>("btnCreate").onTap(showLegionCreateWnd);
        get<Button>("btnQuickJoin").onTap([] {
            if (!refusedByCooldown()) send(GS_Legion_JoinQuick_Req{});
        });
        // The answer to an application redraws the page too, because a row reads isApplied only
        // while it is drawn.
        for (GameEvent event : {Event_LegionRecommendAck, Event_LegionApplyAck})
            registerEvent(*this, event, [this] { showPage(); });
        registerEvent(*this, Event_LegionSearchAck, [this] { showFound(); });
        registerEvent(*this, Event_LegionTipsInfoAck, [this] { refreshNotice(); });
        eachSecond(*this, [&label = get<Label>("lbCooldown")] {
            label.setText(cooldownLeft() > 0 ? "冷却时间:" + kxUtil::SprintfHHMMSS(cooldownLeft()) : "");
        });
    }

    void refresh() { m_details.setVisible(false); }

private:
    void onShow() override { m_selected.reset(); }
    void fetch() override {
        send(GS_Legion_Recommend_Req{});
        // With a guild already selected, refreshItems selects none and so asks for no details.
        // They have to be requested here.
        if (m_selected) send(GS_Legion_TipsInfo_Req{.LegionId = m_selected->LegionId});
    }

    // Ignores a step beyond either end. Dropping the selection lets refreshItems choose the first
    // guild of the new page.
    void turnPage(int by) {
        if (m_page + by < 1 || m_page + by > m_pages) return;
        m_page += by;
        m_selected.reset();
        showPage();
    }

    // Of the recommended guilds. It replaces what a search has found.
    void showPage() {
        auto guilds = kLegionHandler.recommendations();
        // Rounds up: 20 guilds make 29 / 10 = 2 pages, 21 make 30 / 10 = 3, and an empty list
        // makes 0.
        m_pages = (static_cast<int>(guilds.size()) + kPageSize - 1) / kPageSize;
        // A new list may have fewer pages than the one on show. The max comes last, so that no
        // pages still give page 1 and the offset below is 0, not negative. std::clamp would not
        // do, as its bounds would cross.
        m_page = std::max(std::min(m_page, m_pages), 1);
        auto page = std::span(guilds).subspan(static_cast<std::size_t>((m_page - 1) * kPageSize));
        m_paging.setVisible(!page.empty());
        get<Label>("lbPage").setText(str(m_page, '/', m_pages));
        // The last page may be short: page 3 of 21 guilds starts at 20 and has 1 left, and first()
        // must not be asked for more.
        refreshItems(page.first(std::min<std::size_t>(page.size(), kPageSize)));
    }

    void showFound() {
        auto guilds = gameData<LegionSearchList>();
        if (!guilds) return;  // forgotten with a lost connection
        m_paging.setVisible(false);
        refreshItems(*guilds);
    }

    void refreshItems(std::span<const LegionBaseInfo> guilds) {
        m_rows.fill(guilds, [this](kxLegionItem& row, const LegionBaseInfo& guild) {
            row.refresh(guild, m_selected && m_selected->LegionId == guild.LegionId);
            // The handler keeps its own copy of the guild, since the span need not outlive this
            // call.
            row.button.onTap([this, guild] { refreshSelectItem(guild); });
        });
        // An earlier selection stays, even if the new list lacks that guild; then no row is
        // marked.
        if (!m_selected && !guilds.empty()) refreshSelectItem(guilds.front());
        m_heading.setVisible(m_selected.has_value());
        get("nodeNoChoice").setVisible(!m_selected);
    }

    // Takes a copy, because redrawing replaces the tap handler that holds the original.
    void refreshSelectItem(LegionBaseInfo guild) {
        // Must be set before the redraw, because the rows compare their guild with it.
        m_selected = guild;
        bindLegion(m_heading, guild);
        m_rows.redraw();
        send(GS_Legion_TipsInfo_Req{.LegionId = guild.LegionId});
    }

    void refreshNotice() {
        auto [leader, notice] = kLegionHandler.getLegionLeaderAndSign();
        get<Label>("lbNotice").setText(notice);
        m_details.setVisible(leader.has_value());
        if (leader) bindPlayer(m_details, *leader);
    }

    void onReq() {
        // The order matters: the selection is tested before JoinLvl is read from it. A level equal
        // to JoinLvl is enough.
        if (refusedByCooldown() || !m_selected || refuse(g_Self.getLevel() < m_selected->JoinLvl, "申请等级不足"))
            return;
        send(GS_Legion_Apply_Req{.LegionId = m_selected->LegionId});
    }

    void onSearch() {
        std::string name = kxUtil::trimmed(m_search.text());
        if (!name.empty()) send(GS_Legion_Search_Req{.Content = name});
    }

    Node &m_paging = get("nodePage"), &m_heading = get("nodeHeading"), &m_details = get("nodeLeader");
    EditBox& m_search = get<EditBox>("editSearch");
    Grid<kxLegionItem> m_rows{get("layerContent"), {.empty = &get("lbHint")}};
    // Pages count from 1. While m_pages is 0, turnPage refuses both directions.
    int m_page = 1, m_pages = 0;
    std::optional<LegionBaseInfo> m_selected;
};

}  // namespace

void showLegionNoWnd() { open<kxLegionNoWnd>(); }

}  // namespace kx
