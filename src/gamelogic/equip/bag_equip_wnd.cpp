/*
 * Lets the player go through all held equipment and upgrade one piece after another in a single
 * window. An update may put a new record in place of a piece's old one, so pieces are matched by
 * EquipId and latest() fetches the current record. Taps and update events both end in
 * refreshCurEquipItem(), which redraws the cells and hands the piece to the detail panel. The
 * order of the list is built on opening and again when the set of pieces has changed.
 */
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
                                  .onNewData = OnNewData::Close,
                                  .name = "wndBagEquipUp"};

    kxBagEquipUp() {
        for (GameEvent event : {Event_Update_Money, Event_Update_Item, Event_Update_Equip})
            registerEvent(*this, event, [this] {
                // The events are registered before refresh() sets m_current, which onUpDataEquip()
                // dereferences, so nothing may run here before the window has its piece.
                if (isShow()) onUpDataEquip();
            });
    }

    void refresh(const kxEquipHandler::Held& equip) {
        // Set before the list is filled, because the cells compare themselves with m_current to
        // find the selected one and the list scrolls to it.
        m_current = equip;
        fillList();
        m_detail.refreshDetail(0, equip);
    }

private:
    void fillList() {
        m_pieces = kEquipHandler.ranked([](auto&) { return true; },
                                        [](auto& piece) { return kxEquipTable.getEquipQuality(piece.TemplateId); });
        m_list.fill(m_pieces, [this](GoodsCell& cell, const kxEquipHandler::Held& listed) {
            auto piece = latest(listed);
            cell.refresh({.cell = goodsView(piece), .selected = piece->EquipId == m_current->EquipId},
                         [this, piece] { refreshCurEquipItem(piece); });
        });
        auto place = std::ranges::find(m_pieces, m_current->EquipId, &HeldEquip::EquipId);
        if (place != m_pieces.end()) m_list.show(static_cast<int>(place - m_pieces.begin()));
    }

    // Falls back to the given record when the piece is no longer held, so the result is not null
    // for a piece that was listed.
    static kxEquipHandler::Held latest(const kxEquipHandler::Held& equip) {
        auto held = kEquipHandler.find(equip->EquipId);
        return held ? held : equip;
    }

    void refreshCurEquipItem(kxEquipHandler::Held equip) {
        m_current = std::move(equip);
        m_list.redraw();
        m_detail.refreshDetail(0, m_current);
    }

    // Each cell looks up the latest record of its piece, so an upgrade needs no new list and moves nothing.
    void onUpDataEquip() {
        auto held = [](const kxEquipHandler::Held& piece) { return kEquipHandler.find(piece->EquipId) != nullptr; };
        // Both tests are needed. If one piece goes and another comes, 20 are held and 20 listed,
        // and only the lookup by id notices the change.
        if (kEquipHandler.all().size() != std::ssize(m_pieces) || !std::ranges::all_of(m_pieces, held)) {
            if (kEquipHandler.all().size() == 0) return hide();
            bool gone = !held(m_current);
            fillList();
            // Must follow fillList(), which renews m_pieces. The list has a front, since an empty
            // bag has closed the window above.
            if (gone) m_current = m_pieces.front();
        }
        refreshCurEquipItem(latest(m_current));
    }

    Grid<GoodsCell> m_list{get("list"), {.perLine = 3, .step = {130, 148}}};
    kxEquipDetailWnd& m_detail = get("detail").emplace<kxEquipDetailWnd>();
    std::vector<kxEquipHandler::Held> m_pieces;  // as listed
    kxEquipHandler::Held m_current;
};

}  // namespace

void showBagEquipUpWnd(const std::shared_ptr<const HeldEquip>& equip) {
    if (equip) open<kxBagEquipUp>(equip);
}

}  // namespace kx
