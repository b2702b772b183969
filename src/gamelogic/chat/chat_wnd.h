#pragma once
#include "gamelogic/chat/chat_input.h"
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

class kxChatPanel;
class kxChatPrivatePanel;
struct ChatMessage;

// The chat, with a tab for each channel. It slides in from the left.
class kxChatWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/chat/chat", .kind = EWinType::Pop_HideAll, .onNewData = OnNewData::Keep, .name = "wndChat"};
    kxChatWnd();

    void selectChannel(EChatType);
    void onSent(std::string_view content);
    void onFrameUpdate(double frameTime) override;

private:
    void onShow() override;
    Tab tabOf(EChatType, std::function<bool()> dot = {});
    void doSelectTab(EChatType);
    void onSend();
    void OnChatNtf(const ChatMessage&);

    EChatType currTab = EChatType::EWorld;
    std::map<EChatType, kxChatPanel*> m_channels;  // the pages that have been made
    kxChatPrivatePanel* m_private = nullptr;
    Node& m_bar = get("bottomBar");
    ChatInput m_input{m_bar, false, [this] { onSend(); }};
    Point m_rest = panel().position();
};

}  // namespace kx
