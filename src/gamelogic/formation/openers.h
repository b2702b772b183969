#pragma once

// The windows of the formations, opened by one line.
namespace kx {

struct Formation;

void showTechChangeWnd();  // which formation fights beside the heroes
void showTechDetailWnd(const Formation&);

}  // namespace kx
