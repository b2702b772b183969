#pragma once
#include <functional>
#include <string>

namespace kx {

// A window with plausible data, of which the gallery test saves a picture. One line in the tests of its feature:
//
//     const Exhibit kRules("rules", [] { showRuleWnd(RuleType_Bgz); });
struct Exhibit {
    Exhibit(std::string name, std::function<void()> open, double seconds = 1.2);
    std::string name;
    std::function<void()> open;
    double seconds;  // until the picture is taken
};

}  // namespace kx
