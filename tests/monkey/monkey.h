#pragma once
#include "platform/node.h"

#include <map>
#include <random>
#include <set>

namespace kx {

class Driver;

// A seeded source of chance.
class MonkeyDice {
public:
    explicit MonkeyDice(unsigned seed) : m_engine(seed) {}

    int between(int low, int high) { return std::uniform_int_distribution(low, std::max(low, high))(m_engine); }
    bool oneIn(int count) { return between(1, count) == 1; }
    const auto& oneOf(const auto& list) { return list[between(0, static_cast<int>(std::size(list)) - 1)]; }
    std::size_t weighted(const std::vector<double>& weights) {
        return std::discrete_distribution<std::size_t>(weights.begin(), weights.end())(m_engine);
    }

private:
    std::mt19937 m_engine;
};

// Taps, holds, drags and types at random. It knows no window, but prefers the controls that it has used least, and
// those that led to such controls before. When it has seen nothing new for a while, it looks for the way to the city.
class Monkey {
public:
    explicit Monkey(MonkeyDice& dice) : m_dice(dice) {}

    static bool canAct();  // some control takes touches
    void act(Driver&);
    void stayFor(int actions) { m_patience = actions; }
    int actionsOnTheWayHome() const { return std::max(0, -m_patience); }
    const std::string& lastAction() const { return m_last; }

private:
    // A control, or a link key, which it may follow from the city.
    struct Choice {
        std::string path;  // "/bag/list/icon"
        int row = 0;       // among those of this path
        Node* control = nullptr;

        std::string id() const;
        std::string window() const { return path.substr(0, path.find('/', 1)) + '/'; }
        std::string name() const { return '*' + path.substr(path.rfind('/') + 1); }
    };

    static std::vector<Choice> choices();
    double interest(const Choice&);
    double weight(const Choice&);
    void learn(const std::vector<Choice>&);
    void remember(const Choice&);
    void use(Driver&, Node& control, Point elsewhere);
    void type();

    MonkeyDice& m_dice;
    std::map<std::string, int> m_uses;        // by id, path, window and name
    std::map<std::string, double> m_leadsTo;  // by id: the highest interest among the controls that it brought up
    std::set<std::string> m_offered;          // when the last choice was made
    std::string m_last;
    int m_patience = 0;  // actions until it turns home
};

}  // namespace kx
