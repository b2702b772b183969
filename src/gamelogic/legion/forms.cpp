/*
 * Form parts for a guild's name, emblem and join rule, shared by several windows. Each part keeps
 * the current choice and draws it into nodes of the window that owns it. None of them sends
 * anything: the window reads the values when the player confirms.
 */
#include "gamelogic/legion/forms.h"

#include "gamebase/text_check.h"
#include "gamecore/constants.h"
#include "gamecore/player/icons.h"
#include "gamelogic/legion/common.h"
#include "platform/sprite.h"

#include <charconv>

namespace kx {

std::optional<std::string> checkedLegionName(EditBox& box) {
    std::string name = kxUtil::trimmed(box.text());
    // A name with special characters stays in the box for correction, while one with forbidden
    // text is cleared below.
    if (refuse(filter_spec_chars(name).second, "只能输入中文英文数字")) return {};
    if (!refuse(!kxUtil::isValidText(name), "军团名字含有非法字符")) return name;
    box.setText("");
    return {};
}

LegionEmblemChoice::LegionEmblemChoice(Node& area) : m_grid(area, {.perLine = kPerLine}) {
    // The callback reads m_selected whenever a cell is drawn, so after a new choice a redraw is
    // enough to move the mark.
    m_grid.fill(kLegionBaseTable->icon.iconList, [this](kxLegionHeadItem& cell, int iconId) {
        setPicture(cell.get<Sprite>("spriteIcon"), kxIconHelper::getLegionIconPath(iconId));
        cell.get("spriteSelect").setVisible(iconId == m_selected);
        auto& button = cell.get<Button>("btnTouch");
        button.setSelected(iconId == m_selected);
        button.onTap([this, iconId] { refreshLegionIcons(iconId); });
    });
}

void LegionEmblemChoice::refreshLegionIcons(int iconId) {
    m_selected = iconId;
    m_grid.redraw();
}

LegionJoinRuleForm::LegionJoinRuleForm(Node& wnd) : m_wnd(wnd) {
    for (int confirm : {0, 1})
        get<Button>(wnd, str("btnConfirm", confirm)).onTap([this, confirm] { onConfirm(confirm); });
    get<Button>(wnd, "btnDec").onTap([this] { step(-1); });
    get<Button>(wnd, "btnAdd").onTap([this] { step(1); });
    refresh();
}

void LegionJoinRuleForm::set(int level, int confirm) {
    m_needLevel = level;
    m_box.setText(str(level));
    // Any value but 1 counts as no approval.
    onConfirm(confirm == 1);
}

int LegionJoinRuleForm::readLevel() {
    std::string typed = m_box.text();
    // The zero must be set first, because from_chars leaves its target unchanged on failure. The
    // text "35a" gives 35, while "abc" gives 0.
    m_needLevel = 0;
    std::from_chars(typed.data(), typed.data() + typed.size(), m_needLevel);
    return m_needLevel;
}

void LegionJoinRuleForm::onConfirm(int confirm) {
    m_needConfirm = confirm;
    for (int option : {0, 1}) get(m_wnd, str("spriteConfirm", option)).setVisible(option == confirm);
}

void LegionJoinRuleForm::step(int by) {
    // Starts from the typed text, so typing 30 and tapping add gives 31. At MAX_ROLE_LEVEL add
    // changes nothing, and at 0 dec changes nothing, but the box is rewritten in both cases.
    int level = readLevel();
    set((by > 0 ? level < MAX_ROLE_LEVEL : level > 0) ? level + by : level, m_needConfirm);
}

}  // namespace kx
