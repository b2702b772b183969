#pragma once

namespace kx {

// The first-recharge offer, growth gifts and the promotion pages open by themselves, and would stand in the way of
// every test that reaches the city. They stay away unless a test holds one of these.
struct WantsOffers {
    WantsOffers();
    ~WantsOffers();
    WantsOffers(const WantsOffers&) = delete;
};

}  // namespace kx
