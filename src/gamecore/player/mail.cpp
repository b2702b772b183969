/*
 * Answers queries on the mailbox, reading the current list from the game data at each call and
 * caching nothing. The red point registered below asks the handler through a callback.
 */
#include "gamecore/player/mail.h"

#include "gamecore/player/game_data.h"
#include "gamecore/player/red_points.h"

#include <algorithm>

namespace kx {

static const RedPoint kMail(ERedPointType::Mail, [] { return kMailHandler.hasRedPoint(); });

std::optional<Mail> kxMailHandler::find(std::int64_t id) const {
    auto mails = gameDataOrEmpty<MailList>();
    auto found = std::ranges::find(*mails, id, &Mail::MailId);
    return found == mails->end() ? std::optional<Mail>() : *found;
}

std::vector<Mail> kxMailHandler::getMailList(EMailLevel level) const {
    std::vector<Mail> mails = *gameDataOrEmpty<MailList>();
    std::erase_if(mails, [=](const Mail& mail) { return mail.MailLevel != level; });
    // Descending order on the pair puts pending mails first, then higher ids: pending 3, done 9
    // and pending 5 come out as 5, 3, 9.
    std::ranges::sort(mails, std::greater(), [](const Mail& mail) { return std::pair(mail.isPending(), mail.MailId); });
    return mails;
}

int kxMailHandler::getUnReadCount(EMailLevel level) const {
    return static_cast<int>(std::ranges::count_if(*gameDataOrEmpty<MailList>(), [=](const Mail& mail) {
        // A mail that is read but still holds an award is not counted here, though hasAward
        // reports it.
        return mail.MailLevel == level && mail.ReadState != 1;
    }));
}

bool kxMailHandler::hasAward(EMailLevel level) const {
    return std::ranges::any_of(*gameDataOrEmpty<MailList>(),
                               [=](const Mail& mail) { return mail.MailLevel == level && mail.needsAttention(); });
}

}  // namespace kx
