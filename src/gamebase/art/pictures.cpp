/*
 * Turns a path into a texture by looking up its recipe in a table and laying the drawings it names
 * over each other. pictureAt() takes the line that findLine() gives, splits its drawing column
 * into Layers, draws them from the bottom up on one Collage and writes the words last. What a
 * wildcard matched travels along as `star` and is filled into the words and into what the painters
 * are asked to draw. The first layer matters most: it sets the size, and when it is a plain piece
 * it is also the ground that decides the margins and the look of the words.
 */
#include "gamebase/art/pictures.h"

#include "gamebase/art/design_cell.h"
#include "gamebase/art/effect_icons.h"
#include "gamebase/art/portraits.h"
#include "platform/sys/data_file.h"
#include "platform/text.h"

#include <algorithm>
#include <cstdlib>

namespace kx {
namespace {

// ---- The table of paths, assets/image/paths.csv; the README beside it tells how to read a line ----

struct Line {
    std::string path, drawing, words;
};

struct Lines {
    std::map<std::string, Line, std::less<>> exact;
    std::vector<Line> families;  // with a wildcard in their path; the first match counts
};

// Read on the first call and then kept for good, so the pointers that findLine() hands out stay
// valid.
const Lines& lines() {
    static const Lines all = [] {
        Lines lines;
        Csv table = readCsvFile("image/paths.csv");
        for (std::size_t i = 0; i < table.rows(); ++i) {
            Line line{table.cell(i, "path"), table.cell(i, "drawing"), table.cell(i, "words")};
            // emplace() does not overwrite, so of two lines with the same path the first counts,
            // as it does among the families.
            if (line.path.find_first_of("*?") == line.path.npos) lines.exact.emplace(line.path, std::move(line));
            else lines.families.push_back(std::move(line));
        }
        return lines;
    }();
    return all;
}

// Whether a path belongs to a family, and what its star stands for there.
bool fits(std::string_view family, std::string_view path, std::string& star) {
    auto same = [](char wanted, char c) { return wanted == c || wanted == '?'; };
    std::size_t at = std::min(family.find('*'), family.size()), rest = family.size() - std::min(at + 1, family.size());
    // The beginning and the end must not overlap in the path, so "a*a" does not fit "a". The star
    // may stand for nothing at all.
    if (path.size() < at + rest || (at == family.size() && path.size() != at)) return false;
    if (!std::ranges::equal(family.substr(0, at), path.substr(0, at), same)) return false;
    if (!std::ranges::equal(family.substr(family.size() - rest), path.substr(path.size() - rest), same)) return false;
    star = path.substr(at, path.size() - at - rest);
    return true;
}

// A line with the exact path goes before every family and leaves `star` as it was, which is empty
// when pictureAt() calls.
const Line* findLine(std::string_view path, std::string& star) {
    if (auto found = lines().exact.find(path); found != lines().exact.end()) return &found->second;
    auto found = std::ranges::find_if(lines().families, [&](const Line& line) { return fits(line.path, path, star); });
    return found == lines().families.end() ? nullptr : &*found;
}

// "@hero/heroSkillCsv.name" looks up the wildcard's text in that design table; in other texts it replaces each "*".
std::string filledIn(std::string text, const std::string& star) {
    if (text.starts_with('@')) return designCell(text.substr(1), star);
    // Going on behind the inserted text keeps a "*" within it from being replaced again.
    for (std::size_t at = 0; (at = text.find('*', at)) != text.npos; at += star.size()) text.replace(at, 1, star);
    return text;
}

Size sizeOf(std::string_view piece) {
    Ref<Texture> drawn = picture(piece);
    return drawn ? drawn->size() : Size();
}

// ---- What can be drawn besides plain pieces ----

template<void (*draw)(Collage&, const Figure&, const Rect&)>
bool ofFigure(Collage& collage, const std::string& who, const Rect& area) {
    // Gives a drawing of a figure the form that the table of painters needs. An unknown figure
    // returns false, and pictureAt() then gives up the whole picture.
    const Figure* figure = findFigure(who);
    if (figure) draw(collage, *figure, area);
    return figure;
}

// Names are joined by "+", as in "2002+2003". Unknown ones are left out, and the group counts as
// drawn even if nobody remains.
bool drawPeople(Collage& collage, const std::string& names, const Rect& area) {
    std::vector<const Figure*> people;
    for (std::size_t at = 0, end; at < names.size(); at = end + 1) {
        end = std::min(names.find('+', at), names.size());
        if (const Figure* figure = findFigure(std::string_view(names).substr(at, end - at))) people.push_back(figure);
    }
    drawGroup(collage, people, area);
    return true;
}

// The whole backdrop of a scene, standing still.
bool drawScene(Collage& collage, const std::string& id, const Rect& area) {
    static const Csv table = readCsvFile("image/scene/scenes.csv");
    bool known = false;
    for (std::size_t i = 0; i < table.rows(); ++i) {
        auto number = [&](const char* column) { return std::atof(table.cell(i, column).c_str()); };
        // Rows are drawn in the order of the table, so a later piece lies over an earlier one.
        if (table.cell(i, "scene") != id) continue;
        known = true;
        std::string piece = "scene/" + table.cell(i, "piece");
        Size size = sizeOf(piece);
        double width = size.width * number("scale"), height = size.height * number("scale"), copies = number("copies");
        for (int k = 0; k < copies; ++k) {
            // The copies stand side by side with their middle at x: three copies 400 wide at x 740
            // begin at 140, 540 and 940. y is counted upwards from the lower edge of the area to
            // the foot of the piece.
            double left = area.x + number("x") - width / 2 + (k - (copies - 1) / 2) * width,
                   top = area.y + area.height - number("y") - height;
            bool flip = number("flip") != 0;
            // A flipped piece starts at its right edge and runs back with a negative width, so it
            // covers the same place as an unflipped one.
            collage.add(piece, {flip ? left + width : left, top, flip ? -width : width, height},
                        parseColor(table.cell(i, "tint")), number("opacity") / 100);
        }
    }
    return known;
}

bool drawEffectNamed(Collage& collage, const std::string& name, const Rect& area) {
    return drawEffect(collage, "effect/" + name, area);
}

constexpr Size kIcon{128, 128}, kScreen{1480, 720};

const struct Painter {
    std::string_view name;
    Size size;
    bool (*draw)(Collage&, const std::string& about, const Rect& area);
} painters[] = {
    {"bust", kBustSize, ofFigure<drawBust>},
    {"card", kCardSize, ofFigure<drawCard>},
    {"poster", kPosterSize, ofFigure<drawPoster>},
    {"weapon", kIcon, ofFigure<drawWeapon>},
    {"group", kScreen, drawPeople},
    {"scene", kScreen, drawScene},
    {"skill", kIcon, drawSkill},
    {"effect", kIcon, drawEffectNamed},
};

// One of the drawings that lie over each other: "icons/wine", "frames/card#8fb4ff", "bust:2002".
struct Layer {
    // "bust:2002" selects the painter "bust" and gives it "2002"; the wildcard is filled in just
    // there, behind the colon. "frames/card#8fb4ff" is the piece "frames/card" with the tint
    // "#8fb4ff".
    Layer(std::string text, const std::string& star) {
        std::size_t colon = text.find(':'), hash = text.find('#');
        if (colon != text.npos) {
            painter = std::ranges::find(painters, std::string_view(text).substr(0, colon), &Painter::name);
            about = filledIn(text.substr(colon + 1), star);
        } else {
            piece = text.substr(0, hash);
            if (hash != text.npos) tint = parseColor(text.substr(hash));
        }
    }
    Size size() const { return painter ? painter->size : sizeOf(piece); }
    bool draw(Collage& collage, const Rect& area) const {
        if (painter) return painter->draw(collage, about, area);
        collage.add(piece, area, tint);
        return true;
    }

    const Painter* painter = nullptr;
    std::string about, piece;
    Color tint;
};

void write(Collage& collage, const std::string& words, Size size, const std::string& ground) {
    double letters = static_cast<double>(characters(words).size());
    // Shown so small that the letters fill it.
    bool onFlag = ground == "frames/tag", onSign = ground.starts_with("frames/sign");
    double part = ground.empty() ? 0.68 : onFlag || onSign ? 0.6 : 0.46;
    // The height and the width both limit the letters. Three letters without a ground get a
    // picture of 126 x 56, so the height allows 38.08 and the width 126 * 0.8 / 3 = 33.6, which
    // wins. The caller leaves out empty words, because their count divides here.
    double high = std::min(size.height * part, size.width * (onFlag ? 0.56 : 0.8) / letters);
    Margins edge = ground.empty() ? Margins() : picture(ground)->margins();  // a flag has its tails on one side
    bool onPaper = ground == "frames/paper" || ground == "frames/speech" || ground == "frames/sign";
    // The middle between the margins, not of the picture: with a width of 200 and margins of 30 on
    // the left and 10 on the right it is 110.
    collage.write(words, {(edge.left + size.width - edge.right) / 2, (edge.top + size.height - edge.bottom) / 2}, high,
                  Color::hex(onPaper ? 0x4a2413 : 0xffe9b8), onPaper ? 0 : high / 18);
}

}  // namespace

Ref<Texture> pictureAt(std::string_view path) {
    if (path.starts_with("image/")) path.remove_prefix(6);
    // "image/icons/wine.png" is looked up as "icons/wine". A path without a dot stays whole.
    path = path.substr(0, path.rfind('.'));
    std::string star;
    const Line* line = findLine(path, star);
    if (!line) return nullptr;

    std::vector<Layer> layers;
    for (std::size_t at = 0, end; at < line->drawing.size(); at = end + 1) {
        end = std::min(line->drawing.find(' ', at), line->drawing.size());
        layers.emplace_back(line->drawing.substr(at, end - at), star);
    }
    std::string words = filledIn(line->words, star), ground = layers.empty() ? "" : layers[0].piece;
    // A single untinted piece without words needs no collage; its own texture is handed out.
    if (layers.size() == 1 && words.empty() && !ground.empty() && layers[0].tint == Color{}) return picture(ground);

    // Words alone get 42 units for each letter, and room for one if there are none, so that the
    // collage has a size.
    Size size = layers.empty() ? Size(42. * std::max<std::size_t>(1, characters(words).size()), 56) : layers[0].size();
    // A first piece that has no picture has no size either. Leaving here is what lets write() and
    // the margins below use picture(ground) without a test.
    if (size == Size()) return nullptr;
    Collage collage(size);
    for (const Layer& layer : layers) {
        // On a frame of 128 x 128 an icon is 0.72 * 128 = 92.16 wide and begins 17.92 from the
        // edges. A layer as large as the screen covers everything even when it is not the first.
        bool whole = &layer == &layers[0] || layer.size() == kScreen;  // else it is centred, like an icon on a frame
        double width = whole ? size.width : 0.72 * std::min(size.width, size.height),
               height = whole ? size.height : width;
        if (!layer.draw(collage, {(size.width - width) / 2, (size.height - height) / 2, width, height})) return nullptr;
    }
    if (!words.empty()) write(collage, words, size, ground);
    Ref<Texture> texture = collage.texture();
    if (texture && !ground.empty()) texture->setMargins(picture(ground)->margins());
    return texture;
}

}  // namespace kx
