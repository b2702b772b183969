#pragma once
#include "gamecore/combat/define.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/shared/panel.h"

namespace kx {

struct BattleHero;

// A hero's figure on a line-up cell or under a dragging finger, with lightning if the hero is awakened.
class StandingHero : public Node {
public:
    StandingHero();
    void refresh(int templateId, bool awake, std::string_view clip);
    void free();  // hides the figure and returns the skeletons to their pool

private:
    kxUIAnimation &m_animation = emplace<kxUIAnimation>(true), &m_awakeEffect = emplace<kxUIAnimation>(true);
};

// One of a side's nine cells before a fight, with its hero and the hero's number in the action order.
class kxEmbattleCell : public Panel {
public:
    void setSpeedIcon(int turn);
    void free() { m_hero.free(); }

    const int slotIndex;                                     // 1 to 9; in the editor, 10 to 12 for partners
    int heroTemplateId() const { return m_heroTemplateId; }  // 0: nobody

protected:
    kxEmbattleCell(int slotIndex, ForceType);
    void stand(int templateId, bool awake, bool usable);

    StandingHero& m_hero = get("nodeHero").emplace<StandingHero>();

private:
    int m_heroTemplateId = 0;
};

// An enemy cell. It takes no touches.
class kxEmbattleRightItem : public kxEmbattleCell {
public:
    explicit kxEmbattleRightItem(int slotIndex) : kxEmbattleCell(slotIndex, ForceType::Right) {}
    void refresh(const BattleHero*);  // null: an empty cell
};

// One of the player's cells, filled from the battle layout.
class kxEmbattleLeftItem : public kxEmbattleCell {
public:
    explicit kxEmbattleLeftItem(int slotIndex) : kxEmbattleCell(slotIndex, ForceType::Left) {}
    void refresh();
    void refresh(int templateId, bool awake, bool open);  // for a layout other than the usual one
    bool isOpen() const { return m_open; }

    void lift(StandingHero& dragged);  // shows the cell's hero on the dragged figure instead
    void putBack() { m_hero.setVisible(heroTemplateId()); }
    void setDropMark(bool on) { m_dropMark.setVisible(on); }

    Node &btnStageTouch = get("btnStageTouch"), &btnHeroTouch = get("btnHeroTouch");  // the ring; the figure

private:
    Node& m_dropMark = get("spriteFormatinTip");
    bool m_awaked = false, m_open = false;
};

// Creates a cell on each placeholder of "layout/battle/field": "own1" to "own9", or "enemy1" to "enemy9".
template<class Cell> std::vector<Cell*> makeCells(Node& wnd, std::string_view places) {
    std::vector<Cell*> cells;
    for (int cell = 1; wnd.find(str(places, cell)); ++cell)
        cells.push_back(&get(wnd, str(places, cell)).template emplace<Cell>(cell));
    return cells;
}

}  // namespace kx
