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
    // Until the player's first snapshot there is nothing to bring up to date. After it the server asks again.
    if (!gameData<RoleBaseInfo>()) return;
    for (MSG_ID id : answer.get<std::vector<MSG_ID>>("IdList"))
        if (isQuery(id)) sendMessage(id, "{}", Wish::Poll);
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
    std::string key = str(role ? role->RoleId : 0, '_', g_Login.session.lastServerId, "_ProcessName");
    const Process *next = kxProcessTable.getRecord(milestone), *last = kxProcessTable.getRecord(store().get(key));
    if (!next) echoWarning("warning: the milestone ", milestone, " has no row in processCsv");
    if (next && last && next->index <= last->index) return;
    store().set(key, milestone);
    send(GL_Game_Process_Req{.Name = milestone});
}

}  // namespace kx
