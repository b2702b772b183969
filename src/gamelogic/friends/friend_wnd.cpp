// The friends window and its four pages.
#include "gamebase/text_util.h"
#include "gamecore/constants.h"
#include "gamecore/event.h"
#include "gamecore/player/self_role.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/friends/friend_rows.h"
#include "gamelogic/friends/openers.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/layout_page.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_friends.h"
#include "platform/ui/edit_box.h"

namespace kx {
namespace {

// These checks are plain functions so that they can be passed on as dot conditions. hasGifts
// serves both the friends tab and the button for all gifts.
bool hasGifts() { return kFriendHandler.hasFriendsAction(); }
bool hasApplications() { return kFriendHandler.hasFriendsApply(); }

// A page with a list of people, and a hint while that is empty.
template<class Row> class PeoplePage : public LayoutPage {
protected:
    PeoplePage(Node& layer, std::string_view layout) : LayoutPage(layer, layout) {}

    template<class Entry> void fill(const std::vector<Entry>& entries) {
        // The row type and the entry type meet only in row.refresh, so a page needs a Row whose
        // refresh accepts the entries it passes in.
        m_rows.fill(entries, [](Row& row, const Entry& entry) { row.refresh(entry); });
    }

    // Both nodes are looked up while the page is being built, so the layout of each derived page
    // needs a "list" and an "empty" node.
    Grid<Row> m_rows{get("list"), {.empty = &get("empty")}};
};

// The friends and their gifts.
class kxFriendList : public PeoplePage<kxFriendItem> {
public:
    explicit kxFriendList(Node& layer) : PeoplePage(layer, "layout/friends/page_friends") {
        auto& giveAll = get<Button>("btnGiveAll");
        giveAll.onTap([] { send(GS_Friends_ActionAll_Req{}); });
        dot(giveAll, hasGifts);
        // Requests and drawing are separate: fetch only sends, and the page is redrawn when this
        // event reports new data.
        registerEvent(m_panel, Event_FriendsReferesh, [this] { refresh(); });
    }

    void fetch() override { send(GS_Friends_List_Req{}); }
    void refresh() override {
        // The rows, the visibility of the button and the friend count all come from this one list,
        // so they agree with each other.
        auto friends = kFriendHandler.friends();
        fill(friends);
        get("btnGiveAll").setVisible(!friends.empty());
        // Before any data has arrived an empty record stands in, so the pointer can be read
        // without a check.
        get<Label>("lbGainCount").setText(str(gameDataOrEmpty<FriendsInfo>()->GainCount, '/', MAX_FRIENTS_ACTION));
        get<Label>("lbFriendCount").setText(str(friends.size(), '/', MAX_FRIENTS_NUM));
    }
};

// The server's recommendations or the result of a search, whichever came last.
class kxFriendSearchList : public PeoplePage<kxFriendRecommendItem> {
public:
    explicit kxFriendSearchList(Node& layer) : PeoplePage(layer, "layout/friends/page_find") {
        get<Button>("btnSearch").onTap([this] { onSearch(); });
        m_input.onDone = [this] { onSearch(); };
        registerEvent(m_panel, Event_FriendRecommend, [this] { refresh(); });
        // Both events end in show, which replaces the title and the rows together. The search
        // result is drawn only from here, so a later call of refresh puts the recommendations
        // back.
        registerEvent(m_panel, Event_FriendSearch, [this] { show("搜索结果", *gameDataOrEmpty<FriendSearchList>()); });
    }

    void fetch() override { send(GS_Friends_Recommend_Req{}); }
    void refresh() override { show("玩家", *gameDataOrEmpty<FriendRecommendList>()); }

private:
    void show(std::string title, const std::vector<FriendCandidate>& players) {
        get<Label>("lbTitle").setText(std::move(title));
        fill(players);
    }

    void onSearch() {
        // The text is trimmed before the test, so an input of nothing but spaces sends no request.
        // The button and the input's own finish event both come through here.
        if (std::string text = kxUtil::trimmed(m_input.text()); !text.empty())
            send(GS_Friends_Search_Req{.Content = text});
    }

    // The reference is bound before the constructor's body runs, which already uses it to set
    // onDone.
    EditBox& m_input = get<EditBox>("input");
};

// The applications that the player has received.
class kxFriendApplyList : public PeoplePage<kxFriendApplyItem> {
public:
    explicit kxFriendApplyList(Node& layer) : PeoplePage(layer, "layout/friends/page_apply") {
        // The two buttons differ only in the request type, so each gets its own instance of
        // answerAll. It needs nothing from the page and can be passed as a plain function.
        get<Button>("btnAgreeAll").onTap(answerAll<GS_Friends_ApplyPassAll_Req>);
        get<Button>("btnRefuseAll").onTap(answerAll<GS_Friends_ApplyRefuseAll_Req>);
        registerEvent(m_panel, Event_FriendApply, [this] { refresh(); });
    }

    void fetch() override { send(GS_Friends_ApplyList_Req{}); }
    void refresh() override {
        auto applications = gameDataOrEmpty<FriendApplicationList>();
        fill(*applications);
        // With no applications there is nothing to answer, so both buttons disappear together.
        for (std::string_view all : {"btnAgreeAll", "btnRefuseAll"}) get(all).setVisible(!applications->empty());
    }

private:
    template<class Request> static void answerAll() { send(Request{}); }
};

// The chat's block list.
class kxFriendShieldList : public PeoplePage<kxFriendShieldItem> {
public:
    explicit kxFriendShieldList(Node& layer) : PeoplePage(layer, "layout/friends/page_blocked") {}

    // The block list comes straight from the chat handler. This page therefore sends no request
    // and registers for no event, and has to redraw itself after a change.
    void refresh() override {
        // The shared fill is not enough here, because the button's handler also needs the page in
        // order to refresh it.
        m_rows.fill(kChatHandler.blockedHere(), [this](kxFriendShieldItem& row, const BlockRecord& record) {
            row.refresh(record);
            row.get<Button>("btnShield").onTap([this, &row] {
                kChatHandler.delShielding(row.player().RoleId);
                // The list is read again here, so this has to come after the change. Nothing
                // should use row after it, since the rows have been refilled by then.
                refresh();
            });
        });
    }
};

// The key is built from the enum's number: Friends is 1 and gives "tab1", Blocked gives "tab4".
// initTab and selectTab both get their keys from here, so they match, but renumbering FriendTab
// changes the keys.
std::string tabKey(FriendTab tab) { return str("tab", static_cast<int>(tab)); }

// The page is given as a factory, not as a finished object, so the tab window supplies the layer
// when it calls it. Without a dot argument the tab has no condition for a red dot.
template<class Page> Tab tabOf(FriendTab tab, std::function<bool()> dot = {}) {
    return {.key = tabKey(tab),
            .page = [](Node& layer, Button&) { return std::make_unique<Page>(layer); },
            .dot = std::move(dot)};
}

// The friends window, with tabs for friends, finding players, applications and the block list.
class kxFriendWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/friends/friend",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndFriend"};
    kxFriendWnd() {
        using enum FriendTab;
        initTab({tabOf<kxFriendList>(Friends, hasGifts), tabOf<kxFriendSearchList>(Find),
                 tabOf<kxFriendApplyList>(Applications, hasApplications), tabOf<kxFriendShieldList>(Blocked)});
    }

    void refresh(std::optional<FriendTab> tab) {
        // Without a tab the current selection is left alone.
        if (tab) selectTab(tabKey(*tab));
        auto& lord = get<kxUIAnimation>("lord");
        // The figure follows the player's head id, and the looping animation is set only if
        // refreshHeroTemplateId returns true.
        if (lord.refreshHeroTemplateId(g_Self.getHeadId())) lord.setAnimation("idle", true);
    }

private:
    void fetch() override {
        kxTabWnd::fetch();
        // hasApplications depends on this list. The applications page asks for it in its own
        // fetch, but the dot on its tab is also needed while another page is shown.
        send(GS_Friends_ApplyList_Req{});  // for the red dot
    }
};

}  // namespace

void showFriendWnd(std::optional<FriendTab> tab) { open<kxFriendWnd>(tab); }

}  // namespace kx
