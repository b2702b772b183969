/*
 * Joins the rules that features register at start-up to the buttons of the city's bars. An
 * EntryBar looks up each button's rule by name once, wires its tap, and afterwards only refresh
 * asks the rules what to show.
 */
#include "gamelogic/city/entries.h"

#include "gamecore/player/destinations.h"
#include "gamelogic/shared/panel.h"
#include "gamelogic/shared/ui_effect.h"
#include "platform/log.h"
#include "platform/unique.h"

#include <map>

namespace kx {

static auto& rules() {  // Constructed on first use: other files register at start-up.
    // Bars keep references to the names and rules in here, which a map leaves valid when more are
    // added.
    static std::map<std::string, EntryRule, std::less<>> rules;
    return rules;
}

CityEntry::CityEntry(std::string_view name, EntryRule rule, std::source_location place) {
    claimName("city entry", name, place);
    rules().emplace(std::string(name), std::move(rule));
}

EntryBar::EntryBar(Node& bar, int most) : m_bar(bar), m_most(most) {
    for (auto& child : bar.children()) {
        auto* button = dynamic_cast<Button*>(child.get());
        if (!button) continue;
        auto found = rules().find(button->name());
        // Hidden first, so a button without a rule stays hidden: it never enters m_entries, and
        // refresh does not touch it.
        button->setVisible(false);
        if (found == rules().end()) {
            echoWarning("warning: the city's button ", button->name(), " has no CityEntry");
            continue;
        }
        const auto& [name, rule] = *found;
        if (rule.fresh != EFuncType()) showIfNew(*button, rule.fresh);
        button->onTap([&name, &rule, button] {
            if (rule.go) rule.go();
            else if (!kxLinkHelper::execLink(name)) return;
            if (rule.fresh != EFuncType()) markUsed(*button, rule.fresh);
        });
        // Glow, caption and bubble are optional in the layout and null if absent; refresh tests
        // each before use.
        m_entries.push_back({*button, rule, button->find("glow"), dynamic_cast<Label*>(button->find("caption")),
                             button->find("bubble")});
    }
    refresh();
}

void EntryBar::refresh() {
    int left = m_most;
    for (const Entry& entry : m_entries) {
        // With a limit of 3, the fourth eligible button is hidden and its rule is not even asked.
        bool shows = left > 0 && (!entry.rule.shown || entry.rule.shown());
        entry.button.setVisible(shows);
        if (!shows) continue;
        --left;
        bool due = entry.rule.due && entry.rule.due();
        std::string_view tip = entry.rule.tip ? entry.rule.tip() : "";
        setDot(entry.button, due && tip.empty());
        if (entry.bubble) {
            entry.bubble->setVisible(!tip.empty());
            get<Label>(*entry.bubble, "words").setText(std::string(tip));
            setDot(get(*entry.bubble, "speech"), due);
        }
        if (entry.glow) entry.glow->setVisible(due);
        if (entry.rule.hasNews) setSign(entry.button, !due && entry.rule.hasNews() ? MarkSign::New : MarkSign::None);
        if (entry.caption && entry.rule.caption) entry.caption->setText(entry.rule.caption());
    }
    // Comes after the loop, because the visibility set there decides the places.
    arrange(m_bar);
}

}  // namespace kx
