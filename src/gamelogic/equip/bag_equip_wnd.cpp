#include "gamecore/tables/resources.h"
#include "gamelogic/equip/detail_wnd.h"
#include "gamelogic/equip/openers.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

namespace {

// Lists the bag's equipment beside the panel that upgrades the selected piece.
class kxBagEquipUp : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/equip/bagequipup",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .fillFirst = true,
                                  .name = "wndBagEquipUp"};

    kxBagEquipUp() {
        for (GameEvent event : {Event_Update_Money, Event_Update_Item, Event_Update_Equip})
            registerEvent(*this, event, [this] {
                if (isShow()) onUpDataEquip();
            });
    }

    void refresh(const kxEquipHandler::Held& equip) {
        m_current = equip;
        auto pieces = kEquipHandler.ranked([](auto&) { return true; },
                                           [](auto& piece) { return kxEquipTable.getEquipQuality(piece.TemplateId); });
        // Each cell looks up the latest record of its piece, so an upgrade needs no new list and moves nothing.
        m_list.fill(pieces, [this](GoodsCell& cell, const kxEquipHandler::Held& listed) {
            auto piece = latest(listed);
            cell.refresh({.cell = goodsView(piece), .selected = piece->EquipId == m_current->EquipId},
                         [this, piece] { refreshCurEquipItem(piece); });
        });
        auto place = std::ranges::find(pieces, equip->EquipId, [](auto& piece) { return piece->EquipId; });
        if (place != pieces.end()) m_list.show(static_cast<int>(place - pieces.begin()));
        m_detail.refreshDetail(0, equip);
    }

private:
    static kxEquipHandler::Held latest(const kxEquipHandler::Held& equip) {
        auto held = kEquipHandler.find(equip->EquipId);
        return held ? held : equip;
    }

    void refreshCurEquipItem(kxEquipHandler::Held equip) {
        m_current = std::move(equip);
        m_list.redraw();
        m_detail.refreshDetail(0, m_current);
    }

    void onUpDataEquip() { refreshCurEquipItem(latest(m_current)); }

    Grid<GoodsCell> m_list{get("list"), {.perLine = 3, .step = {130, 148}}};
    kxEquipDetailWnd& m_detail = get("detail").emplace<kxEquipDetailWnd>();
    kxEquipHandler::Held m_current;
};

}  // namespace

void showBagEquipUpWnd(const std::shared_ptr<const HeldEquip>& equip) {
    if (equip) open<kxBagEquipUp>(equip);
}

}  // namespace kx
