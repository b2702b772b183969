#include "network/msg_comm.h"

#include "gamecore/bubble.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/error_code.h"
#include "gamecore/player/role_info.h"
#include "gamecore/tables/texts.h"
#include "network/answer.h"
#include "network/login.h"
#include "platform/log.h"
#include "platform/sys/store.h"
#include "platform/text.h"

#include <algorithm>

namespace kx {

// Requests that only ask for data, without fields. The server may ask the client to repeat them.
static constexpr MSG_ID kSyncable[] = {
    MSG_ID::GS_Game_Data_Req,         MSG_ID::GS_Friends_List_Req,
    MSG_ID::GS_Friends_ApplyList_Req, MSG_ID::GS_FriendsBoss_Data_Req,
    MSG_ID::GS_Legion_Data_Req,       MSG_ID::GS_Arena_Data_Req,
    MSG_ID::GS_Arena_CombatList_Req,  MSG_ID::GS_Pay_SuccessOrder_Req,
    MSG_ID::GS_Pay_VipShopInfo_Req,   MSG_ID::GS_Mail_GetList_Req,
    MSG_ID::GS_Campaign_Data_Req,     MSG_ID::GS_Campaign_Keep_Req,
    MSG_ID::GS_Campaign_Log_Req,      MSG_ID::GS_MainTask_Data_Req,
    MSG_ID::GS_DailyTask_Data_Req,    MSG_ID::GS_WeekTask_Data_Req,
    MSG_ID::GS_AchieveTask_Data_Req,  MSG_ID::GS_Arena_RecordList_Req,
    MSG_ID::GS_Legion_ApplyList_Req,  MSG_ID::GS_Activity_Data_Req,
    MSG_ID::GS_Overlord_Data_Req,     MSG_ID::GS_Vip_ActivityData_Req,
    MSG_ID::GS_Zhanling_Data_Req,     MSG_ID::GS_Peerage_Data_Req,
    MSG_ID::GS_NoviceTask7_Data_Req,  MSG_ID::GS_NoviceTask14_Data_Req,
    MSG_ID::GS_Operate_Data_Req,      MSG_ID::GS_VipShop_GrowthGiftActive_Req,
};

bool isSyncable(MSG_ID request) { return std::ranges::count(kSyncable, request); }

ANSWER(GS_Game_SyncMsg_Ntf, [](const Answer& answer) {
    for (MSG_ID id : answer.get<std::vector<MSG_ID>>("IdList"))
        if (isSyncable(id)) sendMessage(id, "{}");
        else echo("the server asks for ", messageName(id), ", which the game does not fetch");
})

ANSWER(GS_Game_Data_Ack, takeSnapshot, post(Event_Update_GameData))
ANSWER(GS_Game_ActCode_Ack, applyDelta)
ANSWER(GS_Reset_RoleName_Ack, applyDelta)
ANSWER(GL_Game_Process_Ack)

// The server ends the battle that is on the screen.
ANSWER(GS_Game_FightQuit_Ntf, [](const Answer& answer) {
    if (!g_CombatSystem || !g_CombatSystem->isFighting()) return;
    auto code = answer.get<EErrorCode>("ErrorCode");
    g_Bubble.bubbleInfo(str(errorText(code), " [", int(code), ']'));
    g_CombatSystem->leave();
})

void sendProcess(const std::string& milestone) {
    auto role = gameData<RoleBaseInfo>();
    // Before a role exists, all accounts of this device share a key.
    std::string key = str(role ? role->RoleId : 0, '_', g_Login.lastServerId, "_ProcessName");
    const Process *next = kxProcessTable.getRecord(milestone), *last = kxProcessTable.getRecord(store().get(key));
    if (!next) echoWarning("warning: the milestone ", milestone, " has no row in processCsv");
    if (next && last && next->index <= last->index) return;
    store().set(key, milestone);
    send(GL_Game_Process_Req{.Name = milestone});
}

}  // namespace kx
