/*
 * Plays clips of a shared rig on one figure and draws the result. `animate` moves the clock and
 * marks the pose stale; `pose` computes the bones only when they are asked for, mixing in the clip
 * just left and a covering one. Drawing, bone positions and hung nodes all read `m_bones`, so they
 * check `m_posed` first, and code that changes the time or the blending has to clear it.
 */
#include "platform/rig/skeleton.h"

#include "platform/log.h"
#include "platform/sprite.h"

#include <cmath>

namespace kx {
namespace {

constexpr double BLEND = 0.2;   // seconds from the run clip to the show clip
constexpr double kCover = 0.1;  // seconds to cover a clip with another, and back
// Summed frame times can miss the end of a clip by a rounding error; this close counts as reached.
constexpr double TOLERANCE = 1e-6;

// Maps a clip time to another one along straight lines between moments, which must be sorted by
// `at` and not be empty. With 0 leading to 0 and 1 to 3, 0.5 gives 1.5. Outside the course the
// nearest end holds.
double along(const std::vector<Skeleton::Moment>& course, double at) {
    auto next = std::ranges::upper_bound(course, at, {}, &Skeleton::Moment::at);
    if (next == course.begin()) return next->time;
    if (next == course.end()) return course.back().time;
    auto last = next - 1;
    return last->time + (next->time - last->time) * (at - last->at) / (next->at - last->at);
}

}  // namespace

Skeleton::Skeleton(Ref<SkeletonData> data) : m_data(std::move(data)), m_bones(m_data->rig().boneCount()) {
    setCascade(true);
    setAnimated(true);
    // A guest is a whole skeleton with its own track, and may bring a guest itself. The data must
    // not lead back to itself, or construction would never end.
    if (const auto& [who, bone, scale] = m_data->guest(); who) {
        auto guest = make<Skeleton>(who);
        guest->setScale(scale);
        guest->play("idle", true);
        hang(guest, bone);
    }
}

// ---- The track ----

Skeleton::Play* Skeleton::play(std::string_view clip, bool loop, double timeScale) {
    clear();
    Play* entry = queue(clip, loop);
    if (entry) entry->timeScale = timeScale;
    return entry;
}

Skeleton::Play* Skeleton::queue(std::string_view name, bool loop) {
    int clip = m_data->rig().clip(name);
    if (clip < 0) {
        echoWarning("no clip ", name);
        return nullptr;
    }
    m_track.push_back({.length = m_data->rig().length(clip), .loop = loop, .clip = clip});
    // Only the first entry starts here; later ones are started by `advance`.
    if (m_track.size() == 1) start();
    return &m_track.back();
}

// An unknown clip is replaced by "idle", so the figure ends in a loop even when both names are
// missing, provided the rig has that one.
void Skeleton::playThen(std::string_view first, std::string_view then) {
    clear();
    if (!queue(first)) queue("idle");
    if (!queue(then, true)) queue("idle", true);
}

std::span<const double> Skeleton::blowsOf(std::string_view name) const {
    int clip = m_data->rig().clip(name);
    return clip < 0 ? std::span<const double>() : m_data->rig().blows(clip);
}

void Skeleton::start() {
    const Rig& rig = m_data->rig();
    int next = m_track.front().clip;
    bool blends = m_clip >= 0 && m_clip == rig.clip("run") && next == rig.clip("show");
    // The clip being left and its time are saved before they are overwritten, since `pose` fades
    // out from them. With nothing to leave there is no blend.
    m_left = m_clip;
    m_leftTime = m_time;
    m_blend = blends ? BLEND : m_left >= 0 ? m_usualBlend : 0;
    m_clip = next;
    m_time = m_sinceStart = 0;
    m_posed = false;
}

// Changes the blend of the clip that has just started, so it has to follow `play`; the next start
// sets its own again.
void Skeleton::blend(double seconds) {
    m_blend = m_left >= 0 ? seconds : 0;
    m_posed = false;
}

// An empty name only begins the fade back, and `advance` drops the clip once its share is 0. While
// a cover is still there, another name doesn't replace it but brings the old one back up.
void Skeleton::cover(std::string_view clip) {
    m_covered = !clip.empty();
    if (!m_covered || m_cover >= 0) return;
    m_cover = m_data->rig().clip(clip);
    m_coverTime = m_coverShare = 0;
}

// An entry's time isn't wrapped, so a loop counts as complete from the end of its first round on.
bool Skeleton::complete() const {
    return !m_track.empty() && m_track.front().time >= m_track.front().length - TOLERANCE;
}

void Skeleton::advance(double seconds) {
    if (m_track.empty()) return;
    double rest = seconds * m_timeScale;
    for (;;) {
        Play& now = m_track.front();
        // A loop makes way only at the end of its current round: with length 2 and time 5 that is
        // 6. It is worked out before the time grows, or the round just finished would be missed.
        double end = now.loop && now.length > 0 ? (std::floor(now.time / now.length) + 1) * now.length : now.length;
        now.time += rest * now.timeScale;
        m_sinceStart += rest;
        if (m_track.size() == 1 || now.time < end - TOLERANCE) break;
        // Time left over goes to the next entry, converted back from clip time: 0.5 too far at
        // time scale 2 leaves 0.25 seconds. The tolerance can let an entry go slightly early,
        // hence the floor of 0. This must precede the erase, which ends `now`.
        rest = now.timeScale > 0 ? std::max(0.0, now.time - end) / now.timeScale : 0;
        m_track.erase(m_track.begin());
        start();
    }
    if (m_cover >= 0) {
        double passed = seconds * m_timeScale;
        m_coverTime = std::fmod(m_coverTime + passed, m_data->rig().length(m_cover));
        m_coverShare = std::clamp(m_coverShare + (m_covered ? passed : -passed) / kCover, 0.0, 1.0);
        if (!m_covered && m_coverShare == 0) m_cover = -1;
    }
    const Play& now = m_track.front();
    m_time = now.loop && now.length > 0 ? std::fmod(now.time, now.length) : std::min(now.time, now.length);
    // The course takes the time already wrapped or stopped at the end, so its moments lie within
    // one round.
    if (!now.course.empty()) m_time = along(now.course, m_time);
    m_posed = false;
}

void Skeleton::animate(double seconds) {
    advance(seconds);
    if (!m_holders.empty()) follow();
}

// ---- Bones ----

void Skeleton::pose() const {
    // All skeletons share these buffers, which grow to the largest rig; only the first
    // `boneCount()` joints mean anything here.
    static std::vector<Joint> joints, other;  // reused, so that a frame allocates nothing
    const Rig& rig = m_data->rig();
    joints.resize(std::max(joints.size(), rig.boneCount()));
    rig.pose(m_clip, m_time, joints);
    auto mix = [&](int clip, double time, double share) {
        other.resize(joints.size());
        rig.pose(clip, time, other);
        auto part = static_cast<float>(share);
        for (std::size_t i = 0; i < rig.boneCount(); ++i) {
            for (float Joint::* value : {&Joint::x, &Joint::y, &Joint::scaleX, &Joint::scaleY, &Joint::alpha})
                joints[i].*value += (other[i].*value - joints[i].*value) * part;
            // Turns the shorter way round: from 350 to 10 the difference is 20, not -340, so half
            // a share gives 360.
            joints[i].rotation += std::remainder(other[i].rotation - joints[i].rotation, 360.0f) * part;
        }
    };
    // `m_blend` is above 0 only if a clip was left, so `m_left` is a valid index. That clip keeps
    // running while it fades, unless it had reached its end; then it holds its last moment. After
    // 0.05 of 0.2 seconds its share is 0.75.
    if (m_sinceStart < m_blend) {
        double length = rig.length(m_left), on = m_leftTime + m_sinceStart;
        mix(m_left, m_leftTime < length ? std::fmod(on, length) : length, 1 - m_sinceStart / m_blend);
    }
    // Mixed in last, so that at full share the cover hides both clips of a blend.
    if (m_cover >= 0) mix(m_cover, m_coverTime, m_coverShare);
    rig.place(joints, m_data->root(), m_bones);
    m_posed = true;
}

std::optional<Point> Skeleton::bone(std::string_view name) const {
    int bone = m_data->rig().bone(name);
    if (bone < 0) {
        echoWarning("no bone ", name);
        return {};
    }
    if (!m_posed) pose();
    const Affine& place = m_bones[static_cast<std::size_t>(bone)].place;
    return Point(place.x, place.y);
}

void Skeleton::hang(const Ref<Node>& node, std::string_view name, int order) {
    int bone = m_data->rig().bone(name);
    if (bone < 0) return echoWarning("no bone ", name);
    // The holder takes the bone's transform, which leaves the node's own position and scale free
    // as an offset. The node goes in before `follow`, which throws out empty holders.
    auto holder = make<Node>();
    holder->setCascade(true);
    holder->add(node);
    add(holder, order);
    m_holders.emplace_back(bone, holder);
    follow();
}

void Skeleton::follow() {
    if (!m_posed) pose();
    std::erase_if(m_holders, [](auto& held) {
        bool empty = held.second->children().empty();
        if (empty) held.second->remove();
        return empty;
    });
    for (auto& [bone, holder] : m_holders) {
        const auto& [place, alpha] = m_bones[static_cast<std::size_t>(bone)];
        // Takes the matrix apart into width, angle and height, the height being the determinant
        // over the width. For a = 0, b = -2, c = 3, d = 0 that is 2, 90 degrees and 3. A mirrored
        // bone gets a negative height; a skew can't be carried over.
        double width = std::hypot(place.a, place.b);
        holder->setPosition({place.x, place.y});
        holder->setRotation(std::atan2(-place.b, place.a) * 57.29577951308232);
        holder->setScale(Point(width, width > 0 ? (place.a * place.d - place.b * place.c) / width : 0));
        holder->setOpacity(alpha * 255);
    }
}

std::vector<Skeleton::Shown> Skeleton::pictures() const {
    if (!m_posed) pose();
    std::vector<Shown> shown;
    for (auto& piece : m_data->pieces()) {
        const auto& [bone, alpha] = m_bones[static_cast<std::size_t>(piece.slot->bone)];
        Affine place = bone * piece.slot->place;
        // Leaves out texts, faint pictures and those squashed flat. The limit is higher than in
        // `draw`, so a picture with alpha 0.05 is drawn but not listed.
        if (!piece.picture || alpha < 0.1f || std::abs(place.a * place.d - place.b * place.c) < 1e-5f) continue;
        const Rect& area = piece.area;
        double right = area.x + area.width, top = area.y + area.height;
        // Corners run from top left to top right, bottom right and bottom left, before the bone
        // turns them.
        shown.push_back({piece.slot->name,
                         {place({area.x, top}), place({right, top}), place({right, area.y}), place({area.x, area.y})}});
    }
    return shown;
}

// ---- Drawing ----

Label& Skeleton::label(const Rig::Slot& slot) {
    // Labels are found by the slot's address, which works because the rig's slots don't move after
    // reading.
    for (auto& [of, label] : m_labels)
        if (of == &slot) return *label;
    double size = slot.textSize;
    auto label = make<Label>(slot.text, TextStyle{.size = size,
                                                  .color = slot.textColor,
                                                  .outlineWidth = size < 22   ? 1.2
                                                                  : size < 30 ? 1.5
                                                                              : 2});
    label->setAnchor({0.5, 0.5});
    return *m_labels.emplace_back(&slot, label).second;
}

void Skeleton::setText(std::string_view name, std::string_view words) {
    // Only a slot that has a text in the file can be changed.
    for (const Rig::Slot& slot : m_data->rig().slots())
        if (slot.name == name && !slot.text.empty()) return label(slot).setText(std::string(words));
    echoWarning("no text ", name);
}

void Skeleton::draw(DrawList& list, const Look& look) {
    if (!m_posed) pose();
    for (auto& piece : m_data->pieces()) {
        const auto& [bone, alpha] = m_bones[static_cast<std::size_t>(piece.slot->bone)];
        // 0.004 is about one step of 255, so anything below can't be seen.
        if (alpha < 0.004f) continue;
        // Read from the right: the slot's place on its bone, the bone in the skeleton, then the
        // skeleton on the stage.
        Look own{look.place * bone * piece.slot->place, look.opacity * alpha, look.tint * piece.slot->tint, look.grey};
        if (std::abs(own.place.a * own.place.d - own.place.b * own.place.c) < 1e-5f) continue;
        if (piece.picture) drawPicture(list, own, piece.picture.get(), piece.area, piece.slot->blend);
        else label(*piece.slot).visit(list, own);
    }
}

}  // namespace kx
