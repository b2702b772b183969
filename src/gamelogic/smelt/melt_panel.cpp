/*
 * Lets the player tick pieces or fragment stacks and sends the selection off to be melted. A tap
 * on a cell edits m_pieces or m_fragments, and calculateGetItems then redraws the ticks and renews
 * the expected gains: fragments are valued on the spot, pieces by the server, whose answer returns
 * through showMeltGains to the panel. Switching tabs empties both lists, so a selection belongs to
 * one tab. The handlers that edit a selection call endSuccess first, because the step waiting
 * behind a success effect would wipe the new choice.
 */
#include "gamecore/constants.h"
#include "gamecore/player/equip_rules.h"
#include "gamecore/player/fragments.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/bag/openers.h"
#include "gamelogic/shared/filter_row.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/smelt/option_wnds.h"
#include "gamelogic/smelt/pickers.h"
#include "network/answer.h"
#include "network/msg_smelt.h"

namespace kx {

namespace {

// Melts any number of the bag's pieces, or of equipment fragments, into equipment soul.
class kxDecompose_equip : public SmeltPanel {
public:
    kxDecompose_equip() : SmeltPanel("layout/smelt/equip_decompose", RuleType_EquipSmel) {
        m_tabEquip.onTap([this] { onTabTouch(Tab::Equipment); });
        m_tabFrag.onTap([this] { onTabTouch(Tab::Fragments); });
        m_filter.select(kAllKinds);
        get<Button>("btnFast").on(ButtonEvent::End, [this](Point) { onFast(); });
        // The follow-up touches the current tab again, which empties the selection and fills the
        // grid from what is left.
        registerEvent(*this, Event_Smelt_EquipFrag_Ack, [this] {
            constexpr double kEffectTime = 2;
            showSuccess(kEffectTime, WithSound::No, [this] { onTabTouch(m_tab); });
        });
    }

    void showGains(const Answer& answer) {
        // With no piece chosen the strip belongs to the fragments or to nothing, so a late answer
        // about pieces must not overwrite it.
        if (m_pieces.empty()) return;
        m_gains.refreshGetItems(answer.get<std::vector<Award>>("AwardList"));
        // No second request is sent while one is pending, so this may be the answer to an earlier choice.
        if (answer.request && answer.asked<GS_Smelt_EquipMeltCalc_Req>().EquipList != m_pieces) calculateGetItems();
    }

private:
    enum class Tab { Equipment, Fragments };
    static constexpr int kAllKinds = 6;  // the filters before it are the six kinds of equipment

    void clear() override { onTabTouch(Tab::Equipment); }

    // keepHeld only lowers the counts, down to 0 for a stack that is gone, and the erase after it
    // drops those. It has to stand first in its condition: behind !changed it would be skipped
    // whenever a piece had vanished.
    void showPresent() override {
        bool changed = std::erase_if(m_pieces, [](const std::string& id) { return !kEquipHandler.find(id); });
        if (!keepHeld(m_fragments, kEquipFragHandler) && !changed) return;
        std::erase_if(m_fragments, [](const HeldCount& stack) { return stack.Count == 0; });
        fillGrid();
        calculateGetItems();
    }

    // endSuccess runs before m_tab changes, since the waiting step touches the old tab. That step
    // is taken out before it is called, so the nested onTabTouch finds none and the recursion ends
    // there.
    void onTabTouch(Tab tab) {
        endSuccess();
        m_tab = tab;
        m_tabEquip.setSelected(tab == Tab::Equipment);
        m_tabFrag.setSelected(tab == Tab::Fragments);
        m_pieces.clear();
        m_fragments.clear();
        constexpr double kHintTime = 3;
        play(get("hint"), steps().wait(kHintTime).hide());
        fillGrid();
        calculateGetItems();
    }

    // Filter positions count from 0 and equipment types from 1, so position 0 wants type 1 and
    // position 5 wants type 6. An id without a table row passes only under kAllKinds.
    bool passes(int templateId) const {
        const Equip* row = kxEquipTable.getRecord(templateId);
        return m_filter.selected() == kAllKinds || (row && static_cast<int>(row->type) == m_filter.selected() + 1);
    }

    // Changes only what is on show. A chosen piece that the filter hides stays chosen, and is
    // still counted, previewed and sent.
    void fillGrid() {
        if (m_tab == Tab::Equipment) {
            m_grid.fill(bagByStrength([this](const HeldEquip& piece) { return passes(piece.TemplateId); }),
                        [this](GoodsCell& cell, const kxEquipHandler::Held& piece) { drawPiece(cell, piece); });
        } else {
            m_grid.fill(
                kEquipFragHandler.ranked([this](const HeldCount& held) { return held.Count > 0 && passes(held.Id); },
                                         [](const HeldCount& held) { return -kxEquipTable.getEquipQuality(held.Id); }),
                [this](GoodsCell& cell, const auto& held) { drawFragments(cell, *held); });
        }
    }

    void drawPiece(GoodsCell& cell, const kxEquipHandler::Held& piece) {
        cell.refresh({.cell = goodsView(piece), .ticked = std::ranges::count(m_pieces, piece->EquipId) > 0},
                     [this, id = piece->EquipId] {
                         endSuccess();
                         // The erase returns how many entries it removed, so with a and b chosen a
                         // tap on a leaves b, and another tap adds a again. The id is looked up
                         // afresh because the piece may have left the bag since the cell was
                         // drawn.
                         if (!std::erase(m_pieces, id) && kEquipHandler.find(id)) m_pieces.push_back(id);
                         calculateGetItems();
                     });
    }

    void drawFragments(GoodsCell& cell, const HeldCount& held) {
        auto chosen = std::ranges::find(m_fragments, held.Id, &HeldCount::Id);
        bool ticked = chosen != m_fragments.end();
        GoodsView goods{.cell = goodsView({EResourceType::EquipFrag, held.Id, held.Count}), .ticked = ticked};
        // The counts take the place of the name: 3 chosen of 10 reads 已选:3/10.
        goods.cell.name.text = str("已选:", ticked ? chosen->Count : 0, '/', held.Count);
        cell.refresh(goods, [this, id = held.Id] { onFragments(id); });
    }

    // A tap on a chosen stack drops it whole. Otherwise a single fragment is added without asking,
    // several open the window that asks for a number, and none does nothing.
    void onFragments(int id) {
        endSuccess();
        std::int64_t held = kEquipFragHandler.count(id);
        auto add = [this, id](int count) {
            m_fragments.push_back({id, count});
            calculateGetItems();
        };
        if (std::erase_if(m_fragments, [id](const HeldCount& chosen) { return chosen.Id == id; })) calculateGetItems();
        else if (held > 1) showBagItemCountSelWnd({EResourceType::EquipFrag, id, held}, add);
        else if (held == 1) add(1);
    }

    // Selects everything of blue quality or lower, regardless of the filter.
    void onFast() {
        // The quick choice replaces the selection instead of adding to it, so nothing can be
        // listed twice.
        endSuccess();
        m_pieces.clear();
        m_fragments.clear();
        if (m_tab == Tab::Equipment) {
            for (const auto& piece : kEquipHandler.getFastSmeltEquip()) m_pieces.push_back(piece->EquipId);
        } else {
            for (const auto& held : kEquipHandler.getFastSmeltEquipFrag())
                if (held->Count > 0) m_fragments.push_back(*held);
        }
        calculateGetItems();
    }

    void calculateGetItems() {
        // Counts entries, not units: stacks of 5 and 20 fragments show as 2.
        get<Label>("lbSelNum").setText(str("已选择:", m_pieces.size() + m_fragments.size()));
        m_grid.redraw();
        // With pieces chosen, the strip keeps its former gains until the answer reaches showGains.
        if (m_pieces.empty()) m_gains.refreshGetItems(meltedFragments(m_fragments));
        else send(GS_Smelt_EquipMeltCalc_Req{.EquipList = m_pieces}, Wish::Poll);
    }

    // An empty list sends no request, so confirming without a selection has no effect.
    void onConfirm() override {
        if (!m_pieces.empty()) send(GS_Smelt_EquipMeltConfirm_Req{.EquipList = m_pieces});
        GS_Smelt_EquipFragMelt_Req fragments;
        for (auto [id, count] : m_fragments) fragments.FragList.push_back({id, static_cast<int>(count)});
        if (!fragments.FragList.empty()) send(fragments);
    }

    Button &m_tabEquip = get<Button>("tabEquip"), &m_tabFrag = get<Button>("tabFrag");
    // The callback uses m_grid and other members declared further down, so it must not run before
    // they exist. The constructor selects the first filter in its body, when they do.
    FilterRow m_filter{getAll<Button>("subTab"), [this] { fillGrid(); }, ButtonEvent::End};
    Grid<GoodsCell> m_grid{get("list"), {.perLine = 5, .step = {132, 144}, .empty = &get("empty")}};
    GainsStrip m_gains{get("gains")};
    Tab m_tab = Tab::Equipment;
    std::vector<std::string> m_pieces;   // chosen on the first tab
    std::vector<HeldCount> m_fragments;  // chosen on the second tab
};

// Drops the answer if the window is closed or its melting panel has not been made yet.
void showMeltGains(const Answer& answer) {
    if (auto* panel = foundPanel<kxDecomposeEquipOptions, kxDecompose_equip>()) panel->showGains(answer);
}
ANSWER(GS_Smelt_EquipMeltCalc_Ack, showMeltGains)

}  // namespace

Ref<SmeltPanel> createDecomposeEquipWnd() { return make<kxDecompose_equip>(); }

}  // namespace kx
