#pragma once
#include "gamecore/player/mail.h"

// The windows of the mail. The link key "mail" also asks the server for the list.
namespace kx {

void showMailWnd();
void showMailContentWnd(const Mail&);
void hideMailContentWnd();

void readMail(std::int64_t id);  // Opens the mail at once if its text is known, else when the answer comes.

std::string expiryText(const Mail&);

}  // namespace kx
