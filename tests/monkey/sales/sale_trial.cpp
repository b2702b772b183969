#include "sale_trial.h"

#include "../lost/copy.h"
#include "../lost/requests.h"
#include "platform/log.h"

namespace kx {
namespace {

// These name what they sell; draws, fights and boxes do not.
bool sells(const std::vector<std::string>& requests) {
    constexpr std::string_view kSales[] = {"gs.shop.buy", "gs.operate.limittimeshop", "gs.exchange.money"};
    return std::ranges::any_of(requests, [&](const std::string& name) { return std::ranges::count(kSales, name); });
}

// These refusals cost nothing and tell all: a name that is taken, full stores, and opening hours.
bool tellsAll(std::string_view refusal) {
    constexpr std::string_view kCodes[] = {"31311:", "31471:", "34401:"};
    return std::ranges::any_of(kCodes, [&](std::string_view code) { return refusal.find(code) != refusal.npos; });
}

}  // namespace

Outcome SaleTrial::run(const Press& press, const std::set<std::string>& /*known*/) {
    auto copy = Copy::of([&] { return toJson(this->press(press)); });
    auto outcome = fromJson<Outcome>(copy->report());
    return outcome ? std::move(*outcome) : Outcome{.faults = {copy->fault()}};
}

Outcome SaleTrial::press(const Press& press) {
    Outcome outcome;
    std::string refusal;
    setLogging(false);
    setLogListener([&](LogLevel level, std::string_view line) {
        if (std::string name = requestIn(line); !name.empty()) outcome.requests.push_back(std::move(name));
        else if (level != LogLevel::Info && line.starts_with("error ") && !tellsAll(line)) refusal = line;
    });
    Customer customer(m_caller);
    auto before = customer.attempts();
    Belongings held = belongings();
    std::string all = records();
    m_walker.press(press);
    m_walker.settle();
    setLogListener({});
    if (!m_walker.isPlaying()) return outcome;

    outcome.acted = records() != all;
    outcome.offers = m_walker.offers();
    if (!refusal.empty()) outcome.faults.push_back("the server refuses it: " + refusal);
    Belongings now = belongings();
    if (spent(held, now).empty()) return outcome;
    if (sells(outcome.requests)) judgeGoods(spent(now, held), outcome);
    for (const auto& [mode, bought] : customer.attempts())
        if (bought.bought > before[mode].bought && !customer.canFight(mode))
            outcome.faults.push_back("attempts that lapse unused: at " + mode);
    return outcome;
}

void SaleTrial::judgeGoods(const Belongings& gained, Outcome& outcome) const {
    auto isSpecial = [](const std::string& name) { return !name.starts_with("fragments of "); };
    for (const auto& [name, count] : gained)
        if (isSpecial(name) && !m_useful.contains(name))
            outcome.faults.push_back(str("goods of no use to him: ", count, ' ', name));
}

}  // namespace kx
