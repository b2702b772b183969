#pragma once
#include "gamecore/award.h"
#include "gamecore/player/task.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/grid.h"

namespace kx {

// A task entry together with the texts and awards of its table row.
struct TaskView {
    TaskEntry entry;
    std::string name, desc;
    std::vector<Award> awards;
    int points = 0;  // activity points
};

// The row of one task: its goal, progress and awards, and a claim or go button.
class kxTaskWnd_Item : public Panel {
public:
    kxTaskWnd_Item();
    void refresh(const TaskView&, std::function<void()> claim, std::function<void()> go);

private:
    ClaimButton& m_claim = get<ClaimButton>("claim");
};

// The rows of one tab: claimable tasks first, claimed ones last.
class TaskRows {
public:
    struct Actions {
        std::function<void(int type)> claim, go;
    };
    TaskRows(Node& list, Actions actions, Node* empty = nullptr)
        : m_grid(list, {.empty = empty}), m_actions(std::move(actions)) {}
    void refresh(std::vector<TaskView>);

private:
    Grid<kxTaskWnd_Item> m_grid;
    Actions m_actions;
};

}  // namespace kx
