#pragma once
#include "platform/draw_list.h"
#include "platform/json.h"

#include <map>
#include <memory>
#include <string>

namespace kx {

// A transform relative to a carrier: a bone to its parent, a picture to its bone.
struct Joint {
    float x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1, alpha = 1;
    Affine place() const;
};

// The bones, slots and clips of a file in assets/figure or assets/effect. It is
// laid out for playing: the tracks of a clip lie side by side, and so do their keys.
class Rig {
public:
    // A stance replaces some tracks, so that an archer's attack shoots. Rigs are cached for good. A missing file is
    // logged and gives null.
    static std::shared_ptr<const Rig> load(const std::string& file, const std::string& stance = {});
    explicit Rig(JsonView file, std::string_view stance = {});

    int clip(std::string_view name) const;  // -1 when there is none
    const std::map<std::string, int, std::less<>>& clips() const { return m_clipNames; }
    double length(int clip) const { return m_clips[static_cast<std::size_t>(clip)].length; }
    // When its blows fall, in seconds.
    const std::vector<double>& blows(int clip) const { return m_clips[static_cast<std::size_t>(clip)].blows; }
    int bone(std::string_view name) const;
    std::size_t boneCount() const { return m_bones.size(); }

    struct Slot {
        std::string name;  // or that of its bone
        int bone;
        Affine place;
        Color tint;  // with those of its bones
        Blend blend;
        std::string part;  // none: it shows a text, or what a figure wears there
        std::string text;
        double textSize;
        Color textColor;
    };
    const std::vector<Slot>& slots() const { return m_slots; }  // back to front

    // All joints at a moment of a clip; at rest without one.
    void pose(int clip, double time, std::span<Joint> joints) const;
    struct Placed {
        Affine place;
        float alpha = 1;
    };
    // Where the joints put the bones, in the skeleton's space.
    void place(std::span<const Joint> joints, const Affine& root, std::span<Placed> bones) const;

private:
    enum class Kind : std::uint8_t { Rotate, Move, Scale, Alpha };
    enum class Way : std::uint8_t { Straight, In, Out, InOut, Step };
    struct Bone {
        std::string name;
        int parent;
        Joint rest;
        Color tint;
    };
    struct Key {
        float time, x, y;
        Way onward;  // to the next key
    };
    struct Track {
        int bone, firstKey, keyCount;
        Kind kind;
    };
    struct Clip {
        double length;
        int firstTrack, trackCount;
        std::vector<double> blows;
    };
    void readSlot(JsonView slot);
    void readClip(JsonView clip, JsonView stance);
    void readTracks(int bone, JsonView tracks);
    Point value(const Track&, float time) const;

    std::vector<Bone> m_bones;
    std::vector<Slot> m_slots;
    std::vector<Clip> m_clips;
    std::vector<Track> m_tracks;
    std::vector<Key> m_keys;
    std::map<std::string, int, std::less<>> m_clipNames;
};

}  // namespace kx
