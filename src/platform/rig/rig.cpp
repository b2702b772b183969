/*
 * Turns a rig file into flat arrays of bones, slots, clips, tracks and keys, and computes poses
 * from them. The constructor reads the bones first, because slots and tracks refer to them by
 * index. To play, `pose` looks up each track's value and fills joints relative to their parents;
 * `place` then multiplies those down the bone tree. Both write into spans of the caller, which
 * need room for `boneCount()` elements, so one rig can serve many figures.
 */
#include "platform/rig/rig.h"

#include "platform/sys/data_file.h"

#include <algorithm>

namespace kx {
namespace {

float number(JsonView value, double otherwise) { return static_cast<float>(value.real().value_or(otherwise)); }
std::string text(JsonView value) { return value.text().value_or(""); }

constexpr std::string_view kPlainStance = "one";

// A move of one stance is missing in the others.
bool drawnFor(JsonView clip, std::string_view stance) {
    // A clip without a "for" list is drawn for every stance. One listing only "one" is kept when
    // no stance is given and skipped for the others.
    JsonView stances = clip["for"];
    for (std::size_t i = 0; i < stances.size(); ++i)
        if (text(stances.at(i)) == (stance.empty() ? kPlainStance : stance)) return true;
    return stances.size() == 0;
}

// The files have y pointing down, the stage has it up.
Joint readJoint(JsonView view) {
    return {number(view["x"], 0),           -number(view["y"], 0),          number(view["rotation"], 0),
            number(view["scale"].at(0), 1), number(view["scale"].at(1), 1), number(view["alpha"], 1)};
}

}  // namespace

// With y up, a positive rotation turns clockwise: at 90 the x axis points down. That matches the
// files, so `readJoint` flips y but not the angle. Alpha has no place in the matrix and is carried
// separately.
Affine Joint::place() const {
    if (rotation == 0) return {scaleX, 0, 0, scaleY, x, y};
    auto [sine, cosine] = Turn(rotation);
    return {cosine * scaleX, -sine * scaleX, sine * scaleY, cosine * scaleY, x, y};
}

// Parsing takes most of the time, so all stances of a file are built at once. All rigs together take a few megabytes.
std::shared_ptr<const Rig> Rig::load(const std::string& file, const std::string& stance) {
    static std::map<std::string, std::map<std::string, std::shared_ptr<const Rig>>> known;
    auto& byStance = known[file];
    if (byStance.empty()) {
        JsonDoc json = readJsonFile(file);
        // The entry for this file stays empty, so the next call asks for the file again.
        if (!json.root()) return nullptr;
        byStance[""] = std::make_shared<const Rig>(json.root());
        JsonView stances = json.root()["stances"];
        for (std::size_t i = 0; i < stances.size(); ++i)
            byStance[std::string(stances.name(i))] = std::make_shared<const Rig>(json.root(), stances.name(i));
    }
    // A stance the file doesn't list gets the plain rig, and no entry is added for it.
    return byStance[byStance.contains(stance) ? stance : ""];
}

// ---- Reading ----

Rig::Rig(JsonView file, std::string_view stance) {
    JsonView bones = file["bones"], slots = file["slots"], clips = file["clips"], changes = file["stances"][stance];
    for (std::size_t i = 0; i < bones.size(); ++i) {
        JsonView b = bones.at(i);
        // Only bones already read can be found, so a parent has to stand before its children in
        // the file. `place` needs the same order. Without a known parent the index is -1 and the
        // bone hangs from the root.
        int parent = bone(text(b["parent"]));
        Color tint = parseColor(text(b["tint"]));
        // The parent's tint already includes those of its own ancestors, so one multiplication
        // covers the whole chain.
        m_bones.push_back({text(b["name"]), parent, readJoint(b),
                           parent < 0 ? tint : tint * m_bones[static_cast<std::size_t>(parent)].tint});
    }
    for (std::size_t i = 0; i < slots.size(); ++i) readSlot(slots.at(i));
    for (std::size_t i = 0; i < clips.size(); ++i) {
        if (!clips.at(i).isObject() || !drawnFor(clips.at(i), stance)) continue;
        // The index is that of the clip `readClip` is about to append; it must append exactly one,
        // even when there are no tracks.
        m_clipNames.emplace(clips.name(i), static_cast<int>(m_clips.size()));
        readClip(clips.at(i), changes[clips.name(i)]);
    }
    m_tracks.shrink_to_fit();
    m_keys.shrink_to_fit();
    // Aliases wait until all clips are read, so one may stand before its target. An alias whose
    // target isn't drawn for this stance is left out as well.
    for (std::size_t i = 0; i < clips.size(); ++i)  // a clip given as a text is an alias
        if (int named = clip(text(clips.at(i))); named >= 0) m_clipNames.emplace(clips.name(i), named);
}

void Rig::readSlot(JsonView s) {
    int on = bone(text(s["bone"]));
    if (on < 0) return;
    auto shade = static_cast<std::uint8_t>(number(s["shade"], 1) * 255);
    m_slots.push_back({text(s[s["name"] ? "name" : "bone"]), on, readJoint(s).place(),
                       Color{shade, shade, shade} * m_bones[static_cast<std::size_t>(on)].tint,
                       text(s["blend"]) == "add" ? Blend::Add : Blend::Over, text(s["part"]), text(s["text"]),
                       number(s["size"], 24), parseColor(text(s["color"]), Color::hex(0xffe9b8))});
}

// A stance replaces a bone's tracks as a whole: if it gives only "rotate" for an arm, the clip's
// own "move" for that arm is dropped too. All tracks are appended in one go, because the clip
// stores just the first index and a count.
void Rig::readClip(JsonView clip, JsonView stance) {
    int first = static_cast<int>(m_tracks.size());
    JsonView own = clip["bones"];
    for (std::size_t i = 0; i < own.size(); ++i)
        if (!stance[own.name(i)]) readTracks(bone(own.name(i)), own.at(i));
    for (std::size_t i = 0; i < stance.size(); ++i) readTracks(bone(stance.name(i)), stance.at(i));
    std::vector<double> blows;
    for (std::size_t i = 0; i < clip["blows"].size(); ++i) blows.push_back(clip["blows"].at(i).real().value_or(0));
    m_clips.push_back(
        {clip["length"].real().value_or(0), first, static_cast<int>(m_tracks.size()) - first, std::move(blows)});
}

// A key is a list of time, value or values, and ease, so the ease is at index 2 for rotate and
// alpha and at 3 for move and scale. Keys must be in order of time, as `value` stops at the first
// later one.
void Rig::readTracks(int bone, JsonView tracks) {
    static constexpr struct {
        Kind kind;
        const char* name;
        std::size_t values;
    } kinds[] = {
        {Kind::Rotate, "rotate", 1}, {Kind::Move, "move", 2}, {Kind::Scale, "scale", 2}, {Kind::Alpha, "alpha", 1}};
    if (bone < 0) return;
    for (auto [kind, name, values] : kinds) {
        JsonView keys = tracks[name];
        // Every stored track has at least one key, which `value` relies on.
        if (keys.size() == 0) continue;
        m_tracks.push_back({bone, static_cast<int>(m_keys.size()), static_cast<int>(keys.size()), kind});
        for (std::size_t i = 0; i < keys.size(); ++i) {
            JsonView key = keys.at(i);
            std::string ease = text(key.at(values + 1));
            float y = values == 2 ? number(key.at(2), 0) : 0;
            m_keys.push_back({number(key.at(0), 0), number(key.at(1), 0), kind == Kind::Move ? -y : y,
                              ease == "in"     ? Way::In
                              : ease == "out"  ? Way::Out
                              : ease == "io"   ? Way::InOut
                              : ease == "step" ? Way::Step
                                               : Way::Straight});
        }
    }
}

// ---- Playing ----

int Rig::clip(std::string_view name) const {
    auto found = m_clipNames.find(name);
    return found == m_clipNames.end() ? -1 : found->second;
}

// Gives the first bone of that name, or -1.
int Rig::bone(std::string_view name) const {
    auto found = std::ranges::find(m_bones, name, &Bone::name);
    return found == m_bones.end() ? -1 : static_cast<int>(found - m_bones.begin());
}

// Before the first and after the last key the value stands; of two keys at one time the later one holds.
Point Rig::value(const Track& track, float time) const {
    const Key* first = &m_keys[static_cast<std::size_t>(track.firstKey)];
    const Key* end = first + track.keyCount;
    const Key* next = first;
    while (next != end && next->time <= time) ++next;
    if (next == first) return {first->x, first->y};
    const Key& a = next[-1];
    if (next == end || a.onward == Way::Step) return {a.x, a.y};
    // `next` is later than `time` and `a` is not, so the divisor is above zero. Halfway from 10 to
    // 30, Straight gives 20, In 15 (u = 0.25), Out 25 (u = 0.75) and InOut 20 again.
    float u = (time - a.time) / (next->time - a.time);
    if (a.onward == Way::In) u *= u;
    if (a.onward == Way::Out) u *= 2 - u;
    if (a.onward == Way::InOut) u *= u * (3 - 2 * u);
    return {a.x + (next->x - a.x) * u, a.y + (next->y - a.y) * u};
}

// Rotation and movement are added to the rest pose, while scale and alpha replace it: a bone
// resting at scale 2 with a key of 1 is shown at 1. Bones without a track stay at rest.
void Rig::pose(int clip, double time, std::span<Joint> joints) const {
    for (std::size_t i = 0; i < m_bones.size(); ++i) joints[i] = m_bones[i].rest;
    if (clip < 0) return;
    const Clip& played = m_clips[static_cast<std::size_t>(clip)];
    for (int i = played.firstTrack; i < played.firstTrack + played.trackCount; ++i) {
        const Track& track = m_tracks[static_cast<std::size_t>(i)];
        Joint& joint = joints[static_cast<std::size_t>(track.bone)];
        Point v = value(track, static_cast<float>(time));
        switch (track.kind) {
            case Kind::Rotate: joint.rotation += v.x; break;
            case Kind::Move: joint.x += v.x, joint.y += v.y; break;
            case Kind::Scale: joint.scaleX = v.x, joint.scaleY = v.y; break;
            case Kind::Alpha: joint.alpha = v.x; break;
        }
    }
}

void Rig::place(std::span<const Joint> joints, const Affine& root, std::span<Placed> bones) const {
    // Parents have lower indexes, so theirs are finished when a child reads them. Alpha multiplies
    // down the tree as well: 0.5 under 0.5 gives 0.25.
    for (std::size_t i = 0; i < m_bones.size(); ++i) {
        int parent = m_bones[i].parent;
        Placed above = parent < 0 ? Placed{root} : bones[static_cast<std::size_t>(parent)];
        bones[i] = {above.place * joints[i].place(), above.alpha * joints[i].alpha};
    }
}

}  // namespace kx
