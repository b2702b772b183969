#pragma once
#include "platform/node.h"

#include <functional>
#include <span>

namespace kx {

enum class TouchPhase : std::uint8_t { Began, Moved, Ended };

// Hands single touches on a node to a function, which claims a touch by returning true when it begins. The function
// tests the position itself, so it can also take touches outside the node.
void onTouch(Node&, std::function<bool(TouchPhase, const Touch&)>, int priority = 0, bool swallows = true);

// Hands all fingers that are on a visible node to one function: one "moved" a frame for all of them, and
// "ended" still with the lifted finger, which comes last. The touches are not swallowed.
void onFingers(Node&, std::function<void(TouchPhase, std::span<const Touch>)>, int priority = 0);

// Hands the notches of a mouse wheel that is turned over a visible node to a function; upwards is positive.
void onWheel(Node&, std::function<void(Point at, double up)>);

}  // namespace kx
