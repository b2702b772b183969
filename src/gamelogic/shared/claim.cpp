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
    bool ahead = !leads && (claim == Claim::Locked || claim == Claim::Running);
    m_take.setVisible(claim == Claim::Claimable);
    m_take.setEnabled(claim == Claim::Claimable);
    setDot(m_take, claim == Claim::Claimable);
    m_go.setVisible(leads);
    m_stamp.setVisible(claim == Claim::Claimed);
    m_lock.setVisible(ahead);
    if (ahead) get<Label>("condition").setText(std::string(opens.empty() ? "未达成" : opens));
}

static const bool kClaimElement = registerElement("claim", [](const Element&) { return make<ClaimButton>(); });

}  // namespace kx
