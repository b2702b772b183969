/*
 * Tests the chat from its text parser up to its windows, with much of the input malformed on
 * purpose. The fixture clears the stored chat files and restarts the handler before each test.
 * Messages then come in through hear or onNewChatNtf, and replies to sent lines through reply. The
 * tests compare three places that must agree: the handler's lists, the lines on screen and the
 * files, which are written through a queue and so need finishQueuedFiles before a final look.
 */
#include "../friends/people.h"
#include "../in_game.h"
#include "gamebase/rich_label.h"
#include "gamebase/text_util.h"
#include "gamecore/bubble.h"
#include "gamecore/constants.h"
#include "gamecore/foreign_text.h"
#include "gamecore/player/chat_files.h"
#include "gamecore/player/legion_info.h"
#include "gamelogic/chat/chat_wnd.h"
#include "gamelogic/chat/openers.h"
#include "gamelogic/friends/openers.h"
#include "platform/sys/files.h"
#include "platform/sys/queued_files.h"
#include "platform/ui/edit_box.h"
#include "platform/ui/table_view.h"

#include <filesystem>

namespace kx {
namespace {
using namespace people;
using enum EChatType;

TEST(ChatMarkup, HostileTextsParseToWhatCanBeSeen) {
    auto parsed = [](std::string_view text) {  // faces as <7>, a run's characters with its red: 火{255}
        std::string seen;
        for (const RichSign& sign : parseMarkup(text, Markup::Chat)) {
            seen += sign.face ? str('<', sign.face, '>') : utf8({&sign.character, 1});
            if (sign.color) seen += str('{', int(sign.color->r), '}');
        }
        return seen;
    };
    // A face needs exactly three digits that name one, so #000 and #121 stay as text. Colours are
    // read in pairs from the left: 0xff gives red 255 and 0x100000 gives red 16, while an
    // unreadable colour gives 0. Tags without their partner also remain as text.
    const std::pair<const char*, const char*> cases[] = {
        {"#007ab#120", "<7>ab<120>"},
        {"#12a!#121#000#-01#../", "#12a!#-01#../"},
        {"好#1", "好#1"},
        {"##007#军团招人", "#<7>#军团招人"},
        {"[color=0xff]a[/color]b", "a{255}b"},
        {"[color=red]a[/color]", "a{0}"},
        {"[color=0xzz0000]a[/color]", "a{0}"},
        {"[color=0x100000]a#001[/color]b", "a{16}<1>b"},
        {"[/color][color=0xff0000]a", "[/color][color=0xff0000]a"},
        {"[face=1]%s%n", "[face=1]%s%n"},
        {"a\xff\xe7\x81", "a??"},
    };
    for (auto [text, expected] : cases) EXPECT_EQ(parsed(text), expected) << text;
}

TEST(ForeignText, ANameIsOneShortValidLineWithoutMarkup) {
    // Fourteen characters pass whole, and a longer name ends in an ellipsis. Markup signs become
    // their wide forms, which look alike but are not parsed. A line break of two characters turns
    // into one space, and each broken byte sequence into one question mark.
    const std::pair<std::string, const char*> cases[] = {
        {"天下英雄出我辈一入江湖岁月催", "天下英雄出我辈一入江湖岁月催"},
        {std::string(100'000, 'x'), "xxxxxxxxxxxxx…"},
        {"[/color]#001", "［/color]＃001"},
        {"a\r\nb\xff\xed\xa0\x80\xf7\xbf\xbf\xbf", "a b???"},
    };
    for (const auto& [name, expected] : cases) EXPECT_EQ(plainLine(name), expected);
}

struct Chat : InGame {
    Chat() {
        // Writes still queued by an earlier test must land before the files are deleted, or they
        // would reappear afterwards.
        finishQueuedFiles();
        for (const auto& file : std::filesystem::directory_iterator(writableFolder()))
            if (file.path().extension() == ".txt") std::filesystem::remove(file);
        // Started only after the deletion, so that nothing old is loaded.
        kChatHandler.start();
        kChatHandler.loadChatObjList();
    }
    static void hear(const std::vector<ChatMessage>& batch) {
        deliverAnswer(MSG_ID::CS_Chat_Receive_Ntf, "ReceiveList", batch);
    }
    static const std::vector<ChatMessage>& world() { return kChatHandler.getChatDatasByType(EWorld); }
    // To the request that was sent last.
    static void reply(MSG_ID id, const std::string& msg) { receiveFrame(packFrame(id, msg, 3, g_Login.appsecret)); }
    std::string inTheBox() { return static_cast<EditBox*>(driver.find("bottomBar/input"))->text(); }
    int linesShown() {
        // The list takes a moment to follow the data, so its rows are counted after a short run.
        driver.run(0.3);
        return static_cast<kxTableViewHelper*>(driver.find("chat/lines"))->count();
    }
};

TEST_F(Chat, AChannelKeepsThirtyRecentLinesOfThoseWhoAreNotBlocked) {
    showChat();
    kChatHandler.block(person(1));  // from another server
    // The same role id on another server is another person, so this entry must not silence person
    // 2.
    kChatHandler.saveShielding({.roleId = person(2).RoleId, .serverId = self().ServerId + 1});
    // The limit lies at eight hours, 28800 seconds: one second more is dropped, one second less is
    // kept.
    hear({{EWorld, "old", now() - 28801, person(0)},
          {EWorld, "blocked", now(), person(1)},
          {EWorld, "new", now() - 28799, person(2)}});
    ASSERT_EQ(world().size(), 1u);
    EXPECT_EQ(world()[0].Content, "new");
    EXPECT_EQ(linesShown(), 2);

    for (int i = 0; i < 35; ++i) hear({{EWorld, str(i), now(), person(0)}});
    // With "new" there are 36 lines. The last thirty are 5 to 34, so "5" is now the oldest.
    EXPECT_EQ(world().front().Content, "5");
    EXPECT_EQ(linesShown(), CHAT_MAX_LINE);

    for (int i : {1, 2}) kChatHandler.delShielding(person(i).RoleId);
    finishQueuedFiles();
    EXPECT_EQ(readFile(writableFolder() + "/shielding.txt"), "{}");
}

TEST_F(Chat, WhomAnotherRoleOfThisDeviceHasBlockedStillSeesHisOwnLines) {
    // Roles on one device share the list of the blocked, so a player may find himself in it.
    kChatHandler.saveShielding({.roleId = self().RoleId, .serverId = self().ServerId});
    hear({{EWorld, "mine", now(), self()}});
    EXPECT_EQ(world().size(), 1u);
    EXPECT_TRUE(kChatHandler.blockedHere().empty());
}

TEST_F(Chat, EnterSendsAndTheNextLineFollows) {
    showChat();
    hear({{EWorld, "在吗", now(), person(0)}});
    driver.run(0.5);
    driver.tap("bottomBar/input");
    for (const char* line : {"在", "什么事"}) {
        // The box was tapped only once, before the loop; it must keep the keyboard after Enter for
        // the second line to be typed.
        ASSERT_TRUE(typist()) << line;
        typist()->typed(line);
        typist()->key(Key::Enter, false);
        reply(MSG_ID::CS_Chat_Send_Ack, R"({"ChatState":{}})");
        EXPECT_EQ(inTheBox(), "");
    }
    EXPECT_EQ(linesShown(), 3);
}

TEST_F(Chat, ALineStaysInTheBoxUntilTheServerHasTakenIt) {
    showChat();
    driver.run(0.5);
    driver.tap("bottomBar/input");
    typist()->typed("Hello");
    typist()->key(Key::Enter, false);
    // A refusal leaves the text in the box, so that it can be sent again, and files nothing.
    reply(MSG_ID::ErrorCode_Ack, str(R"({"RetCode":30007,"ReqMsgId":)", int(MSG_ID::CS_Chat_Send_Req), '}'));
    EXPECT_EQ(inTheBox(), "Hello");
    EXPECT_TRUE(world().empty());
    complaints.clear();  // which name the refusal

    // The answer comes while he is typing the next line. It must file the line that was sent and
    // leave the new one alone.
    typist()->key(Key::Enter, false);
    typist()->typed("在吗");
    reply(MSG_ID::CS_Chat_Send_Ack, R"({"ChatState":{}})");
    EXPECT_EQ(inTheBox(), "在吗") << "he has gone on typing";
    ASSERT_EQ(world().size(), 1u);
    // The line is filed in lower case.
    EXPECT_EQ(world()[0].Content, "hello");

    typist()->key(Key::Enter, false);
    typist()->typed("出发");
    typist()->key(Key::Enter, false);
    // Two lines were under way together. Each answer must file its own, in the order of sending,
    // which works only if sent lines are remembered apart from the box.
    for (int answers = 0; answers < 2; ++answers) reply(MSG_ID::CS_Chat_Send_Ack, R"({"ChatState":{}})");
    ASSERT_EQ(world().size(), 3u);
    EXPECT_EQ(world()[1].Content, "在吗");
    EXPECT_EQ(world()[2].Content, "出发") << "the answer to the line before was slow";
    EXPECT_EQ(inTheBox(), "");
}

TEST_F(Chat, HostileMessagesAreCutToOneValidLineAndLeaveTheirFileReadable) {
    showChatPrivate(person(0));
    RoleBaseInfo sender = person(0);
    sender.RoleName = "../../" + std::string(100'000, 'x');
    // Of each batch only the first message counts: the second has no sender and the third an
    // unknown channel. The two rounds therefore leave two lines.
    for (std::string text : {std::string(100'000, '['), std::string("a\r\nb\n\xed\xa0\x80\xf7\xbf\xbf\xbf\xc0\x80")})
        kChatHandler.onNewChatNtf({{EPrivate, text, 1e300, sender}, {EPrivate, "nobody's"}, {EChatType(77), text}});
    // Neither a bare number, nor a message without a sender, nor one whose role id is text may add
    // a line. Role ids also form the name of the conversation's file.
    answer(MSG_ID::CS_Chat_Receive_Ntf,
           R"({"ReceiveList":[7,{"ChatType":1},{"ChatType":4,"RoleBaseInfo":{"RoleId":"../x"}}]})");
    auto conversation = kChatHandler.getPrivateChatData(sender.RoleId);
    ASSERT_EQ(conversation.size(), 2u);
    EXPECT_EQ(conversation[0].Content.size(), kLongestChatContent);
    // Line breaks become spaces, the surrogate and the value beyond Unicode one question mark
    // each, and the overlong zero at the end a space.
    EXPECT_EQ(conversation[1].Content, "a b ?? ");
    EXPECT_EQ(linesShown(), 2);
}

TEST_F(Chat, AHostileNameIsCutInTheFriendsListAndCannotColourTheMarquee) {
    RoleBaseInfo other = person(0);
    other.RoleName = "[/color]\n" + std::string(100'000, 'x');
    showFriendWnd(FriendTab::Friends);
    deliverAnswer(MSG_ID::GS_Friends_List_Ack, "FriendsList", std::vector{FriendsDetail{other}});
    deliverAnswer(MSG_ID::CS_Chat_Scroll_Ntf, "Content",
                  kxUtil::ServerText{"scroll.arena_rank", {other.RoleName, "1"}});
    driver.run(2);
    EXPECT_EQ(static_cast<Label*>(driver.find("tb_friend/roleName"))->text(), "［/color] xxxx…");
    const auto& filed = kChatHandler.getChatDatasByType(ESystem);
    ASSERT_EQ(filed.size(), 1u);
    // The bracket in the name is widened, so it cannot close the colour. The plain tag after the
    // ellipsis belongs to the announcement itself and must survive.
    EXPECT_NE(filed[0].Content.find("［/color] x"), std::string::npos);
    EXPECT_NE(filed[0].Content.find("x…[/color]"), std::string::npos);
}

// Reading the file during the flood shows what killing the process at that moment would leave.
TEST_F(Chat, AFloodOfPrivateMessagesLosesNoneAndItsFileIsWholeAtEveryMoment) {
    constexpr int kMessages = 300;
    std::string file = str(writableFolder(), '/', self().RoleId, '_', person(0).RoleId, ".txt");
    for (int i = 0; i < kMessages; ++i) {
        kChatHandler.onNewChatNtf({{EPrivate, str(i), now(), person(0)}});
        auto written = readFile(file);
        // No file yet is fine, half a file is not: whatever is there must parse.
        ASSERT_TRUE(!written || fromJson<std::vector<ChatMessage>>(*written));
    }
    finishQueuedFiles();
    auto stored = fromJson<std::vector<ChatMessage>>(readFile(file).value()).value();
    ASSERT_EQ(std::ssize(stored), CHAT_MAX_LINE);
    // Only the last thirty messages are stored, so the count starts at 300 - 30 = 270.
    for (int i = kMessages - CHAT_MAX_LINE; const ChatMessage& message : stored) EXPECT_EQ(message.Content, str(i++));
}

TEST_F(Chat, ADamagedFileIsNamedAndReadsAsEmpty) {
    // The text breaks off in the middle of an object, as after an interrupted write.
    writeFile(writableFolder() + "/shielding.txt", R"([{"roleId":5)");
    EXPECT_TRUE(kxChatHelp::getShielding().empty());
    EXPECT_NE(std::exchange(complaints, "").find("shielding.txt"), std::string::npos);
    kxChatHelp::saveShielding({});
}

TEST_F(Chat, TheFirstPrivateMessageShowsOnceAndTheEleventhPartnerDropsTheFirst) {
    open<kxChatWnd>().selectChannel(EPrivate);
    hear({{EPrivate, "在吗", now(), person(0), self().RoleId}});
    // The first message also creates the conversation, and must not be shown once for each of the
    // two.
    EXPECT_EQ(linesShown(), 1);
    hear({{EPrivate, "在吗？", now(), person(0), self().RoleId}});
    EXPECT_EQ(linesShown(), 2);

    // Ten more partners make eleven, so person 0 falls off the stored list. The newest stands
    // first, which leaves person 1 at the end. The open conversation stays on screen all the same.
    for (int i = 1; i <= CHAT_MAX_OBJECT; ++i) hear({{EPrivate, "你好", now(), person(i), self().RoleId}});
    EXPECT_EQ(linesShown(), 2);
    auto stored = kxChatHelp::getChatPlayerList();
    ASSERT_EQ(std::ssize(stored), CHAT_MAX_OBJECT);
    EXPECT_EQ(stored.back().RoleId, person(1).RoleId);

    driver.tap("private/btnDel");
    // Deleting the open conversation moves on to the newest partner, while the lines of person 0
    // are kept.
    EXPECT_EQ(kChatHandler.curPrivateChatPlayerInfo->RoleId, person(CHAT_MAX_OBJECT).RoleId);
    EXPECT_EQ(linesShown(), 1);
    EXPECT_EQ(kChatHandler.getPrivateChatData(person(0).RoleId).size(), 2u);
}

TEST_F(Chat, SendingIsRefusedByTheCooldownThenTheGuildThenAnEmptyText) {
    std::string toast;
    g_Bubble.show = [&](const std::string& text, auto&&...) { toast = text; };
    open<kxChatWnd>().selectChannel(ELegion);
    driver.run(0.5);
    // The world channel's cooldown has just run out, while less than a second is left for the
    // guild. The remainder is rounded up, so the toast never says 0s.
    deliverAnswer(MSG_ID::CS_Chat_Send_Ack, "ChatState",
                  ChatState{.WorldCD = now() - CD_CHAT_WORLD, .LegionCD = now() - 9.2});
    driver.tap("bottomBar/btnSend");
    EXPECT_EQ(toast, "您的发言太快，请稍候 (1s)");
    driver.run(1);
    // The box is still empty here, so the toast shows that the missing guild is checked before the
    // text.
    setGameData<LegionInfo>(nullptr);
    driver.tap("bottomBar/btnSend");
    EXPECT_EQ(toast, "没有加入军团");
    // The world channel needs no guild, so only the empty text is left to refuse.
    driver.tap("tabWorld");
    driver.tap("bottomBar/btnSend");
    EXPECT_EQ(toast, "请输入聊天内容");
    EXPECT_TRUE(world().empty());
    // The handler refers to the local toast and must not outlive it.
    g_Bubble = {};
}

}  // namespace
}  // namespace kx
