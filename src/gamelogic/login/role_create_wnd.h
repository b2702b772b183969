#pragma once
#include "gamecore/ui_animation.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/button.h"
#include "platform/ui/edit_box.h"

namespace kx {

// Who has no role on the server yet gives himself a name here.
class kxRoleCreateWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/login/role_create"};
    kxRoleCreateWnd();
    void refresh() { randomName(); }
    void onRoleReadyAck();  // the new player's snapshot: into the city

private:
    void onShow() override;
    void onHide() override;
    void randomName();
    void create();
    void onCreated();

    int m_drawn = 0;  // names proposed by the button
    bool m_leaving = false;
    EditBox& m_name = get<EditBox>("name");
    Button& m_random = get<Button>("random");
    Node &m_naming = get("naming"), &m_success = get("success");
    kxUIAnimation &m_stage = get<kxUIAnimation>("stage"), &m_celebration = get<kxUIAnimation>("celebration");
};

}  // namespace kx
