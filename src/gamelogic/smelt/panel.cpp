/*
 * Supplies what the smithy's panels share: the confirm button, a delayed follow-up to a success,
 * the material slot and the strip of gains. The follow-up waits in m_afterSuccess, and while it is
 * set, confirming and comeBack do nothing. It runs once, when the timer ends or earlier through
 * endSuccess, and refresh discards it unrun.
 */
#include "gamelogic/smelt/panel.h"

#include "gamecore/audio.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/shared/openers.h"
#include "platform/ui/layout.h"

namespace kx {

SmeltPanel::SmeltPanel(std::string_view layout, std::string_view rule) : Panel(layout) {
    if (!rule.empty()) get<Button>("btnRule").onTap([rule] { showRuleWnd(rule); });
    get<Button>("btnConfirm").onTap([this] {
        if (!m_afterSuccess) onConfirm();
    });
}

void SmeltPanel::refresh() {
    stopSteps(m_timer);
    // Must precede clear(), which may call endSuccess, as the melting panel's does, and would then
    // run the discarded step.
    m_afterSuccess = {};
    clear();
}

void SmeltPanel::comeBack() {
    if (!m_afterSuccess) showPresent();
}

void SmeltPanel::playEffect() {
    if (!onStage()) return;
    auto& effect = get<kxUIAnimation>("effect");
    effect.setVisible(true);
    effect.setAnimation("animation", false);
}

void SmeltPanel::after(double seconds, std::function<void()> step) {
    m_afterSuccess = {};
    play(m_timer, steps().wait(seconds).call(std::move(step)));
}

void SmeltPanel::showSuccess(double seconds, WithSound sound, std::function<void()> then) {
    if (sound == WithSound::Yes && onStage()) g_Audio.playSound(AudioDefine::UI_NORMAL_UPGRADE);
    playEffect();
    after(seconds, [this] { endSuccess(); });
    // Set only now because after() empties m_afterSuccess.
    m_afterSuccess = std::move(then);
}

void SmeltPanel::endSuccess() {
    // Emptied before the call, so the step may itself call endSuccess. After an early end the
    // timer still fires, but finds nothing to do.
    if (auto then = std::exchange(m_afterSuccess, {})) then();
}

// ---- Slots ----

static const bool registered = registerElement("smeltSlot", [](const Element&) { return make<SmeltSlot>(); });

SmeltSlot::SmeltSlot() : Panel("layout/smelt/slot") {
    setAnchor({0.5, 0.5});
    refresh({});
}

void SmeltSlot::refresh(std::optional<CellView> content) {
    if (content) content->name = {};
    m_item.refresh(content.value_or(CellView{.frame = "frames/slot_empty"}));
    // isFilled() reads this visibility, so it is the slot's state as well as its look.
    m_invitation.setVisible(!content);
}

// ---- Gains ----

static constexpr float kGainStep = 92;

GainsStrip::GainsStrip(Node& group)
    : m_group(group), m_list(get(group, "gainsList")), m_grid(m_list, {.step = {kGainStep, kGainStep}, .scale = 0.76}) {
    m_group.setVisible(false);
}

void GainsStrip::refreshGetItems(const std::vector<Award>& awards) {
    m_group.setVisible(!awards.empty());
    if (awards.empty()) return;
    // Three gains take 3 * 92 = 276, or the full room if that is narrower. m_room keeps the size
    // from the layout, since this line overwrites the list's own.
    m_list.setSize({std::min(m_room.width, kGainStep * static_cast<float>(awards.size())), m_room.height});
    m_grid.fill(awards, [](kxItem& cell, const Award& award) {
        CellView gain = goodsView({award.Type, award.Id, award.Type == EResourceType::Equip ? 0 : award.Count});
        gain.name = {};
        cell.refresh(gain);
        cell.setItemTouch(ItemTouch::None);
    });
}

}  // namespace kx
