// The two pop-ups of a gem hole: the tip of the gem in it, and the picker that fills it.
#include "gamebase/colors.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/equip/gem_hole.h"
#include "gamelogic/equip/openers.h"
#include "gamelogic/shared/filter_row.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_equip.h"

namespace kx {

namespace {

// Names the piece in a request by its wearer and its EquipId; the wearer 0 stands for the bag.
EquipSlotRef slotOf(const HoleOfEquip& hole) { return equipSlotRef(hole.heroTemplateId, hole.equip->EquipId); }

// Describes the gem in a hole, and offers to replace or remove it.
class kxEquipDetail_GemTip : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/equip/gem_tip", .onNewData = OnNewData::Close, .name = "wndEquipGemTip"};

    kxEquipDetail_GemTip() {
        closeOutside();
        get<Button>("btnTiHuan").onTap([this] {
            // The picker stores its own copy of the hole in its refresh, so the tip can hide right
            // after.
            showGemsSelect(m_hole);
            hide();
        });
        get<Button>("btnXieXia").onTap([this] {
            send(GS_Equip_GemRemove_Req{.SrcSlot = slotOf(m_hole), .Index = m_hole.index});
            hide();
        });
    }

    // The hole must be open, since the result of holeAt is used without a check; showEquipGemTip
    // tests that before it opens the tip. The hole is kept for the two buttons, which act on it
    // later.
    void refresh(const HoleOfEquip& hole, const Item& gem, GemTipButtons buttons) {
        m_hole = hole;
        auto& name = get<Label>("name");
        name.setText(gem.name);
        kxUtil::setColorName(name, gem.quality);
        get<Label>("desc").setText(gem.desc);
        get<Label>("attr").setText(kxEquipSuitTable.calEquipSuit(gem.attr));
        get<kxEquipDetail_Enchant_Item>("hole").refreshTip(*holeAt(*hole.equip, hole.index));
        get("buttons").setVisible(buttons == GemTipButtons::Shown);
    }

    // Places the tip above the touch if there is room, else below it, and always within the screen.
    void refreshPos(Point screen) {
        // The position is that of the panel's bottom centre, and kButtons keeps 80 free beneath
        // it. In a room 1000 high, a tip of 400 touched at 300 goes to 430 and ends at 830.
        // Touched at 700 it would end at 1230, so it goes below the finger, to 700 - 50 - 400 =
        // 250.
        constexpr float kMargin = 50, kButtons = 80;
        Node& room = *panel().parent();
        Point finger = room.ownPoint(screen);
        Size own = panel().size();
        float y = finger.y + kMargin + kButtons;
        if (y + own.height > room.size().height) y = std::max(finger.y - kMargin - own.height, kButtons);
        panel().setAnchor({0.5, 0});
        float side = own.width / 2 + kMargin;
        // A tip 600 wide has a side of 350, so in a room of 1000 its centre stays between 350 and
        // 650. The max is applied last: in a room too narrow for both margins, the left one is
        // kept.
        panel().setPosition({std::max(side, std::min(finger.x, room.size().width - side)), y});
    }

private:
    HoleOfEquip m_hole;
};

// Lists the held gems by shape. Only those of the hole's shape can be set.
class kxEquipDetail_GemsSelectWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/equip/gems_select",
                                  .kind = EWinType::Pop_OnlyDark_NoHide,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndGemsSelect"};

    void refresh(const HoleOfEquip& hole) {
        m_hole = hole;
        // A copy of the hole as it was at opening; fillGrid compares the listed gems with it. The
        // hole must be open, which showGemsSelect checks.
        m_set = *holeAt(*hole.equip, hole.index);
        // Shapes count from 1 and the filter buttons from 0: shape 3 selects button 2, and
        // fillGrid adds the 1 again.
        m_shapes.select(static_cast<int>(m_set.Shape) - 1);
        fillGrid();
    }

private:
    void fillGrid() {
        EGemShape shape{m_shapes.selected() + 1};
        m_gems.fill(kItemHandler.getGemsAtType(shape), [this, shape](GoodsCell& cell, const auto& gem) {
            cell.refresh(
                {.cell = goodsView({EResourceType::Item, gem->Id, gem->Count}), .disabled = gem->Id == m_set.GemTid},
                [this, shape, id = gem->Id] {
                    // Other shapes can be looked through, but a tap on their gems sends nothing
                    // and leaves the picker open.
                    if (shape == m_set.Shape) setGem(id);
                });
        });
    }

    void setGem(int id) {
        send(GS_Equip_GemSet_Req{.SrcSlot = slotOf(m_hole), .Index = m_hole.index, .GemTid = id});
        hide();
    }

    FilterRow m_shapes{getAll<Button>("shape"), [this] { fillGrid(); }};
    Grid<GoodsCell> m_gems{get("gems"), {.perLine = 6, .step = {140, 150}, .empty = &get("layerTishi")}};
    HoleOfEquip m_hole;
    GemHole m_set;
};

}  // namespace

void showEquipGemTip(const HoleOfEquip& hole, GemTipButtons buttons, Point screen) {
    const GemHole* set = holeAt(*hole.equip, hole.index);
    // Nothing opens for a closed hole, or for one whose GemTid has no item row. The position is
    // set after opening, because it depends on the size of the panel and on its parent.
    if (const Item* gem = set ? kxItemTable.getRecord(set->GemTid) : nullptr)
        open<kxEquipDetail_GemTip>(hole, *gem, buttons).refreshPos(screen);
}

void showGemsSelect(const HoleOfEquip& hole) {
    if (holeAt(*hole.equip, hole.index)) open<kxEquipDetail_GemsSelectWnd>(hole);
}

}  // namespace kx
