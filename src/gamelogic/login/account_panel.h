#pragma once
#include "gamelogic/login/account_wnd.h"
#include "platform/ui/button.h"
#include "platform/ui/edit_box.h"

namespace kx {

// Registration, password recovery and upgrade all ask for a phone number, a code and a password. What differs by the
// purpose:
struct PhoneFlowKind {
    E_AccountCheckType purpose;
    std::string_view title, complete;   // titles of the phone panel and of the final button
    std::optional<ELoginmoudle> begin;  // The back button leads here, or closes the window if empty.
};

// A layer of the account window with fields to type in and buttons. Each panel registers itself from its own file:
//
//     const PanelOf<kxAcSetPwd> kSetPwd(ELoginmoudle::SetPwd, "setPwd");
class AccountPanel {
public:
    AccountPanel(kxAccountWnd& wnd, Node& layer) : layer(layer), wnd(wnd) {}
    virtual ~AccountPanel() = default;
    AccountPanel(const AccountPanel&) = delete;
    virtual void refresh() {}  // Called each time the panel is shown.

    Node& layer;

protected:
    template<class T = Node> T& get(std::string_view name) { return kx::get<T>(layer, name); }
    void onTap(std::string_view button, std::function<void()> action) { get<Button>(button).onTap(std::move(action)); }
    void leadsTo(std::string_view button, ELoginmoudle to) {
        onTap(button, [this, to] { wnd.showPanel(to); });
    }
    void closes(std::string_view button) {
        onTap(button, [this] { wnd.hide(); });
    }
    std::string typed(std::string_view field);                   // trimmed
    void bindEye(std::string_view eye, std::string_view field);  // The eye toggles the masking of a password.
    const PhoneFlowKind& flowKind() const;

    kxAccountWnd& wnd;
};

// A registered panel: the name of its layer in the layout, and its factory.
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

}  // namespace kx
