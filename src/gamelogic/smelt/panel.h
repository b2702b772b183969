#pragma once
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/request_guard.h"

namespace kx {

// One operation of the smithy on a scene of its own: something is chosen, confirmed, and an effect shows the outcome.
// The layout has "btnConfirm" and <animation name="effect"/>, and "btnRule" where there are rules to read.
class SmeltPanel : public Panel {
public:
    void refresh();  // forgets what was chosen, and whatever was still to happen

protected:
    SmeltPanel(std::string_view layout, std::string_view rule);
    virtual void clear() = 0;
    virtual void onConfirm() = 0;  // not called from a request until its effect has ended

    void playEffect();
    void after(double seconds, std::function<void()> step);  // in place of the step that is pending
    enum class WithSound : bool { No, Yes };
    void showSuccess(double seconds, WithSound, std::function<void()> then);

    RequestGuard m_guard;

private:
    Node& m_timer = emplace<Node>();
    bool m_showingSuccess = false;
};

// A place for what is smelted, <smeltSlot name="slot1"/> in a layout. Empty, it invites a tap.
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

// What an operation will give, in the middle of a strip that scrolls when there is much. The group of the layout holds
// the list "gainsList", and is hidden while there is nothing to show.
class GainsStrip {
public:
    explicit GainsStrip(Node& group);
    void refreshGetItems(const std::vector<Award>& awards = {});

private:
    Node &m_group, &m_list;
    Size m_room = m_list.size();
    Grid<kxItem> m_grid;
};

Ref<SmeltPanel> createDecomposeEquipChaijieWnd();
Ref<SmeltPanel> createDecomposeEquipWnd();
Ref<SmeltPanel> createEquipInheritWnd();
Ref<SmeltPanel> createDecomposeHeroWnd();
Ref<SmeltPanel> createHeroResetWnd();
Ref<SmeltPanel> createHeroChuangongWnd();

}  // namespace kx
