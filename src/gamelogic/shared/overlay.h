#pragma once
#include "gamelogic/shared/panel.h"

namespace kx {

// The layers that lie above all scenes and outlive them, from back to front.
enum class Overlay { Marquee, Spinner, Toast, ErrorDialog };

// Adds a layout to such a layer, hidden and fitted to the screen. The caller removes it when the game ends.
Ref<Panel> overlayPanel(std::string_view layout, Overlay);

}  // namespace kx
