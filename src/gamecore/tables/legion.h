/*
 * Describes the guild's configuration: rows for levels, blessings, bosses and unlocks, and a
 * single settings record with the rules of donations, draws, banquets and boss fights. The RECORD
 * line after a struct names the fields that belong to its data, so a new field must be added in
 * both places, while a derived value such as passHurt() stays out of the list. The level table
 * adds lookups of its own; the other tables are used through their general types.
 */
#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/challenge.h"

namespace kx {

// The guild.

struct LegionLevel {
    int level = 0, exp = 0, member = 0;
    int donateMax = 0;   // donations a day by all members together
    int rollingNum = 0;  // paid draws a day
    int tili = 0;        // stamina of a banquet
};
RECORD(LegionLevel, level, exp, member, donateMax, rollingNum, tili)

struct LegionBless {
    int level = 0, cost = 0, legionLvl = 0;
    int expire = 0;                 // days
    double param1 = 0, param2 = 0;  // strength of the buff
};
RECORD(LegionBless, level, cost, legionLvl, expire, param1, param2)

struct LegionBoss {
    int bossid = 0;
    int tid = 0, lvl = 0;                       // its unit
    int addPosX = 0;                            // moves the figure in the window
    // Neither half is the whole damage; read it through passHurt().
    std::int64_t passHurt0 = 0, passHurt1 = 0;  // damage to beat it: passHurt0 × 100,000,000 + passHurt1
    std::vector<Award> awardList, awardShow;

    // The product is computed in 64 bits because passHurt0 is 64 bits wide; a 32-bit int would
    // overflow from passHurt0 = 22 on. With passHurt0 = 3 and passHurt1 = 50 the result is
    // 300,000,050.
    std::int64_t passHurt() const { return passHurt0 * 100'000'000 + passHurt1; }
};
RECORD(LegionBoss, bossid, tid, lvl, addPosX, passHurt0, passHurt1, awardList, awardShow)

// The guild level that unlocks a guild function.
struct LegionUnlock {
    int func = 0;
    std::string name;
    int legionLvl = 0;
};
RECORD(LegionUnlock, func, name, legionLvl)

struct LegionBase {
    int createDiamond = 0, nameChangeDiamond = 0, iconChangeDiamond = 0, clearCDDiamond = 0;
    int quitCDHour = 0, leaderCDHour = 0, dailyKickLimit = 0, loginActive = 0;
    struct Icon {
        std::vector<int> iconList;
    } icon;
    struct Donation {
        int cost = 0, exp = 0, legionMoney = 0, active = 0;
    };
    struct Donate {
        int dailyCount = 0;
        // Both ways to donate share one layout, so they differ only in their numbers.
        Donation gold, diamond;
    } donate;
    struct Bless {
        std::vector<int> buffList;
    } bless;
    struct Rolling {
        int heroTid = 0;  // the hero whose head is the winning symbol
        struct FreeNum {
            int member = 0, adviser = 0, leader = 0;
        } freeNum;
        // A list, unlike the single price of a banquet or of an extra boss fight.
        std::vector<int> costDiamond;
        std::vector<int> rate;  // for each reel, the chance of a head in percent
        struct RollingAward {
            int headCount = 0;
            std::vector<Award> awardList;
        };
        // Each entry pairs a count of heads with its awards, so the count is read from headCount
        // and not from the place in the list.
        std::vector<RollingAward> rollingAward;
    } rolling;
    struct Dinner {
        int diamondCost = 0;
        struct Hours {
            int startHour = 0, endHour = 0;
        };
        // Several opening periods are possible, each with its own start and end hour.
        std::vector<Hours> openHours;
    } dinner;
    struct Boss {
        int dailyCombatNum = 0, dailyBuyNum = 0, buyDiamond = 0, active = 0;
        struct CombatBuff {
            int buffId = 0, costDiamond = 0;
            std::vector<double> params;
        };
        std::vector<CombatBuff> combatBuff;
    } boss;
};
// Inner types come before the record that holds them: Hours before Dinner, and LegionBase last.
// Keep this order when adding a nested type.
RECORD(LegionBase::Icon, iconList)
RECORD(LegionBase::Donation, cost, exp, legionMoney, active)
RECORD(LegionBase::Donate, dailyCount, gold, diamond)
RECORD(LegionBase::Bless, buffList)
RECORD(LegionBase::Rolling::FreeNum, member, adviser, leader)
RECORD(LegionBase::Rolling::RollingAward, headCount, awardList)
RECORD(LegionBase::Rolling, heroTid, freeNum, costDiamond, rate, rollingAward)
RECORD(LegionBase::Dinner::Hours, startHour, endHour)
RECORD(LegionBase::Dinner, diamondCost, openHours)
RECORD(LegionBase::Boss::CombatBuff, buffId, costDiamond, params)
RECORD(LegionBase::Boss, dailyCombatNum, dailyBuyNum, buyDiamond, active, combatBuff)
RECORD(LegionBase, createDiamond, nameChangeDiamond, iconChangeDiamond, clearCDDiamond, quitCDHour, leaderCDHour,
       dailyKickLimit, loginActive, icon, donate, bless, rolling, dinner, boss)

struct LegionLevelTable : Table<LegionLevel> {
    using Table::Table;
    // Takes the highest level found in the rows, so a longer table raises the limit without a code
    // change.
    int getMaxLevel() const;
    int getExpByLevel(int level) const;  // 0 without a row
};

extern LegionLevelTable kxLegionLevelTable;
extern Table<LegionBless> kxLegionBlessTable;
extern Table<LegionBoss> kxLegionBossTable;
extern HurtAwardTable kxLegionBossHurtAwardTable;
// Keyed by func, so the order of the rows is free.
extern Table<LegionUnlock> kxLegionUnlockTable;
// One record for the whole guild, not a table of rows, so it is read without a key.
extern Settings<LegionBase> kLegionBaseTable;

}  // namespace kx
