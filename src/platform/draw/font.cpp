/*
 * Measures characters, rasterises them into white pictures and traces their outlines with
 * FreeType, caching measurements and pictures per font file. font() turns a name into a shared
 * Font, shape() reads a character's box in parts of the size, and glyph() scales that box to whole
 * pixels and gives its texture a function that calls draw(). That function fetches its face
 * through face(), so it can run on another thread than the one that measured. Cached entries are
 * not erased, so callers may hold on to the references.
 */
#include "platform/draw/font.h"

#include "platform/log.h"
#include "platform/sys/files.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <map>

namespace kx {
namespace {

// The bold face, as the packages of Debian 12 and 13 name it.
const std::string kDefaultFonts[] = {"/usr/share/fonts/truetype/lxgw-wenkai/LXGWWenKai-Bold.ttf",
                                     "/usr/share/fonts/truetype/lxgw-wenkai/LXGWWenKai-Medium.ttf"};
const std::string kSymbols = "/usr/share/fonts/truetype/ancient-scripts/Symbola_hint.ttf";

// The font files that one thread has opened. Several threads draw characters, and they cannot share a face.
struct Faces {
    Faces() { FT_Init_FreeType(&library); }
    ~Faces() { FT_Done_FreeType(library); }
    FT_Library library = nullptr;
    std::map<std::string, FT_Face> byFile;
};

FT_Face face(const std::string& file) {
    thread_local Faces faces;
    // The null entry goes in before the file is opened. If opening fails it stays null, and later
    // calls on this thread return null without trying the disk again.
    auto [found, fresh] = faces.byFile.try_emplace(file, nullptr);
    if (fresh) FT_New_Face(faces.library, file.c_str(), 0, &found->second);
    return found->second;
}

using Coverage = std::vector<std::uint8_t>;  // how much of each pixel the letter covers

// Dilates the letter by `reach` pixels. A partly covered pixel reaches less far, which keeps the outline smooth.
Coverage widened(const Coverage& letter, int width, int height, float reach) {
    Coverage wide(letter.size());
    // Pixels further off than this add nothing, because coverage fades to 0 over the one pixel
    // beyond `reach`.
    int far = static_cast<int>(reach + 1);
    for (int dy = -far; dy <= far; ++dy) {
        for (int dx = -far; dx <= far; ++dx) {
            // What the distance adds to or takes from the coverage. With a reach of 2, a full
            // pixel still gives 255 at distance 2, where `more` is 0, but 128 at distance 2.5,
            // where it is -127. From distance 3 on it is -255 or less, and the offset is skipped.
            int more = static_cast<int>((reach - std::hypot(static_cast<float>(dx), static_cast<float>(dy))) * 255);
            if (more <= -255) continue;
            // The bounds keep both y and y + dy inside the picture, so the border needs no test
            // for each pixel.
            for (int y = std::max(0, -dy); y < std::min(height, height - dy); ++y) {
                const std::uint8_t* from = &letter[static_cast<std::size_t>((y + dy) * width)];
                std::uint8_t* to = &wide[static_cast<std::size_t>(y * width)];
                for (int x = std::max(0, -dx); x < std::min(width, width - dx); ++x) {
                    int covered = from[x + dx];
                    to[x] = static_cast<std::uint8_t>(
                        std::max<int>(to[x], covered > 0 ? std::clamp(covered + more, 0, 255) : 0));
                }
            }
        }
    }
    return wide;
}

// An image of white with the letter as its alpha. Its upper left corner lies at (left, top) from the pen.
Image draw(const std::string& file, unsigned index, float size, float outline, int left, int top, int width,
           int height) {
    FT_Face face = kx::face(file);
    // FreeType counts in 1/64 of a point, and at 72 dpi a point is a pixel: size 24.25 becomes
    // 1552.
    FT_Set_Char_Size(face, 0, std::lround(size * 64), 72, 72);
    if (FT_Load_Glyph(face, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return {};
    FT_Outline& lines = face->glyph->outline;
    // Moves the lower left corner of the picture to the origin, where FreeType expects the bitmap
    // to begin. Outlines have y upwards, so the bottom edge lies at top - height from the pen and
    // has to rise by height - top.
    FT_Outline_Translate(&lines, -left * 64, (height - top) * 64);
    Coverage coverage(static_cast<std::size_t>(width * height));
    FT_Bitmap bitmap{};
    // A positive pitch makes the first row in memory the top one, which is the order Image is
    // filled in below.
    bitmap.width = static_cast<unsigned>(width), bitmap.rows = static_cast<unsigned>(height), bitmap.pitch = width;
    bitmap.buffer = coverage.data(), bitmap.num_grays = 256, bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
    FT_Outline_Get_Bitmap(face->glyph->library, &lines, &bitmap);
    if (outline > 0) coverage = widened(coverage, width, height, outline);
    Image image{width, height, {}};
    image.pixels.reserve(coverage.size());
    for (std::uint8_t alpha : coverage) image.pixels.push_back({255, 255, 255, alpha});
    return image;
}

}  // namespace

const Font::Shape& Font::shape(char32_t character) {
    auto [found, fresh] = m_shapes.try_emplace(character);
    Shape& shape = found->second;
    // Faces are fetched just for a new character. If the font cannot be opened, the entry keeps
    // its defaults: an advance of half the size and an empty box, for which glyph() makes no
    // picture.
    FT_Face face = fresh ? kx::face(m_file) : nullptr;
    if (!face) return shape;
    shape.file = &m_file;
    shape.index = FT_Get_Char_Index(face, character);
    // Index 0 means that the font lacks the character. If the symbol font lacks it too, index and
    // face stay as they are, and the font's own sign for missing characters is measured.
    if (FT_Face symbols = shape.index ? nullptr : kx::face(kSymbols)) {
        if (unsigned index = FT_Get_Char_Index(symbols, character))
            shape.index = index, shape.file = &kSymbols, face = symbols;
    }
    if (FT_Load_Glyph(face, shape.index, FT_LOAD_NO_SCALE) != 0) return shape;
    const FT_Glyph_Metrics& m = face->glyph->metrics;
    // Unscaled metrics come in font units, so one measurement serves all sizes: with 1000 units to
    // the em, an advance of 600 becomes 0.6.
    auto part = [&](FT_Pos units) { return static_cast<float>(units) / static_cast<float>(face->units_per_EM); };
    shape.advance = part(m.horiAdvance);
    shape.left = part(m.horiBearingX), shape.right = shape.left + part(m.width);
    shape.top = part(m.horiBearingY), shape.bottom = shape.top - part(m.height);
    return shape;
}

const Glyph& Font::glyph(char32_t character, float size, float outline) {
    // Rounding keeps the cache small: sizes 24 and 24.1 both give 96 quarters and share a picture.
    // At least one quarter is kept, so the size never becomes 0.
    auto quarters = static_cast<std::uint64_t>(std::max(1L, std::lround(size * 4))),
         eighths = static_cast<std::uint64_t>(std::lround(outline * 8));
    // The key packs the character into the low 32 bits, the quarters into the next 16 and the
    // eighths above them.
    auto [found, fresh] = m_glyphs.try_emplace(character | quarters << 32 | eighths << 48);
    Glyph& glyph = found->second;
    if (!fresh) return glyph;
    // From here on the rounded values count, so the picture does not depend on which of the sizes
    // sharing a key came first.
    size = static_cast<float>(quarters) / 4, outline = static_cast<float>(eighths) / 8;
    const Shape& shape = this->shape(character);
    if (shape.right <= shape.left) return glyph;
    auto floor = [](float x) { return static_cast<int>(std::floor(x)) - 1; };  // a clear border, for moving text
    // Left and bottom round down, top and right round up through the double minus, each with a
    // pixel to spare. A left edge at 1.2 and a right edge at 21.6 give left 0 and width 23.
    glyph.left = floor(shape.left * size - outline), glyph.top = -floor(-shape.top * size - outline);
    int width = -floor(-shape.right * size - outline) - glyph.left,
        height = glyph.top - floor(shape.bottom * size - outline);
    glyph.picture = make<Texture>(
        Size(width, height), [=, file = shape.file, index = shape.index, left = glyph.left, top = glyph.top](int, int) {
            return draw(*file, index, size, outline, left, top, width, height);
        });
    return glyph;
}

std::string Font::lines(char32_t character) const {
    std::string path;
    FT_Face face = kx::face(m_file);
    if (!face || FT_Load_Char(face, character, FT_LOAD_NO_SCALE) != 0) return path;
    struct To {
        std::string& path;
        double unit;
        // Returns 0 because any other value makes FT_Outline_Decompose stop early.
        int put(char word, std::initializer_list<const FT_Vector*> points) {
            path += word;
            for (const FT_Vector* p : points)
                path += str(std::lround(static_cast<double>(p->x) * unit), ' ',
                            std::lround(static_cast<double>(-p->y) * unit), ' ');
            return 0;
        }
    } to{path, 1000.0 / face->units_per_EM};
    FT_Outline_Funcs words{};
    words.move_to = [](const FT_Vector* a, void* to) { return static_cast<To*>(to)->put('M', {a}); };
    words.line_to = [](const FT_Vector* a, void* to) { return static_cast<To*>(to)->put('L', {a}); };
    words.conic_to = [](const FT_Vector* a, const FT_Vector* b, void* to) {
        return static_cast<To*>(to)->put('Q', {a, b});
    };
    words.cubic_to = [](const FT_Vector* a, const FT_Vector* b, const FT_Vector* c, void* to) {
        return static_cast<To*>(to)->put('C', {a, b, c});
    };
    FT_Outline_Decompose(&face->glyph->outline, &words, &to);
    return path;
}

Font& font(const std::string& name) {
    // Two maps, so that names which lead to the same file share one Font and its caches. A
    // std::map does not move its entries, so the pointers in `names` stay good as `files` grows.
    static auto* names = new std::map<std::string, Font*>;
    static auto* files = new std::map<std::string, Font>;
    Font*& font = (*names)[name];
    if (!font) {
        std::string own = filePath(name.starts_with("ui/") ? name.substr(3) : name);
        const std::string& standard = kDefaultFonts[fileExists(kDefaultFonts[0]) ? 0 : 1];
        const std::string& file = !name.empty() && fileExists(own) ? own : standard;
        if (!fileExists(file)) echoError("the font is missing: install the package fonts-lxgw-wenkai");
        font = &files->try_emplace(file, file).first->second;
    }
    return *font;
}

}  // namespace kx
