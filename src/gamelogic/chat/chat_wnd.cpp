/*
 * Runs the chat window with a page for each channel. Messages filed by kChatHandler arrive at
 * OnChatNtf, which passes them to the page of their channel if it has been made; a channel page
 * queues them until it is visible. Lines typed in the bottom bar go from onSend to m_input, and
 * onSent reports those that the server has taken. doSelectTab keeps currTab, which decides where a
 * line goes and whether the bar shows.
 */
#include "gamelogic/chat/chat_wnd.h"

#include "gamecore/event.h"
#include "gamecore/player/legion.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/chat/openers.h"
#include "gamelogic/chat/private_panel.h"
#include "gamelogic/shared/acting.h"

namespace kx {

static constexpr int kHostess = 3015;  // the hero who stands below the tabs
static constexpr double kSlideTime = 0.2;

static std::string tabKey(EChatType channel) {
    constexpr const char* kKeys[] = {"tabWorld", "tabServer", "tabLegion", "tabPrivate", "tabSystem"};
    // Works only while the channels' values follow EWorld without gaps, in the order of kKeys.
    return kKeys[static_cast<int>(channel) - static_cast<int>(EChatType::EWorld)];
}

// The page of the world, server, guild or system channel.
class kxChatPanel : public LayoutPage {
public:
    kxChatPanel(Node& layer, EChatType channel)
        : LayoutPage(layer, channel == EChatType::ESystem ? "layout/chat/system" : "layout/chat/channel") {
        // The page starts with what the handler has stored, so messages from before it was made
        // are not missing.
        m_log.reset(kChatHandler.getChatDatasByType(channel));
    }

    void refresh() override { m_log.showWaiting(); }
    void onFrame(double) override {
        if (m_panel.allVisible()) refresh();
    }
    void addNewChatItem(const ChatMessage& message) { m_log.add(message); }

private:
    ChatLog m_log{m_panel};
};

kxChatWnd::kxChatWnd() {
    using enum EChatType;
    initTab({tabOf(EWorld), tabOf(EServer),
             tabOf(ELegion, [this] { return currTab != ELegion && kChatHandler.notifyChat_legion; }),
             tabOf(EPrivate, [] { return kChatHandler.hasUnreadPrivate(); }), tabOf(ESystem)});
    auto& hostess = get<kxUIAnimation>("hostess");
    if (hostess.refreshHeroTemplateId(kHostess)) hostess.setAnimation("idle", true);

    // The handler can hold this function for longer than the window lives; the weak reference then
    // makes it do nothing.
    kChatHandler.onFiled = [wnd = Weak<kxChatWnd>(this)](const ChatMessage& message) {
        if (wnd) wnd->OnChatNtf(message);
    };
    registerEvent(*this, Event_Chat_NewPrivateMsg, [this] {
        if (currTab == EPrivate) m_private->onNewPartner();
    });
}

Tab kxChatWnd::tabOf(EChatType channel, std::function<bool()> dot) {
    auto makePage = [this, channel](Node& layer, Button&) -> std::unique_ptr<TabPage> {
        if (channel == EChatType::EPrivate) {
            auto page = std::make_unique<kxChatPrivatePanel>(layer);
            m_private = page.get();
            return page;
        }
        auto page = std::make_unique<kxChatPanel>(layer, channel);
        m_channels[channel] = page.get();
        return page;
    };
    auto mayOpen = [this, channel] {
        doSelectTab(channel);
        return true;
    };
    return {tabKey(channel), makePage, mayOpen, std::move(dot)};
}

void kxChatWnd::selectChannel(EChatType channel) { selectTab(tabKey(channel)); }

void kxChatWnd::doSelectTab(EChatType channel) {
    currTab = channel;
    m_bar.setVisible(channel != EChatType::EPrivate && channel != EChatType::ESystem);
}

void kxChatWnd::onShow() {
    // m_rest was read once, at construction, so showing the window again does not shift it.
    panel().setPosition(m_rest - Point{get("frame").size().width, 0});
    play(panel(), steps().moveTo(m_rest, kSlideTime));
}

void kxChatWnd::onFrameUpdate(double frameTime) {
    kxTabWnd::onFrameUpdate(frameTime);
    // Cleared on each frame, so lines that arrive while the guild tab is open leave no dot behind.
    if (currTab == EChatType::ELegion) kChatHandler.notifyChat_legion = false;
}

void kxChatWnd::onSend() {
    bool noGuild = currTab == EChatType::ELegion && !kLegionHandler.isJoinedLegion();
    if (kChatHandler.isCdEnd(currTab) && !refuse(noGuild, "没有加入军团")) m_input.sendTo(currTab);
}

void kxChatWnd::onSent(std::string_view content) {
    // Both bars are told, since the content does not say which one sent it; a bar that has not
    // noted the line ignores it.
    m_input.onSent(content);
    if (m_private) m_private->input.onSent(content);
}

void kxChatWnd::OnChatNtf(const ChatMessage& message) {
    // The private page is never in m_channels, because makePage keeps it in m_private.
    if (auto page = m_channels.find(message.ChatType); page != m_channels.end()) page->second->addNewChatItem(message);
    else if (message.ChatType == EChatType::EPrivate && currTab == EChatType::EPrivate)
        m_private->addNewChatItem(message);
}

void showChat() { open<kxChatWnd>(); }

void showChatPrivate(const RoleBaseInfo& partner) {
    kChatHandler.addChatObjList(partner);
    kChatHandler.curPrivateChatPlayerInfo = partner;
    open<kxChatWnd>().selectChannel(EChatType::EPrivate);
}

}  // namespace kx
