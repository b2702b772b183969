#pragma once

namespace kx {

void showNoviceTask7Wnd();
void showNoviceTask14Wnd();

}  // namespace kx
