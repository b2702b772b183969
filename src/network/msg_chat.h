/*
 * Carries one chat message: its type, its text and a target id, 0 unless set.
 */
#pragma once
#include "gamecore/enums.h"
#include "network/request.h"

namespace kx {

struct CS_Chat_Send_Req {
    EChatType ChatType{};
    std::string Content;
    std::int64_t TargetId = 0;
};
REQUEST(CS_Chat_Send_Req, ChatType, Content, TargetId)

}  // namespace kx
