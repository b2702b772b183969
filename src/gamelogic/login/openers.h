#pragma once

namespace kx {

void showServerList();
void showServerNotice();  // Shows the notices that the login server sent last.

}  // namespace kx
