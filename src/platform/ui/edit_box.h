#pragma once
#include "platform/draw/label.h"
#include "platform/keyboard.h"
#include "platform/text.h"

namespace kx {

// A field to type in. It takes the keyboard when touched and gives it back when a touch begins elsewhere.
class EditBox : public Node, private Typist {
public:
    explicit EditBox(Size size = {});

    std::string text() const { return utf8(m_text); }
    void setText(std::string_view text);  // nothing happens if it is the same
    void setPlaceholder(std::string text) { m_placeholder = characters(text); }
    void setStyle(TextStyle style) { m_style = std::move(style); }
    void setPlaceholderColor(Color color) { m_pale = color; }
    // 0: any. With `wideAsTwo`, a Chinese character counts as two.
    void setMaxLength(int characters, bool wideAsTwo = false) { m_most = characters, m_wideAsTwo = wideAsTwo; }
    void setPassword(bool hidden) { m_hidden = hidden; }  // shows dots; the text stays
    void setDigitsOnly(bool on) { m_digits = on; }
    void setWrapped(bool on) { m_wrapped = on; }  // several lines, from the top

    bool focused() const { return typist() == this; }
    void focus();
    void blur();
    std::function<void()> onChange;  // the player changed the text
    std::function<void()> onDone;    // Enter

protected:
    void draw(DrawList&, const Look&) override;
    void onEvent(NodeEvent) override;

private:
    class Select;
    struct Line {
        std::size_t from, to;  // of the characters shown
        double y;              // its base line
    };
    void typed(std::string_view) override;
    void composing(std::string_view) override;
    void key(Key, bool shift) override;
    Rect caret() const override;
    bool holds(Point touch) const override { return Node::holds(touch); }
    void lostKeyboard() override;

    std::size_t first() const { return std::min(m_cursor, m_anchor); }
    std::size_t last() const { return std::max(m_cursor, m_anchor); }
    void insert(std::u32string);  // in place of what is selected
    void moveTo(std::size_t cursor, bool select);
    std::size_t nearest(Point own) const;

    std::u32string shown() const;  // with what is being composed, or as dots
    std::vector<Line> lines(const std::u32string& shown) const;
    double width(std::u32string_view) const;
    Point caretPoint(const std::u32string& shown, const std::vector<Line>&, std::size_t at) const;
    Point shift() const;  // of the text, so that the cursor stays in sight

    std::u32string m_text, m_placeholder, m_composed;
    std::size_t m_cursor = 0, m_anchor = 0;  // the selection lies between them
    TextStyle m_style;
    Color m_pale{128, 128, 128, 255};
    int m_most = 0;
    bool m_wideAsTwo = false, m_hidden = false, m_digits = false, m_wrapped = false;
    mutable double m_scroll = 0;
    double m_movedAt = 0;  // the cursor is seen while it moves
};

}  // namespace kx
