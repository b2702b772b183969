/*
 * Plays campaign maps through the same requests a client would send, and checks what exploring
 * them pays, saves and refuses. begin() opens a map and enters it, and from then on run() gives
 * the state of the exploration and set() the tables of the open map. The walker alternates between
 * exploreAround(), which exhausts what can be reached on foot, and one portal, until the boxes are
 * opened and the progress is 100. The tests use that walk, or single steps of it, as their setup.
 */
#include "gamecore/tables/talks.h"
#include "in_world.h"
#include "localserver/game/campaign/exploration.h"
#include "network/msg_campaign.h"

namespace kx {
namespace {

using enum ECampaignEventType;

struct CampaignRules : InWorld {
    CampaignRules() : InWorld(0) { commands::setChapter(role().id(), 5); }
    const CampaignRun& run() { return role().read<CampaignRun>(); }
    // Follows the map that is open at the moment of the call, so begin() has to come first.
    const CampaignMapSet& set() { return kxCampaignTable.getMapSet(role().read<CampaignInfo>().OpenInfo.OpenId); }
    void setRank(int rank) {
        commands::edit(role().id(), [rank](Role& role) { role.record<RoleBaseInfo>().PeerageId = rank; });
    }
    void begin(int id) {
        granted(GS_Campaign_Open_Req{id});
        granted(GS_CampaignEvent_Born_Req{"chusheng"});
    }
    void fight(const std::string& name, EBattleResult outcome, std::vector<std::array<double, 9>> own = {}) {
        // The result must carry the UUID that the start hands out, so the two requests belong
        // together and in this order.
        auto start = granted(GS_CampaignEvent_FightStart_Req{name});
        granted(GS_CampaignEvent_FightResult_Req{
            name, {.UUID = *start.root()["BattleInfo"]["UUID"].text(), .Result = outcome, .Self = std::move(own)}});
    }

    // Tries the event and tells whether it was accepted. refusal() sends the request, so a true
    // answer means that the event has already happened; asking twice would do it twice.
    bool handles(const CampaignEventRow& row) {
        const std::string& name = row.eventName;
        switch (row.eventType) {
            case Box: return !refusal(GS_CampaignEvent_Box_Req{name});
            case Trap: return !refusal(GS_CampaignEvent_Trap_Req{name});
            case Switch: return !refusal(GS_CampaignEvent_Switch_Req{name});
            case Portal: return !refusal(GS_CampaignEvent_Portal_Req{name});
            case Npc: return !refusal(GS_CampaignEvent_Npc_Req{name});
            case Recover: return !refusal(GS_CampaignEvent_Recover_Req{name});
            case Rescue: return !refusal(GS_CampaignEvent_Rescue_Req{name});
            case Helper: return !refusal(GS_CampaignEvent_Helper_Req{name, 5});
            case BuffCard: return !refusal(GS_CampaignEvent_BuffCard_Req{name, 3});
            case Enemy:
                // An enemy takes three requests: this one, then the start and the result that
                // fight() sends.
                if (refusal(GS_CampaignEvent_Enemy_Req{name})) return false;
                fight(name, EBattleResult::Win3);
                return true;
        }
        return false;
    }

    // Does all that can be done without a portal, and walks to the edge of the fog until none can be lifted.
    void exploreAround() {
        // Ends after a full pass that leaves the map's JSON as it was. The empty string differs
        // from the first JSON, so at least one pass is made. Repeating is needed because one event
        // can make another possible that stood earlier in the table.
        for (std::string before; std::exchange(before, toJson(run().Map)) != toJson(run().Map);) {
            for (const CampaignEventRow& row : set().events())
                if (row.eventType != Portal && !row.eventName.starts_with("men")) handles(row);
            for (int cell = 1; cell <= set().cells(); ++cell) {
                auto explored = [&](int one) { return run().Map.isExplored(one); };
                // A cell is worth walking to if it is explored, can be entered in the current
                // state and has at least one unexplored neighbour. The map is read anew for each
                // cell, since a move may have lifted fog. A refused move is ignored and tried
                // again in the next pass.
                if (explored(cell) && set().isCanMove(cell, run().State.RoleState) &&
                    !std::ranges::all_of(set().getAroundId(cell), explored))
                    refusal(GS_Campaign_Move_Req{run().State.RoleSite, cell});
            }
        }
    }

    void exploreToTheEnd() {
        std::map<const CampaignEventRow*, int> uses;
        std::vector<const CampaignEventRow*> portals;
        for (const CampaignEventRow& row : set().events())
            if (row.eventType == Portal) portals.push_back(&row);
        auto boxesLeft = [&] {
            // The opened boxes are taken from the last entry of CampaignList, so the map being
            // walked must be that entry. ssize keeps the subtraction signed.
            return std::ranges::count(set().events(), Box, &CampaignEventRow::eventType) -
                   std::ssize(role().read<CampaignInfo>().CampaignList.back().BoxList);
        };
        // The limit turns a map that cannot be finished into a failure instead of an endless loop.
        for (int trip = 0; trip < 60; ++trip) {
            exploreAround();
            if (!boxesLeft() && role().read<CampaignInfo>().CampaignList.back().Progress == 100) return;
            // The least used portal is tried first, so the walk does not swing between the same
            // two places. With uses of 1, 0 and 0 the second portal comes first, then the third,
            // and the first one last; ties keep their order.
            std::ranges::stable_sort(portals, {}, [&](auto* portal) { return uses[portal]; });
            // The search itself does the travelling: it stops at the first portal that accepts the
            // request. If none does, the trip only explores again.
            auto taken = std::ranges::find_if(portals, [&](auto* portal) { return handles(*portal); });
            if (taken != portals.end()) ++uses[*taken];
        }
        FAIL() << boxesLeft() << " boxes are left";
    }
};

TEST_F(CampaignRules, EveryMapCanBeWalkedToItsEndAndEveryBoxOpened) {
    setRank(26);
    for (int index = 1; index <= 9; ++index) {
        int id = kxCampaignTable.getRecordIndex(index)->id;
        SCOPED_TRACE(id);
        begin(id);
        // FAIL() leaves only the walker, so this is what stops the test at the map that could not
        // be finished.
        ASSERT_NO_FATAL_FAILURE(exploreToTheEnd());
        EXPECT_EQ(set().getBoxMaxNum().big, 3);
        EXPECT_EQ(set().getBoxMaxNum().secret, 1);
        for (const CampaignEventRow& row : set().events()) {
            std::vector<int> talks{row.startDialog};
            for (int group : {row.trigger, row.nextTrigger}) {
                // Group 0 stands for no trigger and must have no rows, while another number must
                // have some. The dialogs below follow the same rule.
                EXPECT_EQ(set().getEventTrigger(group).empty(), group == 0) << row.eventName;
                for (const CampaignTrigger& change : set().getEventTrigger(group)) talks.push_back(change.dialog);
            }
            for (int talk : talks) EXPECT_EQ(kxEventTalkTable.getRecords(talk).empty(), talk == 0) << talk;
        }
    }
}

TEST_F(CampaignRules, BoxesAndProgressOutlastTheExplorationAndPayOnce) {
    begin(100);
    exploreToTheEnd();
    EXPECT_EQ(refusal(GS_Campaign_Open_Req{108}), EErrorCode::CampaignPreProgressLimit);  // the rank is too low
    granted(GS_Campaign_Close_Req{});
    restart();
    // Read after the first exploration was paid, so a box that paid a second time would show as a
    // difference.
    std::int64_t gold = held(EMoneyType::Gold), diamonds = held(EMoneyType::Diamond);
    begin(100);
    EXPECT_TRUE(run().Bag.CardList.empty());
    exploreAround();
    EXPECT_EQ(run().Bag.CardList.size(), 9u);
    EXPECT_EQ(held(EMoneyType::Gold), gold);
    EXPECT_EQ(held(EMoneyType::Diamond), diamonds);
}

TEST_F(CampaignRules, WhatCannotBeDoneIsRefusedAndChangesNothing) {
    using enum EErrorCode;
    EXPECT_EQ(refusal(GS_Campaign_Keep_Req{}), CampaignNotOpen);
    setRank(28);
    begin(100);
    granted(GS_Campaign_Move_Req{0, set().calMIndex({4, 18})});
    const std::string before = toJson(run());
    // The requests are sent while the array is built, in the order of the list and after the
    // snapshot. A request that is wrongly granted yields an empty optional, which equals no error
    // code.
    const std::pair<std::optional<EErrorCode>, EErrorCode> cases[] = {
        {refusal(GS_Campaign_Open_Req{108}), CampaignPreProgressLimit},
        {refusal(GS_Campaign_Open_Req{102}), CampaignNotOpen},
        {refusal(GS_Campaign_Move_Req{0, -7}), CampaignUnableReach},
        {refusal(GS_Campaign_Move_Req{0, set().calMIndex({4, 16})}), CampaignUnableReach},  // behind an enemy
        {refusal(GS_CampaignEvent_Born_Req{"chusheng"}), CampaignEventTriggerError},
        {refusal(GS_CampaignEvent_Box_Req{"nothing"}), CampaignMapException},
        {refusal(GS_CampaignEvent_Box_Req{"diren1"}), CampaignEventTypeError},
        {refusal(GS_CampaignEvent_Box_Req{"dabao3"}), CampaignVisibleFalse},
        {refusal(GS_CampaignEvent_BuffCard_Req{"jinnang1", 1}), CampaignVisibleFalse},
        {refusal(GS_CampaignEvent_FightStart_Req{"diren9"}), CampaignUnableReach},
        {refusal(GS_Campaign_SetLayout_Req{1, {0, 12345}}), NotPossible},
        {refusal(GS_Campaign_SetFormation_Req{99}), NotPossible},
    };
    for (auto& one : cases) EXPECT_EQ(one.first, one.second) << &one - cases;
    EXPECT_EQ(toJson(run()), before);
}

TEST_F(CampaignRules, TheFallenCannotFightUntilASpringRevivesThem) {
    begin(100);
    // Copied, because run() returns a reference and the lost fight takes the hero out of the
    // layout. The old layout is needed twice more: to be refused, and to be accepted after the
    // revival.
    const CampaignSlots layout = run().Layout;
    const std::int64_t hero = std::ranges::max(layout);
    granted(GS_CampaignEvent_Enemy_Req{"diren1"});
    fight("diren1", EBattleResult::Fail, {{static_cast<double>(hero), 0, 0, 0, 0, 0, 1, 0, 50}});
    EXPECT_EQ(std::ranges::count(run().Layout, hero), 0);
    EXPECT_TRUE(refusal(GS_Campaign_SetLayout_Req{run().ZhanweiId, layout}));

    // Puts the role on the cell next to the spring directly, without walking there past the
    // enemies.
    commands::edit(role().id(), [&](Role& role) { Exploration(role).stepOn(set().getObjectMindex("quanshui1") - 1); });
    granted(GS_CampaignEvent_Recover_Req{"quanshui1"});
    EXPECT_EQ(run().Wounds.HeroList.front().HP, 50);
    granted(GS_Campaign_SetLayout_Req{run().ZhanweiId, layout});
}

}  // namespace
}  // namespace kx
