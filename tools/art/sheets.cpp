// Draws sheets of the art with the game's own player into build/sheets, to look at:
//
//   art_sheets figures             everybody in idle
//   art_sheets busts               everybody at the size of a battle card
//   art_sheets clips PATH [SCALE]  all clips of a figure or effect, each in eight steps
//   art_sheets effects             one moment of every effect
//   art_sheets pictures PATH...    what the game shows at these paths
#include "gamebase/art/art.h"
#include "gamebase/art/figures.h"
#include "platform/color_layer.h"
#include "platform/draw/label.h"
#include "platform/draw/painter.h"
#include "platform/draw/pictures.h"
#include "platform/log.h"
#include "platform/rig/skeletons.h"
#include "platform/stage.h"
#include "platform/sys/data_file.h"
#include "platform/sys/files.h"

#include <cstdlib>
#include <filesystem>
#include <map>

using namespace kx;

namespace {

constexpr Color kLit = Color::hex(0xe2ba7c), kDark = Color::hex(0x2a1a13);

// Cells in rows, each with something in it and a name below.
class Sheet {
public:
    Sheet(int columns, Size cell) : m_columns(columns), m_cell(cell) {}

    // The node's origin comes to the middle of the cell, so far above its lower edge.
    void add(const Ref<Node>& node, std::string name, Color ground, double rise) {
        auto cell = make<ColorLayer>(m_cell, ground);
        node->setPosition({m_cell.width / 2, rise});
        cell->add(node);
        auto& label = cell->emplace<Label>(std::move(name), TextStyle{.size = 13, .outlineWidth = 1.2});
        label.setAnchor({0.5, 0});
        label.setPosition({m_cell.width / 2, 1});
        m_cells.push_back(cell);
    }

    void save(const std::string& name) {
        int count = static_cast<int>(m_cells.size()), rows = (count + m_columns - 1) / m_columns;
        auto all = make<Node>();
        for (int i = 0; i < count; ++i) {
            all->add(m_cells[static_cast<std::size_t>(i)]);
            m_cells[static_cast<std::size_t>(i)]->setPosition(
                {i % m_columns * m_cell.width, (rows - 1 - i / m_columns) * m_cell.height});
        }
        stage().setSize({m_columns * m_cell.width, rows * m_cell.height});
        stage().replaceScene(all);
        std::filesystem::path folder = std::filesystem::path(assetFolder()).parent_path() / "build/sheets";
        std::filesystem::create_directories(folder);
        savePng(screenshot(), (folder / (name + ".png")).string());
    }

private:
    int m_columns;
    Size m_cell;
    std::vector<Ref<Node>> m_cells;
};

// In the middle of a clip, looking to the right as it was drawn.
Ref<Skeleton> shown(const Ref<SkeletonData>& data, std::string_view clip, double time, double scale) {
    auto skeleton = make<Skeleton>(data);
    skeleton->play(clip, true);
    skeleton->advance(time);
    skeleton->setScale(scale);
    skeleton->setMirrored(data->root().a < 0);
    return skeleton;
}

void drawFigures() {
    Sheet sheet(12, {124, 196});
    int i = 0;
    for (const Figure& figure : figures())
        sheet.add(shown(figure.dressed(), "idle", i++ * 0.37, 0.9), figure.name, kLit, 24);
    sheet.save("game_figures");
}

void drawBusts() {
    Sheet sheet(14, {104, 120});
    for (const Figure& figure : figures()) {
        auto bust = make<Sprite>(picture("icon/hero/" + figure.id));
        bust->setScale(90 / bust->size().width);
        sheet.add(bust, figure.name, kDark, 68);
    }
    sheet.save("game_busts");
}

void drawClips(std::string_view path, double scale) {
    constexpr int steps = 8;
    auto data = skeletonData(path);
    if (!data) return;
    std::map<int, std::string> names;  // the shortest of each clip
    for (auto& [name, clip] : data->rig().clips())
        if (auto [known, fresh] = names.emplace(clip, name); !fresh && name.size() < known->second.size())
            known->second = name;
    Sheet sheet(steps, {185, 200});
    for (auto& [clip, name] : names)
        for (int i = 0; i < steps; ++i)
            sheet.add(shown(data, name, data->rig().length(clip) * i / steps, scale), name, clip % 2 ? kDark : kLit,
                      40);
    sheet.save("game_clips");
}

void drawEffects() {
    Csv table = readCsvFile("effect/effects.csv");
    Sheet sheet(14, {107, 118});
    for (std::size_t i = 0; i < table.rows(); ++i) {
        auto data = skeletonData("effect/" + table.cell(i, "name"));
        std::string anchor = table.cell(i, "anchor"), clips = table.cell(i, "clips");
        std::string clip = data->rig().clip("loop") >= 0 ? "loop" : clips.substr(0, clips.find(' '));
        double scale = anchor == "screen" ? 107. / 1480 : anchor == "control" ? 0.4 : 0.5;
        sheet.add(shown(data, clip, data->clipLength(clip) * 0.4, scale), table.cell(i, "name"), i % 2 ? kLit : kDark,
                  anchor == "ground" ? 22 : 59);
    }
    sheet.save("game_effects");
}

void drawPictures(int count, char** paths) {
    Sheet sheet(10, {148, 168});
    for (int i = 0; i < count; ++i) {
        auto sprite = make<Sprite>(picture(paths[i]));
        sprite->setScale(std::min({1.f, 140 / sprite->size().width, 140 / sprite->size().height}));
        std::string name = paths[i];
        sheet.add(sprite, name.substr(name.rfind('/') + 1), kDark, 92);
    }
    sheet.save("game_pictures");
}

}  // namespace

int main(int count, char** words) {
    installArt();
    std::string_view what = count > 1 ? words[1] : "";
    if (what == "figures") drawFigures();
    else if (what == "busts") drawBusts();
    else if (what == "clips" && count > 2) drawClips(words[2], count > 3 ? std::atof(words[3]) : 1);
    else if (what == "effects") drawEffects();
    else if (what == "pictures") drawPictures(count - 2, words + 2);
    else return echo("art_sheets figures | busts | clips PATH [SCALE] | effects | pictures PATH..."), 2;
}
