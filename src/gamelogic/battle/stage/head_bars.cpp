/*
 * Draws a fighter's bars and status icons from values that slide over time. `show` sets the
 * targets, `tick` moves the slides towards them, and `draw` paints where they stand now. Whether a
 * bar appears at all depends on the target values, not on the slides.
 */
#include "gamelogic/battle/stage/head_bars.h"

#include "platform/draw/pictures.h"
#include "platform/draw/slice.h"

namespace kx {
namespace {

constexpr Size kHealth{66, 10}, kEnergy{58, 7};
constexpr double kSlide = 0.2, kTrail = 0.5;
constexpr double kSign = 22, kSignStep = 23;  // two above each other, so that few lie on a neighbour
constexpr float kTrack = 30, kBorder = 4;     // of the pieces, in their own units

struct Pieces {
    Ref<Texture> track = picture("frames/bar"), energy = picture("frames/bar_energy");
    Ref<Texture> health = picture("frames/bar_health"), enemy = picture("frames/bar_enemy");
    Ref<Texture> shield = picture("frames/bar_gold"), hoard = picture("frames/bar_exp");
};
const Pieces& pieces() {
    static auto* all = new Pieces;  // never freed: the picture cache may be destroyed before this static
    return *all;
}

}  // namespace

// A repeated target is ignored, or each call would work out a slower speed from the shorter way
// left. From 100 to 40 in 0.2 seconds gives 300 percent a second.
void HeadBars::Slide::start(double target, double seconds) {
    if (target == to) return;
    to = target;
    speed = std::abs(target - now) / seconds;
}

// The step is cut to the distance left, so a slide stops exactly on its target. `dt` must not be
// negative, as the limits of the clamp would then be reversed.
void HeadBars::Slide::tick(double dt) { now += std::clamp(to - now, -speed * dt, speed * dt); }

HeadBars::HeadBars(ForceType side) : m_side(side) {}

void HeadBars::show(const Values& values) {
    m_values = values;
    m_health.start(values.health, kSlide);
    m_trail.start(values.health, kTrail);
    m_energy.start(values.energy, kSlide);
    m_shield.start(values.shield, kSlide);
    m_hoard.start(values.hoard, kSlide);
}

// Signs beyond the eighth are dropped.
void HeadBars::setSigns(std::span<const Sign> signs) {
    m_signCount = std::min(signs.size(), kSigns);
    std::copy_n(signs.begin(), m_signCount, m_signs.begin());
}

void HeadBars::tick(double dt) {
    m_time += dt;
    for (Slide* slide : {&m_health, &m_trail, &m_energy, &m_shield, &m_hoard}) slide->tick(dt);
}

// The pieces are drawn in their own size and scaled as a whole. A bar shrinks towards the back of its side.
void HeadBars::drawBar(DrawList& list, const Look& look, Point foot, Size size, const Texture* fill, const Slide& slide,
                       const Slide* trail) const {
    // For the health bar `k` is 10 / 30, so its 66 units become 198 in the pieces' own units, with
    // 190 of room between the borders.
    float k = size.height / kTrack, width = size.width / k, room = width - 2 * kBorder;
    Look own = look;
    own.place = look.place * Affine{k, 0, 0, k, foot.x - size.width / 2, foot.y};
    const Texture& track = *pieces().track;
    drawSlice(list, own, track, track.margins(), {0, 0, width, kTrack});
    auto part = [&](double percent, const Look& how) {
        float filled = room * static_cast<float>(percent) / 100;
        if (filled < 1) return;
        float x = m_side == ForceType::Left ? kBorder : kBorder + room - filled;
        drawPicture(list, how, fill, {x, kBorder + 1, filled, kTrack - 2 * kBorder - 2});
    };
    // Drawn before the current value, which covers all but the part just lost. When health rises
    // the trail lags behind and is left out.
    if (trail && trail->now > slide.now) {
        Look lost = own;
        lost.tint = Color::hex(0xa89080);
        part(trail->now, lost);
    }
    part(slide.now, own);
}

void HeadBars::draw(DrawList& list, const Look& look) {
    const Pieces& all = pieces();
    if (!all.track) return;
    // Bars stack downwards from -8, each 6 lower than the last: the shield lies at -14, and the
    // hoard at -20, or at -14 without a shield.
    float below = -kEnergy.height - 1;
    if (m_values.alive) {
        const Ref<Texture>& health = m_side == ForceType::Left ? all.health : all.enemy;
        drawBar(list, look, {0, 0}, kHealth, health.get(), m_health, &m_trail);
        if (m_values.hasEnergy) drawBar(list, look, {0, below + 1.5f}, kEnergy, all.energy.get(), m_energy);
    }
    auto drawBelow = [&](const Ref<Texture>& fill, const Slide& slide) {
        below -= kEnergy.height - 1;
        drawBar(list, look, {0, below}, kEnergy, fill.get(), slide);
    };
    // Stands before the check for life, so a shield still shows on a fallen fighter.
    if (m_values.shield > 0) drawBelow(all.shield, m_shield);
    if (!m_values.alive) return;
    if (m_values.hoard > 0) drawBelow(all.hoard, m_hoard);
    // Signs fill columns of two, going outwards. On the right side the first is at x 35, y -8, the
    // second at y 15 above it, and the third starts a column at x 58.
    for (std::size_t i = 0; i < m_signCount; ++i) {
        double x = kHealth.width / 2 + 2 + kSignStep * static_cast<double>(i / 2);
        double y = -8 + kSignStep * static_cast<double>(i % 2);
        Look own = look;
        // Opacity swings between 0.3 and 1, about once in 1.7 seconds.
        if (m_signs[i].ending) own.opacity *= static_cast<float>(0.65 + 0.35 * std::cos(m_time * 3.7));
        drawPicture(list, own, m_signs[i].picture.get(), {m_side == ForceType::Left ? -x - kSign : x, y, kSign, kSign});
    }
}

}  // namespace kx
