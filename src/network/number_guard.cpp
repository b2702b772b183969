#include "network/number_guard.h"

#include "platform/log.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace kx {
namespace {

// Counters and prices are held in an `int`, amounts and times in 64 bits. Either leaves room for sums and percentages.
constexpr double kMostLevels = 1e6, kMostCounted = 1e7, kMostAmount = 1e13;

// A number is also read from a text of digits. Names may consist of digits too, so texts are bounded only in fields
// that are known to hold numbers.
struct Bound {
    double most;
    bool ofTexts = false;
};

// The entries of a list have the bound of its name.
Bound boundOf(std::string_view field) {
    auto endsIn = [field](std::initializer_list<std::string_view> endings) {
        return std::ranges::any_of(endings, [field](std::string_view ending) { return field.ends_with(ending); });
    };
    if (endsIn({"LevelId", "VisitId", "SortId"})) return {kMostCounted, true};  // ids with a "next one"
    if (endsIn({"Id", "id", "IdList", "Layout"})) return {std::numeric_limits<double>::infinity()};
    if (endsIn({"Level", "Star", "Quality", "Awake", "Lvl", "Vip"})) return {kMostLevels, true};
    if (field == "Count" || field == "HurtCount" || endsIn({"Exp", "FV", "Time", "Tm"})) return {kMostAmount, true};
    if (endsIn({"Count", "Num", "Max", "Total", "Index", "Rank", "Grade", "Round", "Day", "Days", "Cost", "Price",
                "Diamond", "Score"}))
        return {kMostCounted, true};
    if (endsIn({"BuyCombat", "SelectBuy", "FastGain", "Donate", "Bless", "DailyRepair", "RandomLeft", "RolenameChange",
                "Lucky", "Step", "Page", "Season", "Month", "HistoryBest", "ScoreProtect"}))
        return {kMostCounted, true};  // counters whose names do not say so
    return {kMostAmount};
}

bool exceeds(JsonView value, Bound bound) {
    auto number = value.real();
    return number && std::abs(*number) > bound.most && (bound.ofTexts || !value.compact().starts_with('"'));
}

bool hasExcess(JsonView value, Bound bound) {
    for (std::size_t i = 0; i < value.size(); ++i)
        if (hasExcess(value.at(i), value.isObject() ? boundOf(value.name(i)) : bound)) return true;
    return exceeds(value, bound);
}

void writeBounded(std::string& out, JsonView value, Bound bound, std::string_view field) {
    if (exceeds(value, bound)) {
        echo("the server's ", field, ' ', value.compact(), " exceeds the limit of ", bound.most);
        return appendJsonNumber(out, std::copysign(bound.most, *value.real()));
    }
    if (value.size() == 0) {
        out += value.compact();
        return;
    }
    out += value.isObject() ? '{' : '[';
    for (std::size_t i = 0; i < value.size(); ++i) {
        if (i > 0) out += ',';
        if (value.isObject()) {
            appendJsonText(out, value.name(i));
            out += ':';
        }
        if (value.isObject()) writeBounded(out, value.at(i), boundOf(value.name(i)), value.name(i));
        else writeBounded(out, value.at(i), bound, field);
    }
    out += value.isObject() ? '}' : ']';
}

}  // namespace

JsonDoc withBoundedNumbers(const JsonDoc& message) {
    if (!hasExcess(message.root(), boundOf(""))) return message;
    std::string text;
    writeBounded(text, message.root(), boundOf(""), "");
    return JsonDoc::parse(text).value_or(JsonDoc());
}

}  // namespace kx
