/*
 * Shows the server's announcements in a bar, one after the other. The handler of
 * CS_Chat_Scroll_Ntf only queues an item; the per-frame update takes the oldest one when a second
 * has passed and nothing holds the queue, turns it into text and hands it to scroll(). m_scrolling
 * is the lock between the two: scroll() sets it and the last step of the animation releases it.
 * Code that stops the animation early must therefore reset it through clear(), or the queue would
 * stand still.
 */
#include "gamelogic/shared/broadcast.h"

#include "gamebase/fill_text.h"
#include "gamecore/foreign_text.h"
#include "gamecore/game_part.h"
#include "gamecore/player/chat.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/texts.h"
#include "gamelogic/shared/attribute_line.h"
#include "gamelogic/shared/overlay.h"
#include "gamelogic/shared/staging.h"
#include "network/answer.h"

namespace kx {
namespace {

constexpr std::size_t kMaxQueued = 51, kLongestValue = 60;
constexpr double kBarWidth = 730, kMaxTextWidth = 1480;

Ref<Panel> g_panel;
Ref<kxChatContent> g_line;

const GamePart kMarquee({.name = "g_Broadcast",
                         .start =
                             [] {
                                 g_panel = overlayPanel("layout/shared/broadcast", Overlay::Marquee);
                                 g_line = make<kxChatContent>(20, kMaxTextWidth);
                                 g_panel->get("sc").add(g_line);
                             },
                         .end =
                             [] {
                                 g_Broadcast.clear();
                                 g_line = nullptr;
                                 std::exchange(g_panel, nullptr)->remove();
                             },
                         .update = [](double) { g_Broadcast.update(); }});

// Stopping the steps also drops their closing call, so the panel is hidden and m_scrolling reset
// here by hand.
const GamePart kLogout({.name = "announcements", .during = GameState_Main, .end = [] {
                            stopSteps(*g_line);
                            g_panel->setVisible(false);
                            g_Broadcast.clear();
                        }});

ANSWER(CS_Chat_Scroll_Ntf, [](const Answer& answer) { g_Broadcast.refresh(answer.get<kxUtil::ServerText>("Content")); })

}  // namespace

void kxBroadcast::refresh(kxUtil::ServerText item) {
    m_queue.push_back(std::move(item));
    // Checked after the push, so 51 items can wait and the arrival of a 52nd drops the oldest.
    if (m_queue.size() > kMaxQueued) m_queue.pop_front();
}

void kxBroadcast::clear() {
    m_queue.clear();
    m_scrolling = false;
}

void kxBroadcast::update() {
    if (!g_GameStateMachine.isOneSecondPassed() || m_queue.empty() || m_scrolling) return;
    // These checks come before the item leaves the queue, so announcements wait during a pause or
    // a celebration and are not lost.
    if (g_GameStateMachine.getCurrStateId() != GameState_Main || stopScrolling > 0 || Celebration::isShown()) return;
    kxUtil::ServerText item = std::move(m_queue.front());
    m_queue.pop_front();
    // A label without a row in the table is shown as the text itself, and its parameters are not
    // used.
    const TextTemplate* row = kxScrollTempTable.getRecord(item.Label);
    for (std::string& value : item.Params) value = plainLine(value, kLongestValue);  // names of players and guilds
    scroll(oneLine(row ? fillText(row->temp, std::span<const std::string>(item.Params)) : item.Label,
                   kLongestChatContent));
}

void kxBroadcast::scroll(const std::string& text) {
    constexpr double kNarrow = 680, kSpeed = 55;
    double width = g_line->refresh(text);
    kChatHandler.onNewChatNtf(
        {{.ChatType = EChatType::ESystem, .Content = text, .ChatTm = kTimeHandler.getServerTime()}});
    bool wide = width > kNarrow;
    // A text 400 wide rests centred at (730 - 400) / 2 = 165 and leaves in 3 seconds. One of 1010
    // rests at 40 and leaves in (1010 - 680) / 55 = 6 seconds; the clamp keeps wide texts between
    // 5 and 10.
    double rest = wide ? 40 : (kBarWidth - width) / 2,
           time = wide ? std::clamp((width - kNarrow) / kSpeed, 5.0, 10.0) : 3;
    float y = (g_line->parent()->size().height - g_line->size().height) / 2;
    m_scrolling = true;
    g_panel->setVisible(true);
    g_line->setPosition({kBarWidth + 20, y});
    play(*g_line, steps().moveTo({rest, y}, 0.6).wait(1.5).moveTo({-width, y}, time).call([this] {
        g_panel->setVisible(false);
        m_scrolling = false;
    }));
}

}  // namespace kx
