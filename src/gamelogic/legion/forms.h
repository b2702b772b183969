#pragma once
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/panel.h"
#include "platform/ui/edit_box.h"

// The form parts that the creation window and the settings windows share.
namespace kx {

// Returns the trimmed name in the box. For an invalid name it shows a toast and returns nothing.
std::optional<std::string> checkedLegionName(EditBox&);

// One emblem to choose.
struct kxLegionHeadItem : Panel {
    kxLegionHeadItem() : Panel("layout/legion/tb_legionhead") {}
};

// A grid of all emblems, of which one is selected.
class LegionEmblemChoice {
public:
    explicit LegionEmblemChoice(Node& area);
    void refreshLegionIcons(int iconId);
    int selIconId() const { return m_selected; }

private:
    static constexpr int kPerLine = 5, kFirstEmblem = 1001;

    Grid<kxLegionHeadItem> m_grid;
    int m_selected = kFirstEmblem;
};

// Edits the minimum level for joining, and whether applicants need approval. The given node must contain the layout
// "layout/legion/join_rule".
class LegionJoinRuleForm {
public:
    explicit LegionJoinRuleForm(Node& wnd);
    LegionJoinRuleForm(const LegionJoinRuleForm&) = delete;
    void set(int level, int confirm);
    void refresh() { set(m_needLevel, m_needConfirm); }  // drops a level that was typed but never used
    int readLevel();                                     // from the box; 0 if it holds no number
    int needConfirm() const { return m_needConfirm; }

private:
    void onConfirm(int confirm);
    void step(int by);

    static constexpr int kDefaultLevel = 20;

    Node& m_wnd;
    EditBox& m_box = get<EditBox>(m_wnd, "editLevel");
    int m_needLevel = kDefaultLevel, m_needConfirm = 0;
};

}  // namespace kx
