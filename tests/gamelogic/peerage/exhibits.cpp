/*
 * Prepares the peerage windows for the gallery. `at` builds an exhibit from a rank, an opening
 * function and a list of taps; when shown, it sets the state, opens the window and then plays the
 * taps as timed steps beside the scene. The shared state depends on the rank, and rank 3 stands
 * for a promotion under way.
 */
#include "../equip/equip_state.h"
#include "../gallery.h"
#include "../story/story_state.h"
#include "gamecore/player/peerage.h"
#include "gamecore/tables/peerage.h"
#include "gamelogic/peerage/openers.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

constexpr int kThreeOfShu = 44;  // a dispatch

void setState(int rank, bool promoting = false) {
    using enum ECommonState;
    using enum EAttrType;
    constexpr auto kFixed = EAttrAdditionType::Fixed;
    double now = kTimeHandler.getServerTime();
    // Needs a hero in the roster already, as the first one is dereferenced. He fills seat 1 of
    // building 1; the other seats stay vacant, which the two seat exhibits rely on.
    int first = heldKey(**kHeroHandler.all().begin());
    PeerageInfo info{
        .BaseInfo = {rank, promoting ? 180 : 90},
        .DailyTask = {{1, kThreeOfShu}, {2, 25, now + 3000}, {3, 3, now - 5}, {4, 70, now - 5, YES}, {5, 5}, {6, 9}},
        .TalentList = {{101, 3, {PhysicAttack, kFixed, 600}}, {103, 5, {HP, kFixed, 8000}}},
        .AppointList = {{1, {{1, first, {STR, kFixed, 42}}, {2}, {3}}}, {2, {{1}, {2}, {3}}}},
        .AwardInfo = {NO, {1}}};
    for (const PeerageUpgradeTask& row : kxPeerageUpgradeTaskTable) {
        // Tasks of an even type are finished, those of an odd type half done. They are added for
        // the player's own rank and only while promoting, so the task window needs rank 3 to have
        // rows.
        bool done = row.type % 2 == 0;
        if (promoting && row.peerageId == rank)
            info.UpgradeTask.push_back({0, row.id, ECommonState{done}, row.target / (done ? 1 : 2), row.target});
    }
    story::have(info);
}

// The window at a rank, after taps on these controls.
Exhibit at(const char* name, int rank, std::function<void()> open, std::vector<std::string> taps = {}) {
    return {name,
            [=] {
                setState(rank, rank == 3);
                open();
                g_WsMsgHandler.start();  // waits for no answer
                Steps later = steps();
                // Taps follow one another at half-second intervals, because a later control may
                // exist only after the earlier tap: `btnSlot` comes after `btnFast`. The control
                // is captured by copy, since the steps run when this loop is long over.
                for (const std::string& control : taps) later.wait(0.5).call([=] { equip::tapControl(control, 1); });
                alongside(kxWndScene::current(), std::move(later));
            },
            2};
}

// Opens the same dispatch that `setState` lists first among the daily tasks.
void setUp() { showPeerageTaskSetWnd({1, kThreeOfShu}); }

const Exhibit kExhibits[] = {
    at("peerage_main", 12, showPeerageMainWnd),
    at("peerage_rank", 6, showPeerageWnd),
    at("peerage_rank_promoting", 3, showPeerageWnd),
    at("peerage_rank_top", 30, showPeerageWnd),
    at("peerage_up_tasks", 3, showPeerageUpTaskWnd),
    at("peerage_view", 2, showPeerageViewWnd),
    at("peerage_view_late", 27, showPeerageViewWnd),
    at("peerage_decree", 4, showPeerageUpShowWnd),
    at("peerage_dispatch", 3, setUp, {"btnFast"}),
    at("peerage_dispatch_picker", 3, setUp, {"btnFast", "btnSlot"}),
    at("peerage_award_daily", 19, showPeerageAwardWnd),
    at("peerage_award_ranks", 2, showPeerageAwardWnd, {"ranks"}),
    at("peerage_talents", 3, showPeerageTalentWnd),
    at("peerage_talents_total", 3, showPeerageTalentWnd, {"btnAttr"}),
    at("peerage_appoint", 6, showPeerageAppointMainWnd),
    at("peerage_appoint_building", 6, [] { showPeerageAppointBuildWnd(1); }),
    at("peerage_appoint_filled", 6, [] { showPeerageAppointSetWnd(1, 1); }),
    at("peerage_appoint_vacant", 6, [] { showPeerageAppointSetWnd(1, 2); }),
};

}  // namespace
}  // namespace kx
