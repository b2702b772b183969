#pragma once
#include "platform/draw/label.h"

namespace kx {

// Makes the nodes that a layout file describes; docs/layouts.md explains the language. The path lies below
// the assets: "layout/shop". Steps without a timeline's name start by themselves.
Ref<Node> loadLayout(std::string_view path);
// Starts the steps that a layout keeps under this name. False when there are none.
bool playTimeline(Node& layout, std::string_view name);
// A colour as layouts write it: #rrggbb, #rrggbbaa or one that layout/styles names.
std::optional<Color> layoutColor(std::string_view text);

struct Tag;
struct LayoutFile;

// The attributes of one layout element, while its node is being made. A mistake is logged with its file and line, and
// so is an attribute that is never read.
class Element {
public:
    bool has(std::string_view attribute) const;  // does not count as a use of it
    std::string text(std::string_view attribute, std::string_view otherwise = {}) const;
    double number(std::string_view attribute, double otherwise = 0) const;
    bool flag(std::string_view attribute, bool otherwise = false) const;  // true, false
    Color color(std::string_view attribute, Color otherwise = {}) const;  // #rrggbb, #rrggbbaa or a named one
    Ref<Texture> picture(std::string_view attribute) const;               // a path, or a name among the frames
    // The index of the attribute's value among the words.
    int choice(std::string_view attribute, std::initializer_list<std::string_view> words, int otherwise = 0) const;
    // Size, colour and outline of letters; the attributes for a button's state end in its name: "color-disabled".
    TextStyle letters(std::string_view state = {}) const;
    // The size that the element asks for. With `keepShape`, one given side determines the other.
    Size size(Size natural, bool keepShape = false) const;
    Size room() const { return m_room; }  // of the parent
    void mistake(std::string_view what) const;

private:
    friend class LayoutBuilder;
    struct Scope {                      // where {words} are looked up
        const Element* part = nullptr;  // the element that stands for a part
        int index = 0;                  // {i}
    };
    Element(const Tag& tag, const LayoutFile& file, Scope scope, Size room, const Element* instance);
    std::optional<std::string> value(std::string_view attribute) const;
    std::optional<std::string> own(std::string_view attribute) const;
    std::string filled(std::string_view text) const;
    void reportUnused() const;

    const Tag& m_tag;
    const LayoutFile& m_file;
    Scope m_scope;
    Size m_room;
    const Element* m_instance;             // adds attributes to a part's outermost element
    std::span<const std::string> m_words;  // of the part that it stands for
    std::vector<const Tag*> m_styles;
    mutable std::uint64_t m_used = 0;  // a bit for each attribute that was read
    mutable bool m_slotted = false;
};

// Adds an element of the game's own. Position, name, frame and the other common attributes are applied afterwards.
bool registerElement(std::string name, std::function<Ref<Node>(const Element&)> make);

}  // namespace kx
