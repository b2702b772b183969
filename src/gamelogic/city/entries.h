#pragma once
#include "gamecore/enums.h"
#include "platform/ui/button.h"

#include <climits>
#include <source_location>

namespace kx {

// The behaviour of a button on the city's bars. The layout "layout/city/main" gives its place and look; its feature
// registers the rule from its own file, under the button's name:
//
//     const CityEntry kMail("mail", {.due = [] { return kMailHandler.hasRedPoint(); }});
// A button without a rule is hidden.
struct EntryRule {
    std::function<bool()> shown = {};            // If empty, the button always shows.
    std::function<bool()> due = {};              // whether the red dot shows
    std::function<std::string()> caption = {};   // below its name, such as the time left
    EFuncType fresh{};                           // Says "new" until the first tap, stored under this function.
    std::function<void()> go = {};               // If empty, a tap follows the link key of the button's name.
    std::function<bool()> hasNews = {};          // Says "new", unless the red dot shows.
    std::function<std::string_view()> tip = {};  // in the bubble above it, which then bears the dot
};

// Registers the rule of one button.
class CityEntry {
public:
    CityEntry(std::string_view name, EntryRule rule, std::source_location = std::source_location::current());
};

// A bar of such buttons. Hidden ones leave no gap.
class EntryBar {
public:
    explicit EntryBar(Node& bar, int most = INT_MAX);  // Only the first `most` eligible buttons show.
    void refresh();

private:
    struct Entry {
        Button& button;
        const EntryRule& rule;
        Node* glow;  // shows together with the red dot
        Label* caption;
        Node* bubble;
    };
    Node& m_bar;
    int m_most;
    std::vector<Entry> m_entries;
};

}  // namespace kx
