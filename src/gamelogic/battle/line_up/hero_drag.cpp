#include "gamelogic/battle/line_up/hero_drag.h"

#include "gamecore/player/formation.h"
#include "gamelogic/shared/acting.h"
#include "platform/touch.h"

namespace kx {

static constexpr double kSlack = 20;  // how far a finger may move before the drag starts

// A touch area from which a hero can be dragged. Every request to the server cancels all touches, so a cancelled touch
// puts the hero back and does not count as a drop.
class HeroDrag::Grip : public TouchTarget {
public:
    Grip(HeroDrag& drag, kxEmbattleLeftItem& cell, Node& area) : m_drag(drag), m_cell(cell), m_area(area) {}

    bool began(const Touch& touch) override {
        return m_area.allVisible() && m_area.holds(touch.at) && m_drag.onTouchDown(m_cell, touch);
    }
    void moved(const Touch& touch) override {
        if (m_drag.follows(touch)) m_drag.onTouchMove(touch);
    }
    void ended(const Touch& touch) override {
        if (m_drag.follows(touch)) m_drag.onTouchEnd(touch);
    }
    void cancelled(const Touch& touch) override {
        if (m_drag.follows(touch)) m_drag.cancel();
    }

private:
    HeroDrag& m_drag;
    kxEmbattleLeftItem& m_cell;
    Node& m_area;
};

HeroDrag::HeroDrag(Node& layer, std::vector<kxEmbattleLeftItem*> cells, std::function<void()> moved)
    : m_cells(std::move(cells)), m_moved(std::move(moved)), m_dragged(layer.emplace<StandingHero>()) {
    m_dragged.setName("editingAnimation");
    m_dragged.setMirrored(true);
    for (kxEmbattleLeftItem* cell : m_cells)
        for (Node* area : {&cell->btnStageTouch, &cell->btnHeroTouch})
            area->setTouch(std::make_unique<Grip>(*this, *cell, *area));
}

bool HeroDrag::follows(const Touch& touch) const { return m_from && touch.id == m_finger; }

bool HeroDrag::onTouchDown(kxEmbattleLeftItem& cell, const Touch& touch) {
    if (m_from || !cell.heroTemplateId()) return false;
    m_from = &cell;
    m_finger = touch.id;
    return true;
}

void HeroDrag::onTouchMove(const Touch& touch) {
    if (!m_dragged.visible() && distSq(touch.at, touch.start) <= kSlack * kSlack) return;
    m_from->lift(m_dragged);
    m_dragged.setPosition(m_dragged.parent()->ownPoint(touch.at));
    kxEmbattleLeftItem* target = targetAt(touch.at);
    for (kxEmbattleLeftItem* cell : m_cells) cell->setDropMark(cell == target && cell->slotIndex <= kFormationCells);
}

void HeroDrag::onTouchEnd(const Touch& touch) {
    kxEmbattleLeftItem *from = m_from, *target = targetAt(touch.at);
    bool lifted = m_dragged.visible();
    cancel();
    if (!lifted && onTap) return onTap(*from);
    if (onExchange && target) return onExchange(from->slotIndex, target->slotIndex);
    if (refuses(*from, target, touch.at) || !target) return;
    kFormation.exchange(from->slotIndex, target->slotIndex, from->heroTemplateId());
    kFormation.save();
    m_moved();
}

// Only a move between the field and the partner slots can leave too few or too many heroes on the field.
bool HeroDrag::refuses(const kxEmbattleLeftItem& from, const kxEmbattleLeftItem* target, Point screen) const {
    auto isPartner = [](const kxEmbattleLeftItem& cell) { return cell.slotIndex > kFormationCells; };
    int fighters = kFormation.getWorkingHeroCount();
    if (!isPartner(from)) return refuse(target && isPartner(*target) && fighters <= 1, "至少要上阵一位角色");
    bool onEmptyCell = std::ranges::any_of(m_cells, [&](const kxEmbattleLeftItem* cell) {
        return !isPartner(*cell) && !cell->heroTemplateId() && cell->btnStageTouch.holds(screen);
    });
    return refuse(!target && onEmptyCell && fighters >= kMostFighters, "可上阵战斗角色已满");
}

void HeroDrag::cancel() {
    m_dragged.free();
    if (m_from) std::exchange(m_from, nullptr)->putBack();
    for (kxEmbattleLeftItem* cell : m_cells) cell->setDropMark(false);
}

kxEmbattleLeftItem* HeroDrag::targetAt(Point screen) const {
    // A figure overlaps the cell behind it, and a tap on the figure must not move the hero there.
    if (!m_dragged.visible() && m_from->btnHeroTouch.holds(screen)) return nullptr;
    auto cell = std::ranges::find_if(
        m_cells, [screen](const kxEmbattleLeftItem* one) { return one->isOpen() && one->btnStageTouch.holds(screen); });
    if (cell == m_cells.end())
        cell = std::ranges::find_if(m_cells, [screen](const kxEmbattleLeftItem* one) {
            return one->heroTemplateId() && one->btnHeroTouch.holds(screen);
        });
    return cell == m_cells.end() || *cell == m_from ? nullptr : *cell;
}

}  // namespace kx
