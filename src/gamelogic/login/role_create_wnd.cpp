/*
 * Names and creates a new role. Each showing starts on the naming layer; a confirmed name goes out
 * as a request, and Event_Update_RoleCreate swaps that layer for the success layer. Its enter
 * button then sends the ready request, and onRoleReadyAck plays the exit before the window hides.
 */
#include "gamelogic/login/role_create_wnd.h"

#include "gamebase/fill_text.h"
#include "gamebase/text_check.h"
#include "gamebase/text_util.h"
#include "gamecore/audio.h"
#include "gamecore/event.h"
#include "gamecore/player/role_info.h"
#include "gamecore/tables/texts.h"
#include "gamelogic/guide/openers.h"
#include "gamelogic/login/loading_wnd.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/staging.h"
#include "network/msg_login.h"
#include "platform/draw/pictures.h"

namespace kx {

kxRoleCreateWnd::kxRoleCreateWnd() {
    m_random.onTap([this] {
        randomName();
        m_random.setRotation(0);
        // 1440 degrees are four full turns, so the button ends upright.
        play(m_random, steps().rotateTo(1440, 0.4, Ease::sineOut()).call([this] {
            m_random.setPicture(ButtonState::Normal,
                                picture(++m_drawn % 2 ? "image/role/random2.png" : "image/role/random1.png"));
        }));
    });
    get<Button>("create").onTap([this] { create(); });
    get<Button>("enter").onTap([] { send(RS_Role_Ready_Req{}); });
    registerEvent(*this, Event_Update_RoleCreate, [this] { onCreated(); });
}

void kxRoleCreateWnd::onShow() {
    m_leaving = false;
    m_naming.setVisible(true);
    m_success.setVisible(false);
    m_stage.refreshBone("effect/rig/scene_chuangjianjuese1/scene_chuangjianjuese1");
    m_stage.playAnimationOnce("enter", "loop");
    m_celebration.refreshBone("effect/rig/scene_chuangjianjuese2/scene_chuangjianjuese2");
    double after = 0;
    // std::exchange hands back the old value, so the three parts wait 0, 0.25 and 0.5 in this
    // order.
    for (const char* part : {"nameRow", "create", "figure"}) {
        get(part).setVisible(false);
        play(get(part), steps().wait(std::exchange(after, after + 0.25)).show());
    }
}

void kxRoleCreateWnd::onHide() {
    m_stage.free();
    m_celebration.free();
}

void kxRoleCreateWnd::randomName() {
    constexpr int kTries = 100;  // Bounded, because every random name might be a blocked word.
    // If every try fails, the field keeps the text it had.
    for (int i = 0; i < kTries; ++i) {
        std::string name = kxNameHelper::randomName();
        if (kxUtil::isValidText(name)) return m_name.setText(name);
    }
}

void kxRoleCreateWnd::create() {
    if (gameData<RoleBaseInfo>()) return onCreated();  // by an earlier try, whose answer was lost
    std::string name = kxUtil::trimmed(m_name.text());
    // The || stops at the first refusal, so an empty name is not also checked for characters.
    if (refuse(name.empty(), "起个响亮的名字吧") ||
        refuse(filter_spec_chars(name).second, "只能输入中文英文数字和下划线"))
        return;
    // Clears the field, whereas the two refusals above leave the text there to be corrected.
    if (refuse(!kxUtil::isValidText(name), "含有非法字符")) return m_name.setText("");
    ask(*this, fillText("您要使用【%s】作为游戏角色名吗？", name),
        [name] { send(RS_Role_Create_Req{.AvatarId = 1, .HeadId = 1, .RoleName = name}); });
}

void kxRoleCreateWnd::onCreated() {
    g_Audio.playSound(AudioDefine::UI_EQUIP_UPGRADE);
    m_naming.setVisible(false);
    m_success.setVisible(true);
    m_celebration.playAnimationOnce("enter", "loop");
    // The dot keeps the division floating: 4 / 3 would be 1, and 7 / 15 in onRoleReadyAck would be
    // 0.
    playScene(m_celebration, steps().wait(4 / 3.), [] {});
}

void kxRoleCreateWnd::onRoleReadyAck() {
    // A repeated answer stops here, so the exit runs once for each showing; onShow resets the
    // flag.
    if (std::exchange(m_leaving, true)) return;
    m_celebration.setAnimation("exit", false);
    playScene(m_celebration, steps().wait(7 / 15.), [this] {
        hide();
        if (!guideLevel()) enterCity();
    });
}

}  // namespace kx
