#pragma once
#include "gamecore/ui_animation.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/button.h"
#include "platform/ui/edit_box.h"

namespace kx {

// Asks a player who has no role on this server for a name, and creates the role.
class kxRoleCreateWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/login/role_create", .onNewData = OnNewData::Keep};
    kxRoleCreateWnd();
    void refresh() { randomName(); }
    void onRoleReadyAck();  // The new role's snapshot has arrived: leaves for the city.

private:
    void onShow() override;
    void onHide() override;
    void randomName();
    void create();
    void onCreated();

    int m_drawn = 0;  // presses of the random-name button
    bool m_leaving = false;
    EditBox& m_name = get<EditBox>("name");
    Button& m_random = get<Button>("random");
    Node &m_naming = get("naming"), &m_success = get("success");
    kxUIAnimation &m_stage = get<kxUIAnimation>("stage"), &m_celebration = get<kxUIAnimation>("celebration");
};

}  // namespace kx
