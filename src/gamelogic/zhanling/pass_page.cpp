/*
 * Draws the activity page of one pass track, with a column for each milestone and a free and a
 * premium lane in it. The page keeps the last known pass data and hands it to the columns, which
 * take the state of each lane from it. onData redraws everything in place, while refresh also
 * scrolls to the milestone that matters next. Claims and purchases only send requests, and the
 * page changes when new data arrives.
 */
#include "gamebase/fill_text.h"
#include "gamecore/player/activity.h"
#include "gamecore/player/pata.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/zhanling.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/layout_page.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/zhanling/openers.h"
#include "gamelogic/zhanling/price.h"
#include "network/msg_zhanling.h"
#include "platform/sprite.h"

namespace kx {
namespace {

using enum ECommonState;

// Joins name, track key and variant without separators: name "low", key 5 and variant "1" give
// activity/zhanling/zhanling_low51.
std::string pictureOf(const ZhanlingTrack& track, std::string_view name, std::string_view variant = {}) {
    return str("activity/zhanling/zhanling_", name, static_cast<int>(track.key), variant);
}

// Tracks other than RoleLevel and Force are taken to count tower floors, and a player without
// tower data is on floor 0.
std::string progressText(EFuncType track) {
    if (track == EFuncType::RoleLevel) return fillText("当前%d级", g_Self.getLevel());
    if (track == EFuncType::Force) return fillText("当前章节%d章", kForceHandler.getCurForceId());
    auto tower = gameData<PataInfo>();
    return fillText("当前%d层", tower ? tower->Level : 0);
}

// The column of one milestone, with the free award above the premium one.
class kxActivityZhanlingItem : public Panel {
public:
    kxActivityZhanlingItem() : Panel("layout/zhanling/tb_activity_zhanling") {}

    void refresh(const ZhanlingTrack& track, const ZhlAward& row, const ZhanlingInfo& pass) {
        // The lane's name, "low" or "high", finds its node in the layout and also picks its
        // background picture, so both must use the same word.
        auto refreshLane = [&](std::string_view name, const std::vector<Award>& awards, ECommonState state) {
            Node& lane = get(name);
            setPicture(kx::get<Sprite>(lane, "ground"), pictureOf(track, name, "2"));
            kx::get<Label>(lane, "lbTarget").setText(str(row.pass, track.unit, "可领"));
            auto& item = kx::get<kxItem>(lane, "item");
            item.setVisible(!awards.empty());
            // Only the first award of a lane is shown. An empty list has no first element to read,
            // so the item is just hidden.
            if (!awards.empty()) item.refreshAward(awards[0], {.name = false});
            item.setGrey(state == END);
            // While the award can be claimed the item takes no touch, which leaves the tap to
            // btnTouch, visible in that state alone. Otherwise a tap goes to the item itself.
            item.setItemTouch(state == YES ? ItemTouch::None : ItemTouch::Tap);
            kx::get(lane, "spriteGetted").setVisible(state == END);
            kx::get(lane, "spriteLock").setVisible(state == NO);
            kx::get(lane, "spriteCanget").setVisible(state == YES);
            auto& claim = kx::get<Button>(lane, "btnTouch");
            claim.setVisible(state == YES);
            // The request is built now and held by value, so the button does not depend on row or
            // track later. Each refresh sets the handler anew for the column's current milestone.
            claim.onTap([request = GS_Zhanling_PassAward_Req{track.key, row.pass}] { send(request); });
        };
        refreshLane("low", row.lowAward, pass.lowState(row.pass));
        refreshLane("high", row.highAward, pass.highState(row.pass));
    }
};

// The page of one battle-pass track: its milestones side by side, and the button that buys the premium pass.
class kxActivityWnd_Zhanling : public LayoutPage {
public:
    // The page holds the track by reference, and so does the welfare button, so the track must
    // outlive the page.
    kxActivityWnd_Zhanling(Node& layer, const ZhanlingTrack& track)
        : LayoutPage(layer, "layout/zhanling/activity_zhanling"), m_track(track) {
        setPicture(get<Sprite>("bannerPicture"), pictureOf(track, "bg"));
        setPicture(get<Sprite>("spriteLow"), pictureOf(track, "low", "1"));
        setPicture(get<Sprite>("spriteHigh"), pictureOf(track, "high", "1"));
        get<Label>("bannerTitle").setText(std::string(track.title));
        for (auto name : {"btnBuy", "btnHigh"}) get<Button>(name).onTap([this] { onBuy(); });
        get<Button>("btnWelfare").onTap([&track] { showZhanlingWelfareWnd(track.key); });
    }

    void refresh() override {
        // Must run first, because the search below needs m_pass and the scrolling needs filled
        // columns.
        onData();
        if (!m_pass) return;
        // Finds the first milestone whose free award is not yet taken, reached or not, or whose
        // premium award can be claimed now. Suppose 10 is fully taken, 20 has only its premium
        // award locked, and 30 is not reached: the page scrolls to 30.
        auto next = std::ranges::find_if(m_track.awards, [this](const ZhlAward& row) {
            return m_pass->lowState(row.pass) != END || m_pass->highState(row.pass) == YES;
        });
        m_columns.cell(static_cast<int>(next - m_track.awards.begin()));  // scrolls it into sight
    }

    // Leaves the scroll position alone, so a claim or another update does not move the columns
    // under the player's finger.
    void onData() override {
        auto pass = kActivityHandler.getZhanlingData(m_track.key);
        if (!pass) return;
        m_pass = pass;
        setDot(get("btnWelfare"), pass->hasWelfareNotify());
        get<Label>("lbCurDesc").setText(progressText(m_track.key));
        // A count of 0 is still shown. Only a missing count leaves the label blank.
        auto bought = pass->WelfareAward.BoughtCount;
        get<Label>("lbTotalBuy").setText(bought ? fillText("已累计购买%d次", *bought) : "");
        get<Button>("btnBuy").setTitle(priceText(*pass));
        showInstead(get<Button>("btnBuy"), pass->Active ? "已购买" : "");
        get<Button>("btnBuy").setEnabled(!pass->Active);
        for (auto name : {"effectBuy", "highLock"}) get(name).setVisible(!pass->Active);
        // Runs after m_pass is set, since the columns read the states of their lanes from it.
        m_columns.fill(m_track.awards, [this](kxActivityZhanlingItem& column, const ZhlAward& row) {
            column.refresh(m_track, row, *m_pass);
        });
    }

private:
    void onBuy() {
        // btnHigh leads here too and is not disabled with btnBuy, so an active pass has to be
        // checked again before paying.
        if (m_pass && !m_pass->Active) kxChannelUtil_Pay::onPay(m_pass->GoodsId);
    }

    const ZhanlingTrack& m_track;
    std::optional<ZhanlingInfo> m_pass;  // Kept when a later answer lacks the track.
    Grid<kxActivityZhanlingItem> m_columns{get("columns")};
};

}  // namespace

std::unique_ptr<TabPage> createActivityWnd_Zhanling(Node& layer, const ZhanlingTrack& track) {
    return std::make_unique<kxActivityWnd_Zhanling>(layer, track);
}

}  // namespace kx
