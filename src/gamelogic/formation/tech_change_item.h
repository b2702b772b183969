#pragma once
#include "gamelogic/shared/panel.h"

namespace kx {

// A formation as a card of a carousel.
class kxTechChangeItem : public Panel {
public:
    explicit kxTechChangeItem(int godId);
};

}  // namespace kx
