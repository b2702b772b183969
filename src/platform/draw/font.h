#pragma once
#include "platform/texture.h"

#include <string>
#include <unordered_map>

namespace kx {

// A character as drawn in one size: whole pixels, so that standing text is sharp.
struct Glyph {
    Ref<Texture> picture;   // none: a space
    int left = 0, top = 0;  // from the pen to its upper left corner, upwards positive
};

// The characters of one font file. Emoji and other symbols that it lacks come from a common one.
class Font {
public:
    explicit Font(std::string file) : m_file(std::move(file)) {}
    // How far the pen moves, in parts of the size.
    float advance(char32_t character) { return shape(character).advance; }
    // Sizes in pixels, kept in quarters; the outline reaches so far outside the letter, in eighths.
    const Glyph& glyph(char32_t character, float size, float outline = 0);
    // A character's outline as SVG path data, 1000 units high, y down, the pen at the origin.
    std::string lines(char32_t character) const;

private:
    struct Shape {  // in parts of the size
        float advance = 0.5f, left = 0, bottom = 0, right = 0, top = 0;
        unsigned index = 0;
        const std::string* file = nullptr;
    };
    const Shape& shape(char32_t character);

    std::string m_file;
    std::unordered_map<char32_t, Shape> m_shapes;
    std::unordered_map<std::uint64_t, Glyph> m_glyphs;
};

// By file or by name; a name without a file of its own is the default font.
Font& font(const std::string& name);

}  // namespace kx
