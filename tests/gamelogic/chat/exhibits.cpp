/*
 * Stages the chat window for the gallery: each entry of the table pairs a name with a function
 * that builds one scene. Most scenes first feed messages into kChatHandler through onNewChatNtf
 * and then open the window on the channel they filled. The handler is shared state, so the scene
 * of an empty private chat first has to remove the partners it may still hold.
 */
#include "../friends/people.h"
#include "../gallery.h"
#include "gamecore/constants.h"
#include "gamecore/player/chat.h"
#include "gamelogic/chat/chat_wnd.h"
#include "gamelogic/chat/openers.h"

namespace kx {
namespace {
using namespace people;
using enum EChatType;

void say(EChatType channel, const RoleBaseInfo& sender, std::string text, std::int64_t to = 0) {
    kChatHandler.onNewChatNtf({{channel, std::move(text), now(), sender, to}});
}

void showChannel(EChatType channel) { open<kxChatWnd>().selectChannel(channel); }

void forgetPartners() {
    // Walks over a copy of the list, because delChatObjList takes partners out of the handler's
    // own list during the loop.
    for (const RoleBaseInfo& partner : std::vector(kChatHandler.getChatObjectList()))
        kChatHandler.delChatObjList(partner.RoleId);
    kChatHandler.curPrivateChatPlayerInfo.reset();
}

const Exhibit kExhibits[] = {
    {"chat_world",
     [] {
         // CHAT_MAX_LINE lines go in first, so the five world messages below push the channel past
         // that number.
         for (int i = 0; i < CHAT_MAX_LINE; ++i) say(EWorld, person(i), "求加好友，每日互赠#061");
         say(EWorld, person(0), "谁借我一阵东风？");
         say(EWorld, person(1), "东风没有，招到了[color=0xFFD65E][赵云][/color]送你看看。");
         say(EWorld, self(), "今晚八点同去讨董，还缺一位谋士。");
         say(EWorld, person(2), "我也去，你们不怕吧？#022");
         say(EWorld, self(), "将军请坐对面。#002");
         say(ELegion, person(3), "开宴了");
         showChat();
     }},
    {"chat_hostile",
     [] {
         // Nested colour tags, printf signs, an emoji, bytes that are not valid UTF-8 and a face
         // code of two digits, all in one line.
         say(EServer, person(0), "[color=0xFF6656]红[color=0x66B6FF]套#044[/color]外[/color] %s%n 😀 \xff\xc3 #99");
         RoleBaseInfo loud = person(1);
         loud.RoleName = std::string(5000, 'W');
         say(EServer, loud, "第一行\r\n第二行[color=0xFF0000]没有结尾，而且这一句长得必须换到下一行才放得下");
         say(EServer, person(2), "这一行不受影响");
         showChannel(EServer);
     }},
    {"chat_system",
     [] {
         for (const char* line : {"[color=0x3CB317]魔将[/color]已经降临，快去挑战夺取丰厚奖励吧！",
                                  "恭喜玩家[color=0x3CB317]常山子龙[/color]在竞技场中夺得第[color=0xFF0000]1[/color]"
                                  "名，跻身最强者行列！"})
             kChatHandler.onNewChatNtf({{ESystem, line, now()}});
         showChannel(ESystem);
     }},
    {"chat_private",
     [] {
         // Counts down so that person(1) is the last of CHAT_MAX_OBJECT partners; person(0) then
         // makes one more than that number and has written most recently.
         for (int i = CHAT_MAX_OBJECT; i > 0; --i) say(EPrivate, person(i), "在吗？");
         say(EPrivate, person(0), "主公，今晚的首领一起打吗？#069");
         say(EPrivate, self(), "一言为定，我先去把阵法升一级，随后就到。", person(0).RoleId);
         say(EPrivate, person(0), "#064#077");
         showChatPrivate(person(0));
     }},
    {"chat_private_empty",
     [] {
         forgetPartners();
         showChannel(EPrivate);
     }},
    {"chat_faces",
     [] {
         showChat();
         showChatFaceWnd([](auto) {});
     }},
};

}  // namespace
}  // namespace kx
