#pragma once
#include "gamecore/player/operate_plans.h"

#include <span>

// The designers' calendar of live events. assets/localserver/README.md explains its two files.
namespace kx {

// A target, or something on offer.
struct CalendarEntry {
    std::string list;
    int target = 0, price = 0, listPrice = 0, limit = 0, weight = 0;
    bool rare = false;
    std::vector<int> needs;
    std::vector<Award> awardList;
};
RECORD(CalendarEntry, list, target, price, listPrice, limit, weight, rare, needs, awardList)

// A row of the calendar: the kind, schedule and parameters of one plan.
struct CalendarPlan {
    std::string id, kind;
    bool holiday = false;
    int firstDay = 0, days = 0, every = 0;
    std::string title, content;
    std::vector<int> subjects;
    std::string targets, offers;  // lists of entries
    int percent = 0, cost = 0, fiveCost = 0, score = 0, luck = 0, vip = 0, resets = 0;

    std::span<const CalendarEntry> targetEntries() const;
    std::span<const CalendarEntry> offerEntries() const;
    bool concerns(auto subject) const { return std::ranges::count(subjects, static_cast<int>(subject)) > 0; }
};
RECORD(CalendarPlan, id, kind, holiday, firstDay, days, every, title, content, subjects, targets, offers, percent, cost,
       fiveCost, score, luck, vip, resets)

// One run of a recurring plan.
struct PlanRun {
    const CalendarPlan& plan;
    int number = 0;  // from 1
    OperatePlan header;

    int subject() const;  // Each run uses the next subject in turn; 0 if the plan has none.
};

std::vector<PlanRun> runningPlans();                     // today, in the order of the file
const CalendarPlan& calendarPlanOf(const OperatePlan&);  // refuses a plan that the calendar no longer runs

// Describes the mistake in a row; empty for a valid row.
std::string mistakeIn(const CalendarPlan&);

}  // namespace kx
