#pragma once
#include "gamecore/enums.h"
#include "platform/ui/button.h"

#include <climits>
#include <source_location>

namespace kx {

// What a button on the city's bars does. The layout "layout/city/main" places it and gives its look; the feature that
// it leads to says the rest, in its own file and by the button's name:
//
//     const CityEntry kMail("mail", {.due = [] { return kMailHandler.hasRedPoint(); }});
//
// A button of which nobody says anything is hidden.
struct EntryRule {
    std::function<bool()> shown = {};           // none: always
    std::function<bool()> due = {};             // something waits there: a red dot
    std::function<std::string()> caption = {};  // below its name, such as the time left
    EFuncType fresh{};                 // bears a "new" mark until its first tap, which is kept by this function
    std::function<void()> go = {};     // none: to the place with the button's name as link key
    std::function<bool()> isNew = {};  // the button's own "new" mark shows, unless the red dot does
};

class CityEntry {
public:
    CityEntry(std::string_view name, EntryRule rule, std::source_location = std::source_location::current());
};

// A bar of such buttons. Hidden ones leave no gap.
class EntryBar {
public:
    explicit EntryBar(Node& bar, int most = INT_MAX);  // of several that could show the first ones do
    void refresh();

private:
    struct Entry {
        Button& button;
        const EntryRule& rule;
        Node *fresh, *glow;  // glow: what the layout has for the time when something waits
        Label* caption;
        Node* newMark;
    };
    Node& m_bar;
    int m_most;
    std::vector<Entry> m_entries;
};

}  // namespace kx
