#include "localserver/mangle.h"

#include "localserver/world/world.h"

namespace kx {
namespace {

constexpr std::array kAbsurdValues{"null",        "0",    "-1",    "7",     "9999", "2000000000",    "2147483647",
                                   "-2147483648", "9e18", "-9e18", "1e300", "0.5",  "\"%s[color=\"", "\"\"",
                                   "true",        "[]",   "[0]",   "[{}]",  "{}"};

// Damages about this share of the members and elements, at every depth.
std::string withDamage(JsonView value, double share) {
    if (value.size() == 0) return value.compact();
    std::string out;
    for (std::size_t i = 0; i < value.size(); ++i) {
        bool replaced = world().chance(share);
        int copies = !world().chance(share / 2) ? 1 : world().pick(std::array{0, 0, 2});
        for (; copies > 0; --copies) {
            if (!out.empty()) out += ',';
            if (value.isObject()) {
                appendJsonText(out, value.name(i));
                out += ':';
            }
            out += replaced ? world().pick(kAbsurdValues) : withDamage(value.at(i), share);
        }
    }
    return value.isObject() ? '{' + out + '}' : '[' + out + ']';
}

}  // namespace

// Light damage gets a large answer past the client's first checks; a small answer needs heavy damage to get any.
std::string mangled(JsonView value) { return withDamage(value, world().pick(std::array{0.01, 0.05, 0.2})); }

}  // namespace kx
