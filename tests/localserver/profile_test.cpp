/*
 * Checks awards, codes, names and portraits from the client's side. Each request goes to the local
 * server, and its answer passes through the client's handlers into the client's own model, where
 * the test looks for a change. The handlers declared first are needed for answers whose effects
 * the test reads from that model.
 */
#include "gamecore/player/activity_info.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/self_role.h"
#include "network/answer.h"
#include "network/msg_activity.h"
#include "network/msg_city.h"
#include "network/msg_comm.h"
#include "server_test.h"

namespace kx {

// Answer handlers in place of those of the client's windows, which this program does not link.
ANSWER(GS_Reset_HeadFrameId_Ack, [](const Answer& answer) { g_Self.updateBaseInfo(answer["RoleBaseInfo"]); })
ANSWER(GS_Bag_HeadFrameActive_Ack, store<HeadFrameList>, applyDelta)
ANSWER(GS_Func_UnlockAward_Ack, store<FuncAwardInfo>, applyDelta)
ANSWER(GS_Activity_Online_Ack, applyDelta, replace<&ActivityInfo::OnlineAward>)

namespace {

TEST_F(ServerTest, GiftsAndNamesAreGivenOnce) {
    allow(EErrorCode::CodeUsed);
    allow(EErrorCode::CodeInvalidId);
    allow(EErrorCode::AwardConditionNotMet);
    allow(EErrorCode::ActivateLimit);
    allow(EErrorCode::ShortOfItems);
    ASSERT_TRUE(enterWithRole("玄德"));

    auto diamonds = [] { return kMoneyHandler.count(EMoneyType::Diamond); };
    // Returns whether the request changes `state`. A refusal shows as a toast.
    auto works = [&](const auto& request, auto&& state) {
        // The old state has to be taken before sending. The wait ends on a change or on a new
        // toast, so a refusal costs no full timeout, and only silence fails the expectation. The
        // result rests on the state alone.
        auto before = state();
        std::size_t toastsBefore = toasts.size();
        send(request);
        EXPECT_TRUE(until([&] { return state() != before || toasts.size() > toastsBefore; }))
            << recordName<std::remove_cvref_t<decltype(request)>>();
        return state() != before;
    };
    EXPECT_TRUE(works(GS_Game_ActCode_Req{"PIYING666"}, diamonds));
    // The same code a second time and an unknown code both leave the diamonds as they were.
    EXPECT_FALSE(works(GS_Game_ActCode_Req{"PIYING666"}, diamonds));
    EXPECT_FALSE(works(GS_Game_ActCode_Req{"nonsense"}, diamonds));

    EXPECT_TRUE(works(GS_Activity_Online_Req{}, diamonds));
    EXPECT_FALSE(works(GS_Activity_Online_Req{}, diamonds)) << "the next one takes a while";
    EXPECT_FALSE(works(GS_Func_UnlockAward_Req{EFuncType::Arena}, diamonds)) << "at level 1";

    EXPECT_TRUE(works(GS_Reset_RoleName_Req{"云长"}, [] { return g_Self.getName(); }));
    // The first renaming went through without a card, but this second one needs it.
    EXPECT_FALSE(works(GS_Reset_RoleName_Req{"翼德"}, [] { return g_Self.getName(); })) << "without a card";
    EXPECT_FALSE(works(GS_Reset_HeadId_Req{7}, [] { return g_Self.getHeadId(); })) << "the hero is not owned";
    EXPECT_FALSE(works(GS_Reset_HeadFrameId_Req{3}, [] { return g_Self.getHeadFrameId(); })) << "which is locked";
    EXPECT_FALSE(works(GS_Bag_HeadFrameActive_Req{4021403}, [] { return g_Self.getMaxHeadFrame(); }))
        << "without its item";
}

}  // namespace
}  // namespace kx
