#pragma once
#include "gamecore/player/holdings.h"

namespace kx {

// Fragments go by the id of the hero or the equipment that enough of them make.
struct HeroFragList : HeldRecords<HeldCount> {
    static constexpr GameEvent event = Event_Update_FragHero;
};
struct EquipFragList : HeldRecords<HeldCount> {
    static constexpr GameEvent event = Event_Update_Equip;
};

struct kxHeroFragHandler : HeldList<HeroFragList> {
    // Heroes that the player has not yet, those with the largest part of their fragments first. Some stand there
    // without any fragment held.
    std::vector<HeldCount> getSortedHeroFragsByType() const;
    int getHeroComposeNeeds(int heroId) const;  // for a hero held, what his next star step takes
    bool hastHeroFragComposeNotify() const;     // there are fragments enough for a new hero
    bool hasRedPoint() const;                   // and the hero soul that it costs
};
inline Member<kxHeroFragHandler> kHeroFragHandler;

struct kxEquipFragHandler : HeldList<EquipFragList> {
    struct Compose {
        bool can;
        bool worth;  // a good piece, of which none lies in the bag
    };
    Compose equipFragCanCompose(int equipId, std::int64_t held) const;
};
inline Member<kxEquipFragHandler> kEquipFragHandler;

}  // namespace kx
