/*
 * Requests for the mailbox: fetch the list, read a mail, take the award of one or of all, and
 * delete several at once by their 64-bit ids.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_Mail_GetList_Req {};
REQUEST(GS_Mail_GetList_Req)
struct GS_Mail_Read_Req {
    std::int64_t MailId = 0;
};
REQUEST(GS_Mail_Read_Req, MailId)
struct GS_Mail_GetAward_Req {
    std::int64_t MailId = 0;
};
REQUEST(GS_Mail_GetAward_Req, MailId)
struct GS_Mail_GetAllAward_Req {};
REQUEST(GS_Mail_GetAllAward_Req)
struct GS_Mail_Delete_Req {
    std::vector<std::int64_t> IdList;
};
REQUEST(GS_Mail_Delete_Req, IdList)

}  // namespace kx
