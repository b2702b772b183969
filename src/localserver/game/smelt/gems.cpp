// Five gems of one level become one of the next.
#include "gamecore/player/smelt.h"
#include "gamecore/tables/resources.h"
#include "localserver/game/unlock.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_smelt.h"

namespace kx {

namespace {

using Gems = std::vector<const Item*>;

// The new gem takes its shape from one of the used gems and its attribute from one, each picked at random.
const Item& composed(const Gems& gems) {
    EGemShape shape = world().pick(gems)->gemShape;
    EAttrType attribute = world().pick(gems)->attr.at(0).type;
    auto next = std::ranges::find_if(kxItemTable, [&](const Item& gem) {
        return gem.type == EItemType::Gem && gem.subType == gems.front()->subType + 1 && gem.gemShape == shape &&
               gem.attr.at(0).type == attribute;
    });
    require(next != kxItemTable.end());
    return *next;
}

}  // namespace

SERVE(GS_Smelt_GemCompose_Req) {
    require(request.GemList.size() == MAX_MAT_NUM_GEM, EErrorCode::InvalidParameter);
    Holdings holdings(playerOf(caller, EFuncType::SmeltGemCompose));
    Gems gems;
    for (int id : request.GemList) {
        gems.push_back(&existing(kxItemTable.getRecord(id)));
        require(gems.back()->type == EItemType::Gem && gems.back()->subType == gems.front()->subType);
        holdings.pay({EResourceType::Item, id, 1});
    }
    holdings.give({EResourceType::Item, composed(gems).id, 1});
    caller.player().did(Deed::GemCompose);
    return holdings.addTo(Reply());
}

// Works from the lowest level up, so that new gems are composed further. Identical gems are composed first, then the
// mixed remainders.
SERVE(GS_Smelt_GemFastCompose_Req) {
    require(request.Level >= 1 && request.Level <= static_cast<int>(EGemType::Level4), EErrorCode::InvalidParameter);
    Holdings holdings(playerOf(caller, EFuncType::SmeltGemCompose));
    std::map<int, std::int64_t> change;  // by item
    std::int64_t composes = 0;
    auto compose = [&](const Gems& gems, std::int64_t times) {
        for (const Item* gem : gems) change[gem->id] -= times;
        change[composed(gems).id] += times;
        composes += times;
    };
    for (int level = 1; level <= request.Level; ++level) {
        Gems mixed;
        for (const Item& gem : kxItemTable) {
            if (gem.type != EItemType::Gem || gem.subType != level) continue;
            std::int64_t held = holdings.count(EResourceType::Item, gem.id) + change[gem.id];
            if (held >= MAX_MAT_NUM_GEM) compose(Gems(MAX_MAT_NUM_GEM, &gem), held / MAX_MAT_NUM_GEM);
            for (std::int64_t left = held % MAX_MAT_NUM_GEM; left > 0; --left) {
                mixed.push_back(&gem);
                if (mixed.size() == MAX_MAT_NUM_GEM) compose(std::exchange(mixed, {}), 1);
            }
        }
    }
    require(composes > 0);
    for (auto [id, count] : change) {
        if (count < 0) holdings.pay({EResourceType::Item, id, -count});
        else holdings.give({EResourceType::Item, id, count});
    }
    caller.player().did(Deed::GemCompose, composes);
    return holdings.addTo(Reply());
}

}  // namespace kx
