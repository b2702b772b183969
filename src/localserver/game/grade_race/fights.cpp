// The three kinds of fight of the ranked race: against a random opponent, a chosen one, and those of a promotion
// series.
#include "localserver/game/fights.h"

#include "gamebase/text_util.h"
#include "gamecore/tables/grade_race.h"
#include "localserver/game/formation.h"
#include "localserver/game/grade_race/career.h"
#include "localserver/world/holdings.h"
#include "network/msg_grade_race.h"

namespace kx {
namespace {

// Opponents come from the eight roles nearest in points, and a candidate list offers up to four of
// them.
constexpr std::size_t kNearest = 8, kCandidates = 4;
constexpr double kMatchLasts = 20;  // seconds in which a request that is sent again gets the same fight
constexpr double kBuffFactor = 1.1;

// HP is named twice for 7003 just to fill both places. applyBuff asks whether a type occurs at
// all, so HP is still raised once.
struct SeriesBuff {
    int id;
    std::array<EAttrType, 2> raises;
};
constexpr SeriesBuff kSeriesBuffs[] = {
    {7001, {EAttrType::PhysicAttack, EAttrType::MagicAttack}},
    {7002, {EAttrType::PhysicDefend, EAttrType::MagicDefend}},
    {7003, {EAttrType::HP, EAttrType::HP}},
    {7004, {EAttrType::Violent, EAttrType::Hit}},
    {7005, {EAttrType::Dodge, EAttrType::Speed}},
};

// begin fills this record and finish clears it, so it ties a reported result to the kind of fight
// that was started.
struct GradeMatch {
    static constexpr bool kServerOnly = true;
    std::vector<std::int64_t> Candidates;  // role ids of the last candidate list
    EGradeFightType Kind{};                // of the running fight
    double StartTm = 0;
    std::int64_t Opponent = 0;
    BattleInfo Battle;  // without the buff of the series
};
RECORD(GradeMatch, Candidates, Kind, StartTm, Opponent, Battle)

GradeOpponent opponentInfo(const Role& role) { return {role.info(), role.read<GradeCareer>().Achieve}; }

// Draws opponents at random from the roles whose points are nearest to this role's.
std::vector<Role*> drawOpponents(const Role& role, std::size_t count) {
    // The role itself is taken out as well as those outside this season, so nobody can draw
    // himself.
    std::vector<Role*> near = world().roles(), drawn;
    std::erase_if(near, [&](const Role* other) { return other == &role || !takesPartInGradeRace(*other); });
    // With nobody left the request is refused. Callers may therefore use the first drawn opponent
    // without a check.
    require(!near.empty());
    int own = role.read<GradeCareer>().Achieve.Score;
    // Distance counts in both directions: with 100 own points, 90 and 110 are equally near. Such
    // ties keep the order of the world's roles, which matters where the list is cut to kNearest.
    std::ranges::stable_sort(
        near, {}, [&](const Role* other) { return std::abs(other->read<GradeCareer>().Achieve.Score - own); });
    near.resize(std::min(near.size(), kNearest));
    // Each drawn role leaves the pool, so nobody is drawn twice. If the pool runs out first, fewer
    // than `count` are returned.
    while (drawn.size() < count && !near.empty()) {
        drawn.push_back(world().pick(near));
        std::erase(near, drawn.back());
    }
    return drawn;
}

// Both begin and finish pass through this check. A series fight needs the Upgrading state, the
// other kinds need Grade, and those two must also have an attempt left.
GradeCareer& careerFor(Role& role, EGradeFightType kind) {
    GradeCareer& career = gradeCareer(role);
    bool series = kind == EGradeFightType::Upgrade;
    require(career.Fight.RaceState == (series ? EGradeRaceState::Upgrading : EGradeRaceState::Grade));
    if (kind == EGradeFightType::Random) require(career.Self.RandomLeft > 0, EErrorCode::CombatNumLimit);
    if (kind == EGradeFightType::Select)
        require(career.Self.SelectNum < career.Self.SelectMax, EErrorCode::CombatNumLimit);
    return career;
}

// Changes the team in place. An id that is not in the table, such as that of a role without a
// buff, leaves it as it was.
void applyBuff(BattleTeam& team, int buffId) {
    auto buff = std::ranges::find(kSeriesBuffs, buffId, &SeriesBuff::id);
    if (buff == std::end(kSeriesBuffs)) return;
    for (BattleHero& hero : team.HeroList)
        for (AttrBonus& attribute : hero.AttrList)
            if (std::ranges::count(buff->raises, attribute.type)) attribute.value *= kBuffFactor;
}

// The season and the attempts are checked before beginFight, so a refused request starts no fight
// and keeps the previous match.
const BattleInfo& begin(Role& role, EGradeFightType kind, const Role& opponent) {
    require(gradeSeason().isOpen(world().now()), kNoSeasonNow);
    careerFor(role, kind);
    auto& match = role.record<GradeMatch>();
    // The candidates are carried over because the whole record is replaced; otherwise starting a
    // fight would drop the offered list.
    match = {match.Candidates, kind, world().now(), opponent.id(),
             beginFight(role, EFuncType::CrossGradeRace, opponent.id(), {ownTeam(opponent)})};
    return match.Battle;
}

Reply matchFight(Role& role, EGradeFightType kind) {
    const auto& match = role.record<GradeMatch>();
    // The kind, the age and the running fight's target must all agree. Without this test a request
    // sent twice would draw another opponent and start a second fight.
    bool sentAgain =
        match.Kind == kind && world().now() - match.StartTm < kMatchLasts && runningFightTarget(role) == match.Opponent;
    if (!sentAgain) begin(role, kind, *drawOpponents(role, 1).front());
    // The buff goes on a copy. If it were written to the stored battle, a repeated request would
    // raise the same values again, to 1.21 times instead of 1.1.
    BattleInfo battle = match.Battle;
    applyBuff(battle.Self.front(), gradeCareer(role).Fight.UpgradeBuffId);
    return Reply().add("EnemyInfo", opponentInfo(world().role(match.Opponent))).add(battle);
}

// Ends the running fight and returns whether it was won.
bool finish(Role& role, EGradeFightType kind, std::int64_t opponent, const BattleResult& result) {
    bool won = finishFight(role, EFuncType::CrossGradeRace, opponent, result) > 0;
    // The exchange empties the whole record, including the candidates, so a new list has to be
    // requested before the next chosen fight. A result reported for another kind of fight is
    // refused.
    require(std::exchange(role.record<GradeMatch>(), {}).Kind == kind, EErrorCode::BattleResultFailed);
    // The attempts are checked again here, so the caller may count this one only after finish has
    // returned.
    GradeAchieveInfo& achieved = careerFor(role, kind).Achieve;
    ++achieved.FightCount;
    achieved.WinCount += won;
    role.did(Deed::GradeRaceFight);
    return won;
}

Reply resultReply(Role& role, const BattleResult& result) {
    return gradeRaceReply(role).add("ResultInfo", Reply().add("Result", result.Result));
}

// Returns the streak for the result window, which shows a completed streak before it is cleared.
int scoreVictory(GradeCareer& career, const RoleBaseInfo& enemy) {
    const auto& points = kGradeBaseTable->score;
    career.Achieve.Score += points.gradeWin;
    career.log("scroll.cos.grade.fight_win",
               {kxUtil::serverNumber(enemy.ServerId), enemy.RoleName, str(points.gradeWin)});
    int streak = ++career.Fight.VictoryCount;
    if (streak >= kGradeStreakWins) {
        // The stored count starts again from zero, while the local `streak` keeps the full number
        // for the return value.
        career.Fight.VictoryCount = 0;
        career.Achieve.Score += points.victory3;
        career.log("scroll.cos.grade.victory3", {str(points.victory3)});
    }
    return streak;
}

// Returns whether a card has protected the points. None is spent where there are no points to lose.
bool scoreDefeat(GradeCareer& career, const RoleBaseInfo& enemy, Holdings& holdings) {
    const Award card = money(EMoneyType::GradeRaceScore, 1);
    // The table holds the loss as a negative number. The loss is limited to the points at hand:
    // with a gradeFail of -20 and a score of 15, `lost` is 15 and the score ends at 0.
    int lost = std::min(-kGradeBaseTable->score.gradeFail, career.Achieve.Score);
    bool covered = lost > 0 && holdings.count(card.Type, card.Id) > 0;
    if (covered) {
        holdings.pay(card);
        career.log("scroll.cos.grade.fight_fail_protect", {kxUtil::serverNumber(enemy.ServerId), enemy.RoleName});
    } else {
        career.Achieve.Score -= lost;
        career.log("scroll.cos.grade.fight_fail", {kxUtil::serverNumber(enemy.ServerId), enemy.RoleName, str(lost)});
    }
    // Any defeat ends the streak, even one that a card covered. The log mentions it only if there
    // was a streak.
    if (std::exchange(career.Fight.VictoryCount, 0) > 0) career.log("scroll.cos.grade.victory0");
    return covered;
}

Reply finishForPoints(Role& role, EGradeFightType kind, std::int64_t opponent, const BattleResult& result) {
    bool won = finish(role, kind, opponent, result);
    GradeCareer& career = gradeCareer(role);
    if (kind == EGradeFightType::Random) --career.Self.RandomLeft;
    else ++career.Self.SelectNum;

    Holdings holdings(role);
    const RoleBaseInfo& enemy = world().role(opponent).info();
    // The first value of each pair is taken before scoring. After a defeat the second streak value
    // stays 0, which matches the reset in scoreDefeat.
    GradeFightOutcome outcome{{career.Achieve.Score, 0}, {career.Fight.VictoryCount, 0}};
    if (won) outcome.VictoryChange[1] = scoreVictory(career, enemy);
    else outcome.ScoreProtect = scoreDefeat(career, enemy, holdings);
    // Read before settleGradeState, so the reported change covers the points of this fight alone.
    outcome.ScoreChange[1] = career.Achieve.Score;
    settleGradeState(career, won);
    return holdings.addTo(resultReply(role, result).add("FightInfo", outcome));
}

}  // namespace

SERVE(GS_GradeRace_RandomFightStart_Req) { return matchFight(caller.player(), EGradeFightType::Random); }

SERVE(GS_GradeRace_RandomFightResult_Req) {
    return finishForPoints(caller.player(), EGradeFightType::Random, request.PlayerId, request.BattleResult);
}

SERVE(GS_GradeRace_SelectCombatList_Req) {
    Role& role = caller.player();
    // Called for its checks only: no list is offered during a series or once the chosen fights are
    // used up.
    careerFor(role, EGradeFightType::Select);
    auto& offered = role.record<GradeMatch>().Candidates;
    offered.clear();
    std::vector<GradeOpponent> candidates;
    for (const Role* other : drawOpponents(role, kCandidates)) {
        offered.push_back(other->id());
        candidates.push_back(opponentInfo(*other));
    }
    return Reply().add("CombatList", candidates);
}

SERVE(GS_GradeRace_SelectFightStart_Req) {
    Role& role = caller.player();
    // Only a role from the latest list can be challenged, whatever id the client sends.
    require(std::ranges::count(role.read<GradeMatch>().Candidates, request.PlayerId) > 0);
    return Reply()
        .add(begin(role, EGradeFightType::Select, world().role(request.PlayerId)))
        .add("PlayerId", request.PlayerId);
}

SERVE(GS_GradeRace_SelectFightResult_Req) {
    return finishForPoints(caller.player(), EGradeFightType::Select, request.PlayerId, request.BattleResult);
}

SERVE(GS_GradeRace_UpgradeFightStart_Req) { return matchFight(caller.player(), EGradeFightType::Upgrade); }

SERVE(GS_GradeRace_UpgradeFightResult_Req) {
    Role& role = caller.player();
    bool won = finish(role, EGradeFightType::Upgrade, request.PlayerId, request.BattleResult);
    GradeCareer& career = gradeCareer(role);
    GradeFightInfo& series = career.Fight;
    series.UpgradeRecord.push_back(won ? EUpgradeRaceState::Win : EUpgradeRaceState::Fail);
    // Only the side that has just gained a result can have reached the deciding number, so the
    // other needs no test.
    if (series.fought(series.UpgradeRecord.back()) >= kGradeSeriesWins) series.RaceState = kGradeRaceDecided;
    const RoleBaseInfo& enemy = world().role(request.PlayerId).info();
    career.log(won ? "scroll.cos.updrade.fight_win" : "scroll.cos.updrade.fight_fail",
               {kGradeLogColor, kxGradeTable.getNameById(career.Achieve.GradeId), str(series.UpgradeRecord.size()),
                kxUtil::serverNumber(enemy.ServerId), enemy.RoleName});
    return resultReply(role, request.BattleResult);
}

}  // namespace kx
