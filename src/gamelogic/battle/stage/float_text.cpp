#include "gamelogic/battle/stage/float_text.h"

#include "gamebase/language.h"
#include "gamebase/layout.h"
#include "platform/draw/pictures.h"
#include "platform/draw/slice.h"
#include "platform/log.h"
#include "platform/sys/random.h"

#include <deque>

namespace kx {

// How a kind of text appears, rises and fades. Times are seconds since it began to show.
struct FloatWay {
    std::string_view name;
    double in;         // it has faded in
    double from, top;  // it rises to `height` between these
    double out, end;   // it fades out between these, and rises on to `reach`
    float height, reach;
    double size, wordSize;
    enum : unsigned {
        Pops = 1,
        Alone = 2 /* one at a time over a fighter */,
        Stays = 4 /* follows the fighter */,
        Plate = 8
    };
    unsigned manner = 0;
    bool pops() const { return manner & Pops; }
    bool alone() const { return manner & Alone; }
    bool stays() const { return manner & Stays; }
    bool plate() const { return manner & Plate; }
    bool isNumber() const { return !alone() && !stays(); }
};

namespace {

constexpr FloatWay kWays[] = {
    {"number", 0.125, 0, 0.6, 0.6, 0.85, 70, 90, 36, 28},
    {"critical", 0.1, 0.5, 0.7, 0.7, 0.825, 70, 90, 48, 27, FloatWay::Pops},
    {"word", 0.2, 0, 0, 1.2, 1.5, 0, 0, 28, 28, FloatWay::Alone | FloatWay::Stays},
    {"brief", 0.2, 0, 0, 1, 1.3, 0, 0, 28, 28, FloatWay::Alone | FloatWay::Stays},
    {"seal", 0.125, 0, 2, 2, 2.3, 60, 90, 40, 40, FloatWay::Alone},
    {"name", 0.125, 0, 0, 0.975, 1.1, 0, 0, 26, 26, FloatWay::Stays | FloatWay::Plate},
};
constexpr double kPopSteps = 3;  // a growing word jumps through so many sizes, to reuse its glyphs
constexpr int kScatter = 25;     // to either side, of the numbers that follow a first one
constexpr double kApart = 0.1;   // seconds between numbers over one fighter, at least
constexpr double kRead = 0.45;   // seconds for which a number stays, even if the next one has come
constexpr float kTouching = 0.005f;
constexpr double kAsideSpeed = 500;  // units a second
constexpr double kOutline = 0.115;   // of the size: heavy, since sand and flames are as bright as the letters
constexpr double kLine = 0.9;        // of the size of its letters
constexpr Size kArrow{20, 22}, kPlate{0, 38};

Color lighter(Color c) {
    auto half = [](int x) { return static_cast<std::uint8_t>((x + 255) / 2); };
    return {half(c.r), half(c.g), half(c.b), 255};
}

// Cached by colour and size, because making a style copies the name of its font.
const TextStyle& styleOf(const std::string& colour, double size) {
    static auto* all = new std::deque<std::pair<std::string, TextStyle>>;  // a deque keeps references valid as it grows
    for (auto& [name, style] : *all)
        if (style.size == size && name == colour) return style;
    Color c = parseColor(colour);
    TextStyle style{.font = getLanguageFontName(),
                    .size = size,
                    .color = c,
                    .outlineWidth = size * kOutline,
                    .gradient = TextStyle::Gradient{lighter(c), c}};
    return all->emplace_back(colour, style).second;
}

// For letters that are drawn upside down. The argument comes from styleOf.
const TextStyle& turned(const TextStyle& style) {
    static auto* all = new std::deque<std::pair<const TextStyle*, TextStyle>>;
    for (auto& [upright, own] : *all)
        if (upright == &style) return own;
    TextStyle& own = all->emplace_back(&style, style).second;
    if (own.gradient) std::swap(own.gradient->top, own.gradient->bottom);
    return own;
}

void findWay(FloatRow& row) {
    auto way = std::ranges::find(kWays, row.way, &FloatWay::name);
    if (way == std::end(kWays)) throw std::runtime_error("unknown kind of motion");
    row.moves = way;
}

bool overlap(Rect a, Rect b) {
    Rect shared = a.cut(b);
    return shared.width >= kTouching && shared.height >= kTouching;
}

double risen(const FloatWay& way, double t) {
    if (t <= way.from) return 0;
    if (t < way.top) return (t - way.from) / (way.top - way.from) * way.height;
    return way.height + (t - way.top) / (way.end - way.top) * (way.reach - way.height);
}

}  // namespace

Table<FloatRow> kFloatTextTable{{.file = "config/combat/floatTextCsv", .key = by(&FloatRow::id), .prepare = findWay}};

// ---- Letters ----

void FloatText::Line::write(std::string_view utf8) {
    for (char32_t letter : characters(utf8)) put(letter);
}

// "-12480"
void FloatText::Line::write(double value) {
    constexpr double kLargest = 1e15 - 1;
    char digits[24];
    auto whole = static_cast<long long>(std::fmin(std::abs(value), kLargest));
    auto end = std::to_chars(digits, std::end(digits), whole).ptr;
    if (value != 0) put(value > 0 ? U'+' : U'-');
    for (char* digit = digits; digit != end; ++digit) put(static_cast<char32_t>(*digit));
}

void FloatText::Line::measure() {
    const TextStyle& style = styleOf("", 1);
    width = 0;
    for (std::size_t i = 0; i < count; ++i) width += static_cast<float>(advance(letters[i], style));
}

// ---- Texts on the field ----

double FloatText::Item::appeared() const { return std::clamp(age / row->moves->in, 0.0, 1.0); }

bool FloatText::Item::leaves() const { return age >= row->moves->out; }

void FloatText::Item::leave() {
    if (leaves()) return;
    lift += static_cast<float>(risen(*row->moves, age) - risen(*row->moves, row->moves->out));
    age = row->moves->out;
}

Point FloatText::Item::foot() const {
    Point from = row->moves->stays() && carrier ? carrier->position() : Point();
    return from + at + Point(aside, risen(*row->moves, age) + lift);
}

Rect FloatText::Item::place() const {
    const FloatWay& way = *row->moves;
    double width = std::max(number.width * way.size, word.width * way.wordSize) + 2 * kOutline * way.size;
    double lines = (number.count ? way.size : 0) + (word.count ? way.wordSize : 0);
    Point middle = foot();
    return {middle.x - width / 2, middle.y, width, way.plate() ? kPlate.height : lines * kLine};
}

std::vector<Rect> FloatText::places() const {
    std::vector<Rect> all;
    for (const Item& item : m_items)
        if (item.appeared() == 1 && !item.leaves()) all.push_back(item.place());
    return all;
}

FloatText::FloatText() {
    m_items.reserve(128);
    m_stack.reserve(m_items.capacity());
}

FloatText::Item& FloatText::start(const FloatRow& row, double delay) {
    Item& item = m_items.emplace_back();
    item.row = &row;
    item.age = -delay;
    item.word.write(row.word);
    item.word.measure();
    return item;
}

void FloatText::show(ECombatBubble kind, Node& over, double height, double value, double delay) {
    const FloatRow* row = kFloatTextTable.getRecord(kind);
    if (!row) return echoWarning("can not find bubbleType: ", static_cast<int>(kind));
    const FloatWay& way = *row->moves;
    auto isHisNumber = [&](const Item& item) { return item.over == &over && item.row->moves->isNumber(); };
    bool scatters = way.isNumber() && !way.pops() && std::ranges::any_of(m_items, isHisNumber);
    for (bool taken = way.isNumber(); taken;) {
        taken = std::ranges::any_of(
            m_items, [&](const Item& item) { return isHisNumber(item) && std::abs(item.age + delay) < kApart; });
        if (taken) delay += kApart / 4;
    }
    // A new word replaces the fighter's old one. Only a death or a revival replaces the word of a death or a revival.
    std::erase_if(m_items, [&](const Item& item) {
        const FloatWay& other = *item.row->moves;
        return item.over == &over && way.alone() && other.alone() && (other.stays() || !way.stays());
    });

    Item& item = start(*row, delay);
    item.over = &over;
    if (!way.isNumber()) item.carrier = Weak<Node>(&over);
    if (!way.stays()) item.at = over.position();
    item.at = item.at + Point(scatters ? randomBetween(-kScatter, kScatter) : 0, height + (way.alone() ? 8 : 0));
    if (value == 0) return;
    item.number.write(value);
    item.number.measure();
}

void FloatText::showName(std::string_view skill, Node& over, double height) {
    const FloatRow* row = kFloatTextTable.getRecord(kSkillNameText);
    if (!row) return;
    std::erase_if(m_items, [&](const Item& item) { return item.over == &over && item.row == row; });
    Item& item = start(*row, 0);
    item.over = &over;
    item.carrier = Weak<Node>(&over);
    item.at = {0, height};
    item.word.write(skill);
    item.word.measure();
}

void FloatText::showAt(ECombatBubble kind, Point at, double value, double delay) {
    const FloatRow* row = kFloatTextTable.getRecord(kind);
    if (!row) return;
    auto isLeft = [](Point place) { return place.x < kxLayout::DESIGN_WIDTH / 2; };
    if (row->moves->alone())  // the same word for a side replaces that of the blow before
        std::erase_if(m_items,
                      [&](const Item& item) { return !item.over && item.row == row && isLeft(item.at) == isLeft(at); });
    Item& item = start(*row, delay);
    item.at = at;
    if (value == 0) return;
    item.word.write(value);
    item.word.measure();
}

void FloatText::tick(double dt) {
    for (Item& item : m_items) item.age += dt;
    std::erase_if(m_items, [](const Item& item) {
        return item.age >= item.row->moves->end || (!item.row->moves->isNumber() && item.over && !item.carrier);
    });
    hurryOld();
    makeRoom();
    auto step = static_cast<float>(kAsideSpeed * dt);
    for (Item& item : m_items)
        item.slid = item.appeared() < 1 ? item.aside : item.slid + std::clamp(item.aside - item.slid, -step, step);
}

// A number leaves early when the next one has come over the same fighter.
void FloatText::hurryOld() {
    for (Item& item : m_items) {
        auto isNext = [&](const Item& other) {
            return other.over == item.over && other.row->moves->isNumber() && other.age < item.age &&
                   other.appeared() == 1;
        };
        if (item.over && item.row->moves->isNumber() && item.age >= kRead && std::ranges::any_of(m_items, isNext))
            item.leave();
    }
}

// The name of a fighter's skill stands lowest, then his word; numbers make room for both, also for those of others, and
// for all numbers below them. What follows a fighter meets only his own texts.
void FloatText::makeRoom() {
    m_stack.clear();
    for (Item& item : m_items)
        if (item.age >= 0) m_stack.push_back(&item);
    std::ranges::sort(m_stack, {}, [](const Item* item) {
        return std::tuple(item->row->moves->isNumber(), !item->row->moves->plate(), item->foot().y, item->age);
    });
    for (auto next = m_stack.begin(); next != m_stack.end(); ++next) {
        Item& item = **next;
        for (const Rect& taken : m_taken)
            if (overlap(item.place(), taken)) item.lift += taken.y - item.place().y - item.place().height;
        for (auto other = m_stack.begin(); other != next;) {
            const Item& below = **other++;
            if ((item.row->moves->stays() && below.over != item.over) || below.leaves()) continue;
            Rect taken = below.place();
            taken.height *= static_cast<float>(below.appeared());
            if (!overlap(item.place(), taken)) continue;
            if (!moveAway(item, taken)) break;
            other = m_stack.begin();  // its new place may be taken as well
        }
    }
}

// Up above the other text, as fast as that fades in. Where there is no room above, a new text goes to the nearer edge
// of the field, and one that has been seen leaves.
bool FloatText::moveAway(Item& item, Rect from) {
    Rect own = item.place();
    float up = from.y + from.height - own.y;
    Rect above = own;
    above.y += up;
    auto isTaken = [&](const Rect& taken) { return overlap(above, taken); };
    if (std::ranges::none_of(m_taken, isTaken)) item.lift += up;
    else if (item.row->moves->isNumber() && item.appeared() == 1) return item.leave(), false;
    else if (item.foot().x - item.aside < kxLayout::DESIGN_WIDTH / 2) item.aside += from.x - own.x - own.width;
    else item.aside += from.x + from.width - own.x;
    return true;
}

// ---- Drawing ----

void FloatText::drawLine(DrawList& list, const Look& look, const Line& line, const TextStyle& style, float middle,
                         float foot) const {
    float size = static_cast<float>(style.size), x = middle - line.width * size / 2;
    for (std::size_t i = 0; i < line.count; ++i) {
        auto width = static_cast<float>(advance(line.letters[i], style));
        if (line.letters[i] == U'9') {      // the font's own has a straight stem, and "-99999" reads as letters
            constexpr float kSix = 0.697f;  // the height of a 6, which turns into a 9 about its middle
            Look own = look;
            own.place = look.place * Affine{-1, 0, 0, -1, 2 * x + width, 2 * foot + kSix * size};
            drawCharacter(list, own, U'6', turned(style), {x, foot});
        } else {
            drawCharacter(list, look, line.letters[i], style, {x, foot});
        }
        x += width;
    }
}

void FloatText::draw(DrawList& list, const Look& look) {
    for (const Item& item : m_items) {
        if (item.age < 0) continue;
        const FloatRow& row = *item.row;
        const FloatWay& way = *row.moves;
        double t = item.age;
        double there = t < way.in ? t / way.in : t < way.out ? 1 : (way.end - t) / (way.end - way.out);
        auto scale = static_cast<float>(way.pops() && t < way.in ? std::ceil(there * kPopSteps) / kPopSteps : 1);
        Point at = item.foot() + Point(item.slid - item.aside, 0);

        Look own = look;
        own.place = look.place * Affine{scale, 0, 0, scale, at.x, at.y};
        own.opacity *= static_cast<float>(there);
        const TextStyle& word = styleOf(row.colour, way.wordSize);
        float width = item.word.width * static_cast<float>(way.wordSize), middle = 0;
        if (way.plate()) {
            static const auto* plate = new Ref<Texture>(picture("frames/strip_fade"));
            float reach = width + 110;
            if (*plate) drawSlice(list, own, **plate, {60, 4, 60, 4}, {-reach / 2, -13, reach, kPlate.height});
        }
        if (row.arrow) {
            static const auto* arrow = new Ref<Texture>(picture("frames/up"));
            middle = -kArrow.width / 2 - 1;
            Look turned = own;
            float foot = -3, left = middle + width / 2 + 2;
            if (row.arrow < 0) {
                turned.place = own.place * Affine{1, 0, 0, -1, 0, 2 * foot + kArrow.height};
                turned.tint = Color::hex(0xff8a70);
            }
            drawPicture(list, turned, arrow->get(), {left, foot, kArrow.width, kArrow.height});
        }
        float size = static_cast<float>(way.size);
        if (item.number.count) drawLine(list, own, item.number, styleOf(row.colour, way.size), 0, 0);
        if (item.word.count) drawLine(list, own, item.word, word, middle, item.number.count ? size * 0.86f : 0);
    }
}

}  // namespace kx
