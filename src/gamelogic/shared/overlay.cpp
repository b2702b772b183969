/*
 * Builds a panel that is hidden before it joins the stage, and uses the enum's order as its layer
 * number.
 */
#include "gamelogic/shared/overlay.h"

#include "gamebase/layout.h"
#include "platform/stage.h"

namespace kx {

Ref<Panel> overlayPanel(std::string_view layout, Overlay place) {
    auto panel = make<Panel>(layout);
    panel->setVisible(false);
    g_Layout.fit(*panel);
    stage().overlay().add(panel, static_cast<int>(place));
    return panel;
}

}  // namespace kx
