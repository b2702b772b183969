#pragma once
#include <functional>
#include <source_location>
#include <string>
#include <vector>

namespace kx {

// A window with plausible data, of which the gallery test saves a picture. One line in the tests of its feature:
//
//     const Exhibit kRules("rules", [] { showRuleWnd(RuleType_Bgz); });
struct Exhibit {
    Exhibit(std::string name, std::function<void()> open, double seconds = 1.2,
            std::source_location = std::source_location::current());
    std::string feature;  // the folder of its file
    std::string name;
    std::function<void()> open;
    double seconds;  // until the picture is taken
};
const std::vector<Exhibit>& exhibits();

}  // namespace kx
