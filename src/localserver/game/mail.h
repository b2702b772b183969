#pragma once
#include "gamecore/player/mail.h"

namespace kx {

class Role;

// Puts a mail in the role's box, with an id, a time of expiry and, unless it names one, the system as its sender. Bots
// get none.
//
//     sendMail(role, {.Title = "竞技场排名奖励", .Content = {"主公排名第%s。", {str(rank)}}, .AwardList = awards});
void sendMail(Role&, Mail);

}  // namespace kx
