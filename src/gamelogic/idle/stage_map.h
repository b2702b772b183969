#pragma once
#include "gamecore/tables/idle.h"
#include "gamelogic/shared/panel.h"

namespace kx {

class Batch;

// One level on the chapter's picture, with the head of a player who stands there.
class kxIdleStage : public Panel {
public:
    kxIdleStage();
    void refresh(const IdleLevel&, int nextLevel);

private:
    void onFight();
    int m_level = 0;
};

// The levels of a chapter and the road between them. Stages are made when a chapter first needs them, and kept.
class IdleStageMap {
public:
    explicit IdleStageMap(Node& area);
    void refresh(const IdleChapter&, int nextLevel);
    void refreshStages();
    Point screenPlace(int index) const;  // of a stage; the middle of the map for an unknown one
    void showTestPos();                  // for designers: switches the stages' coordinates on or off

private:
    void layRoad(Point from, Point to, bool passed);

    Node& m_area;
    Batch& m_road;
    Node& m_coordinates;
    std::vector<kxIdleStage*> m_stages;
    std::vector<const IdleLevel*> m_levels;
    int m_nextLevel = 0;
};

}  // namespace kx
