// The season's levels, each a column with the awards of both tiers.
#include "gamebase/fill_text.h"
#include "gamebase/text_util.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/overlord/openers.h"
#include "gamelogic/overlord/overlord_parts.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/item.h"
#include "network/msg_overlord.h"

#include <cmath>

namespace kx {
namespace {

// Used for the grid's start, the last scroll position and the milestone, so it has to agree with
// the layout, as does the column width.
constexpr int kColumnsInSight = 6;
constexpr double kColumnWidth = 110;

// Shifts the time once, before both formatters, so that the date and the clock part cannot fall on
// different days.
std::string serverDate(double time) {
    time += kTimeHandler.getTimeZoneDelt();
    return str(kxUtil::SprintfMMDD(time), ' ', kxUtil::SprintfHHMM(time));
}

// One level: "slot1" is the free tier's, "slot2" and "slot3" are the emperor's.
class kxOverlordWnd_LevelItem : public Panel {
public:
    kxOverlordWnd_LevelItem() : Panel("layout/overlord/tb_overlord_level") {
        m_free.onTap([this] { onTouch(); });
        // Without the emperor tier the same button leads to the purchase window instead of
        // claiming.
        m_king.onTap([this] {
            if (kOverlordHandler.isOverlordActive()) onTouch();
            else showOverlordActiveWnd();
        });
    }

    void refresh(const OverlordLevelAward& row, const OverlordLevelInfo& levels) {
        // The claimed value is a high-water mark, not a list. With level 12 reached and awards
        // claimed up to 10, level 10 counts as claimed, 11 and 12 do not, and 13 is locked. A tier
        // that is not held locks every level.
        auto state = [&](bool held, int claimedUpTo) {
            return held && row.level <= levels.Level ? claimOf(true, row.level <= claimedUpTo) : Claim::Locked;
        };
        Claim free = state(true, levels.LowAward), king = state(kOverlordHandler.isOverlordActive(), levels.HighAward);
        drawColumn(row, free, king);
        m_free.setVisible(free != Claim::Claimed && !row.lowAward.empty());
        // Stays visible while locked, as this button is also the way to the purchase window.
        m_king.setVisible(king != Claim::Claimed);
    }

    // Draws the column as the milestone, a preview in which nothing can be claimed.
    void refreshTenIndex(const OverlordLevelAward& row) {
        // Running is none of the states that drawColumn and drawSlot test for, so no lock, glow,
        // grey or taken mark appears.
        drawColumn(row, Claim::Running, Claim::Running);
        m_free.setVisible(false);
        m_king.setVisible(!kOverlordHandler.isOverlordActive());
    }

private:
    void drawColumn(const OverlordLevelAward& row, Claim free, Claim king) {
        // The taps are bound once in the constructor and read this at the time of the tap, so each
        // draw has to set it.
        m_level = row.level;
        get<Label>("level").setText(fillText("%d级", row.level));
        drawSlot("slot1", row.lowAward, 0, free);
        drawSlot("slot2", row.highAward, 0, king);
        drawSlot("slot3", row.highAward, 1, king);
        get("freeLock").setVisible(free == Claim::Locked);
        get("kingLock").setVisible(king == Claim::Locked);
    }

    void drawSlot(std::string_view name, const std::vector<Award>& awards, std::size_t i, Claim state) {
        Node& slot = get(name);
        slot.setVisible(i < awards.size());
        // Returns before the index is used; a level with one emperor award simply hides "slot3".
        if (i >= awards.size()) return;
        CellView cell = view(awards[i], {.name = false});
        cell.grey = state == Claim::Claimed;
        kx::get<kxItem>(slot, "item").refresh(cell);
        kx::get(slot, "glow").setVisible(state == Claim::Claimable);
        kx::get(slot, "taken").setVisible(state == Claim::Claimed);
    }

    void onTouch() {
        // Compares with the level held now, not the one last drawn. The request names only the
        // level, whichever of the two buttons was tapped.
        if (refuse(m_level > kOverlordHandler.info()->LevelInfo.Level, "请主公先提升您的霸业等级!")) return;
        send(GS_Overlord_LevelAward_Req{m_level});
    }

    Button &m_free = get<Button>("btnFree"), &m_king = get<Button>("btnKing");
    int m_level = 0;
};

// The list of levels, and beside it the next milestone level.
class kxOverlordWnd_Level : public LayoutPage {
public:
    explicit kxOverlordWnd_Level(Node& layer) : LayoutPage(layer, "layout/overlord/levels") {
        m_activate.onTap(showOverlordActiveWnd);
    }

    // Forgetting the shown level makes onData scroll to the player's level again, even if it has
    // not changed.
    void refresh() override {
        m_shownLevel = kNone;
        onData();
    }

    // Redraws everything on new data but scrolls only when the level differs from the one last
    // shown, so claiming an award leaves the list where the player put it.
    void onData() override {
        const OverlordInfo info = *kOverlordHandler.info();
        get<Label>("time").setText(
            str("活动时间：", serverDate(info.BaseInfo.StartTm), " - ", serverDate(info.BaseInfo.EndTm)));
        m_header.refresh();
        m_activate.setVisible(!kOverlordHandler.isOverlordActive());
        get("activated").setVisible(kOverlordHandler.isOverlordActive());
        // The callback keeps its own copy of the levels and so does not depend on the local data
        // of this call.
        m_items.fill(kxOverlordLevelAwardTable, [levels = info.LevelInfo](auto& column, const OverlordLevelAward& row) {
            column.refresh(row, levels);
        });

        // Clamping at 0 keeps a real level from ever equalling kNone.
        int level = std::max(info.LevelInfo.Level, 0);
        if (std::exchange(m_shownLevel, level) != level) scrollTo(level);
        // Needed even if the milestone is the same, because its button depends on whether the tier
        // is active.
        setCurIndex(milestone());
    }

    void onFrame(double) override {
        // Checked each frame to follow the scrolling, but the column is redrawn only when the
        // milestone changes.
        if (milestone() != m_tenIndex) setCurIndex(milestone());
    }

private:
    static constexpr int kNone = -1;

    // The level becomes the third column.
    void scrollTo(int level) {
        // With 100 rows the last start is 94: level 95 shows 94, level 50 shows 47, and level 2
        // shows 1.
        int lastFirst = kxOverlordLevelAwardTable.size() - kColumnsInSight;
        m_items.show(level >= lastFirst ? lastFirst : std::max(level - 3, 1));
    }

    // The first tenth level at or beyond the last column in sight.
    int milestone() const {
        constexpr int kStep = 10;
        // The offset turns negative as the list moves left. At -250 the division gives 2.27,
        // rounded up to 3, plus 6 is 9, and the milestone is 10. At -550 it is 5 plus 6, so 20.
        int lastInSight =
            static_cast<int>(std::ceil(std::max<double>(-m_list.offset().x, 0) / kColumnWidth)) + kColumnsInSight;
        return (lastInSight + kStep - 1) / kStep * kStep;
    }

    void setCurIndex(int level) {
        // Stored even if the table has no such level; otherwise onFrame would try again on every
        // frame. The column then keeps the former milestone.
        m_tenIndex = level;
        if (const OverlordLevelAward* row = kxOverlordLevelAwardTable.getRecord(level)) m_tenItem.refreshTenIndex(*row);
    }

    SeasonLevelHeader m_header{m_panel};
    Button& m_activate = get<Button>("btnActive");
    kxTableViewHelper& m_list = get<kxTableViewHelper>("items");
    // Has to be declared after m_list, which it is built from.
    Grid<kxOverlordWnd_LevelItem> m_items{m_list, {.scrollFrom = kColumnsInSight}};
    kxOverlordWnd_LevelItem& m_tenItem = get("tenItem").emplace<kxOverlordWnd_LevelItem>();
    // The first value of m_tenIndex is no multiple of ten, so it differs from whatever milestone()
    // returns.
    int m_tenIndex = 1, m_shownLevel = kNone;
};

}  // namespace

std::unique_ptr<TabPage> createOverlordLevel(Node& layer) { return std::make_unique<kxOverlordWnd_Level>(layer); }

}  // namespace kx
