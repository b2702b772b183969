/*
 * Shows players with their progress, either an idle level or a tower floor, told apart by the
 * level id alone. showIdleFriend() passes the list to the window, IdlePlayerList makes rows of it,
 * and the row writes the text.
 */
#include "gamelogic/idle/friend_wnd.h"

#include "gamecore/tables/force.h"
#include "gamelogic/idle/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/draw/label.h"

namespace kx {

static bool isFloor(int level) { return chapterOfLevel(level) == 0; }

void kxIdleFriendItem::refresh(const IdlePlayerEntry& entry) {
    setPlayer(entry.RoleBaseInfo);
    int level = entry.LevelId;
    // Number 5 of chapter 3 reads "3 - 5", and floor 42 reads "42关".
    get<Label>("lbNeedLevel")
        .setText(isFloor(level) ? str(level, "关") : str(chapterOfLevel(level), " - ", numberOfLevel(level)));
}

void IdlePlayerList::fill(const std::vector<IdlePlayerEntry>& players) {
    m_rows.fill(players, [](kxIdleFriendItem& row, const IdlePlayerEntry& player) { row.refresh(player); });
}

// The players who stand at an idle level or on a floor of the tower.
class kxIdleFriendWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/idle/idle_friend",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndIdleFriend"};
    void refresh(const std::vector<IdlePlayerEntry>& players) {
        m_players.fill(players);
        // The last entry decides the caption for the whole list, so a list should hold one kind
        // only. An empty list leaves the caption as it was.
        if (!players.empty())
            get<Label>("lbProcess").setText(isFloor(players.back().LevelId) ? "关卡进度" : "推图进度");
    }

private:
    IdlePlayerList m_players{*this};
};

void showIdleFriend(const std::vector<IdlePlayerEntry>& players) { open<kxIdleFriendWnd>(players); }

}  // namespace kx
