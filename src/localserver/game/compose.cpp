// Fragments become their hero or their piece of equipment.
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/resources.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_equip.h"
#include "network/msg_hero.h"

namespace kx {

static Reply compose(Caller& caller, int id, EResourceType fragment, int fragments, Award price, EResourceType whole) {
    if (fragments == 0) throw Refused{EErrorCode::NotPossible};  // nothing is made of these
    Holdings holdings(caller.player());
    holdings.pay({fragment, id, fragments});
    if (price.Count) holdings.pay(price);
    holdings.give({whole, id, 1});
    return holdings.addTo(Reply());
}

SERVE(GS_Hero_Compose_Req) {
    const auto& heroes = caller.player().record<HeroList>();
    if (std::ranges::any_of(heroes, [&](auto& hero) { return heldKey(*hero) == request.TemplateId; }))
        throw Refused{EErrorCode::AlreadyExists};
    auto need = kxHeroStarUpgradeTable.getHeroComposeNeed(request.TemplateId);
    return compose(caller, request.TemplateId, EResourceType::HeroFrag, need.frag,
                   {EResourceType::Money, static_cast<int>(EMoneyType::HeroSoul), need.soul}, EResourceType::Hero);
}

SERVE(GS_Equip_Compose_Req) {
    auto need = kxEquipTable.getEquipComposeNeeds(request.TemplateId);
    return compose(caller, request.TemplateId, EResourceType::EquipFrag, need.frag,
                   {EResourceType::Money, static_cast<int>(EMoneyType::Gold), need.gold}, EResourceType::Equip);
}

}  // namespace kx
