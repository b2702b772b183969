/*
 * Runs the guild's reel draw. The start button only sends a request; its answer calls calNum,
 * which aims each reel at its symbol, and onFrameUpdate then moves the reels until the last has
 * stopped. After that refreshDraw shows the award and refreshCounter the price of the next spin.
 * During a spin the updates of the guild's detail are not drawn, since refreshDraw would put the
 * reels on their final symbols at once. Collecting is a request of its own, and m_collected keeps
 * the symbols in view after it.
 */
#include "gamecore/constants.h"
#include "gamecore/player/attempts.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/legion/common.h"
#include "gamelogic/legion/reel.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/message_box.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/staging.h"
#include "platform/ui/scroll_view.h"

namespace kx {
namespace {

// Draws one reel: its strip of symbols, clipped by a scroll view.
class ReelView {
public:
    ReelView(int number, ScrollView& window)
        : reel(number), m_middle(window.size().height / 2),
          m_strip(window.content().emplace<Panel>("layout/legion/reel")) {
        // With the content as large as the window there is nothing to scroll; place() moves the
        // strip instead.
        window.setContentSize(window.size());
        auto& head = m_strip.get<kxItem>("head");
        head.refreshAward({EResourceType::HeroFrag, kLegionBaseTable->rolling.heroTid, 1}, {.name = false});
        // Fits the strip to the width of the window. Offsets are in unscaled units, so place() has
        // to multiply them by this scale.
        m_strip.setScale(window.size().width / m_strip.size().width);
        place();
    }

    // Brings the symbol at the reel's offset to the middle of the window. At place 8 the offset is
    // -176, so below is 44 + 176 = 220; with a scale of 0.5 and a middle of 60 the strip goes to
    // 60 - 110 = -50.
    void place() {
        double below = LegionReel::kPitch / 2 - reel.offset();
        m_strip.setPosition({0, m_middle - below * m_strip.scale().y});
    }

    LegionReel reel;

private:
    double m_middle;
    Panel& m_strip;
};

// Five reels: the more of them stop on the hero's head, the better the award. The server decides where they stop.
class kxLegionRollingWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/legion/legion_rolling",
                                  .kind = EWinType::Pop_Has_MoneyPanel_HeadPanel,
                                  .name = "wndLegionRolling"};

    kxLegionRollingWnd() {
        // The size before each insertion, plus 1, numbers the reels from 1 as LegionReel expects.
        for (ScrollView* window : getAll<ScrollView>("nodeReel"))
            m_reels.emplace_back(static_cast<int>(m_reels.size()) + 1, *window);
        m_start.onTap([this] {
            if (!shortOfDiamonds(m_cost)) send(GS_LegionAux_Rolling_Req{});
        });
        m_end.onTap([] { send(GS_LegionAux_RollingEnd_Req{}); });
        get<Button>("btnTip").onTap([] { showRuleWnd(RuleType_LegionRoll); });
        registerEvent(*this, Event_LegionRollingOpenAck, [this] { calNum(); });
        registerEvent(*this, Event_LegionLuckCatEnd, [this] { m_collected = true; });
        registerEvent(*this, Event_LegionDetailAck, [this] {
            if (!m_spinning) refreshDraw();  // the end of the spin does it
        });
        hideWithoutLegion(*this);
    }

    void refresh() {
        m_collected = false;
        // An empty m_lit differs from both true and false, so the next refreshDraw sets the effect
        // whatever the state.
        m_lit.reset();
        refreshDraw();
    }

    void onFrameUpdate(double frameTime) override {
        if (!m_spinning) return;
        for (ReelView& view : m_reels) {
            view.reel.step(frameTime);
            view.place();
        }
        if (!std::ranges::all_of(m_reels, [](const ReelView& view) { return view.reel.stopped(); })) return;
        // Has to come before refreshDraw: it enables both buttons, and refreshDraw may then
        // disable start again for a complete draw.
        setSpinning(false);
        refreshDraw();
    }

    // Hides the content at once, but the window only after the two effects have had 0.3 seconds
    // for their exit. onShow makes the content visible again.
    void onClose() override {
        constexpr double kExitSeconds = 0.3;
        for (kxUIAnimation* effect : {&m_backEffect, &m_reelEffect}) effect->setAnimation("exit", false);
        m_content.setVisible(false);
        playScene(m_backEffect, steps().wait(kExitSeconds), [this] { hide(); });
    }

private:
    void onShow() override {
        for (kxUIAnimation* effect : {&m_backEffect, &m_reelEffect}) effect->playAnimationOnce("enter", "loop");
        m_content.setVisible(true);
    }

    // A window hidden in mid-spin must lift the touch block here, as no frame will come to end the
    // spin.
    void onHide() override { setSpinning(false); }

    void refreshDraw() {
        // A copy, because the symbols may be cleared below for the drawing alone.
        LegionRolling draw = kLegionHandler.legionInfo().RollingInfo;
        bool open = draw.OpenState != ECommonState::NO;
        if (!open && !m_collected) draw.RollingState = {};
        for (std::size_t i = 0; i < std::min(m_reels.size(), draw.RollingState.size()); ++i) {
            m_reels[i].reel.show(draw.RollingState[i]);
            m_reels[i].place();
        }
        // Acts only on a change, so that a refresh in the same state doesn't restart the
        // animation.
        if (std::exchange(m_lit, open) != open) {
            if (open) m_openEffect.playAnimationOnce("enter", "loop");
            else m_openEffect.setAnimation("exit", false);
        }
        fillAwards(get("awards"), reelAwards(draw), {.name = false, .light = true});
        get("awards").setVisible(open);
        get("lbNoDraw").setVisible(!open);
        m_end.setVisible(open);
        // Once every symbol is the head, no better draw is possible, so start stays disabled while
        // that draw is open.
        bool complete = std::ranges::count(draw.RollingState, kReelHead) == std::ssize(draw.RollingState);
        m_start.setEnabled(!(open && complete));
        refreshCounter(draw.RollingCount);
    }

    // Negative paid means free spins are left. With 3 free, 1 spin gives paid = -2 and the label
    // 2/3; 5 spins give paid = 2 and, with 10 for sale, 8/10. At paid = 0 the next spin is the
    // first to cost diamonds.
    void refreshCounter(int spins) {
        int free = freeSpins(kLegionHandler.getSelfOffice()), paid = std::max(spins, 0) - free;
        const LegionLevel* level = kxLegionLevelTable.getRecord(kLegionHandler.getMyLegionLevel());
        // A level without a record has no spins for sale.
        int forSale = level ? level->rollingNum : 0;
        get("lbFree").setVisible(paid < 0);
        get("nodeCost").setVisible(paid >= 0);
        get<Label>("lbCount").setText(paid < 0 ? str(-paid, '/', free)
                                               : str(std::max(forSale - paid, 0), '/', forSale));
        int price = priceOfNext(kLegionBaseTable->rolling.costDiamond, paid);
        get<Label>("lbCost").setText(str(price));
        m_cost = paid < 0 ? 0 : price;
        m_start.setDear(m_cost > 0);
    }

    // Starts a spin, which blocks all touches. A hidden window starts none, since it gets no frames to finish it.
    void calNum() {
        if (!isShow()) return;
        auto symbols = kLegionHandler.legionInfo().RollingInfo.RollingState;
        for (std::size_t i = 0; i < std::min(m_reels.size(), symbols.size()); ++i) m_reels[i].reel.spinTo(symbols[i]);
        setSpinning(true);
        m_collected = false;
        // Records the exit played below, so that refreshDraw lights the effect again after the
        // spin if the draw is open.
        m_lit = false;
        m_openEffect.setAnimation("exit", false);
        m_reelEffect.playAnimationOnce("action", "loop");
    }

    // Does nothing if the state stays the same, so onHide may call it at any time, and kxModelWnd
    // is opened and hidden in turn.
    void setSpinning(bool spinning) {
        if (std::exchange(m_spinning, spinning) == spinning) return;
        for (Button* button : {&m_start, &m_end}) button->setEnabled(!spinning);
        if (spinning) open<kxModelWnd>();
        else hide<kxModelWnd>();
    }

    Node& m_content = get("layerContent");
    Button &m_start = get<Button>("btnStart"), &m_end = get<Button>("btnEnd");
    kxUIAnimation &m_backEffect = get<kxUIAnimation>("backEffect"), &m_reelEffect = get<kxUIAnimation>("reelEffect"),
                  &m_openEffect = get<kxUIAnimation>("openEffect");
    std::vector<ReelView> m_reels;
    int m_cost = 0;  // of the next spin, in diamonds
    bool m_spinning = false;
    std::optional<bool> m_lit;  // whether the effect shows an open draw
    bool m_collected = false;   // the symbols of the collected draw stay until the next one, or until the window closes
};

}  // namespace

void showLegionRolling() { open<kxLegionRollingWnd>(); }

}  // namespace kx
