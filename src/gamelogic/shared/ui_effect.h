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
}  // namespace kxUIEffect

// A control has one mark, on its upper right corner unless its layout places a <mark>: a red dot, a sign, or the sign
// in the dot.
enum class MarkSign : std::uint8_t { None, New, Up };
void setSign(Node& control, MarkSign);
void setDot(Node& control, bool on);
void dot(Node& control, std::function<bool()> test);  // sets the dot once a second

// A function's button says "new" until the player first uses it.
void showIfNew(Node& button, EFuncType);
void markUsed(Node& button, EFuncType);

// Fills a figure's speech bubble, the part "words" of a layout.
void setWords(Node& speech, const std::string& words);

// The looks of a button whose role changes: the main action, a recommended action, or information only.
enum class ButtonLook { Red, Gold, Quiet };
void setLook(Button&, ButtonLook);

}  // namespace kx
