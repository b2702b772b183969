/*
 * Reads the table of figures and the wardrobe once, on the first call of `figures()`, and turns
 * each row into a Figure with its parts and colours resolved. The searches return pointers into
 * that constant list, which stay valid until the program ends. The skeleton data is not kept
 * there: `dressed`, `posing` and `inMoment` each build it anew through `drawn`.
 */
#include "gamebase/art/figures.h"

#include "platform/log.h"
#include "platform/sys/data_file.h"
#include "platform/text.h"

#include <algorithm>
#include <cstdlib>

namespace kx {
namespace {

// The columns that dress a figure. Each names an entry of the wardrobe, which fills some slots; later ones override.
constexpr const char* garments[] = {"costume", "face", "beard", "headgear", "weapon", "offhand", "mount"};

// "skill1=3.2 skill4=1.9"
decltype(Figure::moves) readPairs(const std::string& words) {
    // Exactly one space may part two pairs, as a second one would become part of the next key.
    // Reading stops where no further '=' follows.
    decltype(Figure::moves) pairs;
    for (std::size_t at = 0, sign; at < words.size() && (sign = words.find('=', at)) != words.npos;) {
        std::size_t end = std::min(words.find(' ', sign), words.size());
        pairs[words.substr(at, sign - at)] = words.substr(sign + 1, end - sign - 1);
        at = end + 1;
    }
    return pairs;
}

std::vector<Figure> readFigures() {
    Csv table = readCsvFile("figure/figures.csv");
    JsonDoc file = readJsonFile("figure/wardrobe.json");
    JsonView wardrobe = file.root();
    std::vector<Figure> all;
    for (std::size_t i = 0; i < table.rows(); ++i) {
        auto cell = [&](const char* column) { return table.cell(i, column); };
        // The values go by position, so their order must match the members of Figure. The empty
        // one is the stance, which a garment may fill below.
        Figure figure{cell("id"),
                      cell("hero"),
                      cell("name"),
                      cell("kingdom"),
                      cell("skeleton"),
                      {},
                      {.folder = "figure", .mirrored = true}};
        for (const char* kind : garments) {
            JsonView parts = wardrobe[kind][cell(kind)];
            if (!parts && !cell(kind).empty())
                echoWarning("figure/figures.csv: ", cell("id"), ": the wardrobe has no ", kind, " \"", cell(kind), '"');
            for (std::size_t k = 0; k < parts.size(); ++k)
                (parts.name(k) == "stance" ? figure.stance : figure.look.parts[std::string(parts.name(k))]) =
                    parts.at(k).text().value_or("");
        }
        // The spaces at both ends let a role match only as a whole word, also at the start of the
        // cell.
        std::string own = ' ' + cell("palette") + ' ';
        JsonView roles = wardrobe["roles"], kingdom = wardrobe["kingdoms"][figure.kingdom];
        for (std::size_t k = 0; k < roles.size(); ++k) {
            std::string role(roles.name(k)), colour = kingdom[role].text().value_or(roles.at(k).text().value_or(""));
            // The figure's own colour beats the kingdom's, which beats the wardrobe's default. The
            // offset skips the space, the role and '=', and 7 characters are a colour such as
            // "#a03020".
            if (auto at = own.find(str(' ', role, '=')); at != own.npos) colour = own.substr(at + role.size() + 2, 7);
            // The default is the colour to look for in the drawings, so these must use exactly
            // that value for a role to be recoloured.
            figure.look.palette.push_back({parseColor(roles.at(k).text().value_or("")), parseColor(colour)});
        }
        figure.look.scale = std::atof(cell("scale").c_str());
        for (auto& [clip, length] : readPairs(cell("clips"))) figure.slowClips[clip] = std::atof(length.c_str());
        figure.moves = readPairs(cell("moves"));
        figure.hasBearing = !cell("bearing").empty();
        figure.hasMoment = !cell("moment").empty();
        all.push_back(std::move(figure));
    }
    return all;
}

// With a skeleton of its own from this folder, or with the one that it shares.
Ref<SkeletonData> drawn(const Figure& figure, std::string_view folder, double scale) {
    SkeletonData::Look look = figure.look;
    look.scale *= scale;
    if (!folder.empty()) {
        std::string name = figure.id;
        // Setting this bit turns capital ASCII letters into small ones and leaves digits alone, so
        // "Guanyu" reads guanyu.json. The files need names in small letters.
        std::ranges::transform(name, name.begin(), [](char c) { return c | 32; });
        if (JsonDoc file = readJsonFile(str("figure/", folder, '/', name, ".json")); file.root())
            return make<SkeletonData>(std::make_shared<const Rig>(file.root()), look);
    }
    // Reached also when the figure's own file has no content, so a missing bearing or moment falls
    // back to the shared skeleton. Only this one takes the stance.
    auto rig = Rig::load(str("figure/", figure.skeleton, ".json"), figure.stance);
    return rig ? make<SkeletonData>(rig, look) : nullptr;
}

}  // namespace

Ref<SkeletonData> Figure::dressed() const { return drawn(*this, "", 1); }
Ref<SkeletonData> Figure::posing(double scale) const { return drawn(*this, hasBearing ? "bearings" : "", scale); }
Ref<SkeletonData> Figure::inMoment() const { return drawn(*this, hasMoment ? "moments" : "", 1); }

const std::vector<Figure>& figures() {
    static const std::vector<Figure> all = readFigures();
    return all;
}

const Figure* findFigure(std::string_view wanted) {
    auto same = [](char a, char b) { return (a | 32) == (b | 32); };
    auto found = std::ranges::find_if(
        figures(), [&](const Figure& f) { return f.hero == wanted || std::ranges::equal(f.id, wanted, same); });
    // An empty search would match a figure whose hero cell is empty, so it counts as not found.
    return found == figures().end() || wanted.empty() ? nullptr : &*found;
}

const Figure* figureAt(std::string_view path) {
    // Without a separator the search gives npos, and adding 1 makes it 0, so the whole path is the
    // word. From "character_guanyu1" this leaves "guanyu1", and the loop then drops the digits. A
    // word of digits alone ends up empty and finds nothing.
    std::string_view word = path.substr(path.find_last_of("/_") + 1);
    while (!word.empty() && word.back() >= '0' && word.back() <= '9') word.remove_suffix(1);
    return findFigure(word);
}

}  // namespace kx
