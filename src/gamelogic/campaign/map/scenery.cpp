#include "gamelogic/campaign/map/scenery.h"

#include "gamecore/tables/table.h"
#include "platform/draw/pictures.h"

#include <cmath>

namespace kx {
namespace {

// What is painted under a tile's picture.
struct TileLook {
    std::string image;
    std::string wash;  // "road", "water" or nothing
};
RECORD(TileLook, image, wash)
Table<TileLook> kTileTable{{.file = "config/campaign/tileCsv", .key = by(&TileLook::image)}};
Table<CampaignLook> kLookTable{{.file = "config/campaign/lookCsv", .key = by(&CampaignLook::id)}};

constexpr double kReach = 150;           // how far the largest picture extends from its cell's centre
constexpr Size kBlot{176, 136};          // the patch of colour that a wash is made of
constexpr double kShore = 26, kRim = 8;  // the extra width of a wash's bank, and of its outline
constexpr double kLiftTime = 0.5;        // seconds in which a cloud fades
constexpr double kSway = 7;              // how far a cloud drifts to either side
constexpr double kNever = std::numeric_limits<double>::infinity();

Rect inSight(const DrawList& list, const Node::Look& look) { return look.place.inverse().box(list.clip()); }

// The cells that reach into an area, from the top down, so that lower ones are drawn over those above.
std::vector<HexCell> cellsIn(const Rect& area) {
    HexCell first = HexCell::at({area.x - kReach, area.y + area.height + kReach}),
            last = HexCell::at({area.x + area.width + kReach, area.y - kReach});
    std::vector<HexCell> cells;
    for (int row = first.row; row <= last.row; ++row)
        for (int column = first.column; column <= last.column; ++column) cells.push_back({column, row});
    return cells;
}

// A hash of the cell, from -1 to 1. It shifts, scales and mirrors pictures, so that the grid does not show.
double scatter(HexCell cell, unsigned salt) {
    unsigned bits =
        static_cast<unsigned>(cell.column) * 0x9E3779B1u + static_cast<unsigned>(cell.row) * 0x85EBCA77u + salt;
    bits = (bits ^ bits >> 15) * 0x2C1B3C6Du;
    bits = (bits ^ bits >> 12) * 0x297A2D39u;
    return (bits >> 16) / 32768. - 1;
}

Point scattered(HexCell cell, double by) { return cell.point() + Point{scatter(cell, 1), scatter(cell, 2) * 0.7} * by; }

void drawAt(DrawList& list, Node::Look look, const Texture* texture, Point at, Size size, bool mirrored = false) {
    look.place = look.place * Affine{mirrored ? -1.f : 1.f, 0, 0, 1, at.x, at.y};
    drawPicture(list, look, texture, {-size.width / 2, -size.height / 2, size.width, size.height});
}

// A soft picture is scaled instead of being rendered again after each zoom step, which would stall a frame.
Ref<Texture> softPicture(std::string_view path) {
    Ref<Texture> texture = picture(path);
    if (texture) texture->setSoft();
    return texture;
}

}  // namespace

const CampaignLook& campaignLook(int campaignId) {
    static const CampaignLook plain;
    const CampaignLook* look = kLookTable.getRecord(campaignId);
    return look ? *look : plain;
}

// ---- The ground ----

void kxCampaignMapManager::load(const CampaignMapSet& set, const CampaignLook& look) {
    if (m_set == &set) return;
    m_set = &set;
    m_look = &look;
    m_paper = softPicture("campaign/paper");
    m_blot = softPicture("campaign/blot");
    m_pictures.clear();
    m_ground.assign(static_cast<std::size_t>(set.cells()), {});
    for (int mindex = 1; Ground & ground : m_ground) {
        const CampaignTile* tile = set.getTile(mindex++);
        if (!tile) continue;
        auto [known, isNew] = m_pictures.try_emplace(tile->image);
        if (isNew) known->second = softPicture("image/zhanyi/" + tile->image);
        ground.picture = known->second.get();
        if (const TileLook* row = kTileTable.getRecord(tile->image))
            ground.wash = row->wash == "road" ? Wash::Road : row->wash == "water" ? Wash::Water : Wash::None;
    }
}

const kxCampaignMapManager::Ground& kxCampaignMapManager::at(HexCell cell) const {
    HexCell nearest{std::clamp(cell.column, 0, m_set->width() - 1), std::clamp(cell.row, 0, m_set->height() - 1)};
    return m_ground[static_cast<std::size_t>(m_set->calMIndex(nearest)) - 1];
}

void kxCampaignMapManager::draw(DrawList& list, const Look& look) {
    if (m_ground.empty()) return;
    const std::vector<HexCell> cells = cellsIn(inSight(list, look));
    const Color road = parseColor(m_look->road);
    drawPaper(list, look);
    drawWash(list, look, cells, Wash::Water, road, kShore);
    drawWash(list, look, cells, Wash::Water, parseColor(m_look->waterRim), kRim);
    drawWash(list, look, cells, Wash::Water, parseColor(m_look->water), 0);
    drawWash(list, look, cells, Wash::Road, parseColor(m_look->roadRim), kRim);
    drawWash(list, look, cells, Wash::Road, road, 0);
    for (HexCell cell : cells) {
        const Texture* texture = at(cell).picture;
        if (!texture) continue;
        double scale = 1 + 0.12 * scatter(cell, 3);
        Size size{texture->size().width * scale, texture->size().height * scale};
        drawAt(list, look, texture, scattered(cell, 16), size, scatter(cell, 4) > 0);
    }
}

void kxCampaignMapManager::drawPaper(DrawList& list, const Look& look) const {
    if (!m_paper) return;
    Look tinted = look;
    tinted.tint = parseColor(m_look->wild);
    auto [width, height] = m_paper->size();
    Rect area = inSight(list, look);
    for (double x = std::floor(area.x / width) * width; x < area.x + area.width; x += width)
        for (double y = std::floor(area.y / height) * height; y < area.y + area.height; y += height)
            drawPicture(list, tinted, m_paper.get(), {x, y, width + 1, height + 1});  // overlaps to hide seams
}

// A blot on each cell and one halfway to each neighbour of its kind run together into one shape.
void kxCampaignMapManager::drawWash(DrawList& list, Look look, std::span<const HexCell> cells, Wash wash, Color colour,
                                    double rim) const {
    constexpr double kWander = 12;
    look.tint = colour;
    const Size size{kBlot.width + rim, kBlot.height + rim};
    for (HexCell cell : cells) {
        if (at(cell).wash != wash) continue;
        Point centre = scattered(cell, kWander);
        drawAt(list, look, m_blot.get(), centre, size, scatter(cell, 5) > 0);
        for (HexCell next : cell.neighbours())
            if (std::pair(next.row, next.column) > std::pair(cell.row, cell.column) && at(next).wash == wash)
                drawAt(list, look, m_blot.get(), (centre + scattered(next, kWander)) * 0.5, size);
    }
}

// ---- The fog ----

kxCampaignFog::kxCampaignFog()
    : m_clouds{softPicture("campaign/fog_1"), softPicture("campaign/fog_2"), softPicture("campaign/fog_3")} {
    setTick([this](double frameTime) { m_time += frameTime; });
}

void kxCampaignFog::cover(const CampaignMapSet& set, const CampaignLook& look) {
    m_set = &set;
    m_goneAt.assign(static_cast<std::size_t>(set.cells()), kNever);
    setTint(parseColor(look.fog));
}

bool kxCampaignFog::covers(int mindex) const {
    return mindex >= 1 && mindex <= std::ssize(m_goneAt) && m_goneAt[static_cast<std::size_t>(mindex) - 1] == kNever;
}

void kxCampaignFog::open(int mindex, Lift lift) {
    if (covers(mindex))
        m_goneAt[static_cast<std::size_t>(mindex) - 1] = m_time + (lift == Lift::Slowly ? kLiftTime : 0);
}

void kxCampaignFog::draw(DrawList& list, const Look& look) {
    if (!m_set) return;
    for (HexCell cell : cellsIn(inSight(list, look))) {
        double goneAt = m_set->contains(cell) ? m_goneAt[static_cast<std::size_t>(m_set->calMIndex(cell)) - 1] : kNever;
        const Texture* cloud = m_clouds[static_cast<std::size_t>((scatter(cell, 6) + 1) / 2 * m_clouds.size())].get();
        if (goneAt <= m_time || !cloud) continue;
        Look own = look;
        own.opacity *= static_cast<float>(std::min((goneAt - m_time) / kLiftTime, 1.));
        Point sway{kSway * std::sin(m_time * 0.7 + 3 * scatter(cell, 7)), 0};
        drawAt(list, own, cloud, scattered(cell, 14) + sway, cloud->size(), scatter(cell, 8) > 0);
    }
}

}  // namespace kx
