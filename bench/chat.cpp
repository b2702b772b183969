// The cost of a frame while the open chat receives a hundred messages a second, and whether memory use grows.
#include "../tests/gamelogic/enter_game.h"
#include "frames.h"
#include "gamebase/rich_label.h"
#include "gamecore/player/chat.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/chat/chat_wnd.h"
#include "network/answer.h"
#include "network/login.h"
#include "platform/log.h"
#include "platform/ui/table_view.h"

#include <random>

using namespace kx;

// A random message: up to forty of the commonest five hundred characters, sometimes with a colour or an emoticon.
static std::string words(std::minstd_rand& dice) {
    // 4 to 40 characters.
    std::u32string text(4 + dice() % 37, 0);
    // These are 500 consecutive code points, U+4E00 to U+4FF3. The set is limited, so new glyphs
    // stop turning up after a while.
    for (char32_t& character : text) character = static_cast<char32_t>(0x4e00 + dice() % 500);
    // One message in four is coloured, and one in three ends with an emoticon.
    std::string content = dice() % 4 ? utf8(text) : str("[color=0xFFD65E]", utf8(text), "[/color]");
    return dice() % 3 ? content : str(content, '#', faceCode(static_cast<int>(1 + dice() % kFaceCount)));
}

int main() {
    constexpr int kPerSecond = 100, kFramesPerSecond = 30, kSeconds = 60;
    constexpr int kPrivateEvery = 5, kPartners = 12;           // each private message rewrites a file or two
    constexpr int kWarmUp = 20;                                // seconds, while pictures and glyphs are cached
    constexpr double kAllowedFrame = 4, kAllowedGrowth = 0.5;  // ms, MB

    double now = 1.8e9;
    setLogging(false);
    stage().setClock([&] { return now; });
    enterGame();
    auto& lines = open<kxChatWnd>().get<kxTableViewHelper>("lines");
    std::vector<int> heads;
    for (const Hero& hero : kxHeroTable)
        if (hero.munualShow) heads.push_back(hero.id);

    // The default seed makes each run send the same messages.
    std::minstd_rand dice;
    // Both lists get their full size here, before memory is first measured, so the samples do not
    // count as growth.
    std::vector<double> cold(kWarmUp * kFramesPerSecond), warm(kSeconds * kFramesPerSecond);
    int frame = 0, sent = 0;
    auto flood = [&](std::vector<double>& times) {
        for (double& time : times) {
            now += 1.0 / kFramesPerSecond;
            std::vector<std::string> arrivals;
            // `frame` and `sent` go on counting from the cold flood into the warm one. Comparing
            // totals spreads the uneven rate without drift: after frames 1, 2 and 3 the total is
            // 3, 6 and 10.
            for (++frame; sent < frame * kPerSecond / kFramesPerSecond; ++sent) {
                RoleBaseInfo sender{.RoleId = 500 + sent,
                                    .RoleName = str("主公", sent),
                                    .Level = 1 + sent % 100,
                                    .VipLevel = sent % 16,
                                    .HeadId = heads[dice() % heads.size()]};
                ChatMessage message{EChatType::EWorld, words(dice), kTimeHandler.getServerTime(), sender};
                if (sent % kPrivateEvery == 0) {
                    message.ChatType = EChatType::EPrivate;
                    // Consecutive private messages go round the twelve partners: message 65 is the
                    // 13th after message 0, and 13 % 12 = 1 gives role 501.
                    message.RoleBaseInfo->RoleId = 500 + sent / kPrivateEvery % kPartners;
                }
                arrivals.push_back(packFrame(MSG_ID::CS_Chat_Receive_Ntf,
                                             str("{\"ReceiveList\":[", toJson(message), "]}"), sent,
                                             g_Login.appsecret));
            }
            // The clock starts after the messages are built and packed, so only receiving them and
            // drawing the frame are counted.
            double start = processorTime();
            for (const std::string& text : arrivals) receiveFrame(text);
            time = processorTime() - start;
            time += drawnFrame();
        }
    };
    flood(cold);
    double before = heldMemory();
    flood(warm);
    double grown = heldMemory() - before;

    reportFrames("a frame while pictures and glyphs are still new", cold);
    reportFrames("a frame of the following minute", warm);
    std::printf("messages: %d; memory grown in that minute: %.2f MB\n", sent, grown);
    // 2,400 frames send 8,000 messages, so the last is number 7,999. That is no multiple of five,
    // so it is a world message, and its sender's name must stand in the last row.
    Node* last = lines.at(lines.count() - 1);
    bool keptUp = last && get<Label>(get(*last, "other"), "roleName").text() == str("主公", sent - 1);
    std::printf("the last message is shown: %s\n", keptUp ? "yes" : "no");
    stage().replaceScene(nullptr);
    game::exit();
    std::ranges::sort(warm);
    // reportFrames() sorted only its own copy. Of the 1,800 sorted times, the one at index 1782
    // must stay below the limit.
    return keptUp && warm[warm.size() * 99 / 100] < kAllowedFrame && grown < kAllowedGrowth ? 0 : 1;
}
