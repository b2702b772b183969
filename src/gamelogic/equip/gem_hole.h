#pragma once
#include "gamecore/player/equips.h"
#include "gamelogic/shared/panel.h"
#include "platform/sprite.h"

namespace kx {

// One hole of a piece, <gemHole name="hole1"/> in a layout: closed, empty, or with its gem.
class kxEquipDetail_Enchant_Item : public Panel {
public:
    kxEquipDetail_Enchant_Item();
    void refresh(const HeldEquip&, int index);  // the first has the index 1
    void refreshTip(const GemHole&);            // shows only the shape and its gem
    void refreshLight(bool linked) { m_light.setVisible(linked); }

private:
    Sprite &m_frame = get<Sprite>("socket"), &m_gem = get<Sprite>("gem"), &m_light = get<Sprite>("light");
};

const GemHole* holeAt(const HeldEquip&, int index);  // null if that hole is not open

}  // namespace kx
