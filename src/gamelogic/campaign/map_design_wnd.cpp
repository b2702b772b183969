// The developers' editor for painting tiles on a grid of hexagons. The game does not read what it saves.
#include "gamelogic/campaign/map/zoom_view.h"
#include "gamelogic/campaign/openers.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/draw/batch.h"
#include "platform/draw/pictures.h"
#include "platform/log.h"
#include "platform/sys/files.h"
#include "platform/ui/button.h"

#include <cmath>
#include <filesystem>
#include <numeric>

namespace kx {
namespace {

constexpr int kReach = 40;  // cells from the middle; columns count half cells, so x - y is even
// Half the distance between neighbours in a row, and the distance between rows. Cell 2_0 lies at
// 140, 0 and cell 1_1 at 70, 100, so every other row is shifted by half a cell.
constexpr Point kPitch{70, 100};
constexpr Size kCanvas{12500, 12500};
constexpr ZoomSpec kZoom{.minScale = 0.2, .maxScale = 1.2, .start = 0.5, .pinchStep = 0.005};
constexpr int kPlainTile = 1, kTiles = 22;

std::string tilePath(int tile) { return str("image/zhanyi/e_", tile, ".png"); }
std::string cellKey(int x, int y) { return str(x, '_', y); }
std::filesystem::path roadFile() { return writableFolder() + "/res/config/map.json"; }

// Draws the grid's tiles, and loads and saves the road map, which lists the painted cells.
class kxMapEarthManager : public Batch {
public:
    kxMapEarthManager() : Batch(picture(tilePath(kPlainTile))) {
        // Keeps a pointer to each piece for repainting, so the pieces must stay where add has put
        // them. Cells with an odd x - y get neither piece nor key.
        for (int x = -kReach; x <= kReach; ++x)
            for (int y = -kReach; y <= kReach; ++y)
                if ((x - y) % 2 == 0)
                    m_earthRoadSprite[cellKey(x, y)] = &add({.position = {x * kPitch.x, y * kPitch.y}, .depth = -y});
    }

    bool hasCell(const std::string& key) const { return m_earthRoadSprite.contains(key); }

    // Records the tile for saving and gives the piece its own picture instead of the batch's. The
    // key must name a cell, since at throws otherwise; both callers ask hasCell first.
    void createEarthRoad(int tile, const std::string& key) {
        m_earthRoadItem[key] = tile;
        m_earthRoadSprite.at(key)->own = picture(tilePath(tile));
    }

    void load() {
        // Unsaved painting is dropped here, before the file is read. Without a picture of its own,
        // a piece shows the batch's plain tile again.
        for (const auto& [key, tile] : std::exchange(m_earthRoadItem, {})) m_earthRoadSprite.at(key)->own = nullptr;
        auto text = readFile(roadFile().string());
        auto roads = fromJson<RoadMap>(text.value_or("{}"));
        if (!roads) return echoWarning(roadFile().string(), ": not a valid road map");
        for (const auto& [key, tile] : *roads) {
            // A skipped entry also vanishes from the file at the next save, which writes
            // m_earthRoadItem alone. The key 1_2 is skipped because 1 - 2 is odd. A known key has
            // an underscore, so the find below succeeds.
            if (!hasCell(key) || tile < kPlainTile || tile > kTiles) continue;
            std::size_t separator = key.find('_');
            echo(key.substr(0, separator), ',', key.substr(separator + 1));
            createEarthRoad(tile, key);
        }
    }

    void save() const {
        std::error_code ignored;  // writing then fails, and logs it
        std::filesystem::create_directories(roadFile().parent_path(), ignored);
        writeFile(roadFile().string(), toJson(m_earthRoadItem));
    }

private:
    using RoadMap = std::map<std::string, int>;
    std::map<std::string, Piece*> m_earthRoadSprite;
    RoadMap m_earthRoadItem;
};

// One tile in the picker.
struct kxMapItemSelectCard : Panel {
    kxMapItemSelectCard() : Panel("layout/campaign/tb_mapItem") {}
};

// Lets the developer choose the tile for a cell.
class kxMapItemSelectWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/campaign/mapItemSelect",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndMapItemSelect"};
    kxMapItemSelectWnd() {
        std::array<int, kTiles> tiles;
        std::iota(tiles.begin(), tiles.end(), kPlainTile);
        // The cards are filled once. A tap reads m_chosen at that moment, so a function set later
        // by refresh serves the same cards.
        m_cards.fill(tiles, [this](kxMapItemSelectCard& card, int tile) {
            setPicture(card.get<Sprite>("picture"), tilePath(tile));
            card.get<Button>("tile").onTap([this, tile] {
                m_chosen(tile);
                hide();
            });
        });
    }

    void refresh(const std::function<void(int tile)>& chosen) { m_chosen = chosen; }

private:
    Grid<kxMapItemSelectCard> m_cards{get("list"), {.perLine = 6}};
    std::function<void(int)> m_chosen;
};

// The editor's window: a grid that is dragged and zoomed, where a tap on a cell opens the tile picker.
class kxMapDesignWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/campaign/mapDesign", .fullScreen = true, .name = "wndMapDesign"};
    kxMapDesignWnd() {
        m_sv.setContentSize(kCanvas);
        m_earth.setPosition({kCanvas.width / 2, kCanvas.height / 2});
        m_sv.onTap = [this](Point at) { openEarth(at - m_earth.position()); };
        get<Button>("btnAdd").onTap([this] { m_sv.zoomBy(ZoomView::kStep); });
        get<Button>("btnDec").onTap([this] { m_sv.zoomBy(-ZoomView::kStep); });
        get<Button>("btnSave").onTap([this] { m_earth.save(); });
    }

    void gotoForce() {
        // Brings cell 0_0 to the middle of the view. The position is in unscaled content units,
        // hence the zoom: in a view 1000 wide at 0.5, x is 500 - 3125 = -2625.
        m_sv.setOffset(Point{m_sv.size().width / 2, m_sv.size().height / 2} - m_earth.position() * m_sv.zoom());
        m_earth.load();
    }

private:
    void openEarth(Point at) {
        // Rounds to the nearest whole number below zero, too: -0.7 becomes -1, where the cast
        // alone would give 0.
        auto nearest = [](double place) { return static_cast<int>(std::floor(place + 0.5)); };
        std::string key = cellKey(nearest(at.x / kPitch.x), nearest(at.y / kPitch.y));
        // The axes are rounded apart, so a tap can fall on no cell: 150, 90 gives 2_1, whose x - y
        // is odd, and is ignored. 75, 90 gives 1_1.
        if (!m_earth.hasCell(key)) return;
        // The picker is a window of its own, so the grid may be gone when a tile is chosen.
        open<kxMapItemSelectWnd>([earth = Weak<kxMapEarthManager>(&m_earth), key](int tile) {
            if (earth) earth->createEarthRoad(tile, key);
        });
    }

    // Must stay declared before m_earth, which is placed in its content.
    ZoomView& m_sv = get("nodeForce").emplace<ZoomView>(get("nodeForce").size(), kZoom);
    kxMapEarthManager& m_earth = m_sv.content().emplace<kxMapEarthManager>();
};

}  // namespace

void showMapDesignWnd() { open<kxMapDesignWnd>().gotoForce(); }

}  // namespace kx
