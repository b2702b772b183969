#pragma once

namespace kx {

void showServerList();
void showServerNotice();  // with those that the login server sent last

}  // namespace kx
