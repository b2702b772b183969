#pragma once
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/panel.h"
#include "platform/ui/edit_box.h"

// The parts of a form that founding a guild and changing its settings share.
namespace kx {

// The name in the box, trimmed; none, after a toast, when no guild may bear it.
std::optional<std::string> checkedLegionName(EditBox&);

// One emblem to choose.
struct kxLegionHeadItem : Panel {
    kxLegionHeadItem() : Panel("layout/legion/tb_legionhead") {}
};

// All emblems, of which one is chosen.
class LegionEmblemChoice {
public:
    explicit LegionEmblemChoice(Node& area);
    void refreshLegionIcons(int iconId);
    int selIconId() const { return m_selected; }

private:
    Grid<kxLegionHeadItem> m_grid;
    int m_selected = 1001;
};

// Who may join, and whether he needs approval: the layout "layout/legion/join_rule" somewhere in this node.
class LegionJoinRuleForm {
public:
    explicit LegionJoinRuleForm(Node& wnd);
    LegionJoinRuleForm(const LegionJoinRuleForm&) = delete;
    void set(int level, int confirm);
    void refresh() { set(m_needLevel, m_needConfirm); }  // drops a level that was typed but never used
    int readLevel();                                     // from the box; 0 for what is no number
    int needConfirm() const { return m_needConfirm; }

private:
    void onConfirm(int confirm);
    void step(int by);

    Node& m_wnd;
    EditBox& m_box = get<EditBox>(m_wnd, "editLevel");
    int m_needLevel = 20, m_needConfirm = 0;
};

}  // namespace kx
