/*
 * Lists the friend bosses from the stored FriendBossList and opens the window of the one tapped.
 * The list window fills its grid on refresh and again at each Event_Update_FriendBoss, and each
 * row keeps a copy of its boss for the tap. Refreshing while the window is shown also clears the
 * flag behind the red dot of the city entry.
 */
#include "gamecore/event.h"
#include "gamecore/player/icons.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/friends/openers.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/person_row.h"
#include "gamelogic/shared/time_label.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// One friend boss, with its finder, its remaining time and the player's attacks left.
class kxFriendBossItem : public PersonRow {
public:
    kxFriendBossItem() : PersonRow("layout/friends/tb_friendboss") {
        // Reads m_boss at the moment of the tap, so a row that was refilled opens the boss it
        // shows now.
        onTap([this] { showFriendBossWnd(m_boss); });
    }

    void refresh(const FriendBossEntry& entry) {
        m_boss = entry.BossInfo;
        setPlayer(entry.RoleBaseInfo);
        // A boss without a hero record still gets a row, with an empty name and an empty picture
        // path.
        const Hero* hero = kxHeroTable.getRecord(m_boss.BossId);
        get<Label>("lbBossName").setText(hero ? hero->name : "");
        setPicture(get<Sprite>("bossHead"), hero ? kxIconHelper::getHeroIconPath(hero->avatarId) : "");
        setPicture(get<Sprite>("bossFrame"), m_boss.isElite() ? "frames/rim_orange" : "frames/rim_purple");
        get<Label>("lbBossLevel").setText(str("Lv.", m_boss.BossLevel));
        get("beaten").setVisible(m_boss.PassState == ECommonState::YES);
        // The label is started with the time left, not with the end time: an EndTm of 1000 at
        // server time 940 gives 60. Server time is used so that the device's clock does not
        // matter.
        m_time.start(m_boss.EndTm - kTimeHandler.getServerTime());
        FriendBossCombat today = kFriendHandler.getFriendBossCombatDetailByID(m_boss.Bid);
        setValue(str(attemptsLeft(today), '/', today.DailyCount));
    }

private:
    FriendBossInfo m_boss;
    kxTimeLabel m_time{get<Label>("lbTime"), {}};
};

// Lists the bosses that the player and the player's friends have found.
class kxFriendBossListWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/friends/friendbosslist",
                                  .kind = EWinType::Pop_HideAll,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndFriendBossList"};
    kxFriendBossListWnd() {
        registerEvent(*this, Event_Update_FriendBoss, [this] { refresh(); });
    }

    void refresh() {
        // An event can refresh the window while it is not shown. The flag must survive that, or
        // the dot would vanish before the player has seen the boss.
        if (isShow()) kFriendHandler.haveNewFriendBoss = false;
        m_rows.fill(*gameDataOrEmpty<FriendBossList>(), std::mem_fn(&kxFriendBossItem::refresh));
        // Until the player's own counts are stored, the label keeps the text it has.
        if (auto today = gameData<FriendBossSelfInfo>())
            get<Label>("lbTotal").setText(str("今日总挑战次数：", today->CombatCount, '/', today->DailyCount));
    }

private:
    Grid<kxFriendBossItem> m_rows{get("list"), {.empty = &get("empty")}};
};

}  // namespace

void showFriendBossListWnd() { open<kxFriendBossListWnd>(); }

}  // namespace kx
