#pragma once
#include "gamebase/text_util.h"
#include "gamecore/award.h"
#include "gamecore/event.h"
#include "gamecore/player/member.h"

namespace kx {

struct Mail {
    std::int64_t MailId = 0;
    EMailLevel MailLevel = EMailLevel::Common;
    std::string Title, SenderName;
    kxUtil::ServerText Content;  // a list may leave it out
    std::vector<Award> AwardList;
    int ReadState = 0, AwardState = 0;  // 1: read; claimed
    double ExpireTime = 0;

    bool hasContent() const { return !Content.Label.empty(); }
    bool isUnclaimed() const { return !AwardList.empty() && AwardState == 0; }
    bool isPending() const { return AwardList.empty() ? ReadState == 0 : AwardState == 0; }
    bool needsAttention() const { return ReadState == 0 || isUnclaimed(); }
};
RECORD(Mail, MailId, MailLevel, Title, SenderName, Content, AwardList, ReadState, AwardState, ExpireTime)

struct MailList : std::vector<Mail> {  // the mailbox
    static constexpr GameEvent event = Event_Update_MailList;
    static constexpr bool kServerOnly = true;  // it comes on request, not with the snapshot
};

// Answers queries on MailList.
class kxMailHandler {
public:
    std::optional<Mail> find(std::int64_t id) const;
    std::vector<Mail> getMailList(EMailLevel) const;  // pending ones first, then the newer ones
    int getUnReadCount(EMailLevel) const;
    bool hasAward(EMailLevel) const;  // a mail of this level needs attention
    bool hasRedPoint() const { return hasAward(EMailLevel::Common) || hasAward(EMailLevel::Important); }
};
inline Member<kxMailHandler> kMailHandler;

}  // namespace kx
