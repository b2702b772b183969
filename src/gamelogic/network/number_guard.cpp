/*
 * Cuts the excessive numbers of a JSON message down to a bound chosen by field name. hasExcess
 * searches the tree first, and only when it finds something does writeBounded write the whole text
 * anew for parsing. Both walk the same way: a member of an object gets the bound of its own name,
 * an entry of an array that of the array.
 */
#include "network/number_guard.h"

#include <cmath>
#include <limits>

namespace kx {
namespace {

// The entries of a list have the bound of its name.
double boundOf(std::string_view field) {
    // No finite number exceeds infinity, so these fields pass unchanged.
    for (std::string_view id : {"Id", "id", "IdList", "Layout"})
        if (field.ends_with(id)) return std::numeric_limits<double>::infinity();
    if (field.ends_with("Level") || field.ends_with("Star")) return 1e6;
    return 1e13;
}

// Texts such as names may consist of digits; only what is sent as a number is bounded.
bool exceeds(JsonView value, double bound) {
    auto number = value.real();
    return number && std::abs(*number) > bound && !value.compact().starts_with('"');
}

bool hasExcess(JsonView value, double bound) {
    for (std::size_t i = 0; i < value.size(); ++i)
        if (hasExcess(value.at(i), value.isObject() ? boundOf(value.name(i)) : bound)) return true;
    return exceeds(value, bound);
}

void writeBounded(std::string& out, JsonView value, double bound) {
    // copysign keeps the direction: a Level of -5000000 becomes -1000000.
    if (exceeds(value, bound)) return appendJsonNumber(out, std::copysign(bound, *value.real()));
    // Whatever has no children, an empty list or object included, is copied as it stands.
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
        writeBounded(out, value.at(i), value.isObject() ? boundOf(value.name(i)) : bound);
    }
    out += value.isObject() ? '}' : ']';
}

}  // namespace

JsonDoc withBoundedNumbers(const JsonDoc& message) {
    if (!hasExcess(message.root(), boundOf(""))) return message;
    std::string text;
    writeBounded(text, message.root(), boundOf(""));
    // A text that does not parse gives an empty document instead of a failure.
    return JsonDoc::parse(text).value_or(JsonDoc());
}

}  // namespace kx
