// Fragments become their hero or their piece of equipment.
#include "gamecore/player/fragments.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_equip.h"
#include "network/msg_hero.h"

namespace kx {

// An empty cost list means that nothing can be composed from this id; without the check the whole
// would be given for free. Payment comes before the gift.
static Reply compose(Caller& caller, EResourceType whole, int id) {
    std::vector<Award> costs = composeCosts(whole, id);
    require(!costs.empty());
    Holdings holdings(caller.player());
    holdings.pay(costs);
    holdings.give({whole, id, 1});
    return holdings.addTo(Reply());
}

SERVE(GS_Hero_Compose_Req) {
    const auto& heroes = caller.player().record<HeroList>();
    // A hero can be held only once, so this is checked before any fragments are spent.
    if (std::ranges::any_of(heroes, [&](auto& hero) { return heldKey(*hero) == request.TemplateId; }))
        throw Refused{EErrorCode::AlreadyExists};
    return compose(caller, EResourceType::Hero, request.TemplateId);
}

// Pieces of equipment may repeat, so no check for one already held is needed.
SERVE(GS_Equip_Compose_Req) { return compose(caller, EResourceType::Equip, request.TemplateId); }

}  // namespace kx
