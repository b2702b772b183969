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

namespace kx {

ANSWER(GS_Game_SyncMsg_Ntf, [](const Answer& answer) {
    for (MSG_ID id : answer.get<std::vector<MSG_ID>>("IdList"))
        if (isQuery(id)) sendMessage(id, "{}");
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

// The last milestone is stored under this key: before the role exists, under the account.
static std::string processKey() {
    auto role = gameData<RoleBaseInfo>();
    return str(role && role->RoleId ? str(role->RoleId) : g_Login.session.account, '_', g_Login.session.lastServerId,
               "_ProcessName");
}

bool isProcessPassed(std::string_view milestone) {
    const Process* asked = kxProcessTable.getRecord(milestone);
    const Process* passed = kxProcessTable.getRecord(store().get(processKey()));
    return asked && passed && asked->index <= passed->index;
}

void sendProcess(const std::string& milestone) {
    if (!kxProcessTable.getRecord(milestone))
        echoWarning("warning: the milestone ", milestone, " has no row in processCsv");
    if (isProcessPassed(milestone)) return;
    store().set(processKey(), milestone);
    send(GL_Game_Process_Req{.Name = milestone});
}

}  // namespace kx
