#pragma once
#include "gamecore/enums.h"
#include "platform/node.h"

#include <functional>

// Small endless movements for what code picks out; what always moves is told by its layout. Each takes the place of
// whatever moved the node before.
namespace kx {

class Button;

namespace kxUIEffect {
void createArrowMoveAction(Node&, double distance, double time);  // down and up
void createRowMoveAction(Node&, double distance, double time);    // left and right
void createNotifyTagScaleAction(Node&);                           // a heartbeat now and then
void runFadeToAction(Node&);                                      // a blink
// The glow around what can be claimed, by which it can be hidden and shown.
Ref<Node> createCanGetEffect(Node&, double scale = 1);
}  // namespace kxUIEffect

// A red dot on the upper right corner of a control, while the test holds. It is tested once a second.
void dot(Node& control, std::function<bool()> test);
// The same for who knows better when it changes.
void setDot(Node& control, bool on);

// The "new" mark on a button that leads to a function; none once the player has been there.
Node* createNewTag(Node& button, EFuncType);
// For a button that is now the main one of its window, now a good choice, and now only tells something.
enum class ButtonLook { Red, Gold, Quiet };
void setLook(Button&, ButtonLook);

}  // namespace kx
