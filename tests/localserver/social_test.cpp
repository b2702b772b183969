// The rules of chat, friends and mail.
#include "gamecore/constants.h"
#include "gamecore/player/chat.h"
#include "gamecore/player/friends.h"
#include "in_world.h"
#include "localserver/game/friends/friends.h"
#include "localserver/game/mail.h"
#include "localserver/game/task/kinds.h"
#include "localserver/world/deeds.h"
#include "network/msg_chat.h"
#include "network/msg_friends.h"
#include "network/msg_mail.h"

namespace kx {
namespace {

constexpr std::int64_t kBot = World::kFirstBot;

struct Social : InWorld {
    // The members second and secondId are already built when this body runs. Both players start at
    // level 10, which is still too low for the friends' boss.
    Social() : InWorld(40) {
        for (std::int64_t one : {role().id(), secondId}) commands::setLevel(one, 10);
    }

    template<class T> static T field(const JsonDoc& answer, std::string_view name) {
        T value{};
        readJson(answer.root()[name], value);
        return value;
    }
    std::vector<std::int64_t> hearers(const CS_Chat_Send_Req& request) {
        // Throws away the notices of earlier steps, so that only those caused by this request are
        // counted.
        world().takeNotices();
        granted(request);
        std::vector<std::int64_t> roles;
        for (const auto& notice : world().takeNotices())
            if (notice.id == MSG_ID::CS_Chat_Receive_Ntf) roles.push_back(notice.role);
        return roles;
    }
    std::vector<FriendBossEntry> bosses(Caller& who) {
        return field<std::vector<FriendBossEntry>>(granted(GS_FriendsBoss_Data_Req{}, who), "BossList");
    }
    // Records the collecting of idle gains, the deed by which a boss can be found.
    void collectIdleGains() {
        commands::edit(role().id(), [](Role& player) { player.did(Deed::IdleGain); });
    }

    // Must stay declared before secondId, which is initialised from it.
    Caller second = newPlayer("云长");
    std::int64_t secondId = second.player().id();
};

TEST_F(Social, AChatMessageReachesItsChannelAndStartsACooldown) {
    using enum EChatType;
    // Puts the second player on another server: the world channel still reaches him and the server
    // channel no longer does. The expected lists also show that the sender gets no notice of his
    // own message.
    commands::edit(secondId, [](Role& other) { ++other.record<RoleBaseInfo>().ServerId; });
    EXPECT_EQ(hearers({EWorld, "a"}), std::vector{secondId});
    EXPECT_TRUE(hearers({EServer, "a"}).empty());
    // Refused in turn: a message within the cooldown just started, one without a guild, one on the
    // system channel, and private ones to an unknown role, without text, to oneself and of
    // excessive length.
    const CS_Chat_Send_Req refused[] = {{EWorld, "too soon"},
                                        {ELegion, "no guild"},
                                        {ESystem, "forged"},
                                        {EPrivate, "nobody", 42},
                                        {EPrivate, "", secondId},
                                        {EPrivate, "himself", role().id()},
                                        {EPrivate, std::string(100'000, 'x'), secondId}};
    // The label is cut to 20 characters, so a failure does not print the whole 100,000.
    for (const auto& request : refused) EXPECT_TRUE(refusal(request)) << request.Content.substr(0, 20);
    now += CD_CHAT_WORLD;
    EXPECT_FALSE(refusal(CS_Chat_Send_Req{EWorld, "b"}));
}

TEST_F(Social, APrivateMessageWaitsForItsReceiverOverARestart) {
    EXPECT_TRUE(hearers({EChatType::EPrivate, "留言", secondId}).empty());
    restart();
    // The first run of the hook delivers the waiting message and the second finds nothing more, so
    // it is delivered exactly once.
    for (int expected : {1, 0}) {
        world().transact([&] { SecondHook::run(second.player()); });
        auto carriesIt = [](const World::Notice& notice) { return notice.json.find("留言") != std::string::npos; };
        EXPECT_EQ(std::ranges::count_if(world().takeNotices(), carriesIt), expected);
    }
}

TEST_F(Social, FriendshipNeedsAnApplicationAndEndsForBoth) {
    EXPECT_TRUE(refusal(GS_Friends_ApplyPass_Req{secondId}));
    EXPECT_TRUE(refusal(GS_Friends_Apply_Req{role().id()}));
    granted(GS_Friends_Apply_Req{role().id()}, second);
    // An application alone is not a friendship: gifts are refused until it has been passed.
    EXPECT_TRUE(refusal(GS_Friends_ActionGive_Req{secondId}));
    granted(GS_Friends_ApplyPass_Req{secondId});
    EXPECT_EQ(refusal(GS_Friends_Apply_Req{secondId}), EErrorCode::AlreadyExists);
    // Read from the second player's side, as the friendship has to be entered and removed in both
    // players' data.
    EXPECT_TRUE(areFriends(second.player(), role().id()));
    granted(GS_Friends_Delete_Req{secondId});
    EXPECT_FALSE(areFriends(second.player(), role().id()));
}

TEST_F(Social, FriendsGiftsAndDeletionsHaveTheirLimits) {
    // Bots need no further step to become friends, so these applications fill the list to its
    // limit and the next one finds it full.
    for (int i = 0; i < MAX_FRIENTS_NUM; ++i) granted(GS_Friends_Apply_Req{kBot + i});
    EXPECT_EQ(refusal(GS_Friends_Apply_Req{kBot + MAX_FRIENTS_NUM}), kFriendsFull);
    std::int64_t before = held(EMoneyType::Friendly);
    auto friends = field<std::vector<FriendsDetail>>(granted(GS_Friends_ActionAll_Req{}), "FriendsList");
    // Giving to all at once stops at the day's limit, which leaves ten friends marked OverLimit
    // instead of failing the request.
    EXPECT_EQ(std::ranges::count(friends, FriendGift::OverLimit, &FriendsDetail::ActionMe), 10);
    EXPECT_EQ(held(EMoneyType::Friendly), before + 100);
    constexpr int kGiftsTask = 230, kFriendsTask = 401;
    for (int type : {kGiftsTask, kFriendsTask}) EXPECT_EQ(judgeTask(role(), {type, 999}).Reach, MAX_FRIENTS_NUM);
    EXPECT_TRUE(refusal(GS_Friends_ActionGive_Req{kBot}));
    EXPECT_EQ(refusal(GS_Friends_ActionGain_Req{kBot + 29}), EErrorCode::CollectLimit);
    // Five deletions use up the day's allowance. They take the first five bots, so the friend at
    // kBot + 29 remains for the steps after the new day.
    for (int i = 0; i < 5; ++i) granted(GS_Friends_Delete_Req{kBot + i});
    EXPECT_EQ(refusal(GS_Friends_Delete_Req{kBot + 5}), kFriendDeleteLimit);

    now += kDay;
    restart();
    granted(GS_Friends_ActionGain_Req{kBot + 29});
    granted(GS_Friends_ActionGive_Req{kBot + 29});
    granted(GS_Friends_Delete_Req{kBot + 5});
}

TEST_F(Social, ABossIsFoundEveryTwoHoursAndOnlyFriendsSeeHim) {
    collectIdleGains();
    EXPECT_TRUE(bosses(caller).empty()) << "while the function is locked";
    for (std::int64_t id : {role().id(), secondId}) commands::setLevel(id, 30);
    collectIdleGains();
    // The second collecting falls within the same two hours and must not find another boss.
    collectIdleGains();
    ASSERT_EQ(bosses(caller).size(), 1u);
    std::int64_t bid = bosses(caller)[0].BossInfo.Bid;
    EXPECT_TRUE(refusal(GS_FriendsBoss_FightStart_Req{bid}, second));
    // Applications from both sides make the two friends without a separate pass, and the second
    // player then sees the boss.
    granted(GS_Friends_Apply_Req{secondId});
    granted(GS_Friends_Apply_Req{role().id()}, second);
    EXPECT_EQ(bosses(second).size(), 1u);

    EXPECT_TRUE(refusal(GS_FriendsBoss_SaoDang_Req{bid})) << "before a fight";
    auto battle = field<BattleInfo>(granted(GS_FriendsBoss_FightStart_Req{bid}), "BattleInfo");
    // The result names the battle handed out at the start. It is a defeat, but the damage of 7
    // counts all the same.
    granted(GS_FriendsBoss_FightResult_Req{bid, 7, {.UUID = battle.UUID, .Result = EBattleResult::Fail}});
    // The fight and these two sweeps make three combats, after which the limit is reached.
    for (int i = 0; i < 2; ++i) granted(GS_FriendsBoss_SaoDang_Req{bid});
    EXPECT_EQ(refusal(GS_FriendsBoss_SaoDang_Req{bid}), EErrorCode::CombatNumLimit);
    give({money(EMoneyType::Diamond, 200)});
    EXPECT_TRUE(refusal(GS_FriendsBoss_BuyCombat_Req{bid, 3}));
    granted(GS_FriendsBoss_BuyCombat_Req{bid, 2});
    // Each sweep repeats the 7 of the fight: one fight, two sweeps and this one after the purchase
    // make 4 * 7 = 28.
    EXPECT_EQ(field<FriendBossInfo>(granted(GS_FriendsBoss_SaoDang_Req{bid}), "BossInfo").BossHurt, 28);

    // After two hours the boss is gone, and the next idle gain may find a new one, which is again
    // the only one listed.
    now += 7200;
    EXPECT_EQ(refusal(GS_FriendsBoss_SaoDang_Req{bid}), EErrorCode::BossOpenTimeEnd);
    collectIdleGains();
    EXPECT_EQ(bosses(caller).size(), 1u);
}

TEST_F(Social, MailsThatAreDoneSoonMakeRoom) {
    world().transact([&] {
        for (int i = 0; i < 2; ++i) sendMail(role(), {.Title = "a", .AwardList = {money(EMoneyType::Friendly, 10)}});
    });
    std::int64_t first = role().read<MailList>().front().MailId;
    granted(GS_Mail_GetAward_Req{first});
    auto kept = [&] { return granted(GS_Mail_GetList_Req{}).root()["MailList"].size(); };
    // After two days both mails are still there. After four, the one whose award was taken has
    // gone, while the unclaimed one stays.
    now += 2 * kDay;
    EXPECT_EQ(kept(), 2u);
    now += 2 * kDay;
    EXPECT_EQ(kept(), 1u);
    EXPECT_EQ(refusal(GS_Mail_Read_Req{first}), EErrorCode{32951});
}

TEST_F(Social, AttachmentsAreGivenOnceAndImportantOnesOnlyByThemselves) {
    world().transact([&] {
        for (EMailLevel level : {EMailLevel::Common, EMailLevel::Common, EMailLevel::Important})
            sendMail(role(), {.MailLevel = level, .AwardList = {money(EMoneyType::Friendly, 10)}});
    });
    std::int64_t before = held(EMoneyType::Friendly), important = role().read<MailList>().back().MailId;
    // The second round pays nothing more: two common mails of 10 make 20, and the important one is
    // passed over both times.
    for (int i = 0; i < 2; ++i) granted(GS_Mail_GetAllAward_Req{});
    EXPECT_EQ(held(EMoneyType::Friendly), before + 20);
    // The mail before the important one is already claimed, yet the request is refused as a whole
    // because the important one is not. Nothing may be deleted here, or fewer than two mails would
    // be left at the end.
    EXPECT_TRUE(refusal(GS_Mail_Delete_Req{{important - 1, important}}));
    EXPECT_TRUE(refusal(GS_Mail_GetAward_Req{important}, second));
    granted(GS_Mail_GetAward_Req{important});
    EXPECT_EQ(refusal(GS_Mail_GetAward_Req{important}), EErrorCode::CollectAward);
    granted(GS_Mail_Delete_Req{{important}});
    EXPECT_EQ(role().read<MailList>().size(), 2u);
    now += 31 * kDay;
    // Listing the mails is what clears out the expired ones, so it has to come before the list is
    // read.
    granted(GS_Mail_GetList_Req{});
    for (const Mail& mail : role().read<MailList>())
        EXPECT_GT(mail.MailId, important) << "only what came since is left";
}

}  // namespace
}  // namespace kx
