#pragma once
#include "gamecore/event.h"
#include "gamecore/player/member.h"
#include "gamecore/tables/bar.h"

#include <optional>

// Recruitment: the state of the player's pools and the last draw.
namespace kx {

inline constexpr int kTenDraw = 10;

// Draws made towards a pool's award.
struct BarTarget {
    int Count = 0, Target = 0;
    std::vector<Award> AwardList{};
    bool reached() const { return Count >= Target; }
};
RECORD(BarTarget, Count, Target, AwardList)

struct BarPool {
    std::optional<BarTarget> TargetAward{};
    ECommonState DailyFree{};  // of the normal pool: YES while today's free draw is still to take
    // Country pool only: its current country, and the one that follows at the server time NextTm.
    ECountryType Country{}, NextCountry{};
    double NextTm = 0;
    int ChangeDiamon = 0;  // the price of switching at once
};
RECORD(BarPool, TargetAward, DailyFree, Country, NextCountry, NextTm, ChangeDiamon)

struct BarInfo {
    static constexpr GameEvent event = Event_Update_Bar;
    std::optional<BarPool> Normal{}, Friend{}, Country{};  // the country pool is absent until it opens
};
RECORD(BarInfo, Normal, Friend, Country)

// How the three pools differ.
struct BarPoolRules {
    std::optional<BarPool> BarInfo::* record;
    const BarPoolTable& table;
    EMoneyType token;
    int price;                           // of one draw
    std::optional<EBatchType> exchange;  // for missing tokens; only pools with one ask before a ten-draw
};
const BarPoolRules* barPoolRules(EBarType);  // null for a number that names no pool

struct DrawnAward : Award {
    bool bHave = false;  // a duplicate hero (owned, or drawn earlier in this draw), which becomes fragments
    bool isNewHero() const { return Type == EResourceType::Hero && !bHave; }
};

// Tells the state of the pools and keeps the last draw. The server makes every draw.
class kxBarHandler {
public:
    std::vector<DrawnAward> AwardList;  // of the last draw
    EBarType lastbarTab = EBarType::Normal;

    void takeDraw(const std::vector<Award>&);  // call before the answer's heroes are added to the player

    std::optional<BarPool> pool(EBarType) const;
    bool hasFreeDraw(EBarType) const;
    bool paysForTen(EBarType) const;
    bool hasGift(EBarType) const;  // a free draw, tokens for ten draws, or a reached target
    bool hasRedPoint() const;
};
inline Member<kxBarHandler> kBarHandler;

}  // namespace kx
