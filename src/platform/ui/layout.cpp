/*
 * Builds trees of nodes from layout files. loadLayout refreshes the shared book of styles, then a
 * builder wraps each tag in an Element, which answers questions about attributes, and either calls
 * the maker registered for the tag's name or builds the part of that name in its place. After a
 * maker has run, the common attributes are applied, the children are built inside the node, and
 * the node is placed last, since its size and scale must be known. Timelines found on the way end
 * up in a child of the root, where playTimeline looks for them. Makers must be registered before a
 * layout that uses them is loaded.
 */
#include "platform/ui/layout.h"

#include "platform/color_layer.h"
#include "platform/draw/pictures.h"
#include "platform/draw/slice.h"
#include "platform/log.h"
#include "platform/ui/arrangement.h"
#include "platform/ui/layout_file.h"
#include "platform/ui/table_view.h"
#include "platform/unique.h"

#include <charconv>
#include <climits>
#include <map>

namespace kx {
namespace {

constexpr Size kScreen{1480, 720};  // for which layouts are drawn

using Maker = std::function<Ref<Node>(const Element&)>;

// Created at the first call, so elements can be registered while other statics are still being set
// up, and never destroyed.
std::map<std::string, Maker, std::less<>>& makers() {
    static auto* all = new std::map<std::string, Maker, std::less<>>;
    return *all;
}

// The root points into the styles file, which the style book keeps alive.
struct Part {
    const Tag* root;
    std::vector<std::string> words;  // its {parameters}, filled in by the element that uses it
};

// The names that "layout/styles" gives to attributes, colours and groups of elements.
struct StyleBook {
    // Owns the tags that the pointers in `styles` and `parts` lead to, so the three must be
    // replaced together.
    std::shared_ptr<const LayoutFile> file;
    std::map<std::string, const Tag*, std::less<>> styles;
    std::map<std::string, Part, std::less<>> parts;
    std::map<std::string, std::string, std::less<>> colors;
};

StyleBook& styleBook() {
    static auto* book = new StyleBook;
    return *book;
}

// Gathers the parameters from the attributes of a tag and of everything below it: "{a} of {b}"
// adds "a" and "b". A name used twice is listed twice, which does no harm as the list is only
// searched.
void collectWords(const Tag& tag, std::vector<std::string>& words) {
    for (const auto& attribute : tag.attributes) {
        std::string_view text = attribute.value;
        for (std::size_t open, close;
             (open = text.find('{')) != text.npos && (close = text.find('}', open)) != text.npos;
             text.remove_prefix(close))
            words.emplace_back(text.substr(open + 1, close - open - 1));
    }
    for (const Tag& child : tag.children) collectWords(child, words);
}

void readStyles() {
    StyleBook& book = styleBook();
    auto file = layoutFile("layout/styles");
    // The same pointer means the same file, and the book can stay. Otherwise it is emptied first,
    // so that no name keeps pointing into the old tags.
    if (file == book.file) return;
    book = {file, {}, {}, {}};
    if (!file) return;
    for (const Tag& tag : file->root.children) {
        const auto* name = tag.find("name");
        if (tag.name == "colors")
            for (auto& color : tag.attributes) book.colors[color.name] = color.value;
        else if (name && tag.name == "style") book.styles[name->value] = &tag;
        else if (name && tag.name == "part" && tag.children.size() == 1)
            collectWords(tag, (book.parts[name->value] = {&tag.children[0], {}}).words);
        else
            echoWarning(file->path, ".xml:", tag.line, ": <", tag.name,
                        "> is neither colors, nor a style with a name, nor a part with a name and one element");
    }
}

// Calls `use` for each word between spaces; spaces in a row give no empty words. Both limits
// matter for the last word, after which no space is found.
template<class Use> void eachWord(std::string_view words, Use use) {
    while (!words.empty()) {
        std::size_t end = std::min(words.find(' '), words.size());
        if (end > 0) use(words.substr(0, end));
        words.remove_prefix(std::min(end + 1, words.size()));
    }
}

// A stretched picture behind its parent's children, always as large as the parent.
class Frame : public Node {
public:
    explicit Frame(Ref<Texture> picture) : m_picture(std::move(picture)) {}

protected:
    void draw(DrawList& list, const Look& look) override {
        // The parent's size is read at each drawing, so the frame follows a parent that is resized
        // later.
        drawSlice(list, look, *m_picture, m_picture->margins(),
                  {0, 0, parent()->size().width, parent()->size().height});
    }

private:
    Ref<Texture> m_picture;
};

// The named timelines of a layout, kept in a hidden child of its outermost node.
class Timelines : public Node {
public:
    // The node is held weakly, since it can be removed while the layout lives on. The steps stay
    // here unplayed, so a timeline can be started again.
    struct Entry {
        std::string timeline;
        Weak<Node> node;
        Steps steps;
    };
    std::vector<Entry> entries;
};

}  // namespace

bool registerElement(std::string name, Maker make) {
    claimName("layout element", name, std::string("registerElement"));
    // A maker that is already there under this name stays, and the result is then false.
    return makers().emplace(std::move(name), std::move(make)).second;
}

// ---- Attributes of an element ----

Element::Element(const Tag& tag, const LayoutFile& file, Scope scope, Size room, const Element* instance)
    : m_tag(tag), m_file(file), m_scope(scope), m_room(room), m_instance(instance) {
    // These names are parameters for the inside of the part. has() and value() hide them, so that
    // they aren't also taken for attributes of its root.
    if (auto part = styleBook().parts.find(tag.name); part != styleBook().parts.end()) m_words = part->second.words;
    auto& styles = styleBook().styles;
    // The style named like the tag comes first and those listed in "style" follow. Since value()
    // searches backwards, <label style="big red"> asks red, then big, then label.
    if (auto found = styles.find(tag.name); found != styles.end()) m_styles.push_back(found->second);
    eachWord(own("style").value_or(""), [&](std::string_view name) {
        if (auto found = styles.find(name); found != styles.end()) m_styles.push_back(found->second);
        else mistake(str("there is no style \"", name, "\""));
    });
}

// Only warns. The callers go on with a fallback, so one bad attribute doesn't stop the layout.
void Element::mistake(std::string_view what) const {
    echoWarning(m_file.path, ".xml:", m_tag.line, ": <", m_tag.name, "> ", what);
}

// Only tests and doesn't mark the attribute as used; that happens when it is read through own().
// An attribute that is empty once filled in counts as absent, so w="{w}" falls back to the styles
// if the part was given no w.
bool Element::has(std::string_view attribute) const {
    if (std::ranges::find(m_words, attribute) != m_words.end()) return false;
    if (m_instance && m_instance->has(attribute)) return true;
    if (const auto* own = m_tag.find(attribute); own && !filled(own->value).empty()) return true;
    return std::ranges::any_of(m_styles, [&](const Tag* style) { return style->find(attribute); });
}

// What the user of a part wrote goes before what the part's root says itself, and both go before
// the styles.
std::optional<std::string> Element::value(std::string_view attribute) const {
    if (std::ranges::find(m_words, attribute) != m_words.end()) return {};  // a parameter of the part
    if (m_instance)
        if (auto value = m_instance->value(attribute)) return value;
    if (auto value = own(attribute)) return value;
    for (auto style = m_styles.rbegin(); style != m_styles.rend(); ++style)
        if (auto* found = (*style)->find(attribute)) return found->value;
    return {};
}

std::optional<std::string> Element::own(std::string_view attribute) const {
    const auto* found = m_tag.find(attribute);
    if (!found) return {};
    // One bit per attribute, by its position in the tag. It is set even if the text turns out
    // empty, because the attribute was asked for.
    m_used |= std::uint64_t{1} << (found - m_tag.attributes.data());
    std::string text = filled(found->value);
    return text.empty() ? std::nullopt : std::optional(std::move(text));
}

// Replaces {i} by the number of a repeated element and {word} by what the part was given.
std::string Element::filled(std::string_view text) const {
    std::string out;
    while (true) {
        // Without a '{' the whole text has been copied by the next line and the loop ends. A '{'
        // that is never closed is kept as it stands. With index 3, "row {i}" becomes "row 3". A
        // word is looked up with own() on the element that uses the part, which fills in its own
        // braces first, so parameters pass through nested parts.
        std::size_t open = text.find('{'), close = text.find('}', open);
        out += text.substr(0, open);
        if (close == text.npos) return out += open == text.npos ? "" : text.substr(open);
        std::string_view word = text.substr(open + 1, close - open - 1);
        if (word == "i") out += str(m_scope.index);
        else if (m_scope.part) out += m_scope.part->own(word).value_or("");
        else mistake(str("there is nothing to put in for {", word, "}"));
        text.remove_prefix(close + 1);
    }
}

std::string Element::text(std::string_view attribute, std::string_view otherwise) const {
    return value(attribute).value_or(std::string(otherwise));
}

double Element::number(std::string_view attribute, double otherwise) const {
    auto text = value(attribute);
    if (!text) return otherwise;
    double number = otherwise;
    const char* end = text->data() + text->size();
    // The whole text must be a number: "12px" stops at the p and gives the fallback with a
    // warning.
    if (auto result = std::from_chars(text->data(), end, number); result.ec != std::errc{} || result.ptr != end) {
        mistake(str(attribute, "=\"", *text, "\" is no number"));
        return otherwise;
    }
    return number;
}

int Element::choice(std::string_view attribute, std::initializer_list<std::string_view> words, int otherwise) const {
    auto text = value(attribute);
    if (!text) return otherwise;
    // The result is the position in the list, so callers depend on the order of the words they
    // pass.
    if (auto found = std::ranges::find(words, *text); found != words.end())
        return static_cast<int>(found - words.begin());
    std::string known;
    for (std::string_view word : words) known += str(known.empty() ? "" : ", ", word);
    mistake(str(attribute, "=\"", *text, "\" is none of ", known));
    return otherwise;
}

bool Element::flag(std::string_view attribute, bool otherwise) const {
    return choice(attribute, {"false", "true"}, otherwise);
}

std::optional<Color> layoutColor(std::string_view text) {
    // Lets colours be asked for by name before the first layout is loaded.
    if (!styleBook().file) readStyles();
    auto& named = styleBook().colors;
    // A name is replaced once; a colour defined by another colour's name isn't followed further.
    if (auto found = named.find(text); found != named.end()) text = found->second;
    std::uint32_t value = 0;
    bool read = text.starts_with('#') &&
                std::from_chars(text.data() + 1, text.data() + text.size(), value, 16).ptr == text.data() + text.size();
    if (read && text.size() == 7) return Color::hex(value);
    if (!read || text.size() != 9) return {};
    // Nine characters carry the opacity in the last two digits: "#ff000080" gives the colour
    // ff0000 and an opacity of 128.
    Color color = Color::hex(value >> 8);
    color.a = static_cast<std::uint8_t>(value);
    return color;
}

Color Element::color(std::string_view attribute, Color otherwise) const {
    auto text = value(attribute);
    if (!text) return otherwise;
    if (auto color = layoutColor(*text)) return *color;
    mistake(str(attribute, "=\"", *text, "\" is no colour"));
    return otherwise;
}

Ref<Texture> Element::picture(std::string_view attribute) const {
    auto path = value(attribute);
    // "none" lets an element switch off a picture that one of its styles sets.
    if (!path || *path == "none") return nullptr;
    Ref<Texture> picture = kx::picture(path->find('/') == path->npos ? "frames/" + *path : *path);
    if (!picture) mistake(str(attribute, "=\"", *path, "\" is no picture"));
    return picture;
}

TextStyle Element::letters(std::string_view state) const {
    // With the state "off", "color-off" is used if the element has it, otherwise plain "color".
    // Each attribute falls back on its own, so a state needs to name only what differs.
    auto key = [&](std::string_view attribute) {
        std::string own = str(attribute, state.empty() ? "" : "-", state);
        return has(own) ? own : std::string(attribute);
    };
    TextStyle style;
    style.size = number(key("size"), 24);
    style.color = color(key("color"));
    std::string outline = key("outline");
    if (text(outline, "none") == "none") return style;
    style.outline = color(outline);
    // Without a width of its own the outline grows with the letters: the usual size 24 gets 1.5.
    style.outlineWidth = number(key("outline-width"), style.size < 22 ? 1.2 : style.size < 30 ? 1.5 : 2);
    return style;
}

Size Element::size(Size natural, bool keepShape) const {
    // A side is, in this order, a share of the room, a plain number, or what two margins leave
    // over. In a room 400 wide, "50%" gives 200, and x="10" with right="30" gives 360. Otherwise
    // it stays open for the caller to settle.
    auto side = [&](std::string_view name, std::string_view from, std::string_view to,
                    float room) -> std::optional<double> {
        auto text = value(name);
        if (text && text->ends_with('%')) return room * std::atof(text->c_str()) / 100;
        if (text) return number(name);
        if (has(from) && has(to)) return room - number(from) - number(to);
        return {};
    };
    auto w = side("w", "x", "right", m_room.width), h = side("h", "y", "bottom", m_room.height);
    // If one side is given, the other follows the natural shape: 200 by 100 with w="50" becomes 50
    // by 25. The test against 0 avoids a division by zero.
    if (keepShape && w && !h && natural.width > 0) h = *w * natural.height / natural.width;
    if (keepShape && h && !w && natural.height > 0) w = *h * natural.width / natural.height;
    return {w.value_or(natural.width), h.value_or(natural.height)};
}

// Call it only when everything that may read the element is done, children and part included, or
// attributes still to be read would be reported.
void Element::reportUnused() const {
    for (std::size_t i = 0; i < m_tag.attributes.size(); ++i)
        if (!(m_used >> i & 1))
            mistake(str("has no use for ", m_tag.attributes[i].name, "=\"", m_tag.attributes[i].value, "\""));
}

// ---- From elements to nodes ----

// Makes the nodes for the elements of a layout file.
class LayoutBuilder {
public:
    Ref<Node> build(const Tag& tag, const LayoutFile& file, Element::Scope scope, Size room, bool arranged = false,
                    const Element* instance = nullptr);
    // Filled in by fill() over the whole build, parts included; loadLayout then moves it into the
    // root.
    std::vector<Timelines::Entry> kept;

private:
    void fill(Node& parent, const std::vector<Tag>& tags, const LayoutFile& file, Element::Scope scope);
    void finish(Node& node, const Element& element, bool arranged);
    void place(Node& node, const Element& element);
    Steps readSteps(const Element& list);
    Steps readStep(const Element&);
    int m_depth = 0;
};

Ref<Node> LayoutBuilder::build(const Tag& tag, const LayoutFile& file, Element::Scope scope, Size room, bool arranged,
                               const Element* instance) {
    Element element(tag, file, scope, room, instance);
    // An "if" that is empty once filled in leaves the element out: if="{icon}" shows it only where
    // the part was given an icon.
    if (tag.find("if") && !element.own("if")) return nullptr;
    // Read just to mark it as used; fill() has already acted on it.
    element.own("times");
    Ref<Node> node;
    auto& parts = styleBook().parts;
    // Makers are asked first, so a part can't replace a registered element of the same name. The
    // limit on the depth ends a part that contains itself.
    if (auto maker = makers().find(tag.name); maker != makers().end()) {
        node = maker->second(element);
        if (!node) return nullptr;
        finish(*node, element, arranged);
    } else if (auto part = parts.find(tag.name); part != parts.end() && m_depth < 20) {
        ++m_depth;
        // The element is passed twice for two purposes: as the scope it fills in {words}
        // everywhere inside the part, as the instance its attributes override those of the part's
        // root only.
        node = build(*part->second.root, *styleBook().file, {&element, scope.index}, room, arranged, &element);
        --m_depth;
        // Children written inside the use of a part go to its slot; if it had none, they are added
        // to the part's root.
        if (node && !element.m_slotted) fill(*node, tag.children, file, scope);
    } else {
        element.mistake("is neither an element nor a part");
        return nullptr;
    }
    element.reportUnused();
    return node;
}

void LayoutBuilder::fill(Node& parent, const std::vector<Tag>& tags, const LayoutFile& file, Element::Scope scope) {
    auto* list = dynamic_cast<kxTableViewHelper*>(&parent);
    auto* scroll = dynamic_cast<ScrollView*>(&parent);
    // Such parents set the positions of their children themselves, so finish() must not place
    // them.
    bool arranged = list || dynamic_cast<Arrangement*>(&parent);
    for (const Tag& tag : tags) {
        if (tag.name == "slot" && scope.part) {
            scope.part->m_slotted = true;
            // The children are built with the file and scope where they were written, so their
            // {words} mean what they mean there and warnings name the right file.
            fill(parent, scope.part->m_tag.children, scope.part->m_file, scope.part->m_scope);
            continue;
        }
        if (tag.name == "steps") {
            Element element(tag, file, scope, parent.size(), nullptr);
            std::string timeline = element.text("timeline");
            Steps steps = readSteps(element);
            // Steps without a timeline run on the parent from the start; named ones wait for
            // playTimeline.
            if (timeline.empty()) alongside(parent, std::move(steps));
            else kept.push_back({timeline, &parent, std::move(steps)});
            element.reportUnused();
            continue;
        }
        const auto* times = tag.find("times");
        // times="3" builds the tag with {i} as 1, 2 and 3, and times="0" builds nothing. A tag
        // without it keeps the number of the repeated element around it.
        for (int i = 1, n = times ? std::atoi(times->value.c_str()) : 1; i <= n; ++i) {
            Ref<Node> child = build(tag, file, {scope.part, times ? i : scope.index}, parent.size(), arranged);
            if (child && list) list->add(child);
            else if (child) (scroll ? scroll->content() : parent).add(child, child->order());
        }
    }
}

// Applies the attributes that all elements have.
void LayoutBuilder::finish(Node& node, const Element& e, bool arranged) {
    if (e.has("name")) node.setName(e.text("name"));
    if (e.has("tag")) node.setTag(static_cast<int>(e.number("tag")));
    if (e.has("fill")) {
        Color color = e.color("fill");
        // The layer gets the opacity separately, from the colour's last two digits. The lowest
        // order puts it behind the children.
        auto layer = make<ColorLayer>(node.size(), color);
        layer->setOpacity(color.a);
        node.add(layer, INT_MIN);
    }
    if (Ref<Texture> frame = e.picture("frame")) node.add(make<Frame>(frame), INT_MIN);
    fill(node, e.m_tag.children, e.m_file, e.m_scope);
    // Arranging and measuring need the children, so they come after fill().
    if (auto* arrangement = dynamic_cast<Arrangement*>(&node)) arrangement->arrange();
    if (auto* list = dynamic_cast<kxTableViewHelper*>(&node)) list->layout();
    else if (auto* scroll = dynamic_cast<ScrollView*>(&node)) scroll->fitContent();

    // Has to be set here, before the node has a parent, because fill() passes this order on when
    // it adds the node.
    if (e.has("order")) node.setOrder(static_cast<int>(e.number("order")));
    if (e.has("scale")) node.setScale(e.number("scale"));
    if (e.has("turn")) node.setRotation(e.number("turn"));
    if (e.has("flip")) node.setMirrored(e.flag("flip"));
    if (e.has("opacity")) node.setOpacity(e.number("opacity"));
    if (e.has("tint")) node.setTint(e.color("tint"));
    if (e.has("visible")) node.setVisible(e.flag("visible"));
    if (e.has("grey")) node.setGrey(e.flag("grey"));
    // Comes after the scale is set, which place() multiplies into the size.
    if (!arranged) place(node, e);
}

// x and y name the upper left corner, measured from that of the parent; for a text they name the point that it is
// aligned to, in the middle of its line. An element without them is centred.
void LayoutBuilder::place(Node& node, const Element& e) {
    Point anchor = node.anchor();
    double scale = node.scale().x;
    Size size{node.size().width * scale, node.size().height * scale}, room = e.m_room;
    auto* text = dynamic_cast<Label*>(&node);
    // Returns where the anchor lies, counted from the near edge. In a room of 400, a node 100 wide
    // with its anchor in the middle gets 60 for x="10", 340 for right="10" and 200 for neither. If
    // both are given, the near one decides. A text has no extent here, as its position is the
    // aligned point itself.
    auto from = [&](std::string_view near, std::string_view far, double room, double size, double anchor) {
        double lead = text ? 0 : anchor * size, rest = text ? 0 : size - lead;
        if (e.has(near)) return e.number(near) + lead;
        if (e.has(far)) return room - e.number(far) - rest;
        return room / 2 + (text ? 0 : lead - size / 2);
    };
    double x = from("x", "right", room.width, size.width, anchor.x);
    // The file counts y downwards while anchors and nodes count upwards, hence 1 - anchor.y here
    // and the subtraction from the room's height below.
    double y = from("y", "bottom", room.height, size.height, 1 - anchor.y);
    if (text && anchor.y == 1) y -= measureText("|", text->style()).height / 2;
    node.setPosition({x + e.number("dx"), room.height - y - e.number("dy")});
}

Steps LayoutBuilder::readSteps(const Element& list) {
    Steps all;
    // Each step begins when the one before it has ended.
    for (const Tag& tag : list.m_tag.children)
        all.then(readStep({tag, list.m_file, list.m_scope, list.m_room, nullptr}));
    return all;
}

Steps LayoutBuilder::readStep(const Element& e) {
    std::string_view name = e.m_tag.name;
    double time = e.number("time");
    int way = e.choice("ease", {"linear", "in", "out", "in-out"});
    Ease ease = way == 1 ? Ease::in(2) : way == 2 ? Ease::sineOut() : way == 3 ? Ease::inOut(2) : Ease{};
    Steps step;
    // Each kind reads only its own attributes, and reportUnused() below names the rest. "down" is
    // negated because nodes count y upwards. Without "times" a repeat never ends.
    if (name == "wait") step.wait(time);
    else if (name == "move") step.moveBy({e.number("right"), -e.number("down")}, time, ease);
    else if (name == "scale") step.scaleTo(e.number("to", 1), time, ease);
    else if (name == "turn") step.rotateBy(e.number("by"), time, ease);
    else if (name == "fade") step.fadeTo(e.number("to"), time, ease);
    else if (name == "show") step.show();
    else if (name == "hide") step.hide();
    else if (name == "repeat" && e.has("times")) step.repeat(static_cast<int>(e.number("times")), readSteps(e));
    else if (name == "repeat") step.forever(readSteps(e));
    else if (name == "together") {
        // The children run side by side here, not in turn; to run some in turn within it, wrap
        // them in a repeat with times="1".
        std::vector<Steps> parts;
        for (const Tag& tag : e.m_tag.children)
            parts.push_back(readStep({tag, e.m_file, e.m_scope, e.m_room, nullptr}));
        step.together(std::move(parts));
    } else e.mistake("is no step");
    e.reportUnused();
    return step;
}

Ref<Node> loadLayout(std::string_view path) {
    // Counts calls that are still running, since a maker may load another layout while it builds
    // its element. Level counts down again on every way out.
    static int depth = 0;
    struct Level {
        Level() { ++depth; }
        ~Level() { --depth; }
    } level;
    if (depth == 1) readStyles();  // may have changed since the last layout, but must not within one
    auto file = layoutFile(path);
    if (!file) return nullptr;
    if (depth > 20) {
        echoWarning(path, ".xml: contains itself");
        return nullptr;
    }
    LayoutBuilder builder;
    // Passed as arranged, so the root isn't placed in the screen; its position is left to the
    // caller.
    Ref<Node> root = builder.build(file->root, *file, {}, kScreen, true);
    if (!root) return nullptr;
    root->setAnchor({0, 0});
    if (!builder.kept.empty()) {
        auto timelines = make<Timelines>();
        timelines->entries = std::move(builder.kept);
        root->add(timelines);
    }
    return root;
}

bool playTimeline(Node& layout, std::string_view name) {
    bool found = false;
    // Looks only at direct children, where loadLayout put the timelines. A layout nested deeper
    // keeps its own and has to be asked separately.
    for (auto& child : layout.children()) {
        auto* timelines = dynamic_cast<Timelines*>(child.get());
        if (!timelines) continue;
        for (auto& entry : timelines->entries) {
            // Several entries can share a name and then start together. One whose node is gone is
            // skipped, and if no other is left the result is false.
            if (entry.timeline != name || !entry.node) continue;
            // Steps that are started by another step begin a frame later. What they hide at first must not be seen
            // until then.
            Runner beginning;
            beginning.run(*entry.node, entry.steps);
            // Advancing by no time carries out what happens at once, such as a hide at the start;
            // play() then runs the same steps from their beginning.
            beginning.advance(0);
            play(*entry.node, entry.steps);
            found = true;
        }
    }
    return found;
}

}  // namespace kx
