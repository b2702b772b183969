/*
 * Loads a layout, fits it to the screen unless it keeps its design size, and then walks through
 * the whole tree to outline its texts. Labels and the titles of buttons follow different rules,
 * but both get their new look from stroked(), which changes a copy of the present style and so
 * keeps the font and the size.
 */
#include "gamebase/layout_file.h"

#include "gamebase/layout.h"
#include "platform/ui/button.h"
#include "platform/ui/layout.h"

namespace kx {
namespace {

TextStyle stroked(TextStyle style, std::optional<Color> fill, Color outline, double width) {
    if (fill) style.color = *fill;
    style.outline = outline;
    style.outlineWidth = width;
    return style;
}

// Dark ink stands on paper and has no outline.
bool isInk(Color c) { return std::max({c.r, c.g, c.b}) <= 80; }

void strokeLabel(Label& label) {
    // Labels of the first group are restyled even if the layout gave them an outline. The others
    // get one only when they have none and their colour is not ink.
    if (label.tag() >= 8000 && label.tag() <= 8999) setTTFStroke(label, FONT_COLOR_WHITE, TAB_SELECT_STOKE_COLOR);
    else if (label.tag() < 1000 && label.style().outlineWidth == 0 && !isInk(label.style().color)) setTTFStroke(label);
}

void strokeTitle(Button& button) {
    const TextStyle& plain = button.title().style();
    // An outline or a colour other than white means that the layout has chosen the look of this
    // title.
    if (plain.outlineWidth != 0 || plain.color != FONT_COLOR_WHITE) return;
    TextStyle style = stroked(plain, TAB_SELECT_COLOR, TAB_SELECT_STOKE_COLOR, 1.1);
    for (auto state : {ButtonState::Normal, ButtonState::Highlighted, ButtonState::Selected}) button.setTitleStyle(state, style);
}

}  // namespace

Ref<Node> loadLayoutFile(std::string_view path, bool keepDesignSize) {
    Ref<Node> root = loadLayout(path);
    if (!root) return nullptr;
    if (!keepDesignSize) g_Layout.fit(*root);
    translateAndStroke(*root);
    return root;
}

void translateAndStroke(Node& node) {
    auto* button = dynamic_cast<Button*>(&node);
    if (button) strokeTitle(*button);
    else if (auto* label = dynamic_cast<Label*>(&node)) strokeLabel(*label);
    // The title of a button is passed over, since strokeTitle() has already decided about it; as a
    // plain label, a coloured title that was left alone would get an outline after all.
    for (auto& child : node.children())
        if (!button || child != &button->title()) translateAndStroke(*child);
}

// Without a fill the label keeps its colour.
void setTTFStroke(Label& label, std::optional<Color> fill, Color outline, double width) {
    label.setStyle(stroked(label.style(), fill, outline, width));
}

}  // namespace kx
