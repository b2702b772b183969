#pragma once
#include "platform/draw/label.h"
#include "platform/rig/skeleton_data.h"

namespace kx {

// A jointed figure or an effect on the stage, its origin where its root bone rests. It plays one clip after
// another, by the action time.
class Skeleton : public Node {
public:
    explicit Skeleton(Ref<SkeletonData>);

    // ---- The track ----
    struct Moment {
        double at, time;  // of the play, and of the clip
    };
    struct Play {
        double length, time = 0, timeScale = 1;  // of this clip alone
        bool loop = false;
        int clip = -1;
        // Where the clip is at some moments of the play; between them it goes evenly, or backwards. None: as it is.
        std::vector<Moment> course = {};
    };
    // Starts a clip in place of all others. Returns null when there is no such clip, and the last pose stays. The
    // pointer is valid until the track changes.
    Play* play(std::string_view clip, bool loop = false, double timeScale = 1);
    Play* queue(std::string_view clip, bool loop = false);
    // One clip once, then the other for good; "idle" stands in for a missing one.
    void playThen(std::string_view first, std::string_view then);
    void clear() { m_track.clear(); }
    void blend(double seconds);                                // from the last pose into the clip that has just begun
    void setBlend(double seconds) { m_usualBlend = seconds; }  // into every clip
    // Shows a loop instead, while the track goes on below it. An empty name ends that.
    void cover(std::string_view clip);
    bool complete() const;  // the clip has ended, or looped once
    void advance(double seconds);
    // Of the clip that is shown: where it stands, and when its blows fall.
    double clipTime() const { return m_time; }
    std::span<const double> blows() const {
        return m_clip < 0 ? std::span<const double>() : m_data->rig().blows(m_clip);
    }
    void setTimeScale(double scale) { m_timeScale = scale; }
    double clipLength(std::string_view clip) const { return m_data->clipLength(clip); }  // 0 when there is none
    std::span<const double> blowsOf(std::string_view clip) const;

    // ---- Bones ----
    // In the skeleton's own space; screenPoint() converts it. A missing bone is logged.
    std::optional<Point> bone(std::string_view name) const;
    // The node follows the bone, its anchor on it, in front of all pictures; a negative order is behind them.
    void hang(const Ref<Node>&, std::string_view bone, int order = 0);
    void setText(std::string_view slot, std::string_view words);
    // The pictures that show now, with their corners from the upper left one on.
    struct Shown {
        std::string_view slot;
        std::array<Point, 4> corners;
    };
    std::vector<Shown> pictures() const;

protected:
    void draw(DrawList&, const Look&) override;
    void animate(double seconds) override;

private:
    void start();
    void pose() const;
    void follow();
    Label& label(const Rig::Slot&);

    Ref<SkeletonData> m_data;
    std::vector<Play> m_track;
    double m_timeScale = 1;
    // The clip that is shown, even after the track has ended, and the clip before it.
    int m_clip = -1, m_left = -1;
    double m_time = 0, m_leftTime = 0, m_sinceStart = 0, m_blend = 0, m_usualBlend = 0;
    int m_cover = -1;
    double m_coverTime = 0, m_coverShare = 0;
    bool m_covered = false;
    mutable bool m_posed = false;
    mutable std::vector<Rig::Placed> m_bones;
    std::vector<std::pair<int, Ref<Node>>> m_holders;  // by bone
    std::vector<std::pair<const Rig::Slot*, Ref<Label>>> m_labels;
};

}  // namespace kx
