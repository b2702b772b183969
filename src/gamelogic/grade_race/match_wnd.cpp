/*
 * Leads from the request for an opponent to the start of the battle through three views. Opening
 * the window enters Waiting and sends the first request; the answers arrive as events and switch
 * to Matched or Candidates. Once a second the frame update counts up while waiting and down when
 * matched. The found match stays in kGradeHandler.matchFightData, from which both the enemy's card
 * and the battle are taken.
 */
#include "gamebase/fill_text.h"
#include "gamecore/bubble.h"
#include "gamecore/combat/mode.h"
#include "gamecore/foreign_text.h"
#include "gamecore/game_state.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/grade_race/grade_parts.h"
#include "gamelogic/grade_race/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_grade_race.h"
#include "platform/sys/random.h"

namespace kx {
namespace {

// In seconds. The request is sent again twice, the first time at a random second, in case the connection has lost it.
constexpr int kFirstResendFrom = 3, kFirstResendTo = 5, kLastResend = 10, kLongestWait = 15, kCountdown = 4;

// A player's card: grade, head, server, name and fight value.
struct kxGradeMatchItem : Panel {
    kxGradeMatchItem() : Panel("layout/grade_race/tb_grade_match") {}

    void refresh(const GradeOpponent& player) {
        bindPlayer(*this, player.RoleBaseInfo);
        bindGrade(*this, player.AchieveInfo.GradeId);
    }
};

// Waits for the server to find an opponent and counts down to the battle, or lets the player choose one.
class kxGradeMatchWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/grade_race/grade_match", .kind = EWinType::Pop_OnlyDark, .name = "wndGradeMatch"};

    kxGradeMatchWnd() {
        get<Button>("btnCancel").onTap([this] { hide(); });
        // The cards are created once here, and showCandidates later finds them by the name
        // tb_grade_match. The kx:: prefix is needed because the window's own get hides the free
        // function.
        for (Node* place : getAll("candidate")) kx::get(*place, "card").emplace<kxGradeMatchItem>();
        registerEvent(*this, Event_CommFight_Ack, [this] { hide(); });
        registerEvent(*this, Event_RandomFightStart_Ack, [this] { showMatch(COMBAT_TYPE_GRADERACERANDOM); });
        registerEvent(*this, Event_UpgradeFightStart_Ack, [this] { showMatch(COMBAT_TYPE_GRADERACEUPGRADE); });
        registerEvent(*this, Event_SelectCombatList_Ack, [this] { showCandidates(); });
    }

    void refresh(EGradeFightType kind) {
        m_kind = kind;
        m_firstResend = static_cast<int>(randomBetween(kFirstResendFrom, kFirstResendTo));
        // Puts the view and the clock back to the start, so a window used again does not carry on
        // with an old count.
        enter(View::Waiting, 0);
    }

    // Sends what m_kind asks for, so refresh must have set it. The opener and both resends share
    // this method.
    void request() const {
        if (m_kind == EGradeFightType::Random) send(GS_GradeRace_RandomFightStart_Req{});
        else if (m_kind == EGradeFightType::Select) send(GS_GradeRace_SelectCombatList_Req{});
        else send(GS_GradeRace_UpgradeFightStart_Req{});
    }

    void onFrameUpdate(double) override {
        // Frames come far more often than seconds, and the counts below are in seconds.
        if (!g_GameStateMachine.isOneSecondPassed()) return;
        if (m_view == View::Waiting) {
            // With a first resend at 4, requests go out again at 4 and 10. Second 15 still waits,
            // and second 16 gives up.
            enter(m_view, m_seconds + 1);
            if (m_seconds == m_firstResend || m_seconds == kLastResend) request();
            if (m_seconds > kLongestWait) giveUp();
        } else if (m_view == View::Matched) {
            // The count runs 4, 3, 2, 1, 0, and the battle starts on the tick that reaches 0.
            enter(m_view, m_seconds - 1);
            if (m_seconds <= 0) startBattle();
        }
    }

private:
    enum class View { Waiting, Matched, Candidates };

    // Each change of view or second passes through here, so exactly one layer is visible and both
    // time labels follow m_seconds.
    void enter(View view, int seconds) {
        m_view = view;
        m_seconds = seconds;
        get("layerWait").setVisible(view == View::Waiting);
        get("layerMatched").setVisible(view == View::Matched);
        get("layerSelect").setVisible(view == View::Candidates);
        get<Label>("lbTime").setText(kxUtil::SprintfHHMMSS(seconds));
        get<Label>("lbCountdown").setText(str("倒计时", seconds, "秒开战..."));
    }

    void giveUp() {
        hide();
        g_Bubble.bubbleInfo("匹配失败");
    }

    void showMatch(int combatType) {
        // An answer may come after the player has cancelled or the wait has run out. It must not
        // start a countdown in a hidden window.
        if (!isShow()) return;
        m_combatType = combatType;
        enter(View::Matched, kCountdown);
        if (auto self = gameData<RoleBaseInfo>()) m_own.refresh({*self, *gameDataOrEmpty<GradeAchieveInfo>()});
        std::optional<GradeOpponent> enemy;
        readJson(kGradeHandler.matchFightData.root()["EnemyInfo"], enemy);
        // Hiding the card without enemy data keeps the opponent of an earlier match from showing.
        m_enemy.setVisible(enemy.has_value());
        if (enemy) m_enemy.refresh(*enemy);
    }

    void startBattle() {
        JsonView match = kGradeHandler.matchFightData.root();
        // Checked only at the end of the countdown: a match without battle data ends like a failed
        // search.
        if (match["BattleInfo"].isObject()) beginFight(match, m_combatType);
        else giveUp();
    }

    void showCandidates() {
        auto list = gameData<GradeCombatList>();
        if (!list) return;  // forgotten with a lost connection
        const std::vector<GradeOpponent>& candidates = *list;
        // The frame update ignores this view, so resending and the time limit stop while the
        // player chooses.
        enter(View::Candidates, 0);
        auto places = getAll("candidate");
        for (std::size_t i = 0; i < places.size(); ++i) {
            // Places without a candidate are hidden, and candidates beyond the last place are left
            // out.
            places[i]->setVisible(i < candidates.size());
            if (i >= candidates.size()) continue;
            kx::get<kxGradeMatchItem>(*places[i], "tb_grade_match").refresh(candidates[i]);
            // The player's data is copied into the handler, because the list can be replaced or
            // forgotten before the tap. The question then keeps only the id, which is all that the
            // request needs.
            kx::get<Button>(*places[i], "btnFight").onTap([this, player = candidates[i].RoleBaseInfo] {
                ask(*this, fillText("确定挑战 %s 玩家吗？", plainLine(player.RoleName)),
                    [id = player.RoleId] { send(GS_GradeRace_SelectFightStart_Req{id}); });
            });
        }
        // Comes last, when it is settled which places are visible.
        arrange(get("candidates"));
    }

    kxGradeMatchItem &m_own = get("ownCard").emplace<kxGradeMatchItem>(),
                     &m_enemy = get("enemyCard").emplace<kxGradeMatchItem>();
    EGradeFightType m_kind{};
    View m_view{};
    int m_seconds = 0;  // waited so far, or left until the battle
    int m_firstResend = 0, m_combatType = 0;
};

}  // namespace

// The request follows open because it depends on the kind that refresh has stored.
void showGradeMatchWnd(EGradeFightType kind) { open<kxGradeMatchWnd>(kind).request(); }

}  // namespace kx
