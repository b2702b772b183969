/*
 * Fills the boss windows with invented rankings, fight records and results for the gallery, each
 * in a full and an empty form. Rankings and records are handed to their windows directly, while a
 * result goes through the global combat state. The numbers are computed from the index, so the
 * pictures do not change by chance.
 */
#include "../gallery.h"
#include "../story/story_state.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/combat/recorded_fight.h"
#include "gamecore/tables/challenge.h"
#include "gamelogic/boss/openers.h"

namespace kx {
namespace {

// Names and heads repeat every five entries while the levels fall: entry 99 has level 100 - 49 =
// 51 and VIP level 15 - 14 = 1, so a hundred entries stay above zero.
RoleBaseInfo attacker(int i) {
    constexpr const char* kNames[] = {"无双温侯", "云长在此", "江东小乔", "洛水惊鸿照影来", "卧龙岗上"};
    constexpr int kHeads[] = {4001, 2002, 3015, 1019, 2009};
    return {.RoleId = 900'001 + i,
            .RoleName = kNames[i % 5],
            .Level = 100 - i / 2,
            .VipLevel = 15 - i / 7,
            .HeadId = kHeads[i % 5]};
}

void showRanking(int entries, RankData own) {
    BossRanking ranking{{}, own, [](int rank) { return kxWorldBossRankAwardTable.getRankAward(1, rank); }};
    for (int i = 0; i < entries; ++i) ranking.list.push_back({attacker(i), {i + 1, 12'864'000 / (i + 1)}});
    showBossRankWnd(ranking);
}

void showRecords(int count) {
    RecordedFight fight{.Self = {{}}, .Enemy = {{.HeroList = {{{.TemplateId = 20, .Level = 35}, {98000, 612000}}}}}};
    double share = 0;
    for (int hero : {2001, 2002, 2004, 2009, 2014}) {
        // Counts the heroes from 1 to 5, so that one figure rises as the other falls: the fifth
        // gets 205000 and 12000.
        share += 1;
        fight.Self[0].HeroList.push_back({{.TemplateId = hero, .Level = 40, .Star = 3, .QualityLevel = 6},
                                          {share * 41000, 60000 / share, hero == 2001 ? 24000. : 0, 0, hero == 2004}});
    }
    std::vector<BossRecord> records;
    // Ages grow with the square of the index, which spreads the times shown: record 0 is from now,
    // record 19 is 361 * 12300 = 4,440,300 older.
    for (int i = 0; i < count; ++i)
        records.push_back({attacker(i), 1'612'000 - i * 2100, kTimeHandler.getServerTime() - i * i * 12'300,
                           *JsonDoc::parse(toJson(fight))});
    showBossRecordWnd(records);
}

void showResult(double hurt, std::size_t awards) {
    story::have(WorldBossDetail{.BossId = 1});
    // showBalance receives only the kind of balance, so the combat type, damage and awards must be
    // in place before it.
    g_CombatSystem->combatType = COMBAT_TYPE_WORLDBOSS;
    g_CombatSystem->combatData = {.hurt = hurt,
                                  .awardList = std::vector(awards, Award{EResourceType::Item, 1000408, 1})};
    g_CombatLinks.showBalance(Balance::Boss);
}

const Exhibit kExhibits[] = {
    {"boss_ranking", [] { showRanking(100, {37, 347'600}); }},
    {"boss_ranking_empty", [] { showRanking(0, {}); }},
    {"boss_records", [] { showRecords(20); }},
    {"boss_records_empty", [] { showRecords(0); }},
    {"boss_result", [] { showResult(912'400, 9); }},
    {"boss_result_empty", [] { showResult(3200, 0); }},
};

}  // namespace
}  // namespace kx
