#pragma once
#include "trial.h"

namespace kx {

// Explores the game from the city and tries every button that it finds: with its answer lost, unless it is given other
// trials. It goes on from wherever most buttons are still unpressed. The process itself stays in the city: each trial
// runs in copies that follow the way to the button anew.
class Search {
public:
    using Trials = std::function<std::unique_ptr<ButtonTrial>(const Way&)>;  // once the walker has followed the way
    Search(WindowWalker& walker, LocalServers& servers)
        : Search(walker, [&](const Way& way) { return std::make_unique<PressTrial>(walker, servers, way); }) {}
    Search(WindowWalker& walker, Trials trials) : m_walker(walker), m_trials(std::move(trials)) {}

    void run(int presses, std::vector<Press> first = {} /* of what the city offers */);
    void retry(const Way&);  // only its last press

    struct Finding {
        Way way;
        std::string fault;
    };
    const std::vector<Finding>& findings() const { return m_findings; }  // one for each list of buttons
    int presses() const { return m_presses; }
    int asking() const { return static_cast<int>(m_asking.size()); }  // buttons that sent requests

private:
    struct Place {
        Way way;
        std::vector<Press> untried;
        double promise = 0;  // the interest of the best of them
    };
    struct Task {
        Way way;
        std::vector<Press> presses;
    };
    static Task lastOf(const Way& way) { return {Way(way.begin(), way.end() - 1), {way.back()}}; }

    void add(Way, std::vector<Press> offers);
    double interest(const Press&) const;
    std::vector<Task> nextTasks(int presses);
    std::vector<std::vector<Outcome>> runAll(const std::vector<Task>&);
    std::vector<Outcome> runOne(const Task&);  // in a copy
    void take(const Task&, const std::vector<Outcome>&);
    void confirm();  // keeps only findings that show for a patient player, too

    WindowWalker& m_walker;
    Trials m_trials;
    std::vector<Place> m_places;
    std::map<std::string, int> m_uses;                       // by control, its list and its window
    std::map<std::string, std::set<std::string>> m_effects;  // of a control: the requests that it sends
    std::set<std::string> m_tried;                           // a control, with what led to it
    std::set<std::string> m_asking;
    std::map<std::string, std::set<std::string>> m_known;  // of a list of buttons: the requests that were tried
    std::vector<Finding> m_findings;
    std::set<std::string> m_found;
    int m_presses = 0;
};

}  // namespace kx
