// Friends, applications and gifts. A bot accepts at once and returns each gift; two bots apply each day.
#include "localserver/game/friends/friends.h"

#include "gamecore/constants.h"
#include "gamecore/player/friends.h"
#include "gamecore/tables/friends.h"
#include "localserver/game/unlock.h"
#include "localserver/world/holdings.h"
#include "network/msg_friends.h"

namespace kx {
namespace {

// Keeps one FriendBook per role, with its friendships and the applications that wait for an
// answer. An application is stored in the book of the role it is sent to, and befriend turns it
// into an entry on both sides, except in the book of a bot. Gifts then pass between these two
// entries, while the daily counters sit in FriendsInfo. Handlers change the books first and build
// their lists afterwards; the other player is told through sync.
constexpr std::size_t kRecommended = 8, kMostFound = 20, kMostApplications = 30, kBotApplicants = 2;
constexpr int kGiftPoints = 5;

// One side's view of a friendship. Received is the gift that came from RoleId, and Given tells
// whether this role has sent its own today, so two real players hold mirrored entries.
struct Friendship {
    std::int64_t RoleId = 0;
    FriendGift Received{};
    ECommonState Given{};
};
RECORD(Friendship, RoleId, Received, Given)

struct Applicant {
    std::int64_t RoleId = 0;
    double ApplyTm = 0;
};
RECORD(Applicant, RoleId, ApplyTm)

struct FriendBook {
    static constexpr bool kServerOnly = true;
    std::vector<Friendship> Friends;
    std::vector<Applicant> Applicants;
    bool BotsApplied = false;  // today
};
RECORD(FriendBook, Friends, Applicants, BotsApplied)

bool isFull(const Role& role) { return std::ssize(role.read<FriendBook>().Friends) >= MAX_FRIENTS_NUM; }
bool mayCollect(const Role& role) { return role.read<FriendsInfo>().GainCount < MAX_FRIENTS_ACTION; }
bool hasApplied(std::int64_t applicant, const Role& to) {
    return std::ranges::count(to.read<FriendBook>().Applicants, applicant, &Applicant::RoleId) > 0;
}

template<class Entry> bool drop(std::vector<Entry>& list, std::int64_t roleId) {
    return std::erase_if(list, [=](const Entry& entry) { return entry.RoleId == roleId; }) > 0;
}

Friendship& friendship(Role& role, std::int64_t otherId) {
    auto& friends = role.record<FriendBook>().Friends;
    auto found = std::ranges::find(friends, otherId, &Friendship::RoleId);
    require(found != friends.end(), kNotFriends);
    return *found;
}

FriendsDetail detailOf(const Role& role, const Friendship& one) {
    const Role& other = world().role(one.RoleId);
    // OverLimit exists only in the list sent out. The stored state stays Waiting, so the gift can
    // be collected on a later day, once GainCount starts again.
    bool overLimit = one.Received == FriendGift::Waiting && !mayCollect(role);
    return {other.info(), other.state(), overLimit ? FriendGift::OverLimit : one.Received, one.Given};
}

std::vector<FriendsDetail> friendsList(const Role& role) {
    std::vector<FriendsDetail> list;
    for (const Friendship& one : role.read<FriendBook>().Friends) list.push_back(detailOf(role, one));
    return list;
}

Reply applyList(const Role& role) {
    std::vector<FriendApplication> list;
    for (const Applicant& one : role.read<FriendBook>().Applicants)
        list.push_back({world().role(one.RoleId).info(), one.ApplyTm});
    return Reply().add("ApplyList", list);
}

// The client shows applications only once it also knows the friends.
void syncLists(Role& role) {
    role.sync(MSG_ID::GS_Friends_List_Req);
    role.sync(MSG_ID::GS_Friends_ApplyList_Req);
}

// Both limits are checked before either book changes, so a refusal leaves no one-sided friendship.
// Applications between the two are dropped in both directions. Only the other role is synced here;
// the caller has to inform its own player, by reply or by syncLists.
void befriend(Role& role, Role& other) {
    require(!isFull(role), kFriendsFull);
    require(!isFull(other), kOtherFriendsFull);
    for (auto [one, partner] : {std::pair(&role, &other), std::pair(&other, &role)}) {
        if (one->isBot()) continue;
        auto& book = one->record<FriendBook>();
        book.Friends.push_back({partner->id()});
        drop(book.Applicants, partner->id());
    }
    syncLists(other);
}

// The roles that are not the player's friends: real players first, then the ones nearest to him in level.
std::vector<Role*> strangers(const Role& role) {
    std::vector<Role*> others = world().roles();
    std::erase_if(others, [&](const Role* other) { return other == &role || areFriends(role, other->id()); });
    // The key is a pair, and false sorts before true. For a player of level 30, a real player of
    // level 50 has (false, 20) and comes before a bot of level 28 with (true, 2).
    std::ranges::stable_sort(others, {}, [level = role.level()](const Role* other) {
        return std::pair(other->isBot(), std::abs(other->level() - level));
    });
    return others;
}

std::vector<FriendCandidate> candidates(const Role& role, std::string_view partOfName, std::size_t most) {
    std::vector<FriendCandidate> list;
    for (const Role* other : strangers(role))
        if (list.size() < most && other->info().RoleName.find(partOfName) != std::string::npos)
            list.push_back({other->info(), other->state()});
    return list;
}

// Runs once a day, when the applications are requested. The flag is set even if no bot can apply.
// The limit of two counts applications already waiting: with one in the book a single bot joins,
// with two none does. With eight bots or fewer among the strangers the loop finds no one.
void letBotsApply(Role& role) {
    if (role.read<FriendBook>().BotsApplied || !isUnlocked(role, EFuncType::Friends)) return;
    auto& book = role.record<FriendBook>();
    book.BotsApplied = true;
    std::vector<Role*> bots = strangers(role);
    std::erase_if(bots, [](const Role* other) { return !other->isBot(); });
    // The applicants are bots that come after the recommended ones in that order.
    for (std::size_t i = kRecommended; i < bots.size() && book.Applicants.size() < kBotApplicants; ++i)
        if (!hasApplied(bots[i]->id(), role)) book.Applicants.push_back({bots[i]->id(), bots[i]->state().LoginTm});
}

// A real friend gets the gift in his own entry for this role. A bot has no such entry, so its
// return gift is put at once into the giver's entry, where it can be collected in the same
// request.
void giveGift(Role& role, Friendship& one) {
    one.Given = ECommonState::YES;
    role.did(Deed::FriendGift);
    Role& other = world().role(one.RoleId);
    other.catchUp();
    (other.isBot() ? one : friendship(other, role.id())).Received = FriendGift::Waiting;
    other.sync(MSG_ID::GS_Friends_List_Req);
}

void collectGift(Role& role, Friendship& one) {
    one.Received = FriendGift::Collected;
    ++role.record<FriendsInfo>().GainCount;
}

// Three collected gifts pay 15 points. With a count of 0 nothing is paid, but the reply still
// carries the day's counters.
Reply payGifts(Role& role, int count, Reply reply) {
    Holdings holdings(role);
    if (count > 0) holdings.give(money(EMoneyType::Friendly, count * kGiftPoints));
    return holdings.addTo(reply.add(role.read<FriendsInfo>()));
}

}  // namespace

std::vector<std::int64_t> friendsOf(const Role& role) {
    std::vector<std::int64_t> ids;
    for (const Friendship& one : role.read<FriendBook>().Friends) ids.push_back(one.RoleId);
    return ids;
}

bool areFriends(const Role& player, std::int64_t otherId) {
    return std::ranges::count(player.read<FriendBook>().Friends, otherId, &Friendship::RoleId) > 0;
}

EACH_DAY(friends) {
    role.record<FriendsInfo>() = {};
    auto& book = role.record<FriendBook>();
    book.BotsApplied = false;
    // A gift that is still Waiting survives the change of day; only a collected one makes room for
    // the next.
    for (Friendship& one : book.Friends) {
        one.Given = ECommonState::NO;
        if (one.Received == FriendGift::Collected) one.Received = FriendGift::None;
    }
}

BEFORE_SNAPSHOT(friends) {
    const auto& book = role.read<FriendBook>();
    if (!book.Friends.empty() || !book.Applicants.empty()) syncLists(role);
}

// ---- Lists ----

SERVE(GS_Friends_List_Req) { return Reply().add("FriendsList", friendsList(caller.player())); }

SERVE(GS_Friends_Recommend_Req) {  // The city asks, too, for the people in its street.
    return Reply().add("RecommendList", candidates(caller.player(), "", kRecommended));
}

SERVE(GS_Friends_Search_Req) {
    return Reply().add("SearchList", candidates(playerOf(caller, EFuncType::Friends), request.Content, kMostFound));
}

SERVE(GS_Friends_Delete_Req) {
    Role& role = caller.player();
    auto& info = role.record<FriendsInfo>();
    require(info.DelCount < kFriendsBaseTable->delDaily, kFriendDeleteLimit);
    // The limit is tested before the entry is dropped, and the count rises only after something
    // was really removed. An id that is not in the list costs no deletion.
    require(drop(role.record<FriendBook>().Friends, request.PlayerId), kNotFriends);
    ++info.DelCount;
    if (Role& other = world().role(request.PlayerId); !other.isBot()) {
        drop(other.record<FriendBook>().Friends, role.id());
        other.sync(MSG_ID::GS_Friends_List_Req);
    }
    return Reply().add(info).add("PlayerId", request.PlayerId);
}

// ---- Applications ----

SERVE(GS_Friends_Apply_Req) {
    Role &role = playerOf(caller, EFuncType::Friends), &other = world().role(request.PlayerId);
    require(&other != &role);
    require(!areFriends(role, other.id()), EErrorCode::AlreadyExists);
    require(!isFull(role), kFriendsFull);
    // Applying to someone whose own application is already waiting counts as accepting it.
    if (other.isBot() || hasApplied(other.id(), role)) {
        befriend(role, other);
        // The reply is empty and befriend syncs only the other side, so the player's own lists
        // have to be sent here.
        syncLists(role);
    } else if (!hasApplied(role.id(), other)) {
        auto& applicants = other.record<FriendBook>().Applicants;
        // New applications go to the end, so the front one is the oldest. The 31st pushes it out
        // instead of being refused.
        if (applicants.size() >= kMostApplications) applicants.erase(applicants.begin());
        applicants.push_back({role.id(), world().now()});
        syncLists(other);
    }
    return {};
}

SERVE(GS_Friends_ApplyList_Req) {
    letBotsApply(caller.player());
    return applyList(caller.player());
}

SERVE(GS_Friends_ApplyPass_Req) {
    Role& role = playerOf(caller, EFuncType::Friends);
    require(hasApplied(request.PlayerId, role));
    befriend(role, world().role(request.PlayerId));
    return Reply().add(detailOf(role, friendship(role, request.PlayerId)));
}

SERVE(GS_Friends_ApplyPassAll_Req) {
    Role& role = playerOf(caller, EFuncType::Friends);
    require(!isFull(role), kFriendsFull);
    // The loop runs over a copy because befriend removes entries from the list itself. Fullness is
    // tested again for each applicant, as each acceptance takes a place. Those who cannot be
    // accepted are skipped and stay in the list.
    for (const Applicant& one : std::vector(role.read<FriendBook>().Applicants))
        if (Role& other = world().role(one.RoleId); !isFull(role) && !isFull(other)) befriend(role, other);
    return applyList(role).add("FriendsList", friendsList(role));
}

SERVE(GS_Friends_ApplyRefuse_Req) {
    // The result of drop is ignored, so refusing an application that is already gone gets the same
    // answer.
    drop(caller.player().record<FriendBook>().Applicants, request.PlayerId);
    return Reply().add("PlayerId", request.PlayerId);
}

SERVE(GS_Friends_ApplyRefuseAll_Req) {
    caller.player().record<FriendBook>().Applicants.clear();
    return applyList(caller.player());
}

// ---- Gifts ----

SERVE(GS_Friends_ActionGive_Req) {
    Role& role = caller.player();
    Friendship& one = friendship(role, request.PlayerId);
    require(one.Given == ECommonState::NO);
    giveGift(role, one);
    return Reply().add(detailOf(role, one));
}

SERVE(GS_Friends_ActionGain_Req) {
    Role& role = caller.player();
    Friendship& one = friendship(role, request.PlayerId);
    require(one.Received == FriendGift::Waiting, EErrorCode::CollectAward);
    require(mayCollect(role), EErrorCode::CollectLimit);
    collectGift(role, one);
    if (!mayCollect(role)) role.sync(MSG_ID::GS_Friends_List_Req);  // the other gifts turn grey
    return payGifts(role, 1, Reply().add(detailOf(role, one)));
}

SERVE(GS_Friends_ActionAll_Req) {
    Role& role = caller.player();
    int collected = 0;
    for (Friendship& one : role.record<FriendBook>().Friends) {
        if (one.Given == ECommonState::NO) giveGift(role, one);
        // This comes after giving, so a bot's return gift is collected in the same pass. Reaching
        // the limit must not end the loop, since the friends further down are still to be given
        // their gifts.
        if (one.Received != FriendGift::Waiting || !mayCollect(role)) continue;
        collectGift(role, one);
        ++collected;
    }
    return payGifts(role, collected, Reply().add("FriendsList", friendsList(role)));
}

}  // namespace kx
