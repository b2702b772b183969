/*
 * Draws the rank window from the stored peerage record and redraws it whenever new peerage data is
 * announced. refresh first decides which sections are visible, then passes the record on to the
 * prestige bar, the dispatch list and the promotion strip. At the highest rank it stops once those
 * sections are hidden. The countdown to the next refresh runs separately, once a second.
 */
#include "gamebase/fill_text.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/peerage/dispatch_panel.h"
#include "gamelogic/peerage/openers.h"
#include "gamelogic/peerage/peerage_parts.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/text_color.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_peerage.h"
#include "platform/sprite.h"

#include <cmath>

namespace kx {
namespace {

// Shows the player's rank and prestige, the day's dispatches and the state of the promotion.
class kxPeerageWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/peerage/peerage", .entrance = Entrance::BackEffect, .fullScreen = true, .name = "wndPeerage"};

    kxPeerageWnd() {
        createMoneyPanel(kPeerageMoney);
        get<Button>("btnView").onTap(showPeerageViewWnd);
        // The condition is tested at the tap, not when the button was drawn, so the tap follows
        // the latest record even if the title is older.
        m_up.onTap([] {
            if (kPeerageHandler.canPeerageUp()) send(GS_Peerage_Upgrade_Req{});
            else showPeerageUpTaskWnd();
        });
        registerEvent(*this, Event_Peerage_Data_Ack, [this] { refresh(); });
        eachSecond(*this, [&label = get<Label>("refreshTime")] {
            label.setText(str("剩余刷新时间:", kTimeHandler.getRefreshLeftTime().text));
        });
    }

    void refresh() {
        // Until a record arrives the window keeps its present look; the data event then calls
        // refresh again.
        auto info = gameData<PeerageInfo>();
        if (!info) return;
        const Peerage* rank = kxPeerageTable.getRecord(info->BaseInfo.PeerageId);
        if (rank) {
            bindRank(get("current"), *rank);
            setPicture(get<Sprite>("rankTitle"), rank->txtIcon);
            constexpr std::string_view kStage = "二阶";  // the stages of a title share its picture
            std::string_view name = rank->name;
            // kStage serves only for its length: the last two characters of the name are cut out,
            // so a name ending in "三阶" gives "三阶". Sizes are in bytes, so both characters must be
            // as long as those of kStage, and a name ending in "阶" needs at least one character
            // before it. Other names give an empty label.
            get<Label>("rankStage")
                .setText(std::string(name.ends_with("阶") ? name.substr(name.size() - kStage.size()) : ""));
        }
        // An id above the highest known rank also counts as the top.
        bool top = info->BaseInfo.PeerageId >= kPeerageHandler.getMaxPeerageLevel();
        bool promoting = !top && !info->UpgradeTask.empty();
        get("topMark").setVisible(top);
        get("prestige").setVisible(!top);
        get("taskPnl").setVisible(!top);
        get("promotion").setVisible(promoting);
        if (top) return;
        if (rank) drawPrestige(*rank, info->BaseInfo.Prestige);
        m_tasks.refresh(promoting);
        drawPromotion(*info);
    }

private:
    void fetch() override {
        // Asks only while nothing is stored. Later openings use the stored record, which each
        // peerage answer replaces.
        if (!gameData<PeerageInfo>()) send(GS_Peerage_Data_Req{});
    }

    void drawPrestige(const Peerage& rank, std::int64_t prestige) {
        get<Label>("prestigeValue").setText(str(prestige, '/', rank.prestige));
        get<Label>("hint").setText(prestige >= rank.prestige ? "溢出的威望值将继续积累"
                                                             : "威望达到要求后可开启爵位晋升");
        // Rounded up so that a small start is visible: 1 of 1,000 is 0.1 percent and is drawn as
        // 1.
        get<Bar>("progress").setPercent(std::ceil(percentOf(static_cast<double>(prestige), rank.prestige)));
        // Without a following row, "next" keeps its former content.
        if (const Peerage* next = kxPeerageTable.getRecord(rank.id + 1)) bindRank(get("next"), *next);
    }

    void drawPromotion(const PeerageInfo& info) {
        // The colour, stamp, title and dot all follow this one verdict. The number of finished
        // tasks is used only for the text, such as "2/3".
        bool ready = isPromotionReady(info);
        auto done = std::ranges::count(info.UpgradeTask, ECommonState::YES, &TaskEntry::State);
        auto& state = get<Label>("upState");
        state.setText(fillText(ready ? "爵位晋升任务已完成（%s）" : "爵位晋升任务已激活（%s）",
                               str(done, '/', info.UpgradeTask.size())));
        setTextColor(state, ready ? "good" : "body");
        get("upStamp").setVisible(ready);
        m_up.setTitle(ready ? "晋升" : "前往查看");
        setLook(m_up, ready ? ButtonLook::Red : ButtonLook::Gold);
        setDot(m_up, ready);
    }

    Button& m_up = get<Button>("btnUp");
    kxPeerageTaskPanel m_tasks{get("taskPnl")};
};

}  // namespace

void showPeerageWnd() { open<kxPeerageWnd>(); }

}  // namespace kx
