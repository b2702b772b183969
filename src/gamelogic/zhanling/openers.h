#pragma once
#include "gamecore/enums.h"

#include <memory>

namespace kx {

class Node;
struct TabPage;
struct ZhanlingTrack;

// Makes the activity window's page for one track.
std::unique_ptr<TabPage> createActivityWnd_Zhanling(Node& layer, const ZhanlingTrack&);
void showZhanlingWelfareWnd(EFuncType track);
void showZhanlingAwardWnd(EFuncType track);  // all that the premium pass gives

}  // namespace kx
