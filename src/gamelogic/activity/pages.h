#pragma once
#include "gamelogic/shared/layout_page.h"
#include "network/answer.h"

// The pages of the activity window, and what they share.
namespace kx {

// The interface that the activity window offers to its pages.
class ActivityHost : public kxTabWnd {
public:
    bool touchFlag = false;  // Set while the wheel spins: the window cannot close or switch tabs.
};

std::unique_ptr<TabPage> createActivityWnd_Sign(Node& layer, ActivityHost&);
std::unique_ptr<TabPage> createActivityWnd_LuckyDiamond(Node& layer, ActivityHost&);
std::unique_ptr<TabPage> createActivityWnd_Turntable(Node& layer, ActivityHost&);
std::unique_ptr<TabPage> createActivityWnd_Tili(Node& layer, ActivityHost&);
std::unique_ptr<TabPage> createActivityWnd_LoginAward(Node& layer, ActivityHost&);
std::unique_ptr<TabPage> createActivityWnd_Subject(Node& layer, ActivityHost&);

// The answers whose prizes wait until the pointer or the digit strips have stopped.
inline Held turnTableData, luckData;

}  // namespace kx
