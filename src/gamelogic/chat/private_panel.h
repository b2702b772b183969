#pragma once
#include "gamelogic/chat/chat_input.h"
#include "gamelogic/chat/chat_log.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/layout_page.h"
#include "gamelogic/shared/person_row.h"

namespace kx {

// A partner of the private chat; the current one is highlighted.
struct kxChatline_object : PersonRow {
    kxChatline_object() : PersonRow("layout/chat/chatline_object") {}
    void refresh(const RoleBaseInfo& partner);
};

// The private tab: the recent partners, and the conversation with the current one.
class kxChatPrivatePanel : public LayoutPage {
public:
    explicit kxChatPrivatePanel(Node& layer);

    void refresh() override;  // without a current partner it takes the most recent one
    void onFrame(double) override;
    void addNewChatItem(const ChatMessage&);
    void onNewPartner();

    ChatInput input{m_panel, true, [this] { onSend(); }};

private:
    void privateChatSel();
    void refreshObjPnl();
    void onSend();
    void onDel();

    Grid<kxChatline_object> m_partners{get("partners"), {.empty = &get("noPartners")}};
    ChatLog m_log{m_panel};
    bool m_nextIsShown = false;  // The conversation was just reloaded and already holds the next message.
};

}  // namespace kx
