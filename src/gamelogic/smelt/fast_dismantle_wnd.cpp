/*
 * Lets the player dismantle many pieces at once and shows what they would yield. m_chosen holds
 * the ids of the ticked pieces and is the one source for the ticks, the request for gains and the
 * confirmation. Filling it and each later tick ask for the gains anew, and the answers come in
 * through showFastDismantleGains(). The window closes when a dismantling is acknowledged.
 */
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/smelt/openers.h"
#include "gamelogic/smelt/panel.h"
#include "gamelogic/smelt/pickers.h"
#include "network/answer.h"
#include "network/msg_smelt.h"

namespace kx {

namespace {

// Dismantles any number of the bag's pieces that were never strengthened. At first all of them are ticked.
class kxEquipFastChaijie : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/smelt/equip_chaijie_mat",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndEquipFastChaijie"};

    kxEquipFastChaijie() {
        get<Button>("btnChaiJie").onTap([this] {
            if (!refuse(m_chosen.empty(), "请选择拆解装备"))
                send(GS_Smelt_EquipDemergeConfirm_Req{.EquipList = m_chosen});
        });
        registerEvent(*this, Event_EquipDemergeConfirm_Ack, [this] { hide(); });
    }

    void refresh() {
        auto pieces = bagByStrength([](const HeldEquip& piece) { return piece.Level == 1; });
        // Filled before the grid, whose cells look up their ticks in it.
        m_chosen.clear();
        for (const auto& piece : pieces) m_chosen.push_back(piece->EquipId);
        get("content").setVisible(!pieces.empty());
        m_grid.fill(pieces, [this](GoodsCell& cell, const kxEquipHandler::Held& piece) {
            cell.refresh({.cell = goodsView(piece), .ticked = std::ranges::count(m_chosen, piece->EquipId) > 0},
                         [this, piece] { toggle(piece->EquipId); });
        });
        m_gains.refreshGetItems();
        askForGains();
    }

    void showGains(const Answer& answer) {
        // If {A, B} was asked for and B is unticked before the answer comes, the lists differ and
        // {A} is asked for next. The order counts as well: unticking and ticking A again gives {B,
        // A}, which costs one more request.
        m_gains.refreshGetItems(answer.get<std::vector<Award>>("AwardList"));
        // No second request is sent while one is pending, so this may be the answer to an earlier choice.
        if (answer.request && answer.asked<GS_Smelt_EquipDemergeCalc_Req>().EquipList != m_chosen) askForGains();
    }

private:
    void toggle(const std::string& id) {
        // std::erase returns how many ids it removed. With 1 the piece was ticked and is now
        // unticked; with 0 it has to be added, and it goes to the end.
        if (!std::erase(m_chosen, id)) m_chosen.push_back(id);
        m_grid.redraw();
        askForGains();
    }

    void askForGains() const { send(GS_Smelt_EquipDemergeCalc_Req{.EquipList = m_chosen}, Wish::Poll); }

    Grid<GoodsCell> m_grid{get("list"), {.perLine = 7, .step = {134, 146}, .empty = &get("empty")}};
    GainsStrip m_gains{get("gains")};
    std::vector<std::string> m_chosen;
};

}  // namespace

void showEquipFastChaijieWnd() { open<kxEquipFastChaijie>(); }

// Tells the caller whether the answer was taken. Without this window on show it returns false, and
// the gains are left to the panel for single pieces.
bool showFastDismantleGains(const Answer& answer) {
    auto* wnd = shown<kxEquipFastChaijie>();
    if (!wnd) return false;
    wnd->showGains(answer);
    return true;
}

}  // namespace kx
