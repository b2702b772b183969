/*
 * Fills the arena's home window from stored game data and sends the player's requests to the
 * server. Showing the window asks for the opponent list, and the arena events then redraw only the
 * part they concern, while a tick each second keeps the countdown running. The podiums take their
 * opponents from that list by position. After a won arena fight the window picks which of two
 * celebrations opens. canChanllenge finds this window and borrows its reset dialog, so it returns
 * false unless the window can be found.
 */
#include "gamebase/fill_text.h"
#include "gamecore/audio.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/constants.h"
#include "gamecore/player/arena.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/arena.h"
#include "gamelogic/arena/openers.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/rank/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/person_row.h"
#include "gamelogic/shared/text_color.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_arena.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// A podium with an opponent's figure or the player's own.
class kxArenaItem : public PersonRow {
public:
    kxArenaItem() : PersonRow("layout/arena/tb_arena") {
        onTap([this] { onFight(); });
    }

    void refresh(const ArenaPlayer& entry) {
        // The rank is kept because a later tap hands it to the opponent's tip.
        m_rank = entry.Rank;
        setPlayer(entry.RoleBaseInfo);
        auto& rank = get<Label>("lbRank");
        setTextColor(rank, isOwn() ? "number" : "body");
        rank.setText(fillText("第%d名", m_rank));

        auto& figure = get<kxHeroAvatar>("figure");
        figure.setMirrored(m_rank == 1);  // the leader faces the other podiums
        // The random start time keeps figures that share an animation from moving in step.
        if (figure.refresh(player().AvatarId)) figure.anim.setRandomStartTime();
    }

private:
    bool isOwn() const { return player().RoleId == g_Self.getPlayerId(); }

    // A tap starts no fight by itself: it asks for the opponent's tip and passes the arena purpose
    // and the rank along. The player's own podium gives only a notice, and a podium whose RoleId
    // is 0 ignores the tap.
    void onFight() {
        if (isOwn()) g_Self.tipTouchSelf();
        else if (player().RoleId) askTipPlayer(player().RoleId, player().ServerId, EFormationTip::Arena, m_rank);
    }

    int m_rank = 0;
};

// The arena's home: the podiums, today's attempts and the daily award.
class kxArenaWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/arena/arena",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .fillFirst = true,
                                  .name = "wndArena"};

    kxArenaWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Arena});
        // The layout decides how many podiums there are, and their order here decides which entry
        // of the opponent list each one shows.
        for (Node* place : getAll("podium")) m_playerItems.push_back(&place->emplace<kxArenaItem>());
        get<Button>("btnChange").onTap([] { send(GS_Arena_CombatList_Req{}); });
        get<Button>("btnReset").onTap([this] { onCountReset(); });
        get<Button>("btnFormation").onTap([] { kxLinkHelper::execLink("formation"); });
        get<Button>("btnRule").onTap([] { showRuleWnd(RuleType_Arena); });
        get<Button>("btnRankAward").onTap(showArenaRankAwardWnd);
        get<Button>("btnRecord").onTap(showArenaRecordWnd);
        get<Button>("btnRank").onTap([this] { showRankListWnd(ERankType::Arena).setPrevWnd(this); });
        get<Button>("btnShop").onTap([] { kxLinkHelper::execLink("shop_3"); });

        registerEvent(*this, Event_Update_BaseInfo, [this] { refreshRoleInfo(); });
        registerEvent(*this, Event_Update_ArenaInfo, [this] { refresh(); });
        registerEvent(*this, Event_Update_ArenaCombatList, [this] { refreshPlayList(); });
        registerEvent(*this, Event_BalanceOver_Win, onBalanceOverWin);
        // The award line contains a countdown, so it must be rebuilt each second even when no data
        // changes.
        eachSecond(*this, [this] { refreshRoleInfo(); });
    }

    void refresh() {
        refreshCombatInfo();
        refreshPlayList();
        refreshRoleInfo();
    }

    // The flag is polled each frame, so the dot disappears as soon as the record window clears it,
    // without an event of its own.
    void onFrameUpdate(double) override { setDot(m_records, kArenaHandler.recordNotify); }

    // Public because canChanllenge offers the same reset when no attempt is left. A reset is
    // refused while attempts remain, and its price depends on how many resets were already made.
    void onCountReset() {
        if (refuse(kArenaHandler.hasArenaCanFight(), "请主公先把剩余挑战次数使用完,再来补满次数吧!")) return;
        auto arena = gameData<ArenaInfo>();
        int resets = arena ? arena->ResetCount : 0;
        // Without arena data the price comes from a default ArenaBase and a reset count of 0.
        int price = (arena ? *kArenaBaseTable : ArenaBase()).resetPrice(resets);
        // The price is captured by value, so the sum checked on confirmation is the one the player
        // was shown, even if the arena data changes while the question is open.
        ask(*this, fillText("今日已重置%d次,本次重置需要%d钻石", resets, price), [price] {
            if (!shortOfDiamonds(price, Shortage::Go)) send(GS_Arena_Reset_Req{});
        });
    }

private:
    void onShow() override { g_Audio.playSound("audio/sound/pvp_show.mp3"); }
    void fetch() override { send(GS_Arena_CombatList_Req{}); }

    void refreshCombatInfo() {
        auto arena = gameData<ArenaInfo>();
        if (!arena) return;
        get<Label>("lbCount").setText(str(attemptsLeft(*arena), '/', arena->DailyCount));
        get("btnReset").setGrey(kArenaHandler.hasArenaCanFight());
    }

    void refreshPlayList() {
        const ArenaPlayerList entries = *gameDataOrEmpty<ArenaPlayerList>();
        for (std::size_t i = 0; i < m_playerItems.size(); ++i) {
            // Podiums beyond the end of the list are hidden and keep their old content. With three
            // entries and four podiums, the podium at index 3 is hidden; with no stored list, none
            // is shown.
            m_playerItems[i]->setVisible(i < entries.size());
            if (i < entries.size()) m_playerItems[i]->refresh(entries[i]);
        }
    }

    void refreshRoleInfo() {
        auto arena = gameData<ArenaInfo>();
        int honour = arena ? arenaDailyHonour(arena->Rank) : 0;
        // An honour of 0 drops the award text, but the countdown is still shown.
        std::string award = honour ? fillText("当前每日排名奖励：荣誉x%d", honour) : "";
        get<Label>("lbAward").setText(award +
                                      fillText(" (邮件结算倒计时：%s)", kTimeHandler.getArenaRefreshLeftTime()));
    }

    // Other kinds of combat raise the same event, hence the check of the combat type. A smaller
    // number is a better rank: an old best of 50 against a best of 42 opens the record
    // celebration, while an unchanged best opens the rank-up panel. Both the outcome and the arena
    // data must be stored before the event comes.
    static void onBalanceOverWin() {
        auto arena = gameData<ArenaInfo>();
        if (!arena || g_CombatSystem->combatType != COMBAT_TYPE_ARENA) return;
        if (gameDataOrEmpty<ArenaOutcome>()->oldBestRank > arena->BestRank) showArenaHistoryBestWnd();
        else showArenaRankUp();
    }

    std::vector<kxArenaItem*> m_playerItems;
    Node& m_records = get("btnRecord");
};

}  // namespace

void showArenaWnd() { open<kxArenaWnd>(); }

bool canChanllenge() {
    auto* wnd = found<kxArenaWnd>();
    // The conditions stop at the first failure, so the player sees at most one refusal: the
    // missing formation comes before the used-up attempts. The second refusal opens the reset
    // dialog instead of showing a text.
    return wnd && !refuse(kFormation.isEmpty(), "请先设置阵容") &&
           !refuse(!kArenaHandler.hasArenaCanFight(), [wnd] { wnd->onCountReset(); });
}

}  // namespace kx
