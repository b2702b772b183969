/*
 * Shows the awards for chapters passed, a page at a time, and claims them in order. The slots are
 * drawn from the player's ForceCount: PassTotal tells how far the story has come, and TargetAward
 * which award is due and in what state. A claim only sends a request, and Event_Update_Force then
 * redraws the slots, which may also turn to the next page. Opening and closing are staged, with
 * the content hidden during both animations.
 */
#include "gamebase/fill_text.h"
#include "gamecore/event.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/story/openers.h"
#include "network/msg_story.h"

namespace kx {

// The awards for chapters passed, which are claimed in order. It shows the page of four that holds the next one.
class kxForceTargetWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/story/force_target", .kind = EWinType::Pop_OnlyDark};
    kxForceTargetWnd();
    void refresh();
    void onClose() override;

private:
    static constexpr double kEnterSeconds = 0.5, kExitSeconds = 0.5;
    // The stage's animation is released here; refresh() sets it up again at the next opening.
    void onHide() override { m_stage.free(); }
    void refreshSlots();
    void refreshSlot(Node&, const ForceTarget&, const ForceCount&);
    void onAwards(const ForceTarget&);
    void onTouchTest(Point screen);

    kxUIAnimation& m_stage = get<kxUIAnimation>("stage");
    Node& m_content = get("content");
    std::vector<Node*> m_slots = getAll("target");
};

void showForceTargetWnd() { open<kxForceTargetWnd>(); }

kxForceTargetWnd::kxForceTargetWnd() {
    get<Button>("btnTouchTest").on(ButtonEvent::ReleaseInside, [this](Point at) { onTouchTest(at); });
    registerEvent(*this, Event_Update_Force, [this] { refreshSlots(); });
}

void kxForceTargetWnd::refresh() {
    m_stage.refreshBone("animation/huodong/shoutong_fazheng1/shoutong_fazheng1");
    m_stage.playAnimationOnce("enter", "loop");
    // The content appears only when the entrance has played, but it is filled right away below.
    m_content.setVisible(false);
    playScene(m_content, steps().wait(kEnterSeconds).show());
    refreshSlots();
}

void kxForceTargetWnd::refreshSlots() {
    if (!kForceHandler.getForceTargetInfo()) return;
    const ForceCount count = gameData<ForceInfo>()->ForceCount;
    // The page is chosen by the target that is due, so it moves on by itself once a page is
    // claimed.
    auto page = kxForceTargetTable.getListByTarget(count.TargetAward.Target);
    std::vector<int> targets;
    for (std::size_t i = 0; i < m_slots.size(); ++i) {
        m_slots[i]->setVisible(i < page.size());
        // Slots beyond the page are hidden and add no target, so the bar is divided only among the
        // rows shown.
        if (i >= page.size()) continue;
        refreshSlot(*m_slots[i], page[i], count);
        targets.push_back(page[i].target);
    }
    get<Bar>("bar").setPercent(targets.empty() ? 0 : ChestBar::percent(count.PassTotal, targets, Spread::Even, 99.9));
}

void kxForceTargetWnd::refreshSlot(Node& slot, const ForceTarget& row, const ForceCount& count) {
    auto [due, reach, state] = count.TargetAward;
    bool reached = reach >= row.target, over = state == ECommonState::END;
    // Awards before the due one are claimed by rule, as the order is fixed. A row that has not
    // been left behind counts as claimed only if it is the target reached and the state is END.
    bool claimed = due > row.target || (reach == row.target && over);
    // At most the due target waits for a claim. Later ones may be reached as well, but get neither
    // glow nor dot.
    bool waits = due == row.target && reached && !over;

    // The kx:: is needed, since inside the class the plain name finds the window's own get(),
    // which searches the whole window and not this slot.
    auto& icon = kx::get<kxItem>(slot, "award");
    if (const Award* award = kxForceTargetTable.getTargetAward(row.id)) icon.refreshAward(*award);
    icon.setGrey(claimed);
    icon.setItemTouch(due == row.target && state == ECommonState::YES ? ItemTouch::None : ItemTouch::Hold);
    kx::get<Label>(slot, "lbChapter").setText(row.name);
    kx::get(slot, "claimed").setVisible(claimed);
    kx::get(slot, "glow").setVisible(waits);
    setPicture(kx::get<Sprite>(slot, "point"), str("image/novicetask/novicetask_point", reached ? 1 : 0, ".png"));

    // A target that is not reached yet has a button too; a tap on it tells what is needed.
    auto& claim = kx::get<Button>(slot, "btnAwards");
    bool ahead = row.target > count.PassTotal;
    // With 12 passed, 5 due, 10 reached and the state not END, the rows 5 and 10 show a claimable
    // button and 15 a running one. Only 5 glows; 10 gets the gold look, and its tap is answered
    // with a hint.
    claim.setVisible((due <= row.target && reached && !over) || ahead);
    showClaim(claim, ahead ? Claim::Running : Claim::Claimable);
    if (!ahead && !waits) setLook(claim, ButtonLook::Gold);
    setDot(claim, waits);
    claim.onTap([this, &row] { onAwards(row); });
}

void kxForceTargetWnd::onAwards(const ForceTarget& row) {
    if (!kForceHandler.getForceTargetInfo()) return;
    // The counts are read again at the tap, as they may have changed since the slot was drawn.
    const ForceCount count = gameData<ForceInfo>()->ForceCount;
    std::string needs = fillText("通关%d-%d可领取此奖励", row.id, kxForceLevelTable.getLastLevelId(row.id));
    if (refuse(row.target > count.PassTotal, needs)) return;
    // The request names no target, so a tap on a later award must stop here; otherwise it would
    // ask for the due award instead of the one tapped.
    if (refuse(row.target > count.TargetAward.Target, "请先领取前置章节奖励")) return;
    send(GS_Force_TargetAward_Req{});
}

// A tap in a claim button's area never closes the window, even if the button has just been hidden.
void kxForceTargetWnd::onTouchTest(Point screen) {
    auto onButton = [screen](Node* slot) { return kx::get(*slot, "btnAwards").holds(screen); };
    if (std::ranges::none_of(m_slots, onButton)) onClose();
}

void kxForceTargetWnd::onClose() {
    m_stage.setAnimation("exit", false);
    // The content vanishes at once, but the window itself is hidden only after the exit animation
    // has had its time.
    playScene(m_content, steps().hide().wait(kExitSeconds).call([this] { hide(); }));
}

}  // namespace kx
