// The other players of the stand-in world: who is proposed as a friend, who leads, and their cards.
#include "gamecore/player/heroes.h"
#include "gamecore/tables/resources.h"
#include "localserver/serve.h"
#include "network/msg_city.h"
#include "network/msg_shared.h"
#include "platform/sys/data_file.h"

namespace kx {

struct OtherPlayer {
    kx::RoleBaseInfo RoleBaseInfo;
    std::string LegionName;
    int ForceLevel = 0;
};
RECORD(OtherPlayer, RoleBaseInfo, LegionName, ForceLevel)

static const std::vector<OtherPlayer>& others() {
    static const std::vector<OtherPlayer> others = [] {
        std::vector<OtherPlayer> read;
        readJson(readJsonFile("localserver/players.json").root(), read);
        return read;
    }();
    return others;
}

SERVE(GS_Friends_Recommend_Req) {
    std::vector<Guest> guests;
    for (const OtherPlayer& player : others()) guests.push_back({player.RoleBaseInfo});
    return Reply().add("RecommendList", guests);
}

SERVE(GS_Rank_Top_Req) {
    auto first = std::ranges::max(others(), {}, [](auto& player) { return player.RoleBaseInfo.FV; });
    return Reply().add("RankTopList", std::vector{RankTop{ERankType::FV, {first.RoleBaseInfo}}});
}

SERVE(GS_Formation_TipsInfo_Req) {
    auto player = std::ranges::find(others(), request.PlayerId, [](auto& player) { return player.RoleBaseInfo.RoleId; });
    if (player == others().end()) throw Refused{EErrorCode::CacheNotExists};
    // He fights beside others of his hero's kingdom.
    std::vector<HeroBaseInfo> heroes;
    const Hero* leader = kxHeroTable.getRecord(player->RoleBaseInfo.HeadId);
    for (const Hero& hero : kxHeroTable)
        if (hero.munualShow && heroes.size() < 5 && (!leader || hero.country == leader->country))
            heroes.push_back({.TemplateId = hero.id, .AvatarId = hero.avatarId, .Level = player->RoleBaseInfo.Level, .Quality = 5, .Star = 3});
    Reply aux, state, card;
    aux.add("LegionName", player->LegionName).add("ForceLevel", player->ForceLevel);
    state.add("State", ERoleState::Online);
    card.add(player->RoleBaseInfo).addJson("RoleAuxInfo", aux.json()).addJson("RoleStateInfo", state.json()).add("HeroList", heroes);
    return Reply().addJson("TipsInfo", card.json());
}

}  // namespace kx
