#include "gamelogic/shared/claim.h"

#include "gamelogic/shared/ui_effect.h"
#include "platform/draw/label.h"
#include "platform/ui/layout.h"

namespace kx {

ClaimButton::ClaimButton() : Panel("layout/shared/claim") { setAnchor({0.5, 0.5}); }

void ClaimButton::onGo(std::function<void()> go) {
    m_leads = true;
    m_go.onTap(std::move(go));
}

void ClaimButton::refresh(Claim claim, std::string_view opens) {
    bool leads = claim == Claim::Running && m_leads;
    m_take.setVisible(claim == Claim::Claimable || (claim == Claim::Running && !m_leads));
    m_take.setEnabled(claim == Claim::Claimable);
    setDot(m_take, claim == Claim::Claimable);
    m_go.setVisible(leads);
    m_stamp.setVisible(claim == Claim::Claimed);
    m_lock.setVisible(claim == Claim::Locked);
    if (claim == Claim::Locked) get<Label>("condition").setText(std::string(opens));
}

static const bool kClaimElement = registerElement("claim", [](const Element&) { return make<ClaimButton>(); });

}  // namespace kx
