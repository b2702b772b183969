#pragma once
#include "gamebase/text_util.h"
#include "gamecore/award.h"
#include "gamecore/event.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/member.h"
#include "gamecore/player/role_info.h"

// The ranked race across servers: seasons in which players climb grades by points.
namespace kx {

// A series is over, or the points have fallen below the grade; the client has yet to confirm it.
inline constexpr EGradeRaceState kGradeRaceDecided{3};
inline constexpr int kGradeSeriesWins = 3;  // wins that promote; as many defeats end the series
inline constexpr int kGradeStreakWins = 3;  // wins in a row that earn a bonus

struct GradeOpenInfo {
    int Season = 0;
    double StartTm = 0, EndTm = 0;

    bool isOpen(double now) const { return StartTm <= now && now <= EndTm; }
};
RECORD(GradeOpenInfo, Season, StartTm, EndTm)

struct GradeAward {
    int GradeId = 0, FightCount = 0;  // the conditions
    ECommonState State = ECommonState::NO;
    std::vector<Award> AwardList;
};
RECORD(GradeAward, GradeId, FightCount, State, AwardList)

struct GradeSelfInfo {
    int RandomLeft = 0, RandomMax = 0;
    double RandomRecover = 0;           // server time at which the next random fight comes back
    int SelectNum = 0, SelectMax = 0;   // fights against a chosen opponent: used today, allowed
    int SelectBuy = 0, SelectCost = 0;  // bought today; diamonds for the next one
    GradeAward HistoryAward, TargetAward;

    AttemptOffer more(int vip) const;  // against a chosen opponent
};
RECORD(GradeSelfInfo, RandomLeft, RandomMax, RandomRecover, SelectNum, SelectMax, SelectBuy, SelectCost, HistoryAward,
       TargetAward)

// The snapshot does not hold the two parts that follow. They last until the race's window has asked for new ones.
struct GradeAchieveInfo {
    static constexpr GameEvent event = Event_Update_GradeRaceInfo;
    static constexpr bool kLasts = true;
    int GradeId = 0, Score = 0;
    int BestGrade = 0, HistoryBest = 0;  // best of this season; best ever
    int FightCount = 0, WinCount = 0;
};
RECORD(GradeAchieveInfo, GradeId, Score, BestGrade, HistoryBest, FightCount, WinCount)

struct GradeFightInfo {
    static constexpr GameEvent event = Event_Update_GradeRaceInfo;
    static constexpr bool kLasts = true;
    EGradeRaceState RaceState = EGradeRaceState::Grade;
    int VictoryCount = 0;  // won in a row
    std::vector<EUpgradeRaceState> UpgradeRecord;
    int UpgradeBuffId = 0;

    bool isDecided() const { return RaceState != EGradeRaceState::Grade && RaceState != EGradeRaceState::Upgrading; }
    int fought(EUpgradeRaceState outcome) const;  // in the promotion series
};
RECORD(GradeFightInfo, RaceState, VictoryCount, UpgradeRecord, UpgradeBuffId)

struct GradeRaceBaseInfo {  // the part that comes with the snapshot
    static constexpr GameEvent event = Event_Update_GradeRaceInfo;
    std::optional<GradeOpenInfo> OpenInfo;
    std::optional<GradeSelfInfo> SelfInfo;
};
RECORD(GradeRaceBaseInfo, OpenInfo, SelfInfo)

struct GradeRaceInfo : GradeRaceBaseInfo {
    std::optional<GradeAchieveInfo> AchieveInfo;
    std::optional<GradeFightInfo> FightInfo;
};
RECORD(GradeRaceInfo, OpenInfo, SelfInfo, AchieveInfo, FightInfo)

using BeforeAfter = std::array<int, 2>;
struct GradeFightOutcome {  // of the last fight for points
    static constexpr bool kLasts = true;
    BeforeAfter ScoreChange{}, VictoryChange{};
    int ScoreProtect = 0;  // 1: a card has covered the defeat
};
RECORD(GradeFightOutcome, ScoreChange, VictoryChange, ScoreProtect)

struct GradeUpgradeInfo {
    BeforeAfter GradeChange{}, ScoreChange{};
};
RECORD(GradeUpgradeInfo, GradeChange, ScoreChange)

struct GradeOpponent {
    kx::RoleBaseInfo RoleBaseInfo;
    GradeAchieveInfo AchieveInfo;
};
RECORD(GradeOpponent, RoleBaseInfo, AchieveInfo)
struct GradeCombatList : std::vector<GradeOpponent> {  // the opponents to choose from
    static constexpr GameEvent event = Event_SelectCombatList_Ack;
};

struct GradeLog {
    double LogTm = 0;
    kxUtil::ServerText Content;  // its label is the id of a log template
};
RECORD(GradeLog, LogTm, Content)

// The player's state in the ranked race.
class kxGradeHandler {
public:
    // What was held back is older than the player's new data.
    void playerKnown() {
        conGradeRaceData.reset();
        buffData.reset();
    }
    void updateGradeRaceInfo(const std::optional<GradeRaceInfo>&);  // stores its parts; ignores an absent record
    std::optional<GradeOpenInfo> openInfo() const;
    std::optional<GradeSelfInfo> selfInfo() const;

    bool isGradeRaceOpen() const;
    std::string getGradeRaceTimeDesc() const;
    bool hasGradeHistoryNotify() const { return isClaimable(&GradeSelfInfo::HistoryAward); }
    bool hasGradeAwardNotify() const { return isClaimable(&GradeSelfInfo::TargetAward); }
    bool hasGradeNotify() const;

    JsonDoc matchFightData;  // the start answer that waits for its countdown

    // Records that are held back while a window announces what they change.
    std::optional<GradeRaceInfo> conGradeRaceData, buffData;
    int buffId = 0;  // the last one drawn
    void applyConfirmed() { updateGradeRaceInfo(std::exchange(conGradeRaceData, {})); }
    void applyBuff() { updateGradeRaceInfo(std::exchange(buffData, {})); }

private:
    bool isClaimable(GradeAward GradeSelfInfo::*) const;
};
inline Member<kxGradeHandler> kGradeHandler;

}  // namespace kx
