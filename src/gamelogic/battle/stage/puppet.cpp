/*
 * Turns calls such as `play`, `reel` and `setStates` into skeleton clips, sounds and attached
 * effects for one figure. Those calls only start things or set counters; `tick` then counts down
 * the sound, adds the run before a blow, and fades the figure when it falls or rises. If the
 * avatar or its body cannot be found, the node remains and the calls for clips do nothing.
 */
#include "gamelogic/battle/stage/puppet.h"

#include "gamebase/art/figures.h"
#include "gamecore/audio.h"
#include "gamelogic/battle/stage/clip_course.h"
#include "platform/draw/pictures.h"
#include "platform/rig/skeletons.h"
#include "platform/sprite.h"
#include "platform/stage.h"
#include "platform/text.h"

#include <numbers>

namespace kx {
namespace {

constexpr double kShadow = 0.75, kBreath = 2;  // seconds from wide to narrow and back
constexpr double kLies = 3, kFades = 1, kRises = 0.25;
constexpr double kHeadState = 0.75, kFrontState = 0.7;  // scale and opacity that keep the units visible
constexpr int kStout = 4011;                            // Dongzhuo needs wider shields
constexpr double kStoutState = 1.25;
constexpr double kStateTurn = 1 /* of real time */, kStateIn = 0.2;
constexpr double kBlend = 0.1, kLongBlend = 0.2;     // into any clip, and into one whose beginning is left out
constexpr double kWindUp = 0.35, kLongWindUp = 0.8;  // seconds before a blow; one who has longer runs up first
constexpr double kStill = 0.15, kStruck = 0.1;       // seconds that a heavy blow stands; of the flinch at which it does
constexpr double kWalks = 60, kFlits = 1500;         // units a second
constexpr std::string_view kChestBone = "fxdummy_behit";
constexpr int kBehind = -10, kShadowOrder = -5, kBefore = 10;
constexpr std::string_view kCloud = "effect/rig/role/yuji/skill1/002/yuji_skill1_2",
                           kStraw = "animation/hero/character_daocaoren1/character_daocaoren1";

}  // namespace

Puppet::Puppet(int avatarId, ForceType side, double scale)
    : m_avatar(kxHeroAvatarTable.getRecord(avatarId)), m_side(side),
      m_figure(m_avatar ? figureAt(m_avatar->bone) : nullptr),
      m_body(m_avatar ? createSkeleton(m_avatar->bone) : nullptr) {
    setCascade(true);
    setScale(scale);
    auto shadow = make<Sprite>(picture("scene/shadow"));
    m_shadow = shadow;
    add(shadow, kShadowOrder);
    if (m_body) {
        m_body->setMirrored(side == ForceType::Left);  // figures of the game look to the left
        add(m_body);
        m_body->setBlend(kBlend);
        // Measured in the resting pose and after the scale is set, because `leap` compares it with
        // later heights in field units.
        m_restingChest = bone(kChestBone).y;
    }
    for (std::size_t layer = 0; layer < m_states.size(); ++layer) {
        Ref<Node> place = m_states[layer].place = make<Node>();
        place->setCascade(true);
        if (layer == Head) {
            // The height already includes the scale, and a child's position is scaled again, so it
            // is divided out here.
            place->setPosition({0, headHeight() / scale + 25});
            place->setScale(kHeadState);
        }
        if (layer == Front) place->setOpacity(255 * kFrontState);
        if (layer == Front && avatarId == kStout) place->setScale(kStoutState);
        place->setMirrored(layer == Front && side == ForceType::Left);
        add(place, layer == Ground ? kBehind : kBefore);
    }
}

double Puppet::headHeight() const { return m_avatar ? m_avatar->hudOffsetY * scale().y - 3 : 0; }

double Puppet::leap() const { return m_acts && m_body ? std::max<double>(bone(kChestBone).y - m_restingChest, 0) : 0; }

// ---- Clips ----

// The clip that shows a skill of this figure.
std::string_view Puppet::moveOf(std::string_view clip) const {
    // A clip without an entry of its own keeps its name.
    if (!m_figure) return clip;
    auto own = m_figure->moves.find(clip);
    return own == m_figure->moves.end() ? clip : own->second;
}

void Puppet::startSound(std::string_view clip, std::span<const Skeleton::Moment> course) {
    // Drops a sound still waiting from the clip before, so an interrupted clip does not sound
    // late.
    m_sound.clear();
    if (!m_avatar || m_muted || clip == "run") return;
    auto [sound, at] = kxHeroAvatarSoundTable.getSound(m_avatar->avatarId, clip);
    m_sound = std::move(sound);
    m_soundIn = reached(course, at);
}

void Puppet::play(std::string_view clip, std::string_view then, std::span<const ClipBlow> blows, double into) {
    if (!m_body) return;
    std::string_view move = moveOf(clip);
    if (Skeleton::Play* play = m_body->play(move)) {
        // With blows, the length comes from the clip that was asked for, not from the move that
        // stands in for it. An entry in `slowClips` overrides both.
        double length = blows.empty() ? play->length : m_body->clipLength(clip);
        if (m_figure)
            if (auto slow = m_figure->slowClips.find(clip); slow != m_figure->slowClips.end()) length = slow->second;
        bool heavy = clip.starts_with("skill1");
        play->course = courseOf({play->length, length, m_body->blowsOf(move), blows, true, heavy ? kStill : 0});
        startSound(clip, play->course);
        if (!play->course.empty()) {
            play->length = play->course.back().at;
            // Starting below zero makes up for the part of the frame that had passed before the
            // clip began: after an `into` of 0.01, an advance of 0.03 leaves it at 0.02.
            play->time = -into;
            // The course skips the clip's beginning, so the pose would jump. The longer blend
            // hides this, but ends by the second moment of the course.
            if (play->course.front().time > 0) m_body->blend(std::min(kLongBlend, play->course[1].at));
            m_body->advance(0);
        }
    }
    if (!then.empty()) m_body->queue(then, true);
    double first = blows.empty() ? 0 : blows.front().at.seconds();
    // A first blow at 1.2 seconds leaves 0.85 for running; one at 0.6 is under the 0.8 limit and
    // leaves none.
    m_runsFor = first < kLongWindUp ? 0 : first - kWindUp;
    m_acts = clip.starts_with("skill");
}

void Puppet::loop(std::string_view clip, double pace) {
    if (m_body) m_body->play(moveOf(clip), true, pace);
    m_acts = clip.starts_with("skill");
    startSound(clip);
}

void Puppet::reel(std::string_view then) {
    constexpr std::string_view kClip = "behit";
    if (!m_body) return;
    if (Skeleton::Play* play = m_body->play(kClip)) {
        double end = play->length;
        play->length = kStill + end - kStruck;
        // Pairs of shown time and clip time: the pose at 0.1 is held for 0.15 seconds, then the
        // rest plays at its normal pace. A clip of 0.5 seconds therefore takes 0.55.
        play->course = {{0, kStruck}, {kStill, kStruck}, {play->length, end}};
        m_body->advance(0);
    }
    m_body->queue(then, true);
    m_runsFor = 0;
    m_acts = false;
    startSound(kClip);
}

// At most one of the two counters runs at a time; -1 switches the other off.
void Puppet::fall() {
    m_lying = 0;
    m_rising = -1;
}

void Puppet::rise() {
    m_lying = -1;
    m_rising = 0;
    // Needed because `tick` hides the figure once it has faded out.
    setVisible(true);
}

Point Puppet::bone(std::string_view name) const {
    Point at = (m_body ? m_body->bone(name) : std::nullopt).value_or(Point(0, 60));
    // The body is mirrored on the left side, so x changes its sign there.
    return {at.x * scale().x * (m_side == ForceType::Left ? -1 : 1), at.y * scale().y};
}

// ---- States ----

void Puppet::setStates(Layer layer, std::span<const std::string_view> effects) {
    // Effects change only in this method, so it must be called again and again with the current
    // list. A longer list shows its last effect at once. If the shown effect is gone, the first
    // takes its place; otherwise they take turns, and after the last comes the first again.
    State& state = m_states[layer];
    auto shown = std::ranges::find(effects, state.shown);
    if (effects.empty()) {
        if (!state.shown.empty()) showState(state, {});
    } else if (effects.size() > state.count) {
        if (effects.back() != state.shown) showState(state, effects.back());  // a new one shows at once
    } else if (shown == effects.end()) {
        showState(state, effects.front());
    } else if (state.age >= kStateTurn * stage().timeScale() && effects.size() > 1) {
        showState(state, shown + 1 == effects.end() ? effects.front() : shown[1]);
    }
    state.count = effects.size();
}

void Puppet::showState(State& state, std::string_view effect) {
    // Set even if the skeleton turns out to be missing, so that `setStates` does not try to load
    // it on each call.
    state.shown = effect;
    state.age = 0;
    if (state.skeleton) std::exchange(state.skeleton, nullptr)->detach();
    if (effect.empty()) return;
    state.skeleton = pooledSkeleton(str("effect/rig/buff/", effect, '/', effect));
    if (!state.skeleton) return;
    state.skeleton->play("animation", true);
    state.place->add(state.skeleton);
}

void Puppet::setHalo(std::string_view path, Halo place) {
    if (std::ranges::find(m_halos, path, &std::pair<std::string, Ref<Skeleton>>::first) != m_halos.end()) return;
    auto halo = pooledSkeleton(path);
    // Kept even when it is null, so a repeated call with this path does not load it again.
    m_halos.emplace_back(path, halo);
    if (!halo) return;
    halo->play("animation", true);
    halo->setPosition({0, place == Halo::Chest ? chestHeight() / scale().y : 0});
    add(halo, place == Halo::Under ? kBehind : kBefore);
}

void Puppet::removeHalo(std::string_view path) {
    std::erase_if(m_halos, [&](auto& halo) {
        if (halo.first != path) return false;
        if (halo.second) halo.second->detach();
        return true;
    });
}

void Puppet::setOnCloud(bool on) {
    // Without a change nothing happens, so a running clip of the cloud does not start over.
    if (std::exchange(m_onCloud, on) == on) return;
    if (!m_cloud) {
        m_cloud = createSkeleton(kCloud);
        if (!m_cloud) return;
        m_cloud->setMirrored(m_side == ForceType::Left);
        add(m_cloud, kBefore);
    }
    if (on) m_cloud->playThen("enter", "loop");
    else m_cloud->play("exit");
}

void Puppet::setInStraw(bool on) {
    if (on && !m_straw && (m_straw = createSkeleton(kStraw))) {
        m_straw->setMirrored(m_side == ForceType::Left);
        m_straw->play("idle", true);
        add(m_straw);
    }
    // If the straw man could not be made, the body stays visible.
    if (!m_straw) return;
    m_straw->setVisible(on);
    if (m_body) m_body->setVisible(!on);
}

// ---- Time ----

// Skills carry their owner to the enemy while he winds up; he runs there, and shows the rest of the clip.
void Puppet::runUp(double dt) {
    // Speed is taken from the sideways movement since the last frame. In 0.02 seconds, 10 units
    // give 500 a second and show the run; 40 units give 2000, which is too fast for it.
    double moved = std::exchange(m_was, position()).x - position().x, speed = dt > 0 ? std::abs(moved) / dt : 0;
    m_runsFor -= dt;
    if (m_body) m_body->cover(m_runsFor > 0 && speed > kWalks && speed < kFlits ? "run" : "");
}

void Puppet::tick(double dt) {
    // `setStill` stops only the body, cloud, straw man, run and waiting sound. Effects of
    // statuses, halos, the shadow and the fades go on with `dt`.
    double own = m_still ? 0 : dt;
    runUp(own);
    for (Skeleton* figure : {m_body.get(), m_cloud.get(), m_straw.get()})
        if (figure) figure->setTimeScale(own > 0 ? 1 : 0);
    for (State& state : m_states) {
        state.age += dt;
        if (!state.skeleton) continue;
        state.skeleton->setTimeScale(dt > 0 ? 1 : 0);
        state.skeleton->setOpacity(255 * std::min(state.age / kStateIn, 1.0));
    }
    for (auto& [path, halo] : m_halos)
        if (halo) halo->setTimeScale(dt > 0 ? 1 : 0);

    // Emptying the name as it is handed over makes the sound play once. It may start up to 0.03
    // seconds early, rather than a frame late.
    if (!m_sound.empty() && (m_soundIn -= own) <= 0.03) g_Audio.playSound(std::exchange(m_sound, {}));

    // An effect on the ground replaces the shadow.
    m_shadow->setVisible(!m_states[Ground].skeleton);
    m_breath += dt * 2 * std::numbers::pi / kBreath;
    m_shadow->setScale(kShadow * (0.95 + 0.05 * std::cos(m_breath)));

    if (m_lying >= 0) {
        m_lying += dt;
        // Fully opaque for 3 seconds, at half opacity after 3.5, and hidden from 4 on.
        setOpacity(255 * std::clamp(1 - (m_lying - kLies) / kFades, 0.0, 1.0));
        if (m_lying >= kLies + kFades) setVisible(false);
    } else if (m_rising >= 0) {
        m_rising += dt;
        setOpacity(255 * std::min(m_rising / kRises, 1.0));
        if (m_rising >= kRises) m_rising = -1;
    }
}

}  // namespace kx
