#pragma once
#include "../controls.h"
#include "platform/driver/driver.h"
#include "platform/record.h"

namespace kx {

class kxBaseWnd;

// One step of a player.
struct Press {
    std::string control;  // "/shop/item/buy#2", or the link key of a place: "shop"
    std::string words;    // what is written on it
    std::string opener;   // the control that opened its window: a message box serves many
};
RECORD(Press, control, words, opener)
using Way = std::vector<Press>;  // from the city
using Look = std::vector<std::string>;

bool isLink(const Press&);
std::string inWords(const Way&);
std::string wordsOn(const Node&);  // the first text
// "/shop/item/buy#2 > /messagebox/confirm#1"
std::string asWay(const Way&);
Way wayFrom(std::string_view);

// Plays the client of this process, one press after another, and sees what a player would.
class WindowWalker {
public:
    explicit WindowWalker(Driver& driver) : m_driver(driver) {}

    static bool isPlaying();            // not at the login
    std::vector<Press> offers() const;  // all that can be pressed now
    bool sees(const Press&) const;
    std::optional<Point> place(const Press&);          // on the screen, scrolled into view
    bool press(const Press&);                          // false if it cannot be pressed now
    void settle();                                     // until all answers have come and most windows stand still
    void setPatient() { m_patient = true; }            // from now on waits for windows that follow a long effect
    bool follow(const Way&);                           // from the city; false where it ends too soon
    void goBack();                                     // to the city, at once
    void leaveAllBut(const std::vector<kxBaseWnd*>&);  // closes what has opened since
    bool findHome();                                   // the same by touches; false if no way is found
    void dropConnection();

    // What shows of the front window; nothing of the city, nor of a window that tells what has happened and therefore
    // lasts. `looks` has those of all steps since `goBack`.
    Look look() const;
    const std::vector<Look>& looks() const { return m_looks; }

    Driver& driver() { return m_driver; }

private:
    static Node* find(const Press&);

    Driver& m_driver;
    bool m_patient = false;
    std::vector<Look> m_looks;
    std::string m_last;                              // the control pressed last
    std::map<const kxBaseWnd*, std::string> m_open;  // the windows that are open, with their openers
};

}  // namespace kx
