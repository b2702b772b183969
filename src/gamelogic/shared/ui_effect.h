#pragma once
#include "gamecore/enums.h"
#include "platform/node.h"

#include <functional>

// Looping animations, red dots and marks that code adds to controls. An animation replaces the node's running one.
// Animations that always run belong in the layout instead.
namespace kx {

class Button;

namespace kxUIEffect {
void createArrowMoveAction(Node&, double distance, double time);  // down and up
void createRowMoveAction(Node&, double distance, double time);    // left and right
void createNotifyTagScaleAction(Node&);                           // a periodic pulse
void runFadeToAction(Node&);                                      // a blink
// Adds the glow that marks something claimable, and returns it.
Ref<Node> createCanGetEffect(Node&, double scale = 1);
}  // namespace kxUIEffect

// A red dot on the upper right corner of a control, while the test holds. It is tested once a second.
void dot(Node& control, std::function<bool()> test);
// Sets the red dot directly, for callers that know when it changes.
void setDot(Node& control, bool on);

// Adds the "new" mark to a function's button. Returns null if the player has already visited the function.
Node* createNewTag(Node& button, EFuncType);
// The looks of a button whose role changes: the main action, a recommended action, or information only.
enum class ButtonLook { Red, Gold, Quiet };
void setLook(Button&, ButtonLook);

}  // namespace kx
