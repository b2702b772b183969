#pragma once
#include "gamelogic/bar/bar_item.h"
#include "gamelogic/shared/broadcast.h"
#include "gamelogic/shared/window.h"

namespace kx {

// Shows the cards of a draw face down. The player can leave or draw again once he has turned them all.
class DrawResultWnd : public kxBaseWnd {
public:
    void refresh(const std::vector<DrawnAward>&);
    void onTouch(kxBarItem&);  // turns a card

protected:
    DrawResultWnd();
    void onOpenAll();  // turns the closed cards one after the other, and waits for each new hero

    std::vector<kxBarItem*> barItems;  // as many as the layout has places

private:
    void afterTurn();
    void refreshAgain();
    int againCount() const;
    void onShow() override { m_marqueePause.emplace(); }
    void onHide() override;
    void startAnew() override;

    std::span<kxBarItem*> m_dealt;  // those that hold an award
    bool candoaction = false;       // false from the turn of a new hero until he has been shown
    bool backtendraw = false;       // the player has asked for all cards to be turned
    bool m_finished = false;
    int m_draw = 0;  // counts the draws, so that a reveal of an earlier one cannot affect this one
    std::optional<MarqueePause> m_marqueePause;
    std::optional<DrawSecret> m_drawSecret;  // until all cards are turned
};

// The result of a single draw.
class kxBarGetItemWnd : public DrawResultWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/bar/bar_item", .fullScreen = true, .onNewData = OnNewData::Keep, .name = "wndBarGetItem"};
    kxBarItem& equipItemDummy = *barItems.at(0);
};

// The result of a ten-draw, with a button that turns all cards.
class kxBarGetTenWnd : public DrawResultWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/bar/bar_ten", .fullScreen = true, .onNewData = OnNewData::Keep, .name = "wndBarGetTen"};
    kxBarGetTenWnd() {
        get<Button>("btnOpenAll").onTap([this] { onOpenAll(); });
    }
};

}  // namespace kx
