#pragma once
#include <functional>
#include <string>
#include <vector>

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
const std::vector<Exhibit>& exhibits();

}  // namespace kx
