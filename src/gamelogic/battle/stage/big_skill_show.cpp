/*
 * Plays a full-screen opening for one side: two sets of three animated layers, one set per side,
 * with a hero's figure and a name picture slotted between them. open() picks the set, builds a new
 * figure and name and rewinds the clock, but nothing appears until tick() runs with a positive dt.
 * From then on the clock decides what is visible, until it reaches the layers' clip length or
 * stop() zeroes that length.
 */
#include "gamelogic/battle/stage/big_skill_show.h"

#include "gamecore/audio.h"
#include "gamelogic/battle/stage/combat_scene.h"
#include "platform/draw/pictures.h"
#include "platform/rig/skeletons.h"
#include "platform/sprite.h"
#include "platform/text.h"

namespace kx {
namespace {

constexpr Point kMiddle{740, 390}, kChest{-230, -8}, kName{-90, -160};  // for the left side
constexpr double kFigure = 2.3;
constexpr double kTallest = 387;  // taller figures are scaled down, so that their feet stay behind the name
constexpr double kNameSize = 1.5;
constexpr double kFigureIn = 1 / 6.0, kFigureFade = 1 / 6.0, kNameIn = 1 / 3.0, kNameOut = 4 / 3.0, kFigureOut = 1.4;
constexpr int kLayers = 3;

std::string figurePath(const HeroAvatar& avatar) { return avatar.bone + "@moment"; }

// Side 1, layer 2 gives effect/rig/ui_dazhao_juese1/ui_dazhao_juese1_2/ui_dazhao_juese1_2.
std::string layerPath(int side, int layer) {
    auto set = str("ui_dazhao_juese", side), name = str(set, '_', layer);
    return str("effect/rig/", set, '/', name, '/', name);
}

}  // namespace

BigSkillShow::BigSkillShow() {
    setPosition(kMiddle);
    setVisible(false);
    for (int side = 1; side <= 2; ++side) {
        for (int layer = 1; layer <= kLayers; ++layer) {
            auto& skeleton = m_layers[side - 1][layer - 1] = createSkeleton(layerPath(side, layer));
            // The layers take the orders 1, 3 and 5, which leaves 2 for the figure and 4 for the
            // name.
            if (skeleton) add(skeleton, 2 * layer - 1);
        }
    }
}

void BigSkillShow::playLayers(ForceType side) {
    m_side = side;
    for (int i = 0; i < 2; ++i) {
        for (auto& layer : m_layers[i]) {
            if (!layer) continue;
            layer->setVisible((side == ForceType::Left) == (i == 0));
            layer->play("animation");
            // The last layer that loaded sets the length of the whole show; if none did, it stays
            // 0 and isPlaying() is false.
            m_length = layer->clipLength("animation");
        }
    }
}

void BigSkillShow::preload(kxCombatScene& scene, ForceType side) {
    constexpr int kMoments = 24;  // many of their parts show for an instant only
    for (int layer = 1; layer <= kLayers; ++layer)
        scene.preload(layerPath(side == ForceType::Left ? 1 : 2, layer), "animation", 1, kMoments);
}

void BigSkillShow::preload(kxCombatScene& scene, const HeroAvatar& avatar) {
    scene.preload(figurePath(avatar), "moment", kFigure, 2);
}

void BigSkillShow::open(ForceType side, const HeroAvatar& avatar, const std::string& namePicture) {
    bool left = side == ForceType::Left;
    auto mirrored = [left](Point p) { return Point(left ? p.x : -p.x, p.y); };
    playLayers(side);
    m_time = 0;
    if (m_figure) m_figure->remove();
    m_figure = createSkeleton(figurePath(avatar));
    if (m_figure) {
        // A hudOffsetY of 300 gives 387 / 300 = 1.29; up to about 168 the full 2.3 applies.
        m_figure->setScale(m_figureScale = std::min(kFigure, kTallest / avatar.hudOffsetY));
        m_figure->setMirrored(left);
        m_figure->play(m_figure->clipLength("moment") > 0 ? "moment" : "show");
        add(m_figure, 2);
    }
    if (m_name) m_name->remove();
    m_name = make<Sprite>(namePicture.empty() ? nullptr : picture(namePicture));
    m_name->setPosition(mirrored(kName));
    m_name->setScale(kNameSize);
    add(m_name, 4);
    g_Audio.playSound("audio/sound/ui_bigskill.mp3");
    if (left) g_Audio.playSound(avatar.skill);
}

void BigSkillShow::stop() {
    m_length = 0;
    setVisible(false);
}

void BigSkillShow::tick(double dt) {
    m_time += dt;
    setVisible(isPlaying() && dt > 0);  // While the battle is paused, the player looks at the field.
    if (!isPlaying()) return;
    for (auto& side : m_layers)
        for (auto& layer : side)
            if (layer) layer->setTimeScale(dt > 0 ? 1 : 0);
    if (m_figure) {
        m_figure->setTimeScale(dt > 0 ? 1 : 0);
        Point chest = m_figure->bone("fxdummy_behit").value_or(Point());  // keeps a leaping figure in the picture
        // Takes off the bone's scaled height: at 100 and scale 2 the figure goes to -8 - 200 =
        // -208, so its chest stays at -8.
        m_figure->setPosition({m_side == ForceType::Left ? kChest.x : -kChest.x, kChest.y - chest.y * m_figureScale});
        m_figure->setVisible(m_time < kFigureOut);
        // Unseen until 1/6 s, half there at 1/4 s and full at 1/3 s, just when the name appears.
        m_figure->setOpacity(255 * std::clamp((m_time - kFigureIn) / kFigureFade, 0.0, 1.0));
    }
    m_name->setVisible(m_time >= kNameIn && m_time < kNameOut);
}

}  // namespace kx
