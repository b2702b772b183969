/*
 * Runs the lucky diamond draw from the button to the payout. `onGet` sends the request, the
 * answer's event starts the strips through `calNum`, and `onFrame` moves them until the last one
 * has stopped. That frame calls `refresh`, which then releases the answer held in `luckData`.
 * `m_spinning` ties these steps together: while it is set, a redraw leaves the held answer alone
 * and the button stays disabled. Separately, a repeating sequence shows the winners in turn.
 */
#include "gamebase/fill_text.h"
#include "gamecore/foreign_text.h"
#include "gamecore/player/activity.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/vip.h"
#include "gamelogic/activity/pages.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/vip/openers.h"
#include "network/msg_activity.h"
#include "platform/ui/scroll_view.h"

namespace kx {
namespace {

// One of the five rolling digits. Strip 1 is the leftmost, and rolls longest.
class DigitStrip {
public:
    DigitStrip(ScrollView& view, int number) : m_view(view), m_number(number) {
        auto digits = make<Panel>("layout/activity/digit_strip");
        view.setContentSize(digits->size());
        digits->setAnchor({});
        digits->setPosition({});
        view.content().add(digits);
        show();
    }

    // The roll goes on from where the strip last stopped, while the count of wraps starts afresh.
    void rollTo(int digit) {
        m_target = calHeight(digit);
        m_wraps = 0;
        m_rolling = true;
    }

    // Returns false once the strip has stopped on its digit.
    bool advance(double frameTime) {
        if (!m_rolling) return false;
        // A step is scaled by 30 and the frame time, so the speed does not depend on the frame
        // rate. Strip 1 starts at 35 * 30 = 1050 units a second, strip 5 at 31 * 30 = 930.
        double step = m_wraps < kFastWraps - m_number ? kFastStep - m_number : kSlowStep + m_number;
        m_position += step * kStepsPerSecond * frameTime;
        // Strip 1 may stop after 4 wraps and strip 5 on its first pass, so strips further right
        // tend to settle sooner. The position is then set to the target exactly, as a frame can
        // overstep it.
        if (m_wraps >= kLeastWraps - m_number && m_position >= m_target) {
            m_position = m_target;
            m_rolling = false;
        } else if (m_position >= kWrapAt) {
            ++m_wraps;
            m_position = kRestartAt;
        }
        show();
        return m_rolling;
    }

private:
    // The stops, from -1210 for 1 to -220 for 0, must lie between `kRestartAt` and `kWrapAt`. With
    // a stop beyond `kWrapAt`, a strip could wrap again and again without reaching it.
    static constexpr double kPitch = 110, kLength = 1320, kWrapAt = -164, kRestartAt = -1260;
    static constexpr double kFastStep = 36, kSlowStep = 7, kStepsPerSecond = 30;
    static constexpr int kFastWraps = 8, kLeastWraps = 5, kFirstDigit = 6;

    // The digit 0 takes the tenth place, after 9: 7 gives 110 * 7 - 1320 = -550, and 0 gives 110 *
    // 10 - 1320 = -220.
    static double calHeight(int digit) { return kPitch * (digit == 0 ? 10 : digit) - kLength; }
    void show() { m_view.setOffset({0, m_position - 1}); }

    ScrollView& m_view;
    int m_number, m_wraps = 0;
    // `m_target` copies `m_position` and so must be declared after it.
    double m_position = calHeight(kFirstDigit), m_target = m_position;
    bool m_rolling = false;
};

void offerVipLevel() {
    showMessageNewBoxWnd(
        "您的贵族等级不足", kVipHandler.getNextLevelHint(), [] { showVipWnd(); }, "前往充值", {}, "关闭");
}

// The lucky diamond page: the player pays diamonds and wins back more. The win is handed out when the strips stop.
class kxActivityWnd_LuckyDiamond : public LayoutPage {
public:
    kxActivityWnd_LuckyDiamond(Node& layer, ActivityHost& wnd)
        : LayoutPage(layer, "layout/activity/activity_luckydiamond"), m_wnd(wnd) {
        // The size is read before the new strip is added, so the first view gets number 1.
        // `calNum` relies on the views coming from left to right.
        for (ScrollView* view : m_panel.getAll<ScrollView>("luckCat"))
            m_strips.emplace_back(*view, static_cast<int>(m_strips.size()) + 1);
        for (Node* row : m_panel.getAll("playerNode")) row->setVisible(false);
        m_get.onTap([this] { onGet(); });
        registerEvent(m_panel, Event_Activity_LuckyDiamond_Ack, [this] { calNum(g_LastEventParam1.value_or(0)); });
        registerEvent(m_panel, Event_Activity_LuckyDiamondRecord_Ack, [this] { freshPlayer(); });
    }

    void refresh() override {
        if (!m_spinning) luckData.finish();
        m_draw = activityInfo()->LuckyDiamond;
        // A price of 0 means that the draws are finished. Without any data, neither the button nor
        // the finished notice is shown.
        bool offered = m_draw && m_draw->Diamond != 0;
        get("lbFinish").setVisible(m_draw && !offered);
        m_get.setVisible(offered);
        m_get.setEnabled(!m_spinning);
        get("nodeNeed").setVisible(offered);
        get("notifyReward").setVisible(!m_spinning && kActivityHandler.hasLuckyDiamondNotify());
        get<Label>("lbMaxMoney").setText(offered ? str(m_draw->MaxIncome) : "-");
        if (offered) {
            get<Label>("lbNeedMoney").setText(str(m_draw->Diamond));
            get<Label>("lbNeedVIP").setText(lacksVip() ? fillText("(需要贵族%d)", m_draw->NeedVip) : "");
        }
        freshPlayer();
    }

    void onFrame(double frameTime) override {
        if (!m_spinning) return;
        m_spinning = false;
        // `|=` does not short-circuit, so the strips after a rolling one still advance in the same
        // frame.
        for (DigitStrip& strip : m_strips) m_spinning |= strip.advance(frameTime);
        if (!m_spinning) refresh();
    }

private:
    static constexpr double kWinnersStay = 2;  // seconds

    bool lacksVip() const { return g_Self.getVipLevel() < m_draw->NeedVip; }

    void onGet() {
        // The chain ends at the first check that holds, so the later ones are not run. `m_draw` is
        // tested first because the others read through it.
        if (!m_draw || refuse(lacksVip(), offerVipLevel) || shortOfDiamonds(m_draw->Diamond, Shortage::Go) ||
            refuse(m_draw->Diamond == 0, "活动已经全部完成"))
            return;
        send(GS_Activity_LuckyDiamond_Req{});
    }

    void calNum(std::int64_t won) {
        std::int64_t rest = std::max<std::int64_t>(won, 0);
        // Digits are dealt out from the right: 1234 on five strips gives 4, 3, 2, 1 and a leading
        // 0. Digits beyond the number of strips are dropped.
        for (auto strip = m_strips.rbegin(); strip != m_strips.rend(); ++strip, rest /= 10)
            strip->rollTo(static_cast<int>(rest % 10));
        m_spinning = true;
        m_get.setEnabled(false);
        // With the window hidden, the held answer is settled here and the separate deduction below
        // is skipped.
        if (!m_wnd.isShow()) return luckData.settle();
        // The price is deducted at once, although the answer's totals are applied only when the strips stop.
        std::int64_t left = kMoneyHandler.count(EMoneyType::Diamond) - (m_draw ? m_draw->Diamond : 0);
        kMoneyHandler.change(
            {std::make_shared<const HeldMoney>(HeldMoney{EMoneyType::Diamond, std::max<std::int64_t>(left, 0)})});
    }

    void freshPlayer() {
        if (gameDataOrEmpty<LuckyWinnerList>()->empty()) return;
        play(get("winners"), steps().forever(steps().call([this] { nextWinners(); }).wait(kWinnersStay)));
    }

    void nextWinners() {
        auto winners = gameDataOrEmpty<LuckyWinnerList>();
        if (winners->empty()) return;
        for (Node* row : m_panel.getAll("playerNode")) {
            // Tested before use, so the index stays valid even if the list has become shorter.
            // With four winners and three rows, the turns show winners 0, 1, 2 and then 3, 0, 1.
            if (m_playerNum >= winners->size()) m_playerNum = 0;
            const LuckyWinner& winner = (*winners)[m_playerNum++];
            kx::get<Label>(*row, "playerName").setText(fillText("恭喜玩家%s获得", plainLine(winner.RoleName)));
            kx::get<Label>(*row, "playerMoney").setText(str(winner.Diamond));
            row->setVisible(true);
        }
    }

    ActivityHost& m_wnd;
    Button& m_get = get<Button>("btnGet");
    std::vector<DigitStrip> m_strips;
    std::optional<LuckyDiamondInfo> m_draw;  // From the last redraw, so `calNum` still sees the price just paid.
    std::size_t m_playerNum = 0;
    bool m_spinning = false;
};

}  // namespace

std::unique_ptr<TabPage> createActivityWnd_LuckyDiamond(Node& layer, ActivityHost& wnd) {
    return std::make_unique<kxActivityWnd_LuckyDiamond>(layer, wnd);
}

}  // namespace kx
