#pragma once
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/button.h"

namespace kx {

// The lowest window of the login scene. It starts the sign-in, logs in to the login server, and leads to the notices,
// the account centre, the server list and into the game.
class kxLoginWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/login/login", .modal = false, .onNewData = OnNewData::Keep};
    kxLoginWnd();

    void setConsentOnTop(bool);  // Lets the consent box take touches above the modal account window.
    void setNodeVisible(bool);   // Affects all controls but the consent box and the version.
    // Renews a stored login after two seconds, in which the player may choose another account.
    void renewLogin(const std::string& token, const std::string& userId);
    void stopRenewing();
    void onFrameUpdate(double) override;

private:
    void onShow() override;
    void enterGame();
    void showConsent();
    void showVersion();

    bool m_consents = false;  // to the privacy policy
    Node &m_controls = get("controls"), &m_renewing = get("renewing");
    Button& m_consent = get<Button>("consent");
};

}  // namespace kx
