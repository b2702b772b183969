// The guild's answers, link keys and building tip.
#include "gamecore/bubble.h"
#include "gamecore/combat/mode.h"
#include "gamecore/constants.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/legion.h"
#include "gamecore/tables/legion.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/boss/boss_fight.h"
#include "gamelogic/boss/openers.h"
#include "gamelogic/city/building.h"
#include "gamelogic/city/main_scene.h"
#include "gamelogic/legion/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_legion.h"

namespace kx {
namespace {

// Stores a record with the texts of other players made safe. An absent one changes nothing.
template<class T> Step take(std::string field = std::string(recordName<T>())) {
    // Builds a step that reads one field of the answer. The field is named like the record unless
    // the caller gives another name, as for "ApplyList". The lambda owns the name, because the
    // step outlives this call.
    return [field = std::move(field)](const Answer& answer) {
        if (!answer[field].isListOrObject()) return;
        auto record = answer.get<T>(field);
        // Must happen before the record is stored, since it is const from then on and the windows
        // show its texts.
        makeSafe(record);
        setGameData(std::make_shared<const T>(std::move(record)));
    };
}

// The same for a part of the player's guild, if that is known.
template<class T> Step takePart(T LegionDetail::* part) {
    // Takes a pointer to the member to replace, so one template serves the base, set and boss
    // parts.
    return [part](const Answer& answer) {
        // A part alone cannot make up a LegionDetail, so without a stored one it is dropped.
        if (!gameData<LegionDetail>() || !answer[recordName<T>()].isObject()) return;
        auto changed = answer.get<T>(recordName<T>());
        makeSafe(changed);
        // Replaces the one part and leaves the other parts of the guild as they were.
        editGameData<LegionDetail>([&](LegionDetail& guild) { guild.*part = std::move(changed); });
    };
}

template<class List> void removePlayer(const Answer& answer) {
    // Drops a single entry instead of waiting for a new list. It serves applicants and members
    // alike, as both hold a RoleBaseInfo, and an id that is not in the list removes nothing.
    editGameData<List>([id = answer.get<std::int64_t>("PlayerId")](List& list) {
        std::erase_if(list, [=](const auto& entry) { return entry.RoleBaseInfo.RoleId == id; });
    });
}

const Step takeInfo = store<LegionInfo>;
const Step takeDetail = take<LegionDetail>();
const Step takeBaseInfo = takePart(&LegionDetail::LegionBaseInfo);
const Step takeSetInfo = takePart(&LegionDetail::LegionSetInfo);
const Step takeBossInfo = takePart(&LegionDetail::LegionBossInfo);
// Used for the plain list and for the answers to accepting or refusing everyone, which bring the
// list that remains.
const Step takeApplications = take<LegionApplicantList>("ApplyList");

// ---- Joining and leaving ----

// The building that a link leads to. It waits until the player is in a guild.
struct WantedBuilding {
    // Empty means that no link is pending. A plain function value could not say so, since 0 stands
    // for the hall.
    std::optional<ElegionFuncType> function;
};
Member<WantedBuilding> g_wanted;

void showHome(const Answer&) {
    // The answers that lead here may leave the player without a guild; then the wanted building is
    // kept for later.
    if (!kLegionHandler.isJoinedLegion()) return;
    // These two windows serve players without a guild, so they must go before the home window
    // opens. Either may never have been created, hence the test for null.
    for (std::string_view name : {"wndLegionCreate", "wndLegionNo"})
        if (kxBaseWnd* wnd = kxWndScene::current().found(name)) wnd->hide();
    // The exchange empties the wish as it is used, so a link opens its building once and not again
    // at the next visit.
    showLegionSceneWnd(std::exchange(g_wanted.function, {}));
}

// The server also triggers this answer when an application is accepted, an office changes, or the player is removed.
void takeData(const Answer& answer) {
    // Must be read before takeInfo, which stores the new membership. Afterwards a new member could
    // not be told from an old one.
    bool newcomer = !kLegionHandler.isJoinedLegion();
    takeInfo(answer);
    // A player without a guild has no detail to store, so the step ends here.
    if (!kLegionHandler.isJoinedLegion()) return kLegionHandler.wasRemoved();
    takeDetail(answer);
    kxBaseWnd* search = kxWndScene::current().found("wndLegionNo");
    // A player who is fighting, has another window open or is being guided must not be interrupted
    // by the home window.
    bool idle = g_MainScene && g_MainScene->isOnlyMainVisible() && !g_GuideWatch.isGuiding();
    // The home window opens if it was asked for, if the player is looking at the search window, or
    // if a new member is idle in the main scene. A newcomer elsewhere gets just the bubble, and
    // for an old member the data is updated silently.
    if (answer.wished() || (search && search->isShow()) || (newcomer && idle)) showHome(answer);
    else if (newcomer) g_Bubble.bubbleInfo(str("您已加入军团【", kLegionHandler.getLegionName(), "】"));
}

void takeQuickJoin(const Answer& answer) {
    takeInfo(answer);
    // A quick join has two good outcomes: membership at once, or an application that waits for
    // approval. Only the stored info tells which one it was.
    if (!kLegionHandler.isJoinedLegion()) return g_Bubble.bubbleInfo("申请已提交");
    takeDetail(answer);
    showHome(answer);
}

void takeSearch(const Answer& answer) {
    // Tested before storing, so a search without a match leaves the earlier results in place.
    if (answer["SearchList"].size() == 0) return g_Bubble.bubbleInfo("没有查询到此军团");
    take<LegionSearchList>("SearchList")(answer);
}

void takeApplication(const Answer& answer) {
    if (answer["Ret"].integer() != RET_OK) return;
    // The guild's id comes from the request that this answer belongs to. It is added only after
    // RET_OK, so a failed application is not marked as made.
    editGameData<LegionsApplied>(
        [&](LegionsApplied& ids) { ids.push_back(answer.asked<GS_Legion_Apply_Req>().LegionId); });
    g_Bubble.bubbleInfo("申请已提交");
}

// ---- The boss ----

void takeStage(const Answer& answer) {
    // Without a BossId in the answer the id becomes -1, so that the id of an earlier fight does
    // not remain.
    kLegionHandler.BossId = answer.get<int>("BossId", -1);
    kLegionHandler.PaidBuffs = answer.get<std::vector<int>>("PaidBuffs");
}

void showRanking(const Answer& answer) { showLegionBossRank(answer.get<std::vector<RankEntry>>("RankList")); }
void showRecords(const Answer& answer) { showBossRecordWnd(answer.get<std::vector<BossRecord>>("RecordList")); }

// The outcome is a function, not a value, because BossId is known only once an answer has passed
// through takeStage.
const BossFight kFight({
    .combatType = COMBAT_TYPE_LEGIONBOSS,
    .outcome = [] { return BossOutcome::withBoxes(kxLegionBossHurtAwardTable, kLegionHandler.BossId); },
    .reopen =
        [] {
            // The player may have lost the guild during the fight; in that case the boss window
            // stays closed.
            if (kLegionHandler.isJoinedLegion()) showLegionBossWnd();
        },
});

// ---- Link keys and the building tip ----

void openLegion() {
    // A building wanted by the link stays in g_wanted meanwhile, so it can still open after the
    // player has joined.
    if (!kLegionHandler.isJoinedLegion()) return showLegionNoWnd();
    // Nothing opens yet: the answer runs takeData, which stores fresh data, and the wish sent
    // along makes it go on to showHome.
    send(GS_Legion_Data_Req{}, Wish::Window);
}

template<ElegionFuncType building> void openLegionFunc() {
    // Set before the call, because showHome reads the wish once the answer is there.
    g_wanted.function = building;
    openLegion();
}

const Destination kHome({"legion"}, openLegion);
const Destination kDonation({"legion_donate"}, openLegionFunc<kLegionDonation>);
const Destination kTasks({"legion_task"}, openLegionFunc<ElegionFuncType::Task>);
const Destination kBanquet({"legion_dinner"}, openLegionFunc<ElegionFuncType::Dinner>);
const Destination kReels({"legion_rolling"}, openLegionFunc<ElegionFuncType::Rolling>);
const Destination kBoss({"legion_boss"}, openLegionFunc<ElegionFuncType::Boss>);

// Only one tip fits on the building, so the order is the priority: an open banquet hides a boss
// fight, and a donation shows only if nothing else is due. An empty text means no tip.
const BuildingTip kTip(EBuildingType::Legion, [] {
    if (kLegionHandler.hasOpenParty()) return "宴会";
    if (kLegionHandler.hasBossFight()) return "挑战";
    if (kLegionHandler.hasNotifyRolling()) return "夺宝";
    return kLegionHandler.hasRedPointDonate() ? "捐献" : "";
});

}  // namespace

// The steps after each answer are in the order they depend on. For GS_Legion_Create_Ack the info
// and detail must be stored before showHome, which returns at once for a player without a guild.
// Each post stands last, so that listeners read the updated records.
ANSWER(GS_Legion_Recommend_Ack, take<LegionRecommendList>("RecommendList"))
ANSWER(GS_Legion_Search_Ack, takeSearch)
ANSWER(GS_Legion_TipsInfo_Ack, take<LegionTipsInfo>())
ANSWER(GS_Legion_Create_Ack, applyDelta, takeInfo, takeDetail, showHome)
ANSWER(GS_Legion_Apply_Ack, takeApplication)
ANSWER(GS_Legion_JoinQuick_Ack, takeQuickJoin)
ANSWER(GS_Legion_ClearJoinCD_Ack, applyDelta, takeInfo)
ANSWER(GS_Legion_Quit_Ack, takeInfo, say("退出军团成功"), [](const Answer&) { kLegionHandler.leaveLegion(); })
ANSWER(GS_Legion_Data_Ack, takeData, applyDelta)

ANSWER(GS_Legion_Members_Ack, take<LegionMemberList>("MemberList"))
ANSWER(GS_Legion_ApplyList_Ack, takeApplications)
ANSWER(GS_Legion_ApplyPass_Ack, removePlayer<LegionApplicantList>)
ANSWER(GS_Legion_ApplyPassAll_Ack, takeApplications)
ANSWER(GS_Legion_ApplyRefuse_Ack, removePlayer<LegionApplicantList>)
ANSWER(GS_Legion_ApplyRefuseAll_Ack, takeApplications)
ANSWER(GS_Legion_Kick_Ack, removePlayer<LegionMemberList>, takeSetInfo)
ANSWER(GS_Legion_NameChange_Ack, takeBaseInfo, applyDelta)
ANSWER(GS_Legion_IconChange_Ack, takeBaseInfo, applyDelta)
ANSWER(GS_Legion_SignChange_Ack, takeSetInfo, say("修改成功"))
ANSWER(GS_Legion_JoinSet_Ack, say("修改成功"), takeBaseInfo, post(Event_LegionJoinSetAck))
ANSWER(GS_Legion_OfficialSet_Ack, takeSetInfo)

ANSWER(GS_LegionAux_LogList_Ack, take<LegionLogList>("LogList"))
ANSWER(GS_LegionAux_Donate_Ack, applyDelta, takeInfo, takeDetail)
ANSWER(GS_LegionAux_Dinner_Ack, applyDelta, takeInfo)
ANSWER(GS_LegionAux_Rolling_Ack, applyDelta, takeInfo, post(Event_LegionRollingOpenAck))
ANSWER(GS_LegionAux_RollingEnd_Ack, applyDelta, takeInfo, post(Event_LegionLuckCatEnd))
ANSWER(GS_LegionAux_Bless_Ack, applyDelta, takeInfo, post(Event_LegionBlessAck))

ANSWER(GS_LegionBoss_FightPreview_Ack, takeEnemies, takeStage, post(Event_GS_LegionBoss_FightPreview_Ack, "BossId"))
ANSWER(GS_LegionBoss_FightStart_Ack, applyDelta(quiet), startFight(COMBAT_TYPE_LEGIONBOSS))
ANSWER(GS_LegionBoss_FightResult_Ack, applyDelta, takeInfo, takeBossInfo, takeFightResult)
ANSWER(GS_LegionBoss_SaoDang_Ack, applyDelta, takeInfo, takeBossInfo, post(Event_LegionBossAck))
ANSWER(GS_LegionBoss_PassAward_Ack, applyDelta, takeInfo, post(Event_LegionBossAck))
ANSWER(GS_LegionBoss_BuyCombat_Ack, applyDelta, takeInfo, post(Event_LegionBossAck))
ANSWER(GS_LegionBoss_RankList_Ack, showRanking)
ANSWER(GS_LegionBoss_RecordList_Ack, showRecords)

}  // namespace kx
