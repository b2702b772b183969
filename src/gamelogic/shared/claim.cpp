/*
 * Displays a Claim in two ways. ClaimButton is a panel that holds a node for each look and
 * switches their visibility, while showInstead() and showClaim() change a button that already
 * exists and lay a state panel over it. Both can be refreshed repeatedly, as each call sets the
 * whole look anew.
 */
#include "gamelogic/shared/claim.h"

#include "gamelogic/shared/ui_effect.h"
#include "platform/draw/label.h"
#include "platform/ui/layout.h"

namespace kx {

ClaimButton::ClaimButton() : Panel("layout/shared/claim") { setAnchor({0.5, 0.5}); }

void ClaimButton::onGo(std::function<void()> go) {
    // Must be read before the next line moves `go` away. The new value shows at the next refresh.
    m_leads = static_cast<bool>(go);
    m_go.onTap(std::move(go));
}

void ClaimButton::refresh(Claim claim, std::string_view opens) {
    bool leads = claim == Claim::Running && m_leads;
    // A running goal that leads nowhere falls back to the lock, so one of the four looks is shown
    // for every state.
    bool ahead = !leads && (claim == Claim::Locked || claim == Claim::Running);
    m_take.setVisible(claim == Claim::Claimable);
    m_take.setEnabled(claim == Claim::Claimable);
    setDot(m_take, claim == Claim::Claimable);
    m_go.setVisible(leads);
    m_stamp.setVisible(claim == Claim::Claimed);
    m_lock.setVisible(ahead);
    if (ahead) get<Label>("condition").setText(std::string(opens.empty() ? "未达成" : opens));
}

// If both texts are given, the stamp wins over the lock. The title is cleared here but not
// restored, so a caller that makes the button pressable again has to set it afterwards, as
// showClaim() does.
void showInstead(Button& button, std::string_view stamp, std::string_view condition) {
    constexpr std::string_view kState = "buttonState";
    bool pressable = stamp.empty() && condition.empty();
    if (pressable) {
        setLook(button, ButtonLook::Red);
    } else {
        button.setTitle("");
        for (ButtonState face : {ButtonState::Normal, ButtonState::Highlighted, ButtonState::Disabled})
            button.setPicture(face, nullptr);
    }
    Panel* shown = nullptr;
    for (const Ref<Node>& child : button.children())
        if (child->name() == kState) shown = static_cast<Panel*>(child.get());
    if (!shown) {
        // A button that was never covered gets no panel. Once made, the panel is found by its name
        // and reused.
        if (pressable) return;
        shown = &button.emplace<Panel>("layout/shared/button_state");
        shown->setName(std::string(kState));
        shown->setAnchor({0.5, 0.5});
        shown->setPosition({button.size().width / 2, button.size().height / 2});
    }
    shown->setVisible(!pressable);
    shown->get("stamp").setVisible(!stamp.empty());
    shown->get<Label>("stamped").setText(std::string(stamp));
    shown->get("lock").setVisible(stamp.empty());
    shown->get<Label>("condition").setText(std::string(condition));
}

void showClaim(Button& button, Claim claim) {
    bool ready = claim == Claim::Claimable;
    showInstead(button, claim == Claim::Claimed ? "已领取" : "", ready ? "" : "未达成");
    if (ready) button.setTitle("领取");
    setDot(button, ready);
}

// Registered during static initialisation, so that layouts can use the element by its tag.
static const bool kClaimElement = registerElement("claim", [](const Element&) { return make<ClaimButton>(); });

}  // namespace kx
