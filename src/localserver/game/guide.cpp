/*
 * Stores each known tutorial step that a client reports once per account; unknown names or a
 * missing account change nothing, yet the reply is RET_OK.
 */
#include "localserver/game/guide.h"

#include "gamecore/constants.h"
#include "gamecore/tables/texts.h"
#include "localserver/serve.h"
#include "network/msg_comm.h"

namespace kx {

SERVE(GL_Game_Process_Req) {
    if (caller.account && kxProcessTable.getRecord(request.Name)) {
        auto& names = guideRecords(caller.account).record<GuideMilestones>().Names;
        if (!std::ranges::count(names, request.Name)) names.push_back(request.Name);
    }
    return Reply().add("Ret", RET_OK);
}

}  // namespace kx
