#pragma once
#include "gamecore/player/activity_info.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"

// What the activities cost and give beyond the client's tables: assets/localserver/activity.json.
namespace kx {

struct ActivityRules {
    struct OnlineStep {
        int Minutes = 0;  // after the step before
        std::vector<Award> AwardList;
    };
    struct Meal {
        int From = 0, To = 0;  // hours of the server's day
        int Tili = 0, Cost = 0;
    };
    struct Wheel {
        int RunMax = 0, RefreshMax = 0;
        std::vector<double> SlotWeights;  // by the slot's Index; the text of the odds window must agree
    };
    struct LuckyDraw {
        int Diamond = 0, NeedVip = 0, MinIncome = 0, MaxIncome = 0;
    };
    // The local server has had no closed test: a role's first days stand for it.
    struct RebateTerms {
        int Days = 0;
        std::vector<Award> PerYuan, Login;
    };
    struct Buyers {  // generated players who buy each battle pass
        int AtFirst = 0, Daily = 0;
    };

    std::vector<OnlineStep> Online;
    std::vector<Meal> Meals;
    Wheel Turntable;
    std::vector<LuckyDraw> LuckyDraws;
    RebateTerms Rebate;
    Buyers PassBuyers;
};
const ActivityRules& activityRules();

// Adds a key to a list of claims. Refuses a key that is already claimed or not yet earned.
void claimOnce(std::vector<int>& claimed, int key, bool earned = true);

// Updates the tracks of the battle pass from the role's progress.
std::vector<ZhanlingInfo>& updatePasses(Role&);

}  // namespace kx
