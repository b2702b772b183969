#pragma once
#include "gamelogic/shared/window.h"
#include "platform/draw/label.h"

namespace kx {

class Button;
class Sprite;

// Shows up to four currencies at the upper right of a window. A long press shows a tip, and the plus button leads to
// the exchange or the recharge.
class kxMoneyPanel : public Panel {
public:
    kxMoneyPanel(kxBaseWnd& wnd, std::vector<EMoneyType> types);

    void setMoneyTypeList(std::vector<EMoneyType> types);
    void onWealthChanged();                  // amounts roll up while the window is shown
    void setIconScaleAnim(EMoneyType type);  // Bounces the currency's icon.

private:
    struct Cell {
        Node* node;
        Sprite* icon;
        Label* number;
        Button *button, *add;
        EMoneyType type{};
        std::int64_t shown = 0, amount = 0;
    };
    void refresh(Cell&, bool roll);
    void showTips(const Cell&);
    static void onAddMoney(EMoneyType type);

    kxBaseWnd& m_wnd;
    Node& m_tips = get("moneyTips");
    std::vector<Cell> m_cells;
};

}  // namespace kx
