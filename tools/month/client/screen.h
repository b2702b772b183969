#pragma once
#include "platform/ui/scroll_view.h"

#include <string>

// What the simulated player sees on the screen of the real client.
namespace kx::month {

struct Control {
    std::string place;  // "bag/layerMain/tabs/tabItem"; the second of its name ends with "#2"
    Point at;
    bool selected = false;
    const ScrollView* list = nullptr;  // that it lies in
};

std::vector<Control>
markedControls();                      // in the front window: with a red dot, or with another sign that something waits
std::vector<Control> mainActions();    // in the front window: what clears a dot without having one of its own
std::vector<Control> goods();          // in the front window: the entries of a list of which one is selected
std::vector<Control> markedGoods();    // those of them that can be composed, or that suit the chosen hero best
std::vector<Ref<ScrollView>> lists();  // in the front window: those with more than can be seen at once
std::string textsInSight();            // of all windows
bool names(const std::string& texts, std::int64_t price);

}  // namespace kx::month
