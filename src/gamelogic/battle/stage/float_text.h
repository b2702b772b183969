#pragma once
#include "gamecore/combat/status.h"
#include "gamecore/tables/table.h"
#include "platform/draw/label.h"

#include <array>

namespace kx {

// Rows of the table that the stage shows by itself, beside those that the rules ask for.
inline constexpr ECombatBubble kEnergyText{101}, kDiedText{102}, kRevivedText{103}, kSkillNameText{104};

struct FloatWay;

// A row of the table of floating texts.
struct FloatRow {
    int id = 0;
    std::string name;  // for designers
    std::string way;   // how it comes, rises and goes: number, critical, word, brief, seal, name
    std::string word;  // a value follows where there is one
    int arrow = 0;     // 1 up, -1 down
    std::string colour;

    const FloatWay* moves = nullptr;  // not in the file
};
RECORD(FloatRow, id, name, way, word, arrow, colour)
extern Table<FloatRow> kFloatTextTable;

// All words and numbers that float over a battlefield, in one node. They are kept as plain letters in a reused
// list, so that even many hits at once allocate nothing.
class FloatText : public Node {
public:
    FloatText();

    // Above a fighter, `height` over his feet. Words, of which each fighter shows one at a time, stay and go with him;
    // numbers rise from where he was, one after the other.
    void show(ECombatBubble, Node& over, double height, double value = 0, double delay = 0);
    void showName(std::string_view skill, Node& over, double height);
    void showAt(ECombatBubble, Point, double value = 0, double delay = 0);
    void clear() { m_items.clear(); }
    void keepClearOf(std::vector<Rect> places) { m_taken = std::move(places); }  // of what is shown above the field
    std::size_t count() const { return m_items.size(); }
    std::vector<Rect> places() const;  // of all that has fully appeared, oldest first

    void tick(double dt);

protected:
    void draw(DrawList&, const Look&) override;

private:
    struct Line {
        std::array<char32_t, 16> letters;
        std::size_t count = 0;
        float width = 0;  // in parts of the size
        void write(std::string_view utf8);
        void write(double value);
        void put(char32_t letter) {
            if (count < letters.size()) letters[count++] = letter;
        }
        void measure();
    };
    struct Item {
        const FloatRow* row = nullptr;
        Line word, number;
        const Node* over = nullptr;  // the fighter that it belongs to; only compared
        Weak<Node> carrier;          // the same one, if it is a word, which leaves the field with him
        Point at;                    // from the fighter that it follows, or on the field
        double age = 0;              // below 0 it waits
        float lift = 0, aside = 0;   // from its usual path, to make room for others
        float slid = 0;              // how far aside it has gone already

        double appeared() const;  // 0 to 1
        bool leaves() const;
        void leave();
        Point foot() const;
        Rect place() const;  // once it has gone aside
    };
    Item& start(const FloatRow&, double delay);
    void makeRoom();
    void hurryOld();
    bool moveAway(Item&, Rect from);  // false when it leaves instead
    void drawLine(DrawList&, const Look&, const Line&, const TextStyle&, float middle, float foot) const;

    std::vector<Item> m_items;
    std::vector<Item*> m_stack;  // used by makeRoom; a member so that its memory is reused
    std::vector<Rect> m_taken;
};

}  // namespace kx
