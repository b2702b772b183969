#pragma once
#include "localserver/serve.h"

namespace kx {

class MonkeyDice;

// How far a role has come when the monkey takes it over.
struct Career {
    enum class Guild { None, Member, Leader };

    int level = 1, chapter = 1;
    int wealth = 0;  // of every currency
    bool vip = false;
    Guild guild = Guild::None;
};

// Brings the caller's role there on the server, with heroes strong enough to win most of their fights.
void pursue(const Career&, const Caller&, MonkeyDice&);

// The player of this process has been told of every function, so that no announcement comes between.
void knowAllFunctions();

// Gives back what has been spent since.
void replenish(const Career&, const Caller&);

}  // namespace kx
