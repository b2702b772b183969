/*
 * Edits one text held as whole characters, with m_cursor and m_anchor as the two ends of the
 * selection. Typing, pasting and deleting go through insert(), which replaces the selection,
 * filters and limits what is added and reports a change. Text that an input method is still
 * composing stays apart in m_composed and is merely shown at the cursor until it is finished. For
 * drawing and for taps, lines() splits the text, caretPoint() and nearest() convert between index
 * and place, and shift() scrolls so that the cursor stays in view.
 */
#include "platform/ui/edit_box.h"

#include "platform/error.h"
#include "platform/sprite.h"
#include "platform/stage.h"
#include "platform/text_length.h"
#include "platform/ui/fingers.h"

#include <cmath>

namespace kx {
namespace {
constexpr double kPadding = 16, kDoubleTap = 0.35;
constexpr Color kSelection{220, 170, 82, 110};

void collectBoxes(Node& node, std::vector<EditBox*>& boxes) {
    if (!node.visible()) return;
    if (auto* box = dynamic_cast<EditBox*>(&node)) boxes.push_back(box);
    for (auto& child : node.children()) collectBoxes(*child, boxes);
}

// The next visible box of the same window in the order of its layout; after the last comes the first.
EditBox& neighbour(EditBox& box, bool backwards) {
    // The window is the nearest modal node above the box, or the topmost node if there is none.
    Node* window = &box;
    while (window->parent() && !window->isModal()) window = window->parent();
    std::vector<EditBox*> boxes;
    collectBoxes(*window, boxes);
    auto at = static_cast<std::size_t>(std::ranges::find(boxes, &box) - boxes.begin());
    // Backwards adds the count less one, as an unsigned index must not go below 0: from the first
    // of 3 boxes, (0 + 2) % 3 gives the last. A box that is not visible is not in the list and
    // gets itself back.
    return at == boxes.size() ? box : *boxes[(at + (backwards ? boxes.size() - 1 : 1)) % boxes.size()];
}
}  // namespace

// Places the cursor by a tap, and selects by a drag or a double tap.
class EditBox::Select : public TouchTarget {
public:
    explicit Select(EditBox& box) : m_box(box) {}

    bool began(const Touch& touch) override {
        if (!m_box.allVisible() || !m_box.holds(touch.at)) return false;
        if (!m_box.m_composed.empty()) m_box.blur();  // or it would go on at the place of the tap
        m_box.focus();
        double now = stage().now();
        if (now - m_tappedAt < kDoubleTap) m_box.key(Key::SelectAll, false);
        else m_box.moveTo(m_box.nearest(m_box.ownPoint(touch.at)), false);
        m_tappedAt = now;
        return true;
    }
    void moved(const Touch& touch) override {
        // Nothing is selected until the finger is more than 8 units from its start, so a slightly
        // shaky tap just sets the cursor.
        if (distSq(touch.start, touch.at) > 64) m_box.moveTo(m_box.nearest(m_box.ownPoint(touch.at)), true);
    }

private:
    EditBox& m_box;
    double m_tappedAt = -1;
};

EditBox::EditBox(Size size) : Node(size) {
    m_style.size = 25;
    m_style.color = {163, 163, 163, 255};
    setTouch(std::make_unique<Select>(*this));
}

void EditBox::setText(std::string_view text) {
    // The text is taken as it is: filter, length limit and onChange belong to insert().
    m_isTyped = false;
    std::u32string characters = kx::characters(text);
    if (characters == m_text) return;
    m_text = std::move(characters);
    m_composed.clear();
    moveTo(m_text.size(), false);
}

void EditBox::type(std::string_view text) {
    // Selects everything, so that the insertion replaces the whole text under the same rules as
    // typing.
    m_anchor = 0, m_cursor = m_text.size();
    insert(characters(text));
}

// ---- Keyboard ----

void EditBox::focus() {
    if (focused() || !onStage()) return;
    giveKeyboard(this);
    m_movedAt = stage().now();
}

void EditBox::blur() {
    if (focused()) giveKeyboard(nullptr);
}

// What stands in the box counts, also if an input method has not finished it. The blanks that it shows between
// syllables were never typed: a blank would have ended the composition.
void EditBox::lostKeyboard() {
    std::erase(m_composed, U' ');
    // Emptied before the insertion, so that onChange does not see the same characters both in the
    // text and as composed.
    if (!m_composed.empty()) insert(std::exchange(m_composed, {}));
    m_anchor = m_cursor;
}

void EditBox::onEvent(NodeEvent event) {
    if (event != NodeEvent::ExitStarted) return;
    // Dropped before the keyboard is given up, so that nothing unfinished is inserted while the
    // box leaves the stage.
    m_composed.clear();
    blur();
}

void EditBox::typed(std::string_view text) {
    if (!allVisible()) return blur();
    // The finished text takes the place of the composed one, which would otherwise be shown beside
    // it.
    m_composed.clear();
    insert(characters(text));
}

void EditBox::composing(std::string_view text) {
    m_composed = characters(text);
    m_movedAt = stage().now();
}

void EditBox::insert(std::u32string added) {
    // Line breaks and tabs become blanks first, because the filter below removes control
    // characters. In a box for digits the blanks go as well.
    for (char32_t& c : added)
        if (c == '\n' || c == '\t') c = ' ';
    std::erase_if(added, [&](char32_t c) { return c < ' ' || c == 0x7f || (m_digits && (c < '0' || c > '9')); });
    std::u32string text = m_text;
    // Works on a copy without the selection, so replaced characters free their room before the
    // limit is applied.
    text.erase(first(), last() - first());
    if (m_most > 0) {
        auto lengthOf = [this](std::u32string_view part) {
            return m_wideAsTwo ? lengthWideAsTwo(part) : static_cast<int>(part.size());
        };
        int length = lengthOf(text);
        auto fits = [&](char32_t c) { return (length += lengthOf({&c, 1})) <= m_most; };
        // Cuts at the first character that does not fit, and drops everything after it. Counting
        // single characters with a limit of 5, of 4 added to 3 the first 2 stay.
        added.erase(std::ranges::find_if_not(added, fits), added.end());
    }
    text.insert(first(), added);
    std::size_t cursor = first() + added.size();
    // Replacing a selection with the same characters is no change and calls nothing.
    bool changed = text != m_text;
    m_text = std::move(text);
    m_isTyped |= changed;
    moveTo(cursor, false);
    // Comes last, so the callback finds text and cursor already in agreement.
    if (changed && onChange) guarded(std::function(onChange));
}

void EditBox::moveTo(std::size_t cursor, bool select) {
    // Callers may pass a place beyond the end, as the right arrow does; it is cut to the length
    // here.
    m_cursor = std::min(cursor, m_text.size());
    if (!select) m_anchor = m_cursor;
    // Restarts the blinking, so the caret is visible right after a move.
    m_movedAt = stage().now();
}

void EditBox::key(Key key, bool shift) {
    if (!m_composed.empty()) return;  // the input method handles the key
    bool selected = first() != last();
    switch (key) {
        // Without shift an arrow key first collapses a selection to its edge. The subtraction
        // stops at 0, where an unsigned cursor would wrap around.
        case Key::Left: return moveTo(selected && !shift ? first() : m_cursor - (m_cursor > 0), shift);
        case Key::Right: return moveTo(selected && !shift ? last() : m_cursor + 1, shift);
        case Key::Home: return moveTo(0, shift);
        case Key::End: return moveTo(m_text.size(), shift);
        case Key::Backspace:
            // With nothing selected, the character before the cursor becomes the selection, and
            // inserting nothing removes it. At the start both ends stay equal and the text is
            // unchanged.
            if (!selected && m_cursor > 0) m_anchor = m_cursor - 1;
            return insert({});
        case Key::Delete:
            if (!selected && m_cursor < m_text.size()) m_anchor = m_cursor + 1;
            return insert({});
        case Key::SelectAll: moveTo(0, false); return moveTo(m_text.size(), true);
        case Key::Copy:
        case Key::Cut:
            // Hidden text does not reach the clipboard, and cutting leaves it in place.
            if (m_hidden || !selected) return;
            setClipboard(utf8(std::u32string_view(m_text).substr(first(), last() - first())));
            return key == Key::Cut ? insert({}) : void();
        case Key::Paste: return insert(characters(clipboard()));
        case Key::Enter:
            // Gives up the keyboard first, so that onDone can focus another box without losing it
            // again.
            blur();
            if (onDone) guarded(std::function(onDone));
            return;
        case Key::Escape: return blur();
        case Key::Tab: {
            EditBox& next = neighbour(*this, shift);
            blur();
            next.focus();
            return next.key(Key::SelectAll, false);
        }
    }
}

// ---- Positions of the characters ----

std::u32string EditBox::shown() const {
    // One dot for each character, composed ones included, so indices into the text also hold for
    // the dots.
    if (m_hidden) return std::u32string(m_text.size() + m_composed.size(), U'●');
    std::u32string text = m_text;
    return text.insert(m_cursor, m_composed);
}

double EditBox::width(std::u32string_view text) const {
    double sum = 0;
    for (char32_t c : text) sum += advance(c, m_style);
    return sum;
}

std::vector<EditBox::Line> EditBox::lines(const std::u32string& text) const {
    auto [above, below] = lineHeight(m_style);
    // A single line is centred by its full height, with y as the baseline: a height of 60 with 20
    // above and 6 below gives 23, so the line reaches from 17 to 43.
    if (!m_wrapped) return {{0, text.size(), (size().height - above + below) / 2}};
    std::vector<Line> lines;
    for (std::size_t start : lineStarts(text, m_style, size().width - 2 * kPadding)) {
        // The start of a line is the end of the one before; the last keeps the end of the text.
        if (!lines.empty()) lines.back().to = start;
        lines.push_back({start, text.size(),
                         size().height - kPadding - above - (above + below) * static_cast<double>(lines.size())});
    }
    return lines;
}

Point EditBox::caretPoint(const std::u32string& text, const std::vector<Line>& lines, std::size_t at) const {
    // An index at a line's end belongs to the start of the next line. The last line is left out of
    // the search and serves as the result when no other fits, as for a cursor at the end of the
    // text.
    auto line = std::find_if(lines.begin(), lines.end() - 1, [&](const Line& l) { return at < l.to; });
    return {kPadding + width(std::u32string_view(text).substr(line->from, at - line->from)), line->y};
}

Point EditBox::shift() const {
    std::u32string text = shown();
    auto lines = this->lines(text);
    Point cursor = caretPoint(text, lines, m_cursor + m_composed.size());
    if (m_wrapped) {
        auto [above, below] = lineHeight(m_style);
        // The two bounds bring the cursor's line just into view at the bottom and at the top.
        double least = kPadding + below - cursor.y, most = size().height - kPadding - above - cursor.y;
        double up = std::clamp(m_scroll, least, std::max(least, most)), end = kPadding + below - lines.back().y;
        // Without the keyboard a wrapped text goes back to its beginning.
        m_scroll = focused() ? std::clamp(up, 0.0, std::max(0.0, end)) : 0;
        return {0, m_scroll};
    }
    double room = size().width - 2 * kPadding, x = cursor.x - kPadding;
    // Scrolls no further than the cursor needs, starting from the last position. With room for
    // 200, a cursor at 250 scrolls to 50; back at 100 it is still in view and the 50 stay. The
    // next line then avoids empty room behind the text.
    m_scroll = std::clamp(m_scroll, x - room, x);
    m_scroll = std::clamp(m_scroll, 0.0, std::max(0.0, width(text) - room));
    return {-m_scroll, 0};
}

std::size_t EditBox::nearest(Point own) const {
    std::u32string text = m_hidden ? std::u32string(m_text.size(), U'●') : m_text;
    auto lines = this->lines(text);
    own = own - shift();
    double below = lineHeight(m_style).below, x = own.x - kPadding;
    auto line = std::find_if(lines.begin(), lines.end() - 1, [&](const Line& l) { return own.y > l.y - below; });
    // The place after a line's last character would be shown at the start of the next line, so in
    // all lines but the last the search stops one earlier.
    std::size_t at = line->from, end = line + 1 == lines.end() ? line->to : line->to - 1;
    // The middle of a character decides: with a width of 10, a tap at 4 lands before it and one at
    // 6 behind it.
    for (double step; at < end && x > (step = advance(text[at], m_style)) / 2; ++at) x -= step;
    return at;
}

Rect EditBox::caret() const {
    std::u32string text = shown();
    Point at = caretPoint(text, lines(text), m_cursor + m_composed.size()) + shift();
    auto [above, below] = lineHeight(m_style);
    Point low = screenPoint({at.x, at.y - below}), high = screenPoint({at.x + 2, at.y + above});
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void EditBox::draw(DrawList& list, const Look& look) {
    list.pushClip(look.place, {kPadding / 2, kPadding / 4, size().width - kPadding, size().height - kPadding / 2});
    auto [above, below] = lineHeight(m_style);
    auto fill = [&](Color color, const Rect& area) {
        Look own = look;
        own.opacity *= static_cast<float>(color.a) / 255;
        own.tint = color;
        drawPicture(list, own, nullptr, area);
    };
    bool empty = m_text.empty() && m_composed.empty();
    std::u32string text = empty ? m_placeholder : shown();
    TextStyle style = m_style;
    if (empty) style.color = m_pale;
    auto lines = this->lines(text);
    // The placeholder is not scrolled.
    Point shift = empty ? Point{} : this->shift();
    for (Line& line : lines) {
        double x = kPadding + shift.x;
        line.y += shift.y;
        for (std::size_t i = line.from; i < line.to; ++i) {
            double step = advance(text[i], style);
            // While something is being composed, the indices shown no longer match those of the
            // text, so no selection is drawn.
            bool selected = !empty && m_composed.empty() && i >= first() && i < last();
            bool composed = i >= m_cursor && i < m_cursor + m_composed.size();
            if (selected) fill(kSelection, {x, line.y - below, step + 0.5, above + below});
            if (composed) fill(style.color, {x, line.y - below, step, 2});
            drawCharacter(list, look, text[i], style, {x, line.y});
            x += step;
        }
    }
    // Visible for the first 0.6 of each second since the last move.
    if (focused() && std::fmod(stage().now() - m_movedAt, 1) < 0.6) {
        Point at = empty ? Point{kPadding, lines[0].y} : caretPoint(text, lines, m_cursor + m_composed.size());
        // The lines already contain shift.y from the loop above, so just the sideways part is
        // added here.
        fill(m_style.color, {at.x + shift.x, at.y - below, 2, above + below});
    }
    list.popClip();
}

}  // namespace kx
