/*
 * Lists past arena fights and lets the player ask for the result of each. Showing the window
 * requests the records, and the update event then fills the grid from the arena handler. Filling
 * it while the window is shown also clears the flag behind the dot on the arena's record button.
 */
#include "gamebase/text_util.h"
#include "gamecore/event.h"
#include "gamecore/player/arena.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/arena/openers.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/person_row.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_arena.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// A past fight: the opponent, the result and the change of the player's rank.
struct kxArenaRecordItem : PersonRow {
    kxArenaRecordItem() : PersonRow("layout/arena/tb_arena_record") {}

    void refresh(const ArenaRecord& record) {
        // A result other than 0 or 1 counts as neither won nor lost, so no result mark and no
        // arrow is shown.
        bool won = record.Result == 1, lost = record.Result == 0, moved = record.ChangeRank != 0;
        setPlayer(record.RoleBaseInfo);
        get("won").setVisible(won);
        get("lost").setVisible(lost);
        get("up").setVisible(won && moved);
        get("down").setVisible(lost && moved);
        // The change is widened to 64 bits before abs, since the lowest 32-bit value has no
        // positive counterpart in 32 bits. The sign is dropped because the arrows show the
        // direction.
        setValue(moved ? str(std::abs(std::int64_t(record.ChangeRank))) : "无变化");
        // A record time slightly ahead of the server clock would give a negative age, so it is
        // raised to 0.
        get<Label>("time").setText(kxUtil::getPassTime(std::max(0.0, kTimeHandler.getServerTime() - record.RecordTm)));
        // The id is copied into the tap, which may come long after the reference to the record has
        // ended.
        get<Button>("btnRecord").onTap([uuid = record.UUID] { send(GS_Arena_BattleResult_Req{uuid}); });
    }
};

// Lists the player's last arena fights, as challenger and as defender.
class kxArenaRecordWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/arena/arena_record",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndArenaRecord"};

    kxArenaRecordWnd() {
        registerEvent(*this, Event_Update_ArenaRecords, [this] { refresh(); });
    }

    void refresh() {
        // Records that arrive while the window is hidden leave the flag set, so the player still
        // gets the dot for them.
        if (isShow()) kArenaHandler.recordNotify = false;
        m_list.fill(kArenaHandler.lastFights(), std::mem_fn(&kxArenaRecordItem::refresh));
    }

private:
    void fetch() override { send(GS_Arena_RecordList_Req{}); }

    Grid<kxArenaRecordItem> m_list{get("list"), {.empty = &get("empty")}};
};

}  // namespace

void showArenaRecordWnd() { open<kxArenaRecordWnd>(); }

}  // namespace kx
