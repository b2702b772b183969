#include "gamelogic/battle/line_up/hero_drag.h"

#include "gamecore/player/formation.h"
#include "platform/ui/fingers.h"

namespace kx {

static constexpr double kSlack = 20;  // that a finger may move before it lifts the hero

HeroDrag::HeroDrag(Node& layer, std::vector<kxEmbattleLeftItem*> cells, std::function<void()> moved)
    : m_cells(std::move(cells)), m_moved(std::move(moved)), m_dragged(layer.emplace<StandingHero>()) {
    m_dragged.setName("editingAnimation");
    m_dragged.setMirrored(true);
    for (kxEmbattleLeftItem* cell : m_cells)
        for (Node* area : {&cell->btnStageTouch, &cell->btnHeroTouch}) listen(*cell, *area);
}

void HeroDrag::listen(kxEmbattleLeftItem& cell, Node& area) {
    onTouch(area, [this, &cell, &area](TouchPhase phase, const Touch& touch) {
        if (phase == TouchPhase::Began) return area.allVisible() && area.holds(touch.at) && onTouchDown(cell, touch);
        if (!m_from || touch.id != m_finger) return false;
        if (phase == TouchPhase::Moved) onTouchMove(touch);
        else onTouchEnd(touch);
        return true;
    });
}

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
    for (kxEmbattleLeftItem* cell : m_cells) cell->setDropMark(cell == target);
}

void HeroDrag::onTouchEnd(const Touch& touch) {
    kxEmbattleLeftItem *from = m_from, *target = targetAt(touch.at);
    cancel();
    if (!target) return;
    kFormation.exchange(from->slotIndex, target->slotIndex, from->heroTemplateId());
    kFormation.save();
    m_moved();
}

void HeroDrag::cancel() {
    m_dragged.free();
    if (m_from) std::exchange(m_from, nullptr)->putBack();
    for (kxEmbattleLeftItem* cell : m_cells) cell->setDropMark(false);
}

kxEmbattleLeftItem* HeroDrag::targetAt(Point screen) const {
    // A figure stands before the place behind it: a tap on him must not send him there.
    if (!m_dragged.visible() && m_from->btnHeroTouch.holds(screen)) return nullptr;
    auto cell = std::ranges::find_if(m_cells, [screen](const kxEmbattleLeftItem* one) {
        return kFormation.isCellOpen(one->slotIndex) && one->btnStageTouch.holds(screen);
    });
    if (cell == m_cells.end())
        cell = std::ranges::find_if(m_cells, [screen](const kxEmbattleLeftItem* one) {
            return one->heroTemplateId() && one->btnHeroTouch.holds(screen);
        });
    return cell == m_cells.end() || *cell == m_from ? nullptr : *cell;
}

}  // namespace kx
