#pragma once
#include "gamecore/award.h"
#include "gamelogic/shared/claim.h"
#include "platform/ui/bar.h"

namespace kx {

// Returns value / most in percent, at most `cap`. If `most` is not positive, it returns `cap`.
double percentOf(double value, double most, double cap = 100);

// How the chests are spaced along a bar.
enum class Spread : std::uint8_t {
    Even,    // at equal distances, whatever their thresholds
    Linear,  // each at its value
};

// A progress bar with a chest at each threshold.
class ChestBar {
public:
    // "bar" in the layout, and <chest name="chest1"/> and so on.
    ChestBar(Node& controls, std::vector<int> thresholds, Spread spread = Spread::Even, double cap = 100);
    ChestBar(const ChestBar&) = delete;
    void refresh(double value, const std::function<Claim(int i)>& claim);
    // For <milestone name="chest1"/>, which shows its award and takes taps only while it can be claimed.
    void showAward(int i, const Award&, bool light = false);
    std::function<void(int i)> onChest;  // from 0

    static double percent(double value, const std::vector<int>& thresholds, Spread, double cap);

private:
    Bar& m_bar;
    std::vector<Node*> m_chests;
    std::vector<int> m_thresholds;
    Spread m_spread;
    double m_cap;
};

}  // namespace kx
