#pragma once
#include "gamebase/text_util.h"
#include "gamecore/award.h"

namespace kx {

struct Mail {
    std::int64_t MailId = 0;
    EMailLevel MailLevel = EMailLevel::Common;
    std::string Title, SenderName;
    kxUtil::ServerText Content;
    std::vector<Award> AwardList;
    int ReadState = 0, AwardState = 0;  // 1: read; claimed
    double ExpireTime = 0;
};
RECORD(Mail, MailId, MailLevel, Title, SenderName, Content, AwardList, ReadState, AwardState, ExpireTime)

struct MailList : std::vector<Mail> {};

}  // namespace kx
