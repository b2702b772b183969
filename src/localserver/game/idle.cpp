// The idle expedition: a line of levels, of which the last one passed yields gains by the hour.
#include "localserver/game/idle.h"

#include "gamecore/player/idle.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/vip.h"
#include "localserver/game/fights.h"
#include "localserver/game/friends/friends.h"
#include "localserver/game/making.h"
#include "localserver/game/unlock.h"
#include "network/msg_idle.h"

#include <cmath>

namespace kx {
namespace {

constexpr double kClockSlack = 5;         // seconds by which a client's clock may run ahead
constexpr std::size_t kPlayersShown = 6;  // on a chapter's map
constexpr int kFirstBotLevel = 8, kBotLevelsPerRoleLevel = 2;

// Each full hour drops one row of the level's group.
struct IdleDrop {
    int id = 0;  // of the group
    EResourceType awardType{};
    int templateId = 0, count = 0, weight = 0;
};
RECORD(IdleDrop, id, awardType, templateId, count, weight)
Table<IdleDrop> kDropTable{{.file = "config/idle/idleRandomCsv", .key = grouped(&IdleDrop::id)}};

// Every line-up is written for level 39, but the expedition opens long before. These take the place of its figures.
struct IdleStrength {
    int id = 0;  // of the line-up
    int lv = 0, bossLvl = 0;
    double diff = 0, bossDiff = 0;
};
RECORD(IdleStrength, id, lv, bossLvl, diff, bossDiff)
Table<IdleStrength> kStrengthTable{{.file = "config/idle/idleStrengthCsv", .key = by(&IdleStrength::id)}};

// Seconds counts from GainInfo.GainTm and tells how much of that time AwardList already covers.
// The two must be reset together, as gatherAnew does, or time would be paid twice or left out.
struct IdleGathered {
    static constexpr bool kServerOnly = true;
    double Seconds = 0;  // since the last collection, whose gains are in the list already
};
RECORD(IdleGathered, Seconds)

const IdleLevel& levelRow(int id) { return existing(kxIdleLevelTable.getRecord(id), EErrorCode::ConfigAbnormal); }

// What a level yields between two moments. Both ends are rounded, so that asking often loses nothing.
void addGains(std::vector<Award>& gains, const IdleLevel& level, double from, double to) {
    // The difference of two rounded totals lets adjoining spans add up to the same as one long
    // span. At 10 per hour, 0 to 540 seconds gives 1 and 540 to 1080 gives 3 - 1 = 2; one call
    // from 0 to 1080 gives 3 as well. Rounding each span by itself would lose the halves.
    auto grown = [=](int perHour) {
        return static_cast<std::int64_t>(std::floor(perHour * to / kHour) - std::floor(perHour * from / kHour));
    };
    addAward(gains, money(EMoneyType::Gold, grown(level.gold)));
    addAward(gains, money(EMoneyType::HeroExp, grown(level.heroExp)));
    addAward(gains, money(EMoneyType::SkillExp, grown(level.sp)));
    addAward(gains, money(EMoneyType::RoleExp, grown(level.roleExp)));
    // With a rate of 1 this counts the full hours that were crossed, not the length of the span:
    // from 3000 to 7300 seconds the first and second hours are completed, so there are two drops.
    for (std::int64_t hours = grown(1); hours > 0; --hours) {
        const IdleDrop& drop = world().pick(kDropTable.getRecords(level.randomId), &IdleDrop::weight);
        addAward(gains, {drop.awardType, drop.templateId, drop.count});
    }
}

// The role's record, with the gains up to now.
IdleInfo& gather(Role& role) {
    auto& idle = role.record<IdleInfo>();
    const IdleLevel* level = kxIdleLevelTable.getRecord(idle.LevelId);
    // Before the first level is passed no time is counted, and Seconds stays as it is.
    if (idle.LevelId == 0 || !level) return idle;
    double& gathered = role.record<IdleGathered>().Seconds;
    // The cap ends the gains after kIdleMostSeconds. The outer max keeps the count from running
    // backwards if the clock does, which would otherwise yield negative gains.
    double seconds = std::max(gathered, std::min(world().now() - idle.GainInfo.GainTm, kIdleMostSeconds));
    // The exchange hands over the old mark and stores the new one, so only the time since the last
    // call is added. With 600 seconds gathered and 900 gone by, the span is 600 to 900.
    addGains(idle.GainInfo.AwardList, *level, std::exchange(gathered, seconds), seconds);
    return idle;
}

// Replacing GainInfo as a whole also empties the award list, so the gains must have been given out
// before.
void gatherAnew(Role& role) {
    role.record<IdleInfo>().GainInfo = {.GainTm = std::floor(world().now())};
    role.record<IdleGathered>() = {};
}

NextIdleLevel nextOf(const Role& role) { return nextIdleLevel(role.read<IdleInfo>().LevelId, role.level()); }

// A next level of 0 means that there is none to fight.
const IdleLevel& levelToFight(const Role& role) {
    NextIdleLevel next = nextOf(role);
    require(next.open && next.level != 0);
    return levelRow(next.level);
}

}  // namespace

std::vector<BattleTeam> idleEnemies(const IdleLevel& level) {
    std::vector<BattleTeam> waves;
    for (int id : level.heroSet) {
        // This is a copy, so the figures written over it below do not alter the table's row.
        LineUp lineUp = existing(kxIdleNpcTable.getRecord(id), EErrorCode::ConfigAbnormal);
        const IdleStrength& strength = existing(kStrengthTable.getRecord(id), EErrorCode::ConfigAbnormal);
        lineUp.lv = strength.lv;
        lineUp.bossLvl = strength.bossLvl;
        lineUp.diff = strength.diff;
        lineUp.bossDiff = strength.bossDiff;
        waves.push_back(team(lineUp));
    }
    require(!waves.empty(), EErrorCode::ConfigAbnormal);
    return waves;
}

EACH_DAY(idle) { role.record<IdleInfo>().FastGain = 0; }

BEFORE_SNAPSHOT(idle) { gather(role); }

// Walks up the levels as a player would, and stays put when the next one is not open. A bot of
// level 20 makes (20 - 8) * 2 = 24 tries, or one more by chance; below level 8 the count is
// negative and nothing is passed.
ON_NEW_BOT(idle) {
    int passed = 0;
    for (int count = (role.level() - kFirstBotLevel) * kBotLevelsPerRoleLevel + world().random(0, 1); count > 0;
         --count)
        if (NextIdleLevel next = nextIdleLevel(passed, role.level()); next.open) passed = next.level;
    if (passed) role.record<IdleInfo>().LevelId = passed;
}

SERVE(GS_Idle_Data_Req) { return Reply().add(gather(caller.player())); }

// The roles in the player's chapter: friends first, then real players, then those nearest in level.
SERVE(GS_Idle_PlayerList_Req) {
    const Role& role = caller.player();
    int chapter = nextOf(role).chapter;
    std::vector<Role*> others = world().roles();
    // The player belongs to the chapter of the level he fights next, the others to that of the
    // last level they passed.
    std::erase_if(others, [&](const Role* other) {
        return other == &role || chapterOfLevel(other->read<IdleInfo>().LevelId) != chapter;
    });
    // False sorts before true, hence the negated friendship. A friend 30 levels away comes before
    // a stranger of the same level, and a real player before any bot who is not a friend.
    std::ranges::stable_sort(others, {}, [&](const Role* other) {
        return std::tuple(!areFriends(role, other->id()), other->isBot(), std::abs(other->level() - role.level()));
    });
    // Without the minimum, a short list would be filled up with null pointers.
    others.resize(std::min(others.size(), kPlayersShown));
    std::vector<IdlePlayerEntry> players;
    for (const Role* other : others) players.push_back({other->info(), other->read<IdleInfo>().LevelId});
    return Reply().add("PlayerList", players);
}

SERVE(GS_Idle_GetGain_Req) {
    Role& role = caller.player();
    // Gathering comes first because Seconds is only brought up to date there. The reference also
    // stays on the record, so the reply shows the emptied list.
    const IdleInfo& idle = gather(role);
    require(role.read<IdleGathered>().Seconds >= kIdleLeastSeconds - kClockSlack, EErrorCode::AwardConditionNotMet);
    Holdings holdings(role);
    // The list must be given before gatherAnew clears it.
    holdings.give(idle.GainInfo.AwardList);
    gatherAnew(role);
    role.did(Deed::IdleGain);
    return holdings.addTo(Reply().add(idle));
}

SERVE(GS_Idle_FastGain_Req) {
    Role& role = caller.player();
    IdleInfo& idle = gather(role);
    const IdleBase::FastGain& rule = kIdleBaseTable->fastGain;
    require(idle.FastGain < existing(kxVipTable.getRecord(role.info().VipLevel)).idleFastGain, EErrorCode::DailyLimit);
    Holdings holdings(role);
    // The price follows from the number of fast gains already taken today, so it is asked before
    // the count goes up. A price of 0 pays nothing.
    if (int price = rule.price(idle.FastGain)) holdings.pay(money(EMoneyType::Diamond, price));
    ++idle.FastGain;
    std::vector<Award> gains;
    // These hours are yielded on top, at the current level's rates, and leave the running
    // collection and its clock untouched.
    addGains(gains, levelRow(idle.LevelId), 0, rule.hour * kHour);
    holdings.give(gains);
    role.did(Deed::IdleFastGain);
    return holdings.addTo(Reply().add(idle));
}

SERVE(GS_Idle_PassChapterAward_Req) {
    Role& role = caller.player();
    IdleInfo& idle = gather(role);
    int chapter = request.ChapterId;
    require(chapter >= 1 && chapter <= kxIdleChapterTable.size(), EErrorCode::InvalidParameter);
    require(idle.LevelId >= g_DataConfig.getMaxIdleLevelId(chapter), EErrorCode::AwardConditionNotMet);
    ECommonState& award = entry(idle.ChapterList, &IdleChapterState::ChapterId, chapter).PassAward;
    // The level reached decides whether the award is due, so any state but END lets it through,
    // and the exchange closes it.
    require(std::exchange(award, ECommonState::END) != ECommonState::END, EErrorCode::CollectAward);
    Holdings holdings(role);
    // The range check above stands in for a null check, which relies on the chapters being
    // numbered from 1 without gaps.
    holdings.give(kxIdleChapterTable.getRecord(chapter)->awardList);
    return holdings.addTo(Reply().add(idle));
}

SERVE(GS_Idle_FightPreview_Req) {
    const IdleLevel& level = levelToFight(playerOf(caller, EFuncType::Idle));
    return fightPreview(level.id, idleEnemies(level));
}

SERVE(GS_Idle_FightStart_Req) {
    Role& role = playerOf(caller, EFuncType::Idle);
    const IdleLevel& level = levelToFight(role);
    return Reply().add("LevelId", level.id).add(beginFight(role, EFuncType::Idle, level.id, idleEnemies(level)));
}

SERVE(GS_Idle_FightResult_Req) {
    Role& role = caller.player();
    int stars = finishFight(role, EFuncType::Idle, request.LevelId, request.BattleResult);
    const IdleLevel& level = levelRow(request.LevelId);
    IdleInfo& idle = gather(role);  // the time so far counts at the old level's rates
    Holdings holdings(role);
    role.did(Deed::IdleFight);
    // A level at or below the last one passed changes nothing, so its award cannot be earned
    // twice.
    if (stars > 0 && level.id > idle.LevelId) {
        // Nothing was gathered before the first level, so the clock starts at this victory instead
        // of at whatever GainTm held.
        if (idle.LevelId == 0) {
            gatherAnew(role);
            idle.GainInfo.GainTm -= kIdleLeastSeconds;  // the tutorial collects them at once
        }
        idle.LevelId = level.id;
        if (level.id == g_DataConfig.getMaxIdleLevelId(level.chapterId))
            entry(idle.ChapterList, &IdleChapterState::ChapterId, level.chapterId).PassAward = ECommonState::YES;
        holdings.give(level.awardList);
    }
    return holdings.addTo(Reply().add(idle).add("ResultInfo", Reply().add("Result", stars)));
}

}  // namespace kx
