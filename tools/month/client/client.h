#pragma once
#include "../../../tests/gamelogic/test_player.h"
#include "month_of_play/player.h"
#include "screen.h"

#include <set>

namespace kx::month {

// What a day leaves open on the player's screen. All of it is to be mended, except for `kept`.
struct LooseEnds {
    std::vector<std::string> dots;     // that no touch could clear, by their places
    std::vector<std::string> kept;     // that stay for a good reason, which follows the place
    std::vector<std::string> silent;   // functions that opened without being announced
    std::vector<std::string> charges;  // that no window had named
};

// The real client of the simulated player, run without a screen. It follows his progress during the day, as it would if
// he played on it. In the evening it touches every red dot until nothing changes any more.
class Client : TestPlayer {
public:
    explicit Client(std::uint64_t seed);

    Player& player() { return *m_player; }
    LooseEnds endDay();

private:
    using Places = std::set<std::string>;

    void follow();
    void settle();
    bool touch(const Control&);  // returns whether it changed the player's records
    bool isLit(const std::string& place) const;
    std::map<int, std::int64_t> purse() const;  // by the currency's id

    void clearDots(const Places& known);
    void clear(const Control&, const Places& known);
    void act(const std::function<bool()>& goesOn);
    void actForEach(const std::function<bool()>& goesOn);
    void actAsAsked();
    using View = std::pair<const ScrollView*, int>;  // the list that is scrolled, and its page
    void eachView(const std::function<void(View)>& look);
    bool returnTo(kxBaseWnd&);
    void leave(kxBaseWnd&);
    void noteAnnouncements();

    Caller m_caller;
    std::optional<Player> m_player;
    std::set<EFuncType> m_open;         // the functions that were open when the client last followed
    std::set<std::string> m_announced;  // the names of all functions that were announced
    std::set<EFuncType> m_silent;       // the functions that have been reported
    bool m_changed = false;
    int m_depth = 0;                           // of the page whose dots are being cleared
    std::map<std::string, std::string> m_lit;  // by place: the reason to keep the dot, or ""
    int m_noted = 0;                           // counts what was written there
    std::set<std::string> m_charges, m_newCharges;
};

}  // namespace kx::month
