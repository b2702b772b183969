/*
 * Turns rows of the scene and city tables into sprites and keeps the ground large enough for the
 * visible area. A Backdrop picks the layers of its side, tiles or repeats each picture and notes
 * the moving ones, whose places a per-frame tick then works out from the total time. Its scale
 * comes from the Ground base, which measures again when the layout reports a size.
 */
#include "gamecore/backdrop.h"

#include "gamebase/layout.h"
#include "gamecore/tables/scene.h"
#include "platform/draw/pictures.h"
#include "platform/log.h"
#include "platform/sprite.h"
#include "platform/ui/layout.h"

#include <cmath>

namespace kx {

static constexpr double kWidth = 1680;  // of the pictures that fill the screen
static constexpr int kFallbackScene = 3;
static constexpr double kLeft = (kxLayout::DESIGN_WIDTH - kWidth) / 2;

// Adds a picture, anchored at the middle of its lower edge and styled by its row.
static Sprite& addPiece(Node& on, const Ref<Texture>& texture, const auto& row, Point foot) {
    auto& sprite = on.emplace<Sprite>(texture);
    sprite.setAnchor({0.5, 0});
    sprite.setPosition(foot);
    sprite.setScale(row.scale);
    sprite.setMirrored(row.flip);
    sprite.setTint(parseColor(row.tint));
    // Rows give the opacity in percent: 50 becomes 127.5 of 255.
    sprite.setOpacity(255 * row.opacity / 100.0);
    return sprite;
}

Ground::Ground() : Node(Size(kxLayout::DESIGN_WIDTH, kxLayout::DESIGN_HEIGHT)) {
    setAnchor({0.5, 0.5});
    setPosition({kxLayout::DESIGN_WIDTH / 2.0, kxLayout::DESIGN_HEIGHT / 2.0});
    g_Layout.whenMeasured(*this, [this] { measure(); });
}

// The largest need wins, and 1 is the floor: a visible width of 2100 gives 2100 / 1680 = 1.25.
// Height counts only after coverHeight().
void Ground::measure() {
    double high = m_coversHeight ? g_Layout.visibleHeight() / kxLayout::DESIGN_HEIGHT : 1;
    setScale(std::max({1.0, g_Layout.visibleWidth() / kWidth, high}));
}

void Ground::coverHeight() {
    m_coversHeight = true;
    measure();
}

Backdrop::Backdrop(int sceneId, bool front) {
    auto layers = kSceneTable.getRecords(sceneId);
    if (layers.empty()) {
        echoWarning("warning: invalid sceneId: ", sceneId);
        layers = kSceneTable.getRecords(kFallbackScene);
    }
    for (const SceneLayer& layer : layers)
        if (layer.front == front) addLayer(layer);
    if (!m_drifters.empty()) setTick([this](double frameTime) { drift(frameTime); });
}

void Backdrop::addLayer(const SceneLayer& layer) {
    Ref<Texture> texture = picture(str("scene/", layer.piece));
    if (!texture) return;
    double width = texture->size().width * layer.scale, height = texture->size().height * layer.scale;
    Point speed(layer.drift_x, layer.drift_y);
    auto put = [&](Point foot, Point low, Size cycle) {
        Sprite& sprite = addPiece(*this, texture, layer, foot);
        if (speed != Point{}) m_drifters.push_back({&sprite, foot, speed, low, cycle});
    };
    if (speed != Point{} && width >= kWidth) {  // snow and embers cover the screen with four tiles
        // With x 840 and width 1680 the columns start at 840 and 2520 and wrap from 2520 to -840.
        // The cycle of two widths keeps them one width apart.
        for (int i = 0; i < 4; ++i)
            put({layer.x + (i & 1) * width, layer.y + (i >> 1) * height}, {layer.x - width, layer.y - height},
                {2 * width, 2 * height});
        return;
    }
    for (int i = 0; i < layer.copies; ++i) {
        // Three copies of width 100 stand at -99.4, 0 and 99.4 from layer.x.
        double fromMiddle = (i - (layer.copies - 1) / 2.0) * (width - 0.6);  // the overlap hides the joint
        // The foot is the middle of the lower edge, so a piece is wholly outside the 1680 wide
        // picture, or below the design, before it wraps.
        put({layer.x + fromMiddle, layer.y}, {kLeft - width / 2, -height},
            {kWidth + width, kxLayout::DESIGN_HEIGHT + height});
    }
}

void Backdrop::drift(double frameTime) {
    m_time += frameTime;
    auto wrapped = [this](double start, double speed, double low, double cycle) {
        if (speed == 0) return start;
        // fmod keeps the sign of its input: with low -100 and cycle 300, a place of -150 gives
        // -50, then 250, and so 150.
        double offset = std::fmod(start + speed * m_time - low, cycle);
        return low + (offset < 0 ? offset + cycle : offset);
    };
    for (auto& [sprite, start, speed, low, cycle] : m_drifters)
        sprite->setPosition(
            {wrapped(start.x, speed.x, low.x, cycle.width), wrapped(start.y, speed.y, low.y, cycle.height)});
}

void setBackdrop(Node& place, int sceneId) {
    // The scene id doubles as the child's key, so an unknown id is found again under its own
    // number.
    if (place.child(sceneId)) return;
    place.removeChildren();
    auto backdrop = make<Backdrop>(sceneId);
    backdrop->setCascade(true);
    place.add(backdrop, 0, sceneId);
}

CityLayer::CityLayer(int layer, bool front) {
    for (const CityPiece& row : kCityTable.getRecords(layer))
        if (Ref<Texture> texture = row.front == front ? picture(row.piece) : nullptr)
            addPiece(*this, texture, row, {row.x, row.y}).setName(row.building);
}

// Exists for its initializer, which registers the elements at program start; a false result would
// skip the registrations after it.
static const bool registered =
    registerElement("ground", [](const Element&) { return make<Ground>(); }) &&
    registerElement(
        "backdrop",
        [](const Element& e) { return make<Backdrop>(static_cast<int>(e.number("scene")), e.flag("front")); }) &&
    registerElement("cityLayer", [](const Element& e) {
        return make<CityLayer>(static_cast<int>(e.number("layer")), e.flag("front"));
    });

}  // namespace kx
