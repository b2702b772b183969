/*
 * Loads the two tables of live events, leaves out the plans with mistakes and works out which
 * plans run today. When the calendar has loaded, its rows pass through mistakeIn, which finds the
 * row's kind in kNeeds and tests the subjects, the two lists of entries and how they fit together.
 * Rows without a mistake land in g_calendar.sound. runningPlans derives the current runs from that
 * list and the world's day, and calendarPlanOf leads from a player's plan back to its row by the
 * UUID. The checks read g_entries, so the entries have to be loaded before the calendar.
 */
#include "localserver/game/operate/calendar.h"

#include "gamecore/tables/data_config.h"
#include "gamecore/tables/table.h"
#include "gamecore/tables/vip.h"
#include "localserver/world/world.h"
#include "platform/log.h"

#include <set>

namespace kx {
namespace {

// A mistake in the calendar never stops the server. It is one line in the log, and the plans concerned are left out.
template<class Row> class LenientTable : public Table<Row> {
public:
    using Table<Row>::Table;
    void load() override {
        try {
            Table<Row>::load();
        } catch (const TableError& mistake) {
            echoWarning(mistake.what());
        }
    }
};

// The table of plans, which also keeps the list of its valid rows.
class Calendar : public LenientTable<CalendarPlan> {
public:
    Calendar() : LenientTable({.file = "localserver/calendar", .key = position()}) {}
    std::vector<const CalendarPlan*> sound;

private:
    // The pointers in sound refer to rows held by this table, so the old list is dropped before it
    // is filled from the rows now loaded.
    void loaded() override {
        sound.clear();
        std::set<std::string_view> ids;
        int line = 1;
        for (const CalendarPlan& plan : *this) {
            // Raised before use, so the first plan is reported as row 2, which leaves row 1 for
            // the column names.
            ++line;
            // The id enters the set even when its row proves faulty. A later row with the same id
            // is therefore refused although the first one was left out too.
            std::string mistake = ids.insert(plan.id).second ? mistakeIn(plan) : "an earlier row has the same id";
            if (mistake.empty()) sound.push_back(&plan);
            else echoWarning(file(), ".csv, row ", line, ": ", mistake);
        }
    }
};

// In this order, since the calendar is checked against its entries.
LenientTable<CalendarEntry> g_entries{{.file = "localserver/calendar_entries", .key = grouped(&CalendarEntry::list)}};
Calendar g_calendar;

// ---- What each kind needs of its row ----

template<EResourceType type> bool exists(int id) { return g_DataConfig.getResourceRecord(type, id).has_value(); }
template<auto first, auto last> bool between(int id) { return id >= int(first) && id <= int(last); }
bool hasDrops(int mode) {
    return mode == int(EFuncType::Force) || mode == int(EFuncType::ForceElite) ||
           mode == int(EFuncType::TrialRoundKill);
}

using EntryTest = const char* (*)(const CalendarEntry&);  // Returns what the entry lacks, or null.
const char* award(const CalendarEntry& entry) { return entry.awardList.empty() ? "an award" : nullptr; }
// The tests chain: the number is asked for first and the award second, so an entry reports one
// lack at a time.
const char* target(const CalendarEntry& entry) { return entry.target <= 0 ? "a target above 0" : award(entry); }
const char* priced(const CalendarEntry& entry) { return entry.price <= 0 ? "a price above 0" : award(entry); }
const char* weight(const CalendarEntry& entry) { return entry.weight <= 0 ? "a weight above 0" : nullptr; }
const char* prize(const CalendarEntry& entry) { return weight(entry) ? weight(entry) : award(entry); }
const char* pattern(const CalendarEntry& entry) { return entry.needs.empty() ? "what it needs" : award(entry); }
// The needs here are ids of store goods. The fill for DirectGift dereferences the record of each
// id, so an unknown id has to be stopped here. An entry without needs passes, since all_of holds
// for an empty list.
const char* storeGoods(const CalendarEntry& entry) {
    bool known = std::ranges::all_of(entry.needs, [](int id) { return kxVipShopTable.getRecord(id) != nullptr; });
    return known ? nullptr : "goods of the store";
}

// An entry that its page has no place for could be won, but never seen or claimed.
std::string beyond(std::size_t places, const std::string& list) {
    return g_entries.getRecords(list).size() > places
               ? str("the list \"", list, "\" has more than ", places, " entries")
               : "";
}

// Reports the first need that comesUp rejects, because the entry could then never be completed.
std::string unobtainable(std::span<const CalendarEntry> entries, const auto& comesUp) {
    for (const CalendarEntry& entry : entries)
        for (int need : entry.needs)
            if (!comesUp(need)) return str("the list \"", entry.list, "\" needs ", need, ", which never comes up");
    return {};
}

std::string ringFits(const CalendarPlan& plan) {
    std::string mistake = beyond(LimitVipHero::kBoxes, plan.targets);
    return mistake.empty() ? beyond(LimitVipHero::kSlots, plan.offers) : mistake;
}
std::string boxesFit(const CalendarPlan& plan) { return beyond(PropsExchange::kBoxes, plan.targets); }
// A card shows the number of the drawn offer, counted from 1. With 6 offers the pictures are 1 to
// 6, so a target that needs picture 7 is a mistake.
std::string picturesComeUp(const CalendarPlan& plan) {
    return unobtainable(plan.targetEntries(),
                        [&](int picture) { return picture >= 1 && picture <= std::ssize(plan.offerEntries()); });
}
// Words drop from the plan's own subjects (see collectible), so an offer may ask for those alone.
std::string wordsComeUp(const CalendarPlan& plan) {
    return unobtainable(plan.offerEntries(), [&](int word) { return plan.concerns(word); });
}

// What a kind demands of its row. A null member means that nothing is checked: the subjects are
// ignored, or the list may even be missing.
struct KindNeeds {
    std::string_view kind;
    bool (*subject)(int) = nullptr;
    EntryTest targets = nullptr, offers = nullptr;
    std::string (*together)(const CalendarPlan&) = nullptr;  // checks the lists against each other
};
// followCalendar appends "List" to the kind and compares that with the field names of OperateInfo,
// so a kind has to be spelled like its field. The fill functions rely on these tests. For example,
// LimitTimeShop reads the first award of an offer, which exists because priced asks for one.
constexpr KindNeeds kNeeds[] = {
    {"RechargeDaily", nullptr, target},
    {"RechargeDailySingle", nullptr, target},
    {"RechargeDailySum", nullptr, target},
    {"RechargeSingle", nullptr, target},
    {"RechargeSum", nullptr, target},
    {"ConsumDailySum", nullptr, target},
    {"ConsumSum", nullptr, target},
    {"LimitTimeHero", exists<EResourceType::Hero>, nullptr, priced},
    {"LimitTimeShop", nullptr, nullptr, priced},
    {"LimitVipHero", exists<EResourceType::Hero>, target, prize, ringFits},
    {"LoginSum", nullptr, target},
    {"DailyActive", nullptr, award},
    {"BarDraw", between<EBarType::Normal, EBarType::Country>, target},
    {"DoubleDrop", hasDrops},
    {"ShopDiscount", between<EShopType::Shop1, EShopType::Shop5>},
    {"PropsExchange", exists<EResourceType::Item>, target, award, boxesFit},
    {"ScratchCard", exists<EResourceType::Props>, pattern, weight, picturesComeUp},
    {"JiZi", exists<EResourceType::Item>, nullptr, pattern, wordsComeUp},
    {"RechargeGift", nullptr, nullptr, storeGoods},
};

// An id of 0 is accepted for a hero or his fragments, because numbered replaces it with the
// subject of the run. Any other award must have a record, and its count must be above 0.
bool isSound(const Award& award) {
    bool featured = award.Id == 0 && (award.Type == EResourceType::Hero || award.Type == EResourceType::HeroFrag);
    return award.Count > 0 && (featured || g_DataConfig.getResourceRecord(award.Type, award.Id));
}

std::string mistakeInList(const std::string& name, EntryTest test) {
    if (!test) return {};
    auto entries = g_entries.getRecords(name);
    if (entries.empty()) return str("the list \"", name, "\" has no entries");
    for (std::size_t i = 0; i < entries.size(); ++i) {
        // Existence is checked before the kind's own test. An empty awardList passes the first
        // check, so a kind that needs an award must ask for one in its test.
        const char* lack = std::ranges::all_of(entries[i].awardList, isSound) ? test(entries[i]) : "awards that exist";
        if (lack) return str("entry ", i + 1, " of the list \"", name, "\" must name ", lack);
    }
    return {};
}

}  // namespace

// Returns the first mistake found. The order matters: the kind must be known before its needs can
// be read, and the lists are tested last.
std::string mistakeIn(const CalendarPlan& plan) {
    auto needs = std::ranges::find(kNeeds, plan.kind, &KindNeeds::kind);
    if (needs == std::end(kNeeds)) return str("there is no kind \"", plan.kind, '"');
    if (plan.firstDay < 1 || plan.days < 1) return "firstDay and days must be 1 or more";
    // An every of 0 means that the plan runs once. With every 7 and days 7 the runs follow without
    // a gap, while every 5 and days 7 would let two runs overlap.
    if (plan.every != 0 && plan.every < plan.days) return "it would start again before it has ended";
    if (plan.percent < 0 || plan.percent > 100) return "percent must lie between 0 and 100";
    if (needs->subject) {
        if (plan.subjects.empty()) return "it names no subjects";
        for (int subject : plan.subjects)
            if (!needs->subject(subject)) return str(subject, " cannot be the subject of this kind");
    }
    // The offers are tested if the targets passed, and together runs if both did, so it can count
    // on lists that are valid on their own.
    std::string mistake = mistakeInList(plan.targets, needs->targets);
    if (mistake.empty()) mistake = mistakeInList(plan.offers, needs->offers);
    return mistake.empty() && needs->together ? needs->together(plan) : mistake;
}

std::span<const CalendarEntry> CalendarPlan::targetEntries() const { return g_entries.getRecords(targets); }
std::span<const CalendarEntry> CalendarPlan::offerEntries() const { return g_entries.getRecords(offers); }

int PlanRun::subject() const {
    // The number starts at 1, hence the subtraction. With subjects 11, 12 and 13, run 3 gets 13
    // and run 4 gets index 3 % 3 = 0, which is 11 again.
    return plan.subjects.empty() ? 0 : plan.subjects[static_cast<std::size_t>(number - 1) % plan.subjects.size()];
}

std::vector<PlanRun> runningPlans() {
    std::vector<PlanRun> runs;
    for (const CalendarPlan* plan : g_calendar.sound) {
        // Day 1 of the calendar is the world's first day. For firstDay 3, every 7 and days 2, on
        // the world's 11th day: since = 11 - 3 = 8, before = 8 / 7 = 1 and into = 8 - 7 = 1. As 1
        // < 2, the second run is on, in its second day, and it started yesterday.
        int since = world().day() - world().firstDay() + 1 - plan->firstDay;
        // Must come before the division, which would round a negative number towards 0 and give a
        // plan that has not begun a wrong place in its cycle.
        if (since < 0) continue;
        int before = plan->every ? since / plan->every : 0, into = since - before * plan->every;
        if (into >= plan->days) continue;
        int start = world().day() - into;
        // The UUID joins the id and the number of the run, such as "sale-2". It comes out the same
        // whenever this run is computed, so progress can be matched to it, and the next run gets a
        // new one. EndTm lies one before the start of the following day, so back-to-back runs do
        // not share a moment.
        runs.push_back({*plan, before + 1,
                        OperatePlan{.UUID = str(plan->id, '-', before + 1),
                                    .Content = plan->content,
                                    .StartTm = World::startOfDay(start),
                                    .EndTm = World::startOfDay(start + plan->days) - 1,
                                    .Title = plan->title,
                                    .Type = plan->holiday ? EOpeartePlanType::Holiday : EOpeartePlanType{}}});
    }
    return runs;
}

// The reference outlives the local list of runs, since a PlanRun refers to a row of g_calendar and
// holds no copy. A plan that a player still has but that is no longer in the calendar is refused
// here.
const CalendarPlan& calendarPlanOf(const OperatePlan& header) {
    for (const PlanRun& run : runningPlans())
        if (run.header.UUID == header.UUID) return run.plan;
    throw Refused{EErrorCode::ActivityExpired};
}

}  // namespace kx
