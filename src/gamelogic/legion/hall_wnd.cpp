/*
 * The guild hall: four tab pages, the rows of their lists and the window that holds them. A list
 * page sends its request when its tab is selected; the answer is stored as a shared record and
 * announced by an event. The window hands these events to onData, and the pages draw from the
 * stored records in refresh. Pages and rows never change the records themselves: their buttons
 * send requests or open other windows.
 */
#include "gamecore/bubble.h"
#include "gamecore/player/chat.h"
#include "gamecore/player/legion_help.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/chat/openers.h"
#include "gamelogic/legion/common.h"
#include "gamelogic/shared/attribute_line.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/layout_page.h"
#include "gamelogic/shared/person_row.h"
#include "network/msg_chat.h"

namespace kx {
namespace {

// ---- Rows ----

// One member. A tap opens the member's info window.
struct kxLegionMemItem : PersonRow {
    kxLegionMemItem() : PersonRow("layout/legion/tb_legionmemitem") {}

    void refresh(const LegionMember& member) {
        setPlayer(member.RoleBaseInfo);
        setValue(str(member.Active));
        setLegionOffice(*this, member.RoleBaseInfo.RoleId);
        // The login state is optional in the record. Without it the label is left as it is.
        if (member.RoleStateInfo) showLastLogin(get<Label>("lbLogin"), *member.RoleStateInfo);
        // The lambda holds a copy of the member, because the tap comes long after the reference
        // passed to refresh may have ended.
        onTap([member] {
            // The info window is for other members; a tap on the player's own row gives a tip
            // instead.
            if (member.RoleBaseInfo.RoleId == g_Self.getPlayerId()) g_Self.tipTouchSelf();
            else showLegionMemInfo(member);
        });
    }
};

// One entry of the guild log. A long text shrinks to fit the row.
class kxLegionLogItem : public Panel {
public:
    kxLegionLogItem() : Panel("layout/legion/tb_legionlogitem") {}

    void refresh(const LegionLogEntry& entry) {
        get<Label>("lbTime").setText(kxLegionHelp::getLogTime(entry));
        double width = m_text.refresh(kxLegionHelp::getLogText(entry)), room = m_place.size().width;
        // The scale never exceeds 1, so short texts keep their size. A text 500 wide in a row of
        // 400 gets 0.8.
        double scale = width > room ? room / width : 1;
        m_text.setScale(scale);
        // The height must be scaled too, or a shrunken text would sit off the middle: in a row 40
        // high, a text of height 30 at scale 0.8 takes 24 and starts at 8.
        m_text.setPosition({0, (m_place.size().height - m_text.size().height * scale) / 2});
    }

private:
    Node& m_place = get("nodeText");
    kxAttributeLine& m_text = m_place.emplace<kxAttributeLine>();
};

// One application, with buttons to accept and refuse it.
struct kxLegionApplyItem : PersonRow {
    kxLegionApplyItem() : PersonRow("layout/legion/tb_legionapplyitem") {
        // The buttons are wired once, and player() is asked at the tap, so they act on the
        // applicant last set by refresh.
        get<Button>("btnPass").onTap([this] { send(GS_Legion_ApplyPass_Req{.PlayerId = player().RoleId}); });
        get<Button>("btnRefuse").onTap([this] { send(GS_Legion_ApplyRefuse_Req{.PlayerId = player().RoleId}); });
    }

    void refresh(const LegionApplicant& applicant) {
        setPlayer(applicant.RoleBaseInfo);
        // An application time slightly ahead of the server time would give a negative span, so it
        // is raised to 0.
        get<Label>("lbTime").setText(
            kxUtil::getPassTimeShort(std::max(kTimeHandler.getServerTime() - applicant.ApplyTm, 0.0)));
    }
};

// ---- Pages ----

// The tab with the guild's emblem, level and notice.
struct kxLegionHall_Info : LayoutPage {
    explicit kxLegionHall_Info(Node& layer) : LayoutPage(layer, "layout/legion/hall_info") {
        get<Button>("btnChangeName").onTap([] { showLegionChangeWnd(ELegionChangeTab::Name); });
        get<Button>("btnChangeNotice").onTap([] { showLegionChangeWnd(ELegionChangeTab::Notice); });
        get<Button>("btnDonate").onTap(showLegionDonateWnd);
        // A quit warning counts nothing down, so its number of seconds is 0.
        get<Button>("btnQuit").onTap([] { showLegionJoinCdClearWnd(0, JoinCdKind::QuitWarning); });
    }

    void refresh() override {
        // The buttons are set before the guild record is checked, so their visibility is right
        // even while the record is absent.
        for (std::string_view button : {"btnChangeName", "btnChangeNotice"})
            get(button).setVisible(kLegionHandler.isOfficer());
        auto guild = gameData<LegionDetail>();
        if (!guild) return;
        bindLegion(m_panel, guild->LegionBaseInfo);
        showLegionExp(m_panel, *guild);
        get<Label>("lbNotice").setText(guild->LegionSetInfo.LegionSign);
    }
};

// A tab that requests its list whenever it is selected.
template<class ListRequest, class Row> class ListPage : public LayoutPage {
public:
    void fetch() override { send(ListRequest{}); }

protected:
    using LayoutPage::LayoutPage;
    // The initializer uses m_panel, which exists by now because the LayoutPage base is constructed
    // first. The layout may lack "lbHint"; find is used so that this is allowed.
    Grid<Row> m_rows{get("layerContent"), {.empty = m_panel.find("lbHint")}};
};

// The tab that lists the members.
struct kxLegionHall_Member : ListPage<GS_Legion_Members_Req, kxLegionMemItem> {
    explicit kxLegionHall_Member(Node& layer) : ListPage(layer, "layout/legion/hall_members") {
        // Requests the list again if a member joins or leaves while it is on screen.
        registerEvent(m_panel, Event_LegionDetailAck, [this] {
            // The detail record carries the member count, while the rows come from a separate
            // list. If the count says 30 and the list holds 29, the list is out of date.
            int members = gameDataOrEmpty<LegionDetail>()->LegionBaseInfo.MemberCount;
            // The visibility tests keep a hidden tab from sending requests; it asks for its list
            // anyway when it is selected.
            if (m_panel.onStage() && m_panel.allVisible() &&
                members != std::ssize(*gameDataOrEmpty<LegionMemberList>()))
                send(GS_Legion_Members_Req{}, Wish::Poll);
        });
    }

    void refresh() override {
        // Takes the rows from the handler rather than from the stored LegionMemberList, which
        // serves above only for comparing the count.
        m_rows.fill(kLegionHandler.members(),
                    [](kxLegionMemItem& row, const LegionMember& member) { row.refresh(member); });
    }
};

// The tab with the guild log.
struct kxLegionHall_Log : ListPage<GS_LegionAux_LogList_Req, kxLegionLogItem> {
    explicit kxLegionHall_Log(Node& layer) : ListPage(layer, "layout/legion/hall_log") {}

    void refresh() override {
        m_rows.fill(*gameDataOrEmpty<LegionLogList>(),
                    [](kxLegionLogItem& row, const LegionLogEntry& entry) { row.refresh(entry); });
    }
};

// The leader's tab: applications, the join rule and recruiting.
struct kxLegionHall_Manage : ListPage<GS_Legion_ApplyList_Req, kxLegionApplyItem> {
    explicit kxLegionHall_Manage(Node& layer) : ListPage(layer, "layout/legion/hall_manage") {
        get<Button>("btnJoinSet").onTap(showLegionLimitSetWnd);
        get<Button>("btnRecruit").onTap(onRecruit);
        // These two send no player ids. Their answers bring a whole list of applications, while
        // the buttons in a row remove a single entry.
        get<Button>("btnRefuseAll").onTap([] { send(GS_Legion_ApplyRefuseAll_Req{}); });
        get<Button>("btnPassAll").onTap([] { send(GS_Legion_ApplyPassAll_Req{}); });
    }

    void refresh() override {
        m_rows.fill(*gameDataOrEmpty<LegionApplicantList>(),
                    [](kxLegionApplyItem& row, const LegionApplicant& applicant) { row.refresh(applicant); });
        get("nodeButtons").setVisible(kLegionHandler.isOfficer());
        // The applications and the guild record arrive separately, so the list is drawn even if
        // the rule cannot be shown yet.
        if (auto guild = gameData<LegionDetail>()) {
            const LegionBaseInfo& rule = guild->LegionBaseInfo;
            // A rule with approval hides the minimum level: Confirm 1 shows only that an
            // application is needed, and otherwise JoinLvl 20 reads as level 20 and above.
            get<Label>("lbJoinRule").setText(rule.Confirm == 1 ? "需要申请" : fillText("%d级以上", rule.JoinLvl));
        }
    }

    static void onRecruit() {
        // World chat has a cooldown shared with ordinary messages of that type; during it the tap
        // does nothing.
        if (!kChatHandler.isCdEnd(EChatType::EWorld)) return;
        sendChat(EChatType::EWorld, str("【", kLegionHandler.getLegionName(), "】军团招募成员"));
        // Success is announced only if a chat request is really under way after sendChat, not
        // merely because the button was tapped.
        if (isAwaited<CS_Chat_Send_Req>()) g_Bubble.bubbleInfo("招募信息发送成功");
    }
};

// The guild hall, with tabs for the guild's details, members and log, and one for the leader.
class kxLegionHallWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc = legionPopUp("layout/legion/legion_have_join", "wndLegionHall");

    kxLegionHallWnd() {
        // The first three tabs give only a key and a page maker. The fourth also has a test for
        // its red dot, which looks at the same state as the hall's dot in the home window.
        initTab({{"btnInfo", makeLegionPage<kxLegionHall_Info>},
                 {"btnMember", makeLegionPage<kxLegionHall_Member>},
                 {"btnLog", makeLegionPage<kxLegionHall_Log>},
                 {.key = "btnManage", .page = makeLegionPage<kxLegionHall_Manage>, .dot = [] {
                      return kLegionHandler.hasRedLegionHall();
                  }}});
        // All four events lead to the same handler, so data for one tab may redraw the page on
        // screen although its own record is unchanged. Each refresh must therefore bear being
        // repeated.
        for (GameEvent event :
             {Event_LegionDetailAck, Event_LegionMemberAck, Event_LegionLogAck, Event_LegionApplyListAck})
            registerEvent(*this, event, [this] { onData(); });
        hideWithoutLegion(*this);
    }

    void refresh() {
        // Opening the hall starts at the info tab. That also matters for a player who is no longer
        // leader, since the manage tab may have been selected before and its button is hidden now.
        selectTab("btnInfo");
        get("btnManage").setVisible(kLegionHandler.getSelfOffice() == ELegionOfficial::Leader);
    }
};

}  // namespace

void showLegionHallWnd() { open<kxLegionHallWnd>(); }

}  // namespace kx
