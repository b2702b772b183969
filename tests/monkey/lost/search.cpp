/*
 * Looks for buttons that go wrong, by spreading out from the start. A place is a way of presses
 * with the buttons offered at its end; `nextTasks` picks the most interesting ones, `runAll` gives
 * each task to a copy of the process, and there `runOne` follows the way and tries them. The
 * outcomes return as JSON, since what a copy learns in memory is lost with it, and `take` enters
 * them in the original and adds the new places. At the end `confirm` repeats what was found.
 */
#include "search.h"

#include "copy.h"
#include "platform/log.h"

#include <poll.h>
#include <thread>

namespace kx {
namespace {

std::string kindOf(const Press& press) { return str(press.opener, " > ", press.control); }

// "/shop/item2/buy#3" and "/shop/item5/buy#1" are rows of one list.
std::string listOf(std::string name) {
    std::erase_if(name, [](char c) { return (c >= '0' && c <= '9') || c == '#'; });
    return name;
}

// The search starts at 1 to pass the leading slash: "/shop/item2/buy#3" gives "/shop". Without a
// second slash the whole name stays.
std::string windowOf(const Press& press) { return press.control.substr(0, press.control.find('/', 1)); }

}  // namespace

// Presses given as `first` are used up before the start's own offers are added, which happens
// once. 250 presses make rounds of at most 160, and the effects seen in one round guide the choice
// of the next.
void Search::run(int presses, std::vector<Press> first) {
    constexpr int kPressesOfARound = 160;
    bool more = !first.empty();
    add({}, more ? std::move(first) : m_walker.offers());
    while (m_presses < presses) {
        std::vector<Task> tasks = nextTasks(std::min(kPressesOfARound, presses - m_presses));
        if (tasks.empty()) {
            if (!std::exchange(more, false)) break;
            add({}, m_walker.offers());
            continue;
        }
        std::vector<std::vector<Outcome>> outcomes = runAll(tasks);
        // Taken in the order of the tasks and not in that of finishing, so the speed of the copies
        // does not steer the search.
        for (std::size_t i = 0; i < tasks.size(); ++i) take(tasks[i], outcomes[i]);
    }
    confirm();
}

void Search::confirm() {
    std::vector<Task> tasks;
    for (const Finding& finding : m_findings) tasks.push_back(lastOf(finding.way));
    // The trials get empty sets of known requests again, as if each button were new.
    m_known.clear();
    m_walker.setPatient();
    std::vector<std::vector<Outcome>> outcomes = runAll(tasks);
    std::vector<Finding> confirmed;
    // No outcome means that the way could not be followed or the copy ended early, and the finding
    // is dropped. Otherwise some fault is enough, even another one; the first text is kept.
    for (std::size_t i = 0; i < tasks.size(); ++i)
        if (!outcomes[i].empty() && !outcomes[i][0].faults.empty()) confirmed.push_back(m_findings[i]);
    m_findings = std::move(confirmed);
}

void Search::retry(const Way& way) {
    Task task = lastOf(way);
    m_walker.setPatient();
    take(task, runAll({task}).front());
}

// A button that has not asked the server for anything may do so once something else is chosen. In the city, nothing is.
void Search::add(Way way, std::vector<Press> offers) {
    // Offers with a link among them count as the city's, where the press before makes no
    // difference.
    bool isCity = std::ranges::any_of(offers, isLink);
    std::string last = way.empty() || isCity ? "" : way.back().control;
    // The test also records: "x after a" and "x after b" are two entries, so a button that has not
    // asked gets a chance after each. One that has asked is dropped for good.
    std::erase_if(offers, [&](const Press& press) {
        return m_asking.contains(kindOf(press)) || !m_tried.insert(str(kindOf(press), " after ", last)).second;
    });
    if (!offers.empty()) m_places.push_back({std::move(way), std::move(offers)});
}

// A control grows dull with its own use, and more slowly with that of its window and of the other rows of its list,
// unless these have all done the same.
// After another opener it is new only if it has had several effects, as the buttons of a message box have.
double Search::interest(const Press& press) const {
    // Uses that halve the interest.
    constexpr double kOtherRows = 4, kRowsAlike = 1.5, kOtherOpeners = 20, kWindow = 60;
    constexpr double kWithoutWords = 0.6, kLeaving = 0.1;
    auto uses = [this](const std::string& name) {
        auto found = m_uses.find(name);
        return found == m_uses.end() ? 0 : found->second;
    };
    // Counts the different series of requests that the list has caused; exactly one means that its
    // rows are alike so far.
    auto effects = m_effects.find(listOf(press.control));
    std::size_t known = effects == m_effects.end() ? 0 : effects->second.size();
    // A close button gets at most 0.1, less than `kWorthIt` in `nextTasks`, so it is not chosen
    // there.
    double own = press.control.find("/close#") != press.control.npos ? kLeaving
                 : press.words.empty()                               ? kWithoutWords
                                                                     : 1;
    // A new button with words has 1. Used once, with one known effect and nothing else used in its
    // window, it has 1 / (2 * 1.67 * 2 * 1.02), about 0.15, just worth another press; used twice,
    // about 0.05. Without words, one use already leaves 0.09.
    return own /
           ((1 + uses(kindOf(press))) * (1 + uses(listOf(kindOf(press))) / (known == 1 ? kRowsAlike : kOtherRows)) *
            (1 + uses(press.control) / (known > 2 ? kOtherOpeners : 1)) * (1 + uses(windowOf(press)) / kWindow));
}

// The next presses, from the places with the newest buttons; those with few buttons, such as message boxes, come first.
std::vector<Search::Task> Search::nextTasks(int presses) {
    constexpr double kWorthIt = 0.12;
    constexpr int kPressesOfATask = 8;
    for (Place& place : m_places) {
        std::erase_if(place.untried, [&](const Press& press) { return interest(press) <= kWorthIt; });
        place.promise = 0;
        for (const Press& press : place.untried) place.promise = std::max(place.promise, interest(press));
    }
    std::erase_if(m_places, [](const Place& place) { return place.untried.empty(); });
    // A pair sorted downwards: first the places with a promise above 0.4, and within both groups
    // the fewest buttons, as -2 is greater than -30. Equal places keep their order.
    std::ranges::stable_sort(m_places, std::ranges::greater(), [](const Place& place) {
        constexpr double kMuch = 0.4;
        return std::pair(place.promise > kMuch, -std::ssize(place.untried));
    });

    std::vector<Task> tasks;
    for (Place& place : m_places) {
        Task task{place.way, {}};
        // Takes presses out of the place and counts their use at once, before they have run. So
        // the next row of a list with no known effect falls from 1 to about 0.79 within the same
        // round. What goes beyond the eight of a task stays for a later one.
        std::erase_if(place.untried, [&](const Press& press) {
            if (presses == 0 || std::ssize(task.presses) == kPressesOfATask || interest(press) <= kWorthIt)
                return false;
            for (const std::string& name : {press.control, kindOf(press), listOf(kindOf(press)), windowOf(press)})
                ++m_uses[name];
            task.presses.push_back(press);
            --presses;
            return true;
        });
        if (!task.presses.empty()) tasks.push_back(std::move(task));
        if (presses == 0) break;
    }
    return tasks;
}

// The result has one entry per task at the same index; it stays empty if the copy gave no readable
// report.
std::vector<std::vector<Outcome>> Search::runAll(const std::vector<Task>& tasks) {
    // The number of threads may be unknown and given as 0, so at least one copy runs.
    std::size_t most = std::max(1u, std::thread::hardware_concurrency());
    std::vector<std::vector<Outcome>> outcomes(tasks.size());
    std::map<std::size_t, std::unique_ptr<Copy>> running;
    for (std::size_t next = 0; next < tasks.size() || !running.empty();) {
        for (; next < tasks.size() && running.size() < most; ++next)
            running[next] = Copy::of([this, &task = tasks[next]] { return toJson(runOne(task)); });
        // Built anew in each round in the order of the map. The loop below moves through both in
        // step, which holds because no copy is added in between.
        std::vector<pollfd> pipes;
        for (auto& [index, copy] : running) pipes.push_back({copy->pipe(), POLLIN, 0});
        ::poll(pipes.data(), pipes.size(), -1);
        auto pipe = pipes.begin();
        for (auto copy = running.begin(); copy != running.end(); ++pipe) {
            // Reads only where `poll` has seen something, as reading would otherwise block. Only a
            // read that gives nothing more marks the end.
            if (!pipe->revents || copy->second->read()) {
                ++copy;
                continue;
            }
            std::string report = copy->second->report();
            if (auto read = fromJson<std::vector<Outcome>>(report)) outcomes[copy->first] = std::move(*read);
            else
                std::printf("A trial ended early: %s %s\n", inWords(tasks[copy->first].way).c_str(),
                            copy->second->fault().c_str());
            copy = running.erase(copy);
        }
    }
    return outcomes;
}

// Runs inside a copy. The presses of a task share one trial, and what an earlier one asked for is
// already known to the next of its list.
std::vector<Outcome> Search::runOne(const Task& task) {
    if (!m_walker.follow(task.way)) return {};
    std::unique_ptr<ButtonTrial> trial = m_trials(task.way);
    std::vector<Outcome> outcomes;
    for (const Press& press : task.presses) {
        std::set<std::string>& known = m_known[listOf(press.control)];
        outcomes.push_back(trial->run(press, known));
        known.insert(outcomes.back().requests.begin(), outcomes.back().requests.end());
    }
    return outcomes;
}

void Search::take(const Task& task, const std::vector<Outcome>& outcomes) {
    // Goes by the outcomes, as there may be none for a task; such presses do not count towards the
    // limit.
    for (std::size_t i = 0; i < outcomes.size(); ++i) {
        const Outcome& outcome = outcomes[i];
        ++m_presses;
        Way way = task.way;
        way.push_back(task.presses[i]);
        if (logging()) {
            std::string requests;
            for (const std::string& request : outcome.requests) requests += ' ' + request;
            echo(inWords(way), ":", requests);
        }
        m_known[listOf(way.back().control)].insert(outcome.requests.begin(), outcome.requests.end());
        std::string effect;
        // Joins the requests to one text. No request at all gives the empty text, which is an
        // effect like others.
        for (const std::string& request : outcome.requests) effect += request + ' ';
        m_effects[listOf(way.back().control)].insert(effect);
        if (!outcome.requests.empty()) m_asking.insert(kindOf(way.back()));
        // Faults of a list that agree up to the first colon are one finding, so "a: 1" and "a: 2"
        // are kept once.
        for (const std::string& fault : outcome.faults)
            if (m_found.insert(listOf(kindOf(way.back())) + fault.substr(0, fault.find(':'))).second)
                m_findings.push_back({way, fault});
        // Must come last, since it moves the way that the lines above still read.
        add(std::move(way), outcome.offers);
    }
}

}  // namespace kx
