#include "gamecore/backdrop.h"

#include "gamebase/layout.h"
#include "platform/draw/pictures.h"
#include "platform/log.h"
#include "platform/sprite.h"

#include <cmath>

namespace kx {

Table<SceneryPiece> kSceneTable({.file = "image/scene/scenes", .key = grouped(&SceneryPiece::scene)});

namespace {

constexpr double kWidth = 1680;  // of the widest screen, and of the pictures that fill it
constexpr double kLeft = (kxLayout::DESIGN_WIDTH - kWidth) / 2;

Color colorOf(const std::string& hex) { return Color::hex(static_cast<std::uint32_t>(std::strtoul(hex.c_str() + !hex.empty(), nullptr, 16))); }

}  // namespace

Backdrop::Backdrop(int sceneId, bool front) : Node(Size(kxLayout::DESIGN_WIDTH, kxLayout::DESIGN_HEIGHT)) {
    auto pieces = kSceneTable.getRecords(sceneId);
    if (pieces.empty()) {
        echoWarning("invalid sceneId: ", sceneId);
        pieces = kSceneTable.getRecords(3);
    }
    for (const SceneryPiece& piece : pieces)
        if (piece.front == front) addPiece(piece);
    if (!m_drifters.empty()) setTick([this](double frameTime) { drift(frameTime); });
}

void Backdrop::addPiece(const SceneryPiece& piece) {
    Ref<Texture> texture = picture(str("scene/", piece.piece));
    if (!texture) return;
    double width = texture->size().width * piece.scale, height = texture->size().height * piece.scale;
    Point speed(piece.drift_x, piece.drift_y);
    auto put = [&](Point foot, Point low, Size cycle) {
        auto& sprite = emplace<Sprite>(texture);
        sprite.setAnchor({0.5, 0});
        sprite.setPosition(foot);
        sprite.setScale(piece.scale);
        sprite.setMirrored(piece.flip);
        sprite.setTint(colorOf(piece.tint));
        sprite.setOpacity(255 * piece.opacity / 100);
        if (speed != Point{}) m_drifters.push_back({&sprite, foot, speed, low, cycle});
    };
    if (speed != Point{} && width >= kWidth) {  // snow and embers are everywhere: four pictures follow each other
        for (int i = 0; i < 4; ++i)
            put({piece.x + (i & 1) * width, piece.y + (i >> 1) * height}, {piece.x - width, piece.y - height}, {2 * width, 2 * height});
        return;
    }
    for (int i = 0; i < piece.copies; ++i) {
        double fromMiddle = (i - (piece.copies - 1) / 2.0) * (width - 0.6);  // the overlap hides the joint
        put({piece.x + fromMiddle, piece.y}, {kLeft - width / 2, -height}, {kWidth + width, kxLayout::DESIGN_HEIGHT + height});
    }
}

void Backdrop::drift(double frameTime) {
    m_time += frameTime;
    auto around = [this](double start, double speed, double low, double cycle) {
        if (speed == 0) return start;
        double way = std::fmod(start + speed * m_time - low, cycle);
        return low + (way < 0 ? way + cycle : way);
    };
    for (auto& [sprite, start, speed, low, cycle] : m_drifters)
        sprite->setPosition({around(start.x, speed.x, low.x, cycle.width), around(start.y, speed.y, low.y, cycle.height)});
}

}  // namespace kx
