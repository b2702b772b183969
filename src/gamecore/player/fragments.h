#pragma once
#include "gamecore/player/holdings.h"

namespace kx {

// Fragments have the id of the hero or equipment that they compose.
struct HeroFragList : HeldRecords<HeldCount> {
    static constexpr GameEvent event = Event_Update_FragHero;
};
struct EquipFragList : HeldRecords<HeldCount> {
    static constexpr GameEvent event = Event_Update_Equip;
};

// What composing a hero or a piece of equipment takes: its fragments, then the price. Empty if nothing composes it.
std::vector<Award> composeCosts(EResourceType whole, int id);

// The hero fragments held, and which heroes they can compose.
struct kxHeroFragHandler : HeldList<HeroFragList> {
    // The heroes not yet owned, the most complete first. Previewed heroes are listed even without fragments.
    std::vector<HeldCount> getSortedHeroFragsByType() const;
    int getHeroComposeNeeds(int heroId) const;  // for an owned hero: the cost of the next star step
    bool hasFragmentsFor(int heroId) const;     // not yet owned; composing him has a price besides
    bool canCompose(int heroId) const;          // not yet owned, and the player has all that it takes
    bool hastHeroFragComposeNotify() const;     // there are fragments enough for a new hero
    bool hasRedPoint() const;                   // a new hero can be composed
};
inline Member<kxHeroFragHandler> kHeroFragHandler;

// The equipment fragments held, and which pieces they can compose.
struct kxEquipFragHandler : HeldList<EquipFragList> {
    struct Compose {
        bool can;
        bool worth;  // purple or better, and not yet in the bag
    };
    Compose equipFragCanCompose(int equipId, std::int64_t held) const;
};
inline Member<kxEquipFragHandler> kEquipFragHandler;

}  // namespace kx
