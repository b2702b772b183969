/*
 * Asks the server about another player and shows the answer as a card with actions. The request
 * function notes the variant and rank in g_card before it sends, and the answer's handler combines
 * them with the received TipsInfo. For the Legion variant the heroes go into the game data and no
 * card opens. The card keeps the player and rank, because its buttons and the arena events need
 * them after refresh is done.
 */
#include "gamebase/fill_text.h"
#include "gamecore/bubble.h"
#include "gamecore/foreign_text.h"
#include "gamecore/player/arena.h"
#include "gamecore/player/chat.h"
#include "gamecore/player/friends.h"
#include "gamecore/player/legion.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/friends.h"
#include "gamecore/tables/peerage.h"
#include "gamelogic/arena/openers.h"
#include "gamelogic/battle/fight_routing.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/chat/openers.h"
#include "gamelogic/friends/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/person_row.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/answer.h"
#include "network/msg_arena.h"
#include "network/msg_friends.h"
#include "network/msg_shared.h"

namespace kx {
namespace {

// The members carry the names of their types, so the types must be written with kx:: in front. The
// optional parts may be absent from an answer, and refresh then shows a substitute.
struct TipsInfo {
    kx::RoleBaseInfo RoleBaseInfo;
    std::optional<kx::RoleStateInfo> RoleStateInfo;
    std::optional<kx::RoleAuxInfo> RoleAuxInfo;
    std::vector<HeroBaseInfo> HeroList;
};
RECORD(TipsInfo, RoleBaseInfo, RoleStateInfo, RoleAuxInfo, HeroList)

// The answer does not repeat these values of the last request.
struct CardRequest {
    EFormationTip variant = EFormationTip::Stranger;
    int rank = 0;
};
Member<CardRequest> g_card;

// Another player's card, with the actions that fit an arena opponent, a friend or a stranger.
class kxTipPlayerWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shared/tip_player",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close};

    kxTipPlayerWnd() {
        // Hands the window to each action as an argument, so the actions below need no captures.
        auto on = [this](std::string_view button, auto act) { get<Button>(button).onTap([this, act] { act(*this); }); };
        on("arenaFight", [](kxTipPlayerWnd& wnd) {
            // The card stays open after this request; the handler of the preview's answer below
            // hides it and opens the line-up.
            if (canChanllenge()) send(GS_Arena_FightPreview_Req{.PlayerId = wnd.id(), .Rank = wnd.m_rank});
        });
        on("arenaSweep", [](kxTipPlayerWnd& wnd) {
            if (!canChanllenge()) return;
            wnd.hide();
            send(GS_Arena_SaoDang_Req());
        });
        // The friend and stranger groups have their own buttons for the same action.
        for (std::string_view button : {"friendChat", "strangerChat"})
            on(button, [](kxTipPlayerWnd& wnd) {
                wnd.hide();
                // The friends window is hidden along with the card before the private chat opens.
                hideWnd("wndFriend");
                showChatPrivate(wnd.m_player.RoleBaseInfo);
            });
        for (std::string_view button : {"friendFight", "strangerFight"})
            on(button, [](kxTipPlayerWnd& wnd) { send(GS_Friends_FightPreview_Req{.PlayerId = wnd.id()}); });
        on("friendDelete", [](kxTipPlayerWnd& wnd) { wnd.onDelete(); });
        on("addFriend", [](kxTipPlayerWnd& wnd) { applyAsFriend(wnd.get<Button>("addFriend"), wnd.id()); });
        on("shield", [](kxTipPlayerWnd& wnd) {
            kChatHandler.block(wnd.m_player.RoleBaseInfo);
            g_Bubble.bubbleInfo("屏蔽成功");
        });
        registerEvent(*this, Event_Update_ArenaInfo, [this] { refreshArena(); });
        // The line-up takes its two values from the event's parameters, with 0 where one is
        // absent.
        registerEvent(*this, Event_GS_Arena_FightPreview_Ack, [this] {
            hide();
            showEmbattleNormal(EMBATTLE_TYPE_ARENA, g_LastEventParam1.value_or(0),
                               static_cast<int>(g_LastEventParam2.value_or(0)));
        });
    }

    void refresh(const TipsInfo& player, EFormationTip variant, int rank) {
        // The player's own card is never filled: it hides, and g_Self answers the touch instead.
        // This comes before the members change.
        if (player.RoleBaseInfo.RoleId == g_Self.getPlayerId()) {
            hide();
            return g_Self.tipTouchSelf();
        }
        // Both members must be set before refreshArena, which compares the rank, and before id(),
        // which reads the player.
        m_player = player;
        m_rank = rank;
        get("arena").setVisible(variant == EFormationTip::Arena);
        get("friend").setVisible(variant == EFormationTip::Friend);
        get("stranger").setVisible(variant == EFormationTip::Stranger);
        refreshArena();
        // Applying is blocked for a player who is already in the list of the friend handler.
        get<Button>("addFriend").setEnabled(!kFriendHandler.bInAddFriendsList(id()));

        const auto& info = player.RoleBaseInfo;
        bindPlayer(*this, info);
        // An unknown peerage leaves just the caption.
        const Peerage* peerage = kxPeerageTable.getRecord(info.PeerageId);
        get<Label>("peerage").setText(str("爵位：", peerage ? peerage->name : ""));
        auto& login = get<Label>("login");
        // Without a state the text is emptied, or the login time of the player shown before would
        // remain.
        if (player.RoleStateInfo) showLastLogin(login, *player.RoleStateInfo);
        else login.setText("");
        // A missing part is read as a default one, so an absent legion name and an empty one both
        // show "无".
        const auto aux = player.RoleAuxInfo.value_or(RoleAuxInfo());
        get<Label>("legion").setText(str("军团：", aux.LegionName.empty() ? "无" : plainLine(aux.LegionName)));
        get<Label>("force").setText(
            str("关卡进度：", chapterOfLevel(aux.ForceLevel), "-", numberOfLevel(aux.ForceLevel)));
        auto heroes = getAll<kxItem>("hero");
        // Hero slots without a hero are hidden before the row is arranged.
        for (std::size_t i = 0; i < heroes.size(); ++i) {
            if (i < player.HeroList.size()) heroes[i]->refresh(view(player.HeroList[i]));
            heroes[i]->setVisible(i < player.HeroList.size());
        }
        arrange(get("heroes"));
    }

private:
    std::int64_t id() const { return m_player.RoleBaseInfo.RoleId; }

    // Only an opponent ranked below the player can be swept.
    void refreshArena() {
        // Larger numbers are lower ranks: a player at 10 can sweep an opponent at 15 but not one
        // at 8. While the arena data has not arrived the button stays hidden.
        auto arena = gameData<ArenaInfo>();
        get("arenaSweep").setVisible(arena && m_rank > arena->Rank);
        arrange(get("arena"));
        // Grey is only the look here; the tap handlers test canChanllenge themselves.
        for (std::string_view button : {"arenaFight", "arenaSweep"})
            get(button).setGrey(!kArenaHandler.hasArenaCanFight());
    }

    void onDelete() {
        hide();
        auto friends = gameData<FriendsInfo>();
        // With 5 deletions a day and 3 used, 2 are left. The result does not fall below 0, and it
        // is 0 while the friends data is missing.
        int left = friends ? std::max(0, kFriendsBaseTable->delDaily - friends->DelCount) : 0;
        // The id is captured by value, so the confirmation deletes the player named in the
        // question even if the card has since been given another one.
        ask(*this, fillText("确定删除好友%s吗？今日还可删除%d名好友", plainLine(m_player.RoleBaseInfo.RoleName), left),
            [id = id()] { send(GS_Friends_Delete_Req{.PlayerId = id}); });
    }

    TipsInfo m_player;
    int m_rank = 1;
};

}  // namespace

ANSWER(GS_Formation_TipsInfo_Ack, [](const Answer& answer) {
    // An answer without the object opens nothing.
    if (!answer["TipsInfo"].isObject()) return;
    if (g_card.variant == EFormationTip::Legion)
        return readGameData<LegionMemberHeroes>(answer["TipsInfo"]["HeroList"]);
    open<kxTipPlayerWnd>(answer.get<TipsInfo>("TipsInfo"), g_card.variant, g_card.rank);
})

void askTipPlayer(std::int64_t playerId, int serverId, EFormationTip variant, int rank) {
    // The handler reads these when the answer comes, so they are set before the request goes out.
    g_card.variant = variant;
    g_card.rank = rank;
    send(GS_Formation_TipsInfo_Req{.PlayerId = playerId, .ServerId = serverId});
}

}  // namespace kx
