/*
 * Finds the skeleton data for a path in three steps, of which the first that knows the path
 * decides: the table of paths, then an effect named by the last part of the path, then a figure.
 * Effects of both kinds are built by effectAt(), which loads the rig and gives it a palette, a
 * scale and its mirroring. The tables and the palettes are read at their first use and kept. The
 * warning at the end is reached only when none of the three steps knows the path.
 */
#include "gamebase/art/skeletons.h"

#include "gamebase/art/figures.h"
#include "platform/log.h"
#include "platform/sys/data_file.h"

#include <cstdlib>

namespace kx {
namespace {

constexpr std::string_view kLarge = "@large", kMoment = "@moment";
constexpr double kPosterFigure = 2.4;  // how much larger a hero on a poster is than in battle

// The effect or figure for a path: a line of assets/effect/paths.csv.
struct Place {
    // Without an effect the figure is shown by itself. With both, the figure becomes a guest in
    // the effect.
    std::string effect, palette, figure;
    double scale = 1;
};

const std::map<std::string, Place, std::less<>>& places() {
    static const auto all = [] {
        std::map<std::string, Place, std::less<>> places;
        Csv table = readCsvFile("effect/paths.csv");
        for (std::size_t i = 0; i < table.rows(); ++i) {
            // Of two lines with the same path the last one counts. The scale matters only where
            // there is an effect.
            places[table.cell(i, "path")] = {table.cell(i, "effect"), table.cell(i, "palette"), table.cell(i, "figure"),
                                             std::atof(table.cell(i, "scale").c_str())};
        }
        return places;
    }();
    return all;
}

struct Effect {
    bool ofBattle;  // mirrored like all figures; effects of windows stay as drawn
    std::string palette;
    double scale;
};

const std::map<std::string, Effect, std::less<>>& effects() {
    static const auto all = [] {
        std::map<std::string, Effect, std::less<>> effects;
        Csv table = readCsvFile("effect/effects.csv");
        for (std::size_t i = 0; i < table.rows(); ++i) {
            // Every kind but "interface" counts as battle, an empty one too.
            effects[table.cell(i, "name")] = {table.cell(i, "kind") != "interface", table.cell(i, "palette"),
                                              std::atof(table.cell(i, "scale").c_str())};
        }
        return effects;
    }();
    return all;
}

// Pairs the colour that a role has under "roles" with the one that this palette gives the same
// role. Roles that the palette does not name are not changed.
std::vector<Recolour> paletteOf(const std::string& name) {
    static const JsonDoc file = readJsonFile("effect/palettes.json");
    JsonView roles = file.root()["roles"], colours = file.root()["palettes"][name];
    std::vector<Recolour> changes;
    for (std::size_t i = 0; i < colours.size(); ++i)
        changes.push_back(
            {parseColor(roles[colours.name(i)].text().value_or("")), parseColor(colours.at(i).text().value_or(""))});
    return changes;
}

// Makes new data on each call, so the caller may change what it gets. Nothing is returned when the
// rig cannot be loaded.
Ref<SkeletonData> effectAt(const std::string& name, const Effect& effect) {
    auto rig = Rig::load(str("effect/rigs/", name, ".json"));
    if (!rig) return nullptr;
    return make<SkeletonData>(rig, SkeletonData::Look{.folder = "effect",
                                                      .palette = paletteOf(effect.palette),
                                                      .scale = effect.scale,
                                                      .mirrored = effect.ofBattle});
}

}  // namespace

Ref<SkeletonData> skeletonAt(std::string_view path) {
    std::string_view word = path.substr(path.rfind('/') + 1);
    // The whole path is looked up before anything is taken apart, so a line in the table overrides
    // what the name alone would mean.
    if (auto place = places().find(path); place != places().end()) {
        const auto& [effect, palette, who, scale] = place->second;
        const Figure* figure = findFigure(who);
        if (effect.empty()) return figure ? figure->dressed() : nullptr;
        auto kind = effects().find(effect);
        // The table of effects tells only whether the effect belongs to battle; palette and scale
        // come from the line of the path, not from the effect's own entry.
        auto data = kind == effects().end() ? nullptr : effectAt(effect, {kind->second.ofBattle, palette, scale});
        if (data && figure) data->setGuest({figure->posing(), "figure", kPosterFigure});
        return data;
    }
    // "effect/slash" and "effect/slash@fire" name an effect themselves, perhaps with a palette.
    std::size_t at = word.find('@');
    // The folder is not looked at. For "effect/slash@fire" the name is "slash" and the palette
    // "fire"; without an "@" the effect keeps its own palette.
    if (auto named = effects().find(word.substr(0, at)); named != effects().end()) {
        Effect effect = named->second;
        if (at != word.npos) effect.palette = word.substr(at + 1);
        return effectAt(named->first, effect);
    }
    // The figure is searched without its "@" ending, which then chooses among its forms below.
    if (const Figure* figure = figureAt(path.substr(0, path.rfind('@')))) {
        // Asked first, so a card stays a card whatever ending follows.
        if (word.starts_with("card_")) return figure->posing(2);  // which cards show at half size
        if (word.ends_with(kMoment)) return figure->inMoment();
        return word.ends_with(kLarge) ? figure->posing() : figure->dressed();
    }
    echoWarning("no skeleton at ", path);
    return nullptr;
}

}  // namespace kx
