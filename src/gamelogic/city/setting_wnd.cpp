/*
 * Shows the player's profile with its option switches, and takes a new role name or a gift code in
 * two small windows that open from it. The profile is written whole by refresh(), which runs again
 * after a tap on a switch and whenever base info changes, so no label is patched on its own. The
 * two input windows check the text locally, send one request and close without waiting for the
 * answer. A new name therefore reaches the profile through the base info event, not from the
 * rename window.
 */
#include "gamelogic/city/setting_wnd.h"

#include "gamebase/text_check.h"
#include "gamebase/text_util.h"
#include "gamecore/audio.h"
#include "gamecore/constants.h"
#include "gamecore/event.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/legion.h"
#include "gamecore/player/local_settings.h"
#include "gamecore/player/peerage.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/review_flags.h"
#include "gamecore/tables/peerage.h"
#include "gamecore/tables/player.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/global_util.h"
#include "network/login.h"
#include "network/msg_comm.h"
#include "network/msg_login.h"

namespace kx {

void showSettingWnd() { open<kxSettingWnd>(); }
void showChangeNameWnd() { open<kxChangeNameWnd>(); }
void showCodeWnd() { open<kxCodeWnd>(); }

// ---- Settings ----

namespace {

// The name is also that of the button in the layout. The lambdas in the table capture nothing, as
// they must to become plain function pointers.
struct Switch {
    const char* name;
    bool (*on)();
    void (*set)(bool on);
};
constexpr Switch kSwitches[] = {
    {"sound", [] { return !g_Audio.isSoundMute(); }, [](bool on) { g_Audio.setSoundMute(!on); }},
    {"music", [] { return !g_Audio.isMusicMute(); }, [](bool on) { g_Audio.setMusicMute(!on); }},
    {"tenDraw", [] { return kSetHandler.getChoukaNotifyState(); },
     [](bool on) { kSetHandler.setChoukaNotifyState(on); }},
    {"training", [] { return kSetHandler.getXilianNotifyState(); },
     [](bool on) { kSetHandler.setXilianNotifyState(on); }},
};

}  // namespace

kxSettingWnd::kxSettingWnd() {
    get<Button>("changeHead").onTap([] { showHeadWnd(); });
    get<Button>("rename").onTap(showChangeNameWnd);
    get<Button>("giftCode").onTap(showCodeWnd);
    get("giftCode").setVisible(!g_IOSTSCheck);
    get<Button>("logout").onTap([] { send(GL_Game_LoginOut_Req{}); });
    // The handlers keep a reference to their table row, which works because kSwitches lives as
    // long as the program. A table local to the constructor would leave them dangling.
    for (const Switch& one : kSwitches)
        get<Button>(one.name).onTap([this, &one] {
            // The new value comes from the setting itself, not from the button's look, so the two
            // cannot drift apart.
            one.set(!one.on());
            refresh();
        });
    dot(get("changeHead"), [] { return kItemHandler.hasHeadFrameFirstNotify(); });
    eachSecond(*this, [this] { get<Label>("nextDay").setText("日常刷新：" + kTimeHandler.getRefreshLeftTime().text); });
    registerEvent(*this, Event_Update_BaseInfo, [this] { refresh(); });
}

void kxSettingWnd::refresh() {
    auto player = gameData<RoleBaseInfo>();
    if (!player) return;
    auto write = [this](std::string_view name, const std::string& text) { get<Label>(name).setText(text); };
    bindPlayer(*this, *player);
    write("id", str(player->RoleId));
    // This record may be absent although the base info is there; the experience then starts from
    // 0.
    auto common = gameData<RoleCommonInfo>();
    write("exp", str(common ? common->RoleExp : 0, "/", kxPlayerUpgradeTable.getExpNeed(player->Level)));
    // Without a peerage record the text is empty. The row's visibility depends on the function's
    // lock alone.
    const Peerage* rank = kxPeerageTable.getRecord(kPeerageHandler.getPeerageId());
    get("peerageRow").setVisible(!kxFunHelper::isLockNoTip(EFuncType::Peerage));
    write("peerage", rank ? rank->name : "");
    write("legion", kLegionHandler.getLegionName());
    write("version", g_Login.resVersion.empty() ? "" : "版本号：" + g_Login.resVersion);
    for (const Switch& one : kSwitches) get<Button>(one.name).setSelected(one.on());
}

// ---- Renaming ----

kxChangeNameWnd::kxChangeNameWnd() {
    get<Button>("sure").onTap([this] { onSure(); });
}

// Without the common info this answers true, so the window offers a free change and onSure() asks
// for no card.
static bool isFirstRename() {
    auto common = gameData<RoleCommonInfo>();
    return !common || common->RolenameChange == 0;
}

void kxChangeNameWnd::refresh() {
    m_name.setText(g_Self.getName());
    get("free").setVisible(isFirstRename());
    get("cost").setVisible(!isFirstRename());
}

// The checks stop at the first one that refuses, and the window then stays open with the typed
// text. The card is checked before the name.
void kxChangeNameWnd::onSure() {
    if (refuse(!isFirstRename() && kItemHandler.getItemCount(ECostType::RoleNameCard) < 1, "改名卡不足")) return;
    // Trimming comes first, so a name made of blanks is refused as empty.
    std::string name = kxUtil::trimmed(m_name.text());
    if (refuse(name.empty(), "名称不能为空") ||
        refuse(filter_spec_chars(name).second, "只能输入中文英文数字和下划线") ||
        refuse(!kxUtil::isValidText(name), "含有非法字符"))
        return;
    send(GS_Reset_RoleName_Req{.RoleName = name});
    hide();
}

// ---- Gift codes ----

kxCodeWnd::kxCodeWnd() {
    get<Button>("sure").onTap([this] { onSure(); });
}

void kxCodeWnd::onSure() {
    if (refuse(m_code.text().empty(), "请输入礼包兑换码")) return;
    // Here the filtered text is sent, whereas the rename window refuses a name that the filter
    // objects to.
    send(GS_Game_ActCode_Req{.Code = filter_spec_chars(m_code.text()).first});
    hide();
}

}  // namespace kx
