/*
 * Shows the private tab around one shared record, the chat handler's curPrivateChatPlayerInfo.
 * Tapping a row, removing a partner or meeting the first one changes that record, and
 * privateChatSel then rebuilds the rows and the conversation from it. A message from the current
 * partner is added to the open log, while one from another partner only redraws the rows, where a
 * dot can tell of it.
 */
#include "gamelogic/chat/private_panel.h"

#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/ui_effect.h"

namespace kx {

static bool isCurrent(std::int64_t roleId) {
    const auto& current = kChatHandler.curPrivateChatPlayerInfo;
    return current && current->RoleId == roleId;
}

void kxChatline_object::refresh(const RoleBaseInfo& partner) {
    setPlayer(partner);
    get("selected").setVisible(isCurrent(partner.RoleId));
    setDot(get("portrait"), !isCurrent(partner.RoleId) && kChatHandler.isInPrivateRecord(partner.RoleId));
}

kxChatPrivatePanel::kxChatPrivatePanel(Node& layer) : LayoutPage(layer, "layout/chat/private") {
    get<Button>("btnDel").onTap([this] { onDel(); });
}

void kxChatPrivatePanel::refresh() {
    auto& current = kChatHandler.curPrivateChatPlayerInfo;
    if (const auto& partners = kChatHandler.getChatObjectList(); !current && !partners.empty())
        current = partners.front();
    privateChatSel();
}

void kxChatPrivatePanel::onFrame(double) {
    // The current partner's record is cleared only while the tab is visible, so one made behind
    // another tab lasts until the player looks.
    if (!m_panel.allVisible()) return;
    m_log.showWaiting();
    if (const auto& current = kChatHandler.curPrivateChatPlayerInfo) kChatHandler.delPrivateRecord(current->RoleId);
}

void kxChatPrivatePanel::addNewChatItem(const ChatMessage& message) {
    // Consumed by a single message: the log that onNewPartner just reloaded already holds it, and
    // adding it again would show it twice.
    if (std::exchange(m_nextIsShown, false)) return;
    if (isCurrent(message.partnerId())) m_log.add(message);
    else m_partners.redraw();
}

void kxChatPrivatePanel::onNewPartner() {
    const auto& partners = kChatHandler.getChatObjectList();
    // Only the very first partner is selected automatically; with others in the list the player's
    // choice stays and just the rows change.
    if (partners.size() != 1) return refreshObjPnl();
    kChatHandler.curPrivateChatPlayerInfo = partners.front();
    privateChatSel();
    m_nextIsShown = true;
}

void kxChatPrivatePanel::privateChatSel() {
    refreshObjPnl();
    const auto& current = kChatHandler.curPrivateChatPlayerInfo;
    m_log.reset(current ? kChatHandler.getPrivateChatData(current->RoleId) : std::vector<ChatMessage>());
}

void kxChatPrivatePanel::refreshObjPnl() {
    m_partners.fill(kChatHandler.getChatObjectList(), [this](kxChatline_object& row, const RoleBaseInfo& partner) {
        row.refresh(partner);
        row.onTap([this, &row] {
            kChatHandler.curPrivateChatPlayerInfo = row.player();
            kChatHandler.delPrivateRecord(row.player().RoleId);
            privateChatSel();
        });
    });
}

void kxChatPrivatePanel::onSend() {
    const auto& current = kChatHandler.curPrivateChatPlayerInfo;
    if (!refuse(!current, "请选择私聊对象")) input.sendTo(EChatType::EPrivate, current->RoleId);
}

void kxChatPrivatePanel::onDel() {
    auto& current = kChatHandler.curPrivateChatPlayerInfo;
    if (refuse(!current, "请选择移除对象")) return;
    // The id is read before the reset clears it; refresh then finds no selection and takes the
    // first partner left, or empties the log.
    kChatHandler.delChatObjList(current->RoleId);
    current.reset();
    refresh();
}

}  // namespace kx
