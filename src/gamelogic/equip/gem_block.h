#pragma once
#include "gamelogic/shared/item.h"

namespace kx {

// The gems of a piece in a row, with the bonus that they give: <gemBlock name="gems"/> in a layout. A tap on a gem
// opens its tip. It hides itself for a piece that takes no gems, and while gems are locked.
class GemBlock : public Panel {
public:
    GemBlock();
    void refresh(const std::shared_ptr<const HeldEquip>&);

private:
    std::vector<kxItem*> m_gems = getAll<kxItem>("gem");
    std::shared_ptr<const HeldEquip> m_equip;
};

}  // namespace kx
