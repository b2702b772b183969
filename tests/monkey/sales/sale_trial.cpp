/*
 * Presses one button in a copy of the process and judges what came of it. In the copy, press()
 * gathers requests and refusals through the log listener and compares what the player holds before
 * and after. Only if something was spent do the judgements follow: of goods, of tasks, of attempts
 * and of the season's tasks. The Outcome crosses back to run() as JSON, the only thing that leaves
 * the copy.
 */
#include "sale_trial.h"

#include "../lost/copy.h"
#include "../lost/requests.h"
#include "gamecore/error_code.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/guide/screen.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/log.h"

namespace kx {
namespace {

// These name what they sell; draws, fights and boxes do not.
bool sells(const std::vector<std::string>& requests) {
    // Whole names are compared, so a request that merely begins like one of these is not counted.
    constexpr std::string_view kSales[] = {"gs.shop.buy", "gs.operate.limittimeshop", "gs.exchange.money"};
    return std::ranges::any_of(requests, [&](const std::string& name) { return std::ranges::count(kSales, name); });
}

// The server may refuse what a window offers, but its text must say why. These say no more than that it does.
bool saysNothing(std::string_view refusal) {
    constexpr EErrorCode kVague[] = {EErrorCode::Failed, EErrorCode::InvalidParameter, EErrorCode::NotPossible};
    // The code is looked for as its decimal number with a colon after it.
    return std::ranges::any_of(kVague,
                               [&](EErrorCode code) { return refusal.find(str(int(code), ':')) != refusal.npos; });
}

// All rows of a list sell by the same rule.
bool isFurtherRow(const Press& press) {
    constexpr int kRows = 2;
    // The last '#' counts, so in nested lists the innermost row decides: "a#3/b#2" is row 2 and
    // stays, "a#1/b#3" goes. A control without '#' is no row and stays too.
    std::size_t mark = press.control.rfind('#');
    return mark != press.control.npos && std::atoi(press.control.c_str() + mark + 1) > kRows;
}

}  // namespace

Outcome SaleTrial::run(const Press& press, const std::set<std::string>& /*known*/) {
    auto copy = Copy::of([&] { return toJson(this->press(press)); });
    auto outcome = fromJson<Outcome>(copy->report());
    // A report that is no Outcome means that the copy did not get to its end; its own fault is
    // then the only one.
    return outcome ? std::move(*outcome) : Outcome{.faults = {copy->fault()}};
}

Outcome SaleTrial::press(const Press& press) {
    Outcome outcome;
    std::string refusal;
    setLogging(false);
    setLogListener([&](LogLevel level, std::string_view line) {
        if (std::string name = requestIn(line); !name.empty()) outcome.requests.push_back(std::move(name));
        else if (level != LogLevel::Info && line.starts_with("error ") && saysNothing(line)) refusal = line;
    });
    Customer customer(m_caller);
    auto before = customer.attempts();
    auto tasks = customer.seasonsTasks();
    Belongings held = belongings();
    std::string all = records();
    m_walker.press(press);
    m_walker.settle();
    // The listener refers to outcome and refusal, so it must be gone before this call returns.
    // Removed here, it also keeps the customer's later requests from being taken for those of the
    // button.
    setLogListener({});
    if (!m_walker.isPlaying()) return outcome;

    outcome.acted = records() != all;
    outcome.offers = m_walker.offers();
    std::erase_if(outcome.offers, isFurtherRow);
    if (!refusal.empty()) outcome.faults.push_back("the server refuses it without a reason: " + refusal);
    Belongings now = belongings();
    // spent(held, now) is what has become less; with the two swapped, as below, it is what was
    // gained. A press that cost nothing is not judged further.
    if (spent(held, now).empty()) return outcome;
    if (sells(outcome.requests)) judgeGoods(spent(now, held), outcome);
    if (spent(held, now).contains(kxMoneyTable.getRecord(EMoneyType::Diamond)->name)) judgeTasks(outcome);
    // A mode that was absent before counts as 0 bought. canFight() plays the hours on in this
    // copy, so it comes after the judgements that need the windows as the press left them.
    for (const auto& [mode, bought] : customer.attempts())
        if (bought.bought > before[mode].bought && !customer.canFight(mode))
            outcome.faults.push_back("attempts that lapse unused: at " + mode);
    for (const auto& [slot, task] : customer.seasonsTasks())
        if (tasks[slot] != task && !customer.canFinish(slot))
            outcome.faults.push_back(str("a task that is replaced unfinished: ", task));
    return outcome;
}

// What was bought may be a task: its button must lead somewhere.
void SaleTrial::judgeTasks(Outcome& outcome) const {
    for (const Press& offer : outcome.offers) {
        if (offer.control.find("/btnGo#") == offer.control.npos) continue;
        // Each button gets a copy of its own, so that the window opened by one does not stand
        // before the next.
        auto copy = Copy::of([&] {
            m_walker.press(offer);
            m_walker.settle();
            kxBaseWnd* front = frontWnd();
            return std::string(front && front->desc().layout == "layout/city/locktip" ? "locked" : "");
        });
        if (copy->report() == "locked") outcome.faults.push_back("a task that is locked: " + offer.control);
    }
}

void SaleTrial::judgeGoods(const Belongings& gained, Outcome& outcome) const {
    auto isSpecial = [](const std::string& name) { return !name.starts_with("fragments of "); };
    for (const auto& [name, count] : gained)
        if (isSpecial(name) && !m_useful.contains(name))
            outcome.faults.push_back(str("goods of no use to him: ", count, ' ', name));
}

}  // namespace kx
