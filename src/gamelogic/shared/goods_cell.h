#pragma once
#include "gamelogic/shared/item.h"

namespace kx {

// What a cell of a list of goods shows around its icon.
struct GoodsView {
    CellView cell;
    std::string note = {};   // on a strip across the top of the icon
    std::string yield = {};  // below the name: what one gets for it
    bool selected = false, dot = false, fate = false;
    std::optional<bool> ticked = {};  // none: without a check box
    bool disabled = false;            // grey, and takes no tap
};

// These views have the name and the frame in the colour of the resource's quality.
CellView goodsView(const Award&);
CellView goodsView(const std::shared_ptr<const HeldEquip>&);

// Shows the name in a label of its own instead of below the icon.
void showNamed(kxItem& icon, Label& name, CellView);

// One entry of the bag or of a picker: an icon with its name and marks, which can be tapped.
class GoodsCell : public Panel {
public:
    GoodsCell();
    void refresh(const GoodsView&, std::function<void()> tap = {});

protected:
    kxItem& m_item = get<kxItem>("goods");

private:
    Node &m_select = get("select"), &m_tick = get("tick"), &m_check = get("check"), &m_fate = get("fate"),
         &m_strip = get("strip");
    Point m_stripPlace = m_strip.position();
    Label &m_note = get<Label>("note"), &m_yield = get<Label>("yield");
    std::function<void()> m_tap;
};

}  // namespace kx
