#pragma once
#include "gamelogic/login/account_wnd.h"
#include "platform/ui/button.h"
#include "platform/ui/edit_box.h"

namespace kx {

// A layer of the account window with fields to type in and buttons. Each panel registers itself from its own file:
//
//     const PanelOf<kxAcSetPwd> kSetPwd(ELoginmoudle::SetPwd, "setPwd");
class AccountPanel {
public:
    AccountPanel(kxAccountWnd& wnd, Node& layer) : layer(layer), wnd(wnd) {}
    virtual ~AccountPanel() = default;
    AccountPanel(const AccountPanel&) = delete;
    virtual void refresh() {}  // whenever it shows

    Node& layer;

protected:
    template<class T = Node> T& get(std::string_view name) { return kx::get<T>(layer, name); }
    void onTap(std::string_view button, std::function<void()> action) { get<Button>(button).onTap(std::move(action)); }
    void leads(std::string_view button, ELoginmoudle to) {
        onTap(button, [this, to] { wnd.showPanel(to); });
    }
    void closes(std::string_view button) {
        onTap(button, [this] { wnd.hide(); });
    }
    std::string typed(std::string_view field);                   // without blanks around it
    void bindEye(std::string_view eye, std::string_view field);  // shows a password and hides it again

    kxAccountWnd& wnd;
};

struct PanelType {
    std::string_view layer;
    std::unique_ptr<AccountPanel> (*make)(kxAccountWnd&, Node& layer);
    static std::map<ELoginmoudle, PanelType>& all();
};
template<class P> struct PanelOf {
    PanelOf(ELoginmoudle id, std::string_view layer) {
        PanelType::all()[id] = {layer, [](kxAccountWnd& wnd, Node& layer) {
                                    return std::unique_ptr<AccountPanel>(std::make_unique<P>(wnd, layer));
                                }};
    }
};

// ---- Roads by phone ----

// Registering, finding a password again and upgrading all ask for a phone number, a code sent to it and a password.
// What differs goes by g_Login.accountCheckType.
struct PhoneRoad {
    E_AccountCheckType purpose;
    std::string_view title, complete;   // of the panel that asks for the number; of the last button
    std::optional<ELoginmoudle> begin;  // where the way back leads; none: out of the window
};
const PhoneRoad& phoneRoad();

}  // namespace kx
