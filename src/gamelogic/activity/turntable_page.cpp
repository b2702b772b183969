/*
 * Runs the prize wheel: `toBegin` asks the server for a draw, and the answer's event makes
 * `toTurn` spin the pointer to the slot won. When the spin ends, `refresh` releases the answer
 * held in `turnTableData` and redraws the buttons and slots. `touchFlag` on the window is set for
 * the length of the spin and also tells `onFrame` to light the slot under the pointer. An empty
 * wheel turns the begin button into a refresh button.
 */
#include "gamebase/fill_text.h"
#include "gamecore/player/activity.h"
#include "gamecore/player/holdings.h"
#include "gamelogic/activity/openers.h"
#include "gamelogic/activity/pages.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/text_color.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_activity.h"
#include "platform/sys/random.h"

#include <cmath>
#include <numbers>

namespace kx {
namespace {

// Eight slots of 45 degrees make the full circle, so the sector must change if the number of slots
// does.
constexpr int kSector = 45, kMargin = 3;  // degrees of a slot, and how far the pointer rests from its borders
// 1440 degrees are four whole turns, which leave the final direction of the pointer unchanged.
constexpr double kFullTurns = 1440, kTurnTime = 2, kSlotRadius = 174;
constexpr double kDimmed = 240, kLit = 255;
constexpr int kSpecialSlot = 8;

bool refusesDraw(const TurntableInfo& wheel) { return refuse(!wheel.hasSpins(), "今日许愿次数已用完"); }

// A cost of zero makes the draw free, and no token is needed.
bool shortOfToken(int cost) {
    return refuse(cost > 0 && !kMoneyHandler.enough(EMoneyType::Turntable, 1),
                  [] { showItemBatchWnd(EBatchType::E_Turntable, 1); });
}

void showPrice(Button& button, Node& price, int cost) {
    button.setDear(cost != 0);
    get(price, "lbFree").setVisible(cost == 0);
    get(price, "token").setVisible(cost != 0);
}

// The page of the wheel with eight prizes. A spin's prize is handed out when the pointer has stopped on it.
class kxActivityWnd_Turntable : public LayoutPage {
public:
    kxActivityWnd_Turntable(Node& layer, ActivityHost& wnd)
        : LayoutPage(layer, "layout/activity/activity_turntable"), m_wnd(wnd) {
        for (std::size_t i = 0; i < m_slots.size(); ++i) {
            // The half puts a slot in the middle of its sector: slot 0 sits at 22.5 degrees and
            // slot 2 at 112.5. Sine gives x and cosine gives y, so the angle is counted from the y
            // axis, as the pointer's rotation must be too.
            double angle = (static_cast<double>(i) + 0.5) * kSector * std::numbers::pi / 180;
            m_slots[i]->setPosition(m_pointer.position() +
                                    Point{kSlotRadius * std::sin(angle), kSlotRadius * std::cos(angle)});
        }
        m_begin.onTap([this] { toBegin(); });
        m_refresh.onTap([this] { refreshReward(true); });
        get<Button>("btnRate").onTap(showTurntableRateWnd);
        registerEvent(m_panel, Event_Activity_Turntable_Ack, [this] { toTurn(g_LastEventParam1.value_or(1)); });
    }

    // A redraw also ends a running spin and hands out its prize.
    void refresh() override {
        stopSteps(m_pointer);
        // `toTurn` has already stored the new resting angle, so an interrupted spin jumps to the
        // slot that was won.
        m_pointer.setRotation(m_preAngle);
        m_wnd.touchFlag = false;
        // Comes before the wheel is read below, so that the redraw can show what the held answer
        // brings.
        turnTableData.finish();
        m_wheel = activityInfo()->Turntable.value_or(TurntableInfo());
        refreshButtons();
        refreshSlots();
    }

    void onFrame(double) override {
        // A rotation of 1500 leaves 60 after the whole turns, and 60 / 45 is cut to sector 1. The
        // cast needs a rotation that is not negative, which holds because the pointer turns
        // forward from a resting angle above zero.
        if (m_wnd.touchFlag) highlight(static_cast<std::size_t>(std::fmod(m_pointer.rotation(), 360) / kSector));
    }

private:
    void refreshButtons() {
        int refreshes = m_wheel.RefreshMax - m_wheel.RefreshCount;
        bool spins = m_wheel.hasSpins(), refreshable = spins && refreshes > 0;
        get<Label>("lbTurntable").setText(fillText("%d/%d", m_wheel.RunMax - m_wheel.RunCount, m_wheel.RunMax));
        get<Label>("lbLeftCount").setText(fillText("剩余%d次", refreshes));
        setTextColor(get<Label>("lbLeftCount"), refreshes > 0 ? "good" : "bad");
        get("refreshGroup").setVisible(refreshable || m_wheel.RefreshCost == 0);
        showPrice(m_refresh, get("refreshPrice"), m_wheel.RefreshCost);
        m_refresh.setEnabled(refreshable);

        m_begin.setEnabled(spins);
        m_begin.setGrey(!spins);
        get("lbLimit").setVisible(!spins);
        get("spriteBegin").setVisible(spins);
        get("spinsOver").setVisible(!spins);
        get<Label>("spriteBegin").setText(m_wheel.isEmpty() ? "刷新" : "许愿");
        get("runPrice").setVisible(spins);
        // Must follow the same choice as `toBegin`, which refreshes an empty wheel, so that the
        // price shown is that of the action.
        showPrice(m_begin, get("runPrice"), m_wheel.isEmpty() ? m_wheel.RefreshCost : m_wheel.RunCost);
        get("notifyReward").setVisible(spins && kActivityHandler.hasTurntableNotify());
    }

    void refreshSlots() {
        for (std::size_t i = 0; i < m_slots.size(); ++i) {
            // Slots without an entry in the list are hidden and keep their former content.
            m_slots[i]->setVisible(i < m_wheel.SlotList.size());
            if (i >= m_wheel.SlotList.size()) continue;
            const TurntableSlot& slot = m_wheel.SlotList[i];
            auto& item = kx::get<kxItem>(*m_slots[i], "item");
            CellView cell = view(slot.Award, {.name = false});
            // Compares the `Index` that the server gave the slot, not its place in the list.
            cell.light = slot.Index == kSpecialSlot;
            item.refresh(cell);
            item.setGrey(slot.State != 0);
            kx::get(*m_slots[i], "taken").setVisible(slot.State != 0);
        }
        highlight(std::nullopt);
    }

    void highlight(std::optional<std::size_t> sector) {
        for (std::size_t i = 0; i < m_slots.size(); ++i) {
            // An empty `sector` equals no index, so passing `std::nullopt` dims all slots.
            kx::get(*m_slots[i], "item").setOpacity(i == sector ? kLit : kDimmed);
            kx::get(*m_slots[i], "lit").setVisible(i == sector);
        }
    }

    void toBegin() {
        if (refusesDraw(m_wheel)) return;
        if (m_wheel.isEmpty()) refreshReward(false);
        else if (!shortOfToken(m_wheel.RunCost)) send(GS_Activity_Turntable_Req{});
    }

    void refreshReward(bool confirmFirst) {
        if (refusesDraw(m_wheel) || shortOfToken(m_wheel.RefreshCost)) return;
        // The checks above run before the question, so a player who cannot refresh is not asked to
        // confirm.
        auto request = [] { send(GS_Activity_TurntableRefresh_Req{}); };
        if (confirmFirst) ask(m_panel, "确认刷新奖励吗", request);
        else request();
    }

    void toTurn(std::int64_t wonSlot) {
        auto slots = activityInfo()->Turntable.value_or(TurntableInfo()).SlotList;
        auto hit = std::ranges::find(slots, wonSlot, &TurntableSlot::Index);
        // The sector is the place of the prize in the list, which can differ from its `Index`.
        auto sector = static_cast<int>(hit - slots.begin());
        bool inSight = m_wnd.isShow() && m_panel.allVisible();
        // Without a matching slot on the wheel, or with the page out of sight, there is nothing to
        // animate, and the redraw hands out the prize at once.
        if (hit == slots.end() || sector >= std::ssize(m_slots) || !inSight) return refresh();

        m_wnd.touchFlag = true;
        m_begin.setEnabled(false);
        m_refresh.setEnabled(false);
        m_pointer.setRotation(m_preAngle);
        // The margin keeps the pointer off the borders: sector 2 gives a target from 93 to 132
        // degrees.
        int target = randomBetween(kSector * sector + kMargin, kSector * (sector + 1) - kMargin);
        // The exchange stores the new resting angle and yields the former one. From 30 to a target
        // of 100 the turn is 1440 + 100 - 30 = 1510 degrees, which ends at 1540, the same
        // direction as 100.
        double degrees = kFullTurns + target - std::exchange(m_preAngle, target);
        play(m_pointer, steps().rotateBy(degrees, kTurnTime, Ease::inOut(2)).call([this] { refresh(); }));
    }

    ActivityHost& m_wnd;
    Node& m_pointer = get("spritePoint");
    Button &m_begin = get<Button>("btnBegin"), &m_refresh = get<Button>("btnRefreshReward");
    // The order of these nodes sets their sectors, so it must match the order of `SlotList`.
    std::vector<Node*> m_slots = m_panel.getAll("slot");
    TurntableInfo m_wheel;
    double m_preAngle = 0;  // where the pointer rests
};

// Shows the odds of the wheel's prizes.
struct kxTurntableRateWnd : kxBaseWnd {
    static constexpr WndDesc desc{
        .layout = "layout/activity/turntable_rate", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxTurntableRateWnd() {
        get<Button>("confirm").onTap([this] { hide(); });
    }
};

}  // namespace

std::unique_ptr<TabPage> createActivityWnd_Turntable(Node& layer, ActivityHost& wnd) {
    return std::make_unique<kxActivityWnd_Turntable>(layer, wnd);
}

void showTurntableRateWnd() { open<kxTurntableRateWnd>(); }

}  // namespace kx
