// Equipment is dismantled, melted, or exchanges its growth with another piece. A preview and its confirmation compute
// the same list.
#include "gamecore/player/equip_rules.h"
#include "gamecore/tables/resources.h"
#include "localserver/game/equip.h"
#include "localserver/game/unlock.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_smelt.h"

namespace kx {

namespace {

enum class Into { Fragments, Soul };

// What the pieces give: their fragments, or what those melt into, plus a refund of all their upgrades.
std::vector<Award> yieldOf(const Role& role, const std::vector<std::string>& ids, Into into) {
    // An id that is named twice is held once here, so the ids a and a match one piece, and the
    // count of 1 against 2 is refused below.
    std::set<std::string> wanted(ids.begin(), ids.end());
    std::vector<HeldCount> fragments;
    std::vector<Award> awards, refunds;
    for (const auto& piece : role.read<EquipList>()) {
        if (!wanted.contains(piece->EquipId)) continue;
        // Each piece gets its own entry, even beside another of the same template, because the
        // number of entries is compared with the number of ids.
        fragments.push_back({piece->TemplateId, kxEquipTable.getEquipComposeNeeds(piece->TemplateId).frag});
        std::ranges::copy(spentOn(role, *piece), std::back_inserter(refunds));
    }
    require(fragments.size() == ids.size(), EErrorCode::BagEquipNotExists);  // also when one is named twice
    if (into == Into::Soul) awards = meltedFragments(fragments);
    else
        for (auto [id, count] : fragments) addAward(awards, {EResourceType::EquipFrag, id, count});
    // The refunds are kept apart until now because melting assigns a whole new list to the awards
    // and would overwrite them.
    for (const Award& refund : refunds) addAward(awards, refund);
    return awards;
}

Reply smelt(Role& role, const std::vector<std::string>& ids, Into into) {
    require(!ids.empty(), EErrorCode::InvalidParameter);
    Holdings holdings(role);
    // The yield is read from the pieces themselves, so it has to be worked out before they are
    // removed. An unknown id is also refused at this point, before anything is given.
    holdings.give(yieldOf(role, ids, into));
    for (const std::string& id : ids) holdings.removeEquip(id);
    role.did(Deed::SmeltEquip, std::ssize(ids));
    return holdings.addTo(Reply());
}

}  // namespace

SERVE(GS_Smelt_EquipDemergeCalc_Req) {
    return Reply().add("AwardList", yieldOf(caller.player(), request.EquipList, Into::Fragments));
}
SERVE(GS_Smelt_EquipDemergeConfirm_Req) {
    return smelt(playerOf(caller, EFuncType::SmeltEquipDemerge), request.EquipList, Into::Fragments);
}

SERVE(GS_Smelt_EquipMeltCalc_Req) {
    return Reply().add("AwardList", yieldOf(caller.player(), request.EquipList, Into::Soul));
}
SERVE(GS_Smelt_EquipMeltConfirm_Req) {
    return smelt(playerOf(caller, EFuncType::SmeltEquipMelt), request.EquipList, Into::Soul);
}

SERVE(GS_Smelt_EquipFragMelt_Req) {
    require(!request.FragList.empty(), EErrorCode::InvalidParameter);
    Holdings holdings(playerOf(caller, EFuncType::SmeltEquipMelt));
    std::vector<HeldCount> fragments;
    for (auto [id, count] : request.FragList) {
        require(count > 0, EErrorCode::InvalidParameter);
        holdings.pay({EResourceType::EquipFrag, id, count});
        fragments.push_back({id, count});
    }
    // All entries are melted in one call, after each has been paid for.
    holdings.give(meltedFragments(fragments));
    // Counts the entries of the request, not the fragments: 30 of one id and 5 of another make 2
    // deeds.
    caller.player().did(Deed::SmeltEquip, std::ssize(fragments));
    return holdings.addTo(Reply());
}

// Each piece keeps its quality.
SERVE(GS_Smelt_EquipInherit_Req) {
    Role& role = playerOf(caller, EFuncType::SmeltEquipInherit);
    // These are copies, so the exchange reaches the player's equipment only when both are put back
    // at the end.
    HeldEquip left = equipAt(role, request.SrcSlot), right = equipAt(role, request.DstSlot);
    // Both slots may lead to the same piece, which has nothing to exchange with itself. The lower
    // of the two qualities decides, so both pieces must be at least purple.
    require(left.EquipId != right.EquipId &&
            std::min(left.Quality, right.Quality) >= static_cast<int>(EQuality::Purple));
    for (int HeldEquip::* growth : {&HeldEquip::Level, &HeldEquip::Star, &HeldEquip::SLucky})
        std::swap(left.*growth, right.*growth);
    std::swap(left.GemList, right.GemList);
    swapTemper(role, left, right);
    Holdings holdings(role);
    for (HeldEquip* piece : {&left, &right}) {
        // Has to follow all the swaps, so that each piece is assessed with the growth it has
        // received, and precede the put that stores it.
        assess(*piece);
        holdings.put(*piece);
    }
    return holdings.addTo(Reply());
}

}  // namespace kx
