#include "gamecore/player/mail.h"
#include "network/answer.h"

namespace kx {

ANSWER(GS_Mail_GetList_Ack, store<MailList>)

}  // namespace kx
