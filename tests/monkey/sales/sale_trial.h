#pragma once
#include "../lost/trial.h"
#include "customer.h"

namespace kx {

// Presses a button in a copy of the process. If the press has bought something, the player then uses it: what he
// cannot use before it lapses was not for sale. Where the server refuses what a window offers, it says why.
class SaleTrial : public ButtonTrial {
public:
    SaleTrial(WindowWalker& walker, Caller caller, const std::set<std::string>& useful)
        : m_walker(walker), m_caller(std::move(caller)), m_useful(useful) {}
    Outcome run(const Press&, const std::set<std::string>& known) override;

private:
    Outcome press(const Press&);
    void judgeTasks(Outcome&) const;
    void judgeGoods(const Belongings& gained, Outcome&) const;

    WindowWalker& m_walker;
    Caller m_caller;
    const std::set<std::string>& m_useful;  // what such a player can spend
};

}  // namespace kx
