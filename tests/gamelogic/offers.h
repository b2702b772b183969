#pragma once

namespace kx {

// The first-recharge offer, growth gifts and the promotion pages open by themselves and would block every test that
// reaches the city. They are switched off unless a test holds a WantsOffers.
struct WantsOffers {
    WantsOffers();
    ~WantsOffers();
    WantsOffers(const WantsOffers&) = delete;
};

}  // namespace kx
