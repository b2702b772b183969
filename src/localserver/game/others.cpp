// The other players of the stand-in world: who is proposed as a friend, who leads, their cards and their teams.
#include "gamecore/player/arena.h"
#include "gamecore/player/friends.h"
#include "gamecore/player/rank.h"
#include "gamecore/tables/arena.h"
#include "gamecore/tables/friends.h"
#include "localserver/game/making.h"
#include "localserver/holdings.h"
#include "network/msg_arena.h"
#include "network/msg_friends.h"
#include "network/msg_rank.h"
#include "network/msg_shared.h"
#include "platform/sys/data_file.h"

namespace kx {

// Answers requests about other players from a fixed list read out of a JSON file, and changes the
// caller's own friend and arena records. Requests that show or befriend a named player look him up
// through `other`, which refuses unknown ids, so those handlers need no check of their own.
// `heroesOf` derives a team from the hero table each time, and both the player's card and the
// arena preview use it, so the two show the same heroes. The list itself is constant; what changes
// is kept in the caller's records.
struct OtherPlayer {
    kx::RoleBaseInfo RoleBaseInfo;
    std::string LegionName;
    int ForceLevel = 0;
};
RECORD(OtherPlayer, RoleBaseInfo, LegionName, ForceLevel)

static const std::vector<OtherPlayer>& others() {
    // Read at the first call and kept until the process ends, so a change to the file shows after
    // a restart. References into the list stay valid for the same reason.
    static const std::vector<OtherPlayer> others = [] {
        std::vector<OtherPlayer> read;
        readJson(readJsonFile("localserver/players.json").root(), read);
        return read;
    }();
    return others;
}

static const OtherPlayer& other(std::int64_t id) {
    auto player = std::ranges::find(others(), id, [](auto& player) { return player.RoleBaseInfo.RoleId; });
    return player != others().end() ? *player : throw Refused{EErrorCode::CacheNotExists};
}

// He fights beside others of his hero's kingdom.
static std::vector<const Hero*> heroesOf(const OtherPlayer& player) {
    constexpr std::size_t kTeam = 5;
    std::vector<const Hero*> heroes;
    // Null when HeadId is not in the hero table; the kingdom is then ignored and the first five
    // shown heroes in table order make the team.
    const Hero* leader = kxHeroTable.getRecord(player.RoleBaseInfo.HeadId);
    for (const Hero& hero : kxHeroTable)
        if (hero.munualShow && heroes.size() < kTeam && (!leader || hero.country == leader->country))
            heroes.push_back(&hero);
    return heroes;
}

SERVE(GS_Friends_Recommend_Req) {
    std::vector<Guest> guests;
    for (const OtherPlayer& player : others()) guests.push_back({player.RoleBaseInfo});
    return Reply().add("RecommendList", guests);
}

SERVE(GS_Rank_Top_Req) {
    // `std::ranges::max` needs at least one element, so the player list must not be empty. Of
    // equals, the first in the file wins.
    auto first = std::ranges::max(others(), {}, [](auto& player) { return player.RoleBaseInfo.FV; });
    return Reply().add("RankTopList", std::vector{RankTop{ERankType::FV, {first.RoleBaseInfo}}});
}

SERVE(GS_Formation_TipsInfo_Req) {
    const OtherPlayer& player = other(request.PlayerId);
    std::vector<HeroBaseInfo> heroes;
    for (const Hero* hero : heroesOf(player))
        heroes.push_back({.TemplateId = hero->id,
                          .AvatarId = hero->avatarId,
                          .Level = player.RoleBaseInfo.Level,
                          .Quality = 5,
                          .Star = 3});
    Reply aux, state, card;
    aux.add("LegionName", player.LegionName).add("ForceLevel", player.ForceLevel);
    state.add("State", ERoleState::Online);
    card.add(player.RoleBaseInfo)
        .addJson("RoleAuxInfo", aux.json())
        .addJson("RoleStateInfo", state.json())
        .add("HeroList", heroes);
    return Reply().addJson("TipsInfo", card.json());
}

// ---- Friends ----

// Everybody here likes company: who is asked agrees.
SERVE(GS_Friends_Apply_Req) {
    const OtherPlayer& player = other(request.PlayerId);
    auto& friends = caller.player().record<FriendsList>();
    auto id = [](const Guest& guest) { return guest.RoleBaseInfo.RoleId; };
    if (std::ranges::count(friends, request.PlayerId, id)) throw Refused{EErrorCode::AlreadyExists};
    friends.push_back({player.RoleBaseInfo});
    return {};
}

SERVE(GS_Friends_Delete_Req) {
    auto& info = caller.player().record<FriendsInfo>();
    // The limit is checked before anything is erased, and DelCount rises after a successful
    // deletion, so asking for someone who is not a friend uses up nothing.
    if (info.DelCount >= kFriendsBaseTable->delDaily) throw Refused{EErrorCode::CollectLimit};
    auto isHe = [&](const Guest& guest) { return guest.RoleBaseInfo.RoleId == request.PlayerId; };
    if (!std::erase_if(caller.player().record<FriendsList>(), isHe)) throw Refused{EErrorCode::CacheNotExists};
    ++info.DelCount;
    return Reply().add(info).add("PlayerId", request.PlayerId);
}

// ---- Arena ----

SERVE(GS_Arena_FightPreview_Req) {
    const OtherPlayer& player = other(request.PlayerId);
    LineUp lineUp{.lv = player.RoleBaseInfo.Level, .diff = 1};
    // `heroesOf` returns at most five heroes, and `p` must have room for them; with fewer, its
    // remaining places keep their initial value.
    std::ranges::transform(heroesOf(player), lineUp.p.begin(), &Hero::id);
    BattleTeam enemy = team(lineUp);
    // Replaces the leader that `team` made, so the preview shows the player's own data beside the
    // generated fighters.
    enemy.RoleBaseInfo = BattleRole{player.RoleBaseInfo, player.RoleBaseInfo.RoleId};
    return Reply().add("EnemyTeam", enemy).add("PlayerId", request.PlayerId).add("Rank", request.Rank);
}

// A victory without the fight.
SERVE(GS_Arena_SaoDang_Req) {
    auto& arena = caller.player().record<ArenaInfo>();
    if (arena.CombatCount >= arena.DailyCount) throw Refused{EErrorCode::CombatNumLimit};
    ++arena.CombatCount;
    Holdings holdings(caller.player());
    holdings.give(kArenaBaseTable->winAwardList);
    return holdings.tell(Reply().add(arena));
}

}  // namespace kx
