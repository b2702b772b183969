#pragma once
#include "../lost/books.h"
#include "localserver/serve.h"

#include <set>

namespace kx {

// Makes use of what has been bought. He plays without windows, by the habits of a diligent player, and knows none of
// the rules for selling: only what the server lets him do.
class Customer {
public:
    explicit Customer(Caller caller) : m_caller(std::move(caller)) {}

    // Of one mode: how many more were bought today, and how many fights were made.
    struct Attempts {
        int bought = 0, used = 0;
    };
    std::map<std::string, Attempts> attempts();  // by the mode
    void useUpAttempts();                        // so that he needs more
    void reachSeasonsTop();                      // with its paid tier and enough points for its exchange
    // Plays on, hour by hour, until a fight of this mode was possible. False if the purchase has lapsed before.
    bool canFight(const std::string& mode);

    std::map<int, int> seasonsTasks();  // by their slots
    bool canFinish(int slot);           // playing on, before that task is replaced

    // Buys all goods of the shops and fairs, with several refreshes, and returns their names.
    std::set<std::string> buyAllGoods();

    // All that he can spend now, if he has plenty of everything. This changes the world: do it in a copy.
    std::set<std::string> useEverything();

private:
    Caller m_caller;
};

}  // namespace kx
