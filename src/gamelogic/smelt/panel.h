#pragma once
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/item.h"

namespace kx {

// The base of the smithy's panels: the player selects something and confirms, and an effect shows the outcome.
// The layout has "btnConfirm", <animation name="effect"/>, and "btnRule" if there is a rule to show.
class SmeltPanel : public Panel {
public:
    void refresh();  // clears the selection and cancels the pending step
    // Something has covered the panel, and the player may have changed there what he had selected here.
    void comeBack();

protected:
    explicit SmeltPanel(std::string_view layout, std::string_view rule = {});  // the text behind "btnRule"
    virtual void clear() = 0;
    virtual void showPresent() = 0;  // what is selected as it is now; what is gone is selected no more
    virtual void onConfirm() = 0;    // not called while the effect of a success plays

    void playEffect();
    void after(double seconds, std::function<void()> step);  // replaces the pending step
    enum class WithSound : bool { No, Yes };
    void showSuccess(double seconds, WithSound, std::function<void()> then);
    // Does at once what is to follow the effect of a success. Call it before the player changes the selection, which
    // `then` would undo.
    void endSuccess();

private:
    Node& m_timer = emplace<Node>();
    std::function<void()> m_afterSuccess;
};

// A slot for a material, <smeltSlot name="slot1"/> in a layout. While empty it shows an animated plus sign.
class SmeltSlot : public Panel {
public:
    SmeltSlot();
    void refresh(std::optional<CellView> content);  // drawn without its name
    bool isFilled() const { return !m_invitation.visible(); }
    void onTap(std::function<void()> tap) { m_item.onTap(std::move(tap)); }

private:
    kxItem& m_item = get<kxItem>("material");
    Node& m_invitation = get("invitation");
};

// Shows the expected gains of an operation in a centred strip, which scrolls if they do not fit. `group` contains the
// list "gainsList", and is hidden while there are no gains.
class GainsStrip {
public:
    explicit GainsStrip(Node& group);
    void refreshGetItems(const std::vector<Award>& awards = {});

private:
    Node &m_group, &m_list;
    Size m_room = m_list.size();
    Grid<kxItem> m_grid;
};

// Keeps of each chosen stack no more than the player still has, perhaps 0. Returns whether that changed any.
bool keepHeld(std::vector<HeldCount>& chosen, const auto& holdings) {
    bool changed = false;
    for (HeldCount& stack : chosen) {
        std::int64_t left = std::min(stack.Count, holdings.count(stack.Id));
        changed |= std::exchange(stack.Count, left) != left;
    }
    return changed;
}

Ref<SmeltPanel> createDecomposeEquipChaijieWnd();
Ref<SmeltPanel> createDecomposeEquipWnd();
Ref<SmeltPanel> createEquipInheritWnd();
Ref<SmeltPanel> createDecomposeHeroWnd();
Ref<SmeltPanel> createHeroResetWnd();
Ref<SmeltPanel> createHeroChuangongWnd();

}  // namespace kx
