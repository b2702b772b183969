// The player's own card: portrait, frame, name, gift codes, and the awards of the city's bars.
#include "gamecore/constants.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/role_info.h"
#include "gamecore/tables/function_unlock.h"
#include "gamecore/tables/player.h"
#include "gamecore/tables/resources.h"
#include "localserver/game/making.h"
#include "localserver/game/names.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_city.h"
#include "network/msg_comm.h"
#include "platform/sys/data_file.h"

namespace kx {
namespace {

struct GiftCode {
    std::string Code;
    std::vector<Award> AwardList;
};
struct Gifts {
    std::vector<GiftCode> Codes;
};
// The codes one player has already used. GS_Game_ActCode_Req checks and extends this list, so each
// code pays out once per player, while other players can still use it.
struct GiftsTaken {
    static constexpr bool kServerOnly = true;
    std::vector<std::string> Codes;
};

}  // namespace
RECORD(GiftCode, Code, AwardList)
RECORD(Gifts, Codes)
RECORD(GiftsTaken, Codes)

static const Gifts& gifts() {
    // The function-local static is filled on the first call and kept until the process ends, so a
    // change to the gift file shows only after a restart. Pointers and iterators into the list
    // stay valid for the same reason.
    static const Gifts gifts = [] {
        Gifts read;
        readJson(readJsonFile("localserver/gifts.json").root(), read);
        return read;
    }();
    return gifts;
}

// A portrait must be the id of a hero the player holds, or kFirstPortrait, which needs no hero.
// HeadId and AvatarId are set together so that the figure always matches the portrait.
SERVE(GS_Reset_HeadId_Req) {
    const HeldHero* hero = heldHero(caller.player(), request.HeadId);
    require(hero || request.HeadId == kFirstPortrait, EErrorCode::ActivateLimit);
    auto& role = caller.player().record<RoleBaseInfo>();
    role.HeadId = request.HeadId;
    role.AvatarId = hero ? hero->HeroBaseInfo.AvatarId : kFirstPortrait;  // the figure that goes with the portrait
    return Reply().add(role);
}

SERVE(GS_Reset_HeadFrameId_Req) {
    const auto& unlocked = caller.player().record<HeadFrameList>();
    // Frame 0 skips the check and can be chosen without having been unlocked.
    if (request.HeadFrameId && !std::ranges::count(unlocked, request.HeadFrameId))
        throw Refused{EErrorCode::ActivateLimit};
    auto& role = caller.player().record<RoleBaseInfo>();
    role.HeadFrameId = request.HeadFrameId;
    return Reply().add(role);
}

SERVE(GS_Bag_HeadFrameActive_Req) {
    // A negative id means that the item opens no head frame. It is refused before anything is
    // paid.
    int frame = kxHeadFrameTable.getHeadFrameId(request.TemplateId);
    if (frame < 0) throw Refused{EErrorCode::NotPossible};
    Holdings holdings(caller.player());
    holdings.pay({EResourceType::Item, request.TemplateId, 1});
    auto& unlocked = caller.player().record<HeadFrameList>();
    // The list holds each frame once, so a frame that is already in it is not added again.
    if (!std::ranges::count(unlocked, frame)) unlocked.push_back(frame);
    holdings.strengthChanged();
    return holdings.addTo(Reply().add("HeadFrameList", unlocked));
}

// All checks on the name come before the first change, so a refused name costs nothing and leaves
// the counter alone. The limit of 8 applies to the result of characters(), not to the bytes of the
// string, which matters for names in Chinese.
SERVE(GS_Reset_RoleName_Req) {
    constexpr int kLongest = 8;
    constexpr EErrorCode kNameUnchanged{31323};
    requireName(request.RoleName);
    require(std::ssize(characters(request.RoleName)) <= kLongest, EErrorCode::BadName);
    require(request.RoleName != caller.player().info().RoleName, kNameUnchanged);
    Holdings holdings(caller.player());
    auto& common = holdings.change<RoleCommonInfo>();
    auto isCard = [](const Item& item) {
        return item.type == EItemType::Cost && item.subType == static_cast<int>(ECostType::RoleNameCard);
    };
    // The first rename is free: RolenameChange is still 0, so no card is taken. From the second
    // one on the counter is above 0 and one name card is paid. The counter must therefore be
    // raised after this test, not before.
    if (auto card = std::ranges::find_if(kxItemTable, isCard); common.RolenameChange > 0)
        holdings.pay({EResourceType::Item, card->id, 1});
    ++common.RolenameChange;
    holdings.change<RoleBaseInfo>().RoleName = request.RoleName;
    return holdings.addTo(Reply());
}

// An unknown code and a used code are refused with different errors. The comparison is exact, so
// case and spaces count.
SERVE(GS_Game_ActCode_Req) {
    auto gift = std::ranges::find(gifts().Codes, request.Code, &GiftCode::Code);
    if (gift == gifts().Codes.end()) throw Refused{EErrorCode::CodeInvalidId};
    auto& taken = caller.player().record<GiftsTaken>().Codes;
    if (std::ranges::count(taken, request.Code)) throw Refused{EErrorCode::CodeUsed};
    taken.push_back(request.Code);
    Holdings holdings(caller.player());
    holdings.give(gift->AwardList);
    return holdings.addTo(Reply());
}

SERVE(GS_Func_UnlockAward_Req) {
    const FunctionUnlock* function = kxFunctionUnlockTable.getRecord(request.FuncType);
    auto& taken = caller.player().record<FuncAwardInfo>();
    // Only functions that unlock by role level have an award here. The limit itself is enough:
    // with unlockVal 20, level 19 is refused and level 20 passes. The null test must stay first,
    // because the others read through the pointer.
    if (!function || function->unlockType != EUnlockType::RoleLevel ||
        caller.player().record<RoleBaseInfo>().Level < function->unlockVal)
        throw Refused{EErrorCode::AwardConditionNotMet};
    if (std::ranges::count(taken.FuncList, request.FuncType)) throw Refused{EErrorCode::CollectAward};
    taken.FuncList.push_back(request.FuncType);
    Holdings holdings(caller.player());
    holdings.give(function->awardList);
    return holdings.addTo(Reply().add(taken));
}

}  // namespace kx
