// The tasks before a promotion, the overview of the ranks, and the decree that announces a new one.
#include "gamebase/fill_text.h"
#include "gamebase/rich_label.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/self_role.h"
#include "gamelogic/peerage/openers.h"
#include "gamelogic/peerage/peerage_parts.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/shared/text_color.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_peerage.h"
#include "platform/sprite.h"
#include "platform/ui/button.h"
#include "platform/ui/layout.h"

namespace kx {
namespace {

// The row of one promotion task.
struct kxPeerageUpTaskItem : Panel {
    kxPeerageUpTaskItem() : Panel("layout/peerage/tb_peerageuptaskitem") {}
};

// Lists the conditions of the next promotion, the unmet ones first.
class kxPeerageUpTaskWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/peerage/peerage_uptask",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndPeerageUpTask"};

    kxPeerageUpTaskWnd() {
        // The window closes without waiting for the answer. When the upgrade answer arrives, its
        // handler opens the decree.
        m_promote.onTap([this] {
            hide();
            send(GS_Peerage_Upgrade_Req{});
        });
        registerEvent(*this, Event_Peerage_Data_Ack, [this] { refresh(); });
    }

    void refresh() {
        m_promote.setEnabled(kPeerageHandler.canPeerageUp());
        // A copy, so that sorting leaves the order in the stored record alone.
        std::vector tasks = kPeerageHandler.info()->UpgradeTask;
        // Relies on the unmet state having a lower value than YES. Being stable, the sort keeps
        // the record's order among tasks in the same state.
        std::ranges::stable_sort(tasks, {}, &TaskEntry::State);
        m_items.fill(tasks, drawRow);
    }

private:
    void fetch() override { send(GS_Peerage_Data_Req{}); }  // the server reports a task only when it is done
    // Progress may have been made while another window lay on top, so the counts are asked for
    // again.
    void onUncovered() override { fetch(); }

    static void drawRow(Panel& cell, const TaskEntry& task) {
        // Without a row the text stays empty and the link does nothing, but the count is still
        // right because it comes from the entry.
        const PeerageUpgradeTask* row = kxPeerageUpgradeTaskTable.getRecord(task.TaskId);
        bool done = task.State == ECommonState::YES;
        cell.get<Label>("desc").setText(row ? fillText(row->desc, row->target) : "");
        auto& count = cell.get<Label>("count");
        count.setText(str(task.Reach, '/', task.Target));
        setTextColor(count, done ? "good" : "body");
        cell.get("done").setVisible(done);
        auto& go = cell.get<Button>("btnGo");
        go.setVisible(!done);
        // Takes the row pointer by value. The entry belongs to a list that is local to refresh and
        // is gone by the time of a tap.
        go.onTap([row] {
            if (row) kxLinkHelper::execLink(row->linkUrl);
        });
    }

    Button& m_promote = get<Button>("btnPromote");
    Grid<kxPeerageUpTaskItem> m_items{get("items")};
};

// The card of one rank in the overview.
struct kxPeerageViewItem : Panel {
    kxPeerageViewItem() : Panel("layout/peerage/tb_peeragecard") {}

    void refresh(const Peerage& rank, bool locked) {
        get("locked").setVisible(locked);
        get("open").setVisible(!locked);
        get("own").setVisible(!locked && rank.id == kPeerageHandler.getPeerageId());
        // A locked card stops here, so its picture, name and attributes are not filled in.
        if (locked) return;
        setPicture(get<Sprite>("card"), rank.cardIcon);
        bindRank(*this, rank, LargeValues::Shortened);
    }
};

// Shows the ranks up to two above the player's. The last card is locked.
class kxPeerageViewWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/peerage/peerageview", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};

    void refresh() {
        // The number of ranks is compared with an id below, which works only while the ids run
        // from 1 without gaps: with five ranks in sight, the card of rank 5 is locked.
        auto ranks = kPeerageHandler.getRanksInSight();
        m_items.fill(ranks, [last = std::ssize(ranks)](kxPeerageViewItem& card, const Peerage& rank) {
            card.refresh(rank, rank.id == last);
        });
        // Ids start at 1 and grid positions at 0, so rank 3 is shown at position 2.
        m_items.show(kPeerageHandler.getPeerageId() - 1);
    }

private:
    Grid<kxPeerageViewItem> m_items{get("items"), {.scrollFrom = 4}};
};

// The decree that announces a promotion and compares both ranks.
class kxPeerageUpShowWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/peerage/peerageupshow", .kind = EWinType::Pop_OnlyDark, .onNewData = OnNewData::Keep};

    void refresh() {
        // The new rank is read from the stored record and the old one is taken to be the id just
        // below: a promotion to rank 4 is compared with rank 3. The record must therefore be up to
        // date before this window opens.
        int id = kPeerageHandler.info()->BaseInfo.PeerageId;
        const Peerage *rank = kxPeerageTable.getRecord(id), *before = kxPeerageTable.getRecord(id - 1);
        get("ranks").setVisible(rank && before);
        // If either row is missing, the comparison has just been hidden and the decree's text is
        // left untouched.
        if (!rank || !before) return;
        m_decree.setRichString(
            fillText("国士  [color=0x3CB317]%s[/color]  屡立奇功，立下汗马功劳，功在社稷！特恩准其晋升爵位，以示皇恩！",
                     g_Self.getName()));
        bindRank(get("newRank"), *rank);
        bindRank(get("oldRank"), *before);
    }
    // Closing does not hide the window directly. The hiding is handed to the celebration as a
    // callback, so that its exit animation can play first.
    void onClose() override {
        m_scroll.leave([this] { hide(); });
    }

private:
    void onShow() override { m_scroll.enter(); }

    // Created once with the window, at the size of its "decree" node; refresh only replaces the
    // text. The layout must define the colour "ink", since the result is dereferenced unchecked.
    RichLabel& m_decree =
        get("decree").emplace<RichLabel>(get("decree").size(), 22, getLanguageFontName(), *layoutColor("ink"), false);
    Celebration m_scroll{get("effect"),
                         get("content"),
                         {.skeleton = "scene/scene_ui/juewei_jinsheng/juewei_jinsheng",
                          .enter = "enter",
                          .loop = "loop",
                          .exit = "exit",
                          .contentAfter = 1.5,
                          .leaveAfter = 1.5}};
};

}  // namespace

void showPeerageUpTaskWnd() { open<kxPeerageUpTaskWnd>(); }
void showPeerageViewWnd() { open<kxPeerageViewWnd>(); }
void showPeerageUpShowWnd() { open<kxPeerageUpShowWnd>(); }

}  // namespace kx
