#pragma once
#include "gamelogic/shared/panel.h"

namespace kx {

// What lies above all scenes and outlives them, from back to front.
enum class Overlay { Marquee, Spinner, Toast, ErrorDialog };

// The layout of one of these, hidden and fitted to the screen. Whoever made it removes it when the game ends.
Ref<Panel> overlayPanel(std::string_view layout, Overlay);

}  // namespace kx
