#include "localserver/mangle.h"

#include "localserver/world/world.h"

namespace kx {

std::string mangled(JsonView value) {
    constexpr double kShare = 0.04;
    constexpr std::array kAbsurd{"null", "0", "-1", "9999", "2000000000", "-9e18", "\"%s[color=\"", "[]", "[0]", "{}"};
    if (value.size() == 0) return value.compact();
    std::string out;
    for (std::size_t i = 0; i < value.size(); ++i) {
        if (i > 0) out += ',';
        if (value.isObject()) {
            appendJsonText(out, value.name(i));
            out += ':';
        }
        out += world().chance(kShare) ? world().pick(kAbsurd) : mangled(value.at(i));
    }
    return value.isObject() ? '{' + out + '}' : '[' + out + ']';
}

}  // namespace kx
