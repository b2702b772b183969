// The peerage's hub, its link keys and the tip of its city building.
#include "gamecore/bubble.h"
#include "gamecore/player/destinations.h"
#include "gamelogic/city/building.h"
#include "gamelogic/peerage/openers.h"
#include "gamelogic/peerage/peerage_parts.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_peerage.h"
#include "platform/draw/label.h"

namespace kx {
namespace {

// A hall with five areas, of which the awards and the rank are open.
class kxPeerageMainWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/peerage/peerage_main", .fullScreen = true, .name = "wndPeerageMain"};

    kxPeerageMainWnd() {
        createMoneyPanel(kPeerageMoney);
        for (int area : {Reserved, Talents, Appointments}) {
            button(area).onTap([] { g_Bubble.bubbleInfo("敬请期待"); });
            button(area).setCascadeAll(true);
            button(area).setGrey(true);
        }
        button(Awards).onTap(showPeerageAwardWnd);
        dot(button(Awards), [] { return kPeerageHandler.havePeerageAward(); });
        button(Rank).onTap(showPeerageWnd);
        // Any one of the three conditions lights the dot.
        dot(get("rankRibbon"), [] {
            return kPeerageHandler.havePeerageTask() || kPeerageHandler.havePeerageTaskAward() ||
                   kPeerageHandler.canPeerageUp();
        });
        // The two events bring different halves of the view: the peerage record gives the rank,
        // the base info gives the header.
        for (GameEvent event : {Event_Peerage_Data_Ack, Event_Update_BaseInfo})
            registerEvent(*this, event, [this] { refresh(); });
    }

    void refresh() {
        if (auto player = gameData<RoleBaseInfo>()) bindPlayer(get("header"), *player);
        // For an id without a row the title is emptied, while the rank button keeps what it last
        // showed.
        const Peerage* rank = kxPeerageTable.getRecord(kPeerageHandler.info()->BaseInfo.PeerageId);
        get<Label>("ownRank").setText(rank ? str("【", rank->name, "】") : "");
        if (rank) bindRank(button(Rank), *rank);
    }

private:
    // Asks even when a record is already stored, unlike the rank window.
    void fetch() override { send(GS_Peerage_Data_Req{}); }

    // The values number the layout's "btnTouch" controls, starting at 1, so Rank is number 3.
    // Reordering them would tie the handlers to other areas.
    enum Area { Reserved = 1, Awards, Rank, Talents, Appointments };
    // The layout must have a button for each number: the pointer is not checked, and the cast
    // throws on a control of another type.
    Button& button(int area) { return dynamic_cast<Button&>(*control("btnTouch", area)); }
};

const Destination kToHub({"peerage"}, showPeerageMainWnd);
// The hub is opened first, so that the rank window comes after it.
const Destination kToRank({"peerage_task"}, [] {
    showPeerageMainWnd();
    showPeerageWnd();
});
// A possible promotion goes before a waiting dispatch, so with both the tip reads "晋升". With
// neither it is empty.
const BuildingTip kTip(EBuildingType::CityLord, []() -> std::string_view {
    return kPeerageHandler.canPeerageUp() ? "晋升" : kPeerageHandler.havePeerageTask() ? "可派遣" : "";
});

}  // namespace

void showPeerageMainWnd() { open<kxPeerageMainWnd>(); }

}  // namespace kx
