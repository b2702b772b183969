#pragma once
#include "gamecore/combat/define.h"
#include "gamecore/tables/hero_art.h"
#include "gamelogic/battle/stage/effect_show.h"
#include "platform/rig/skeleton.h"

#include <array>
#include <span>

namespace kx {

struct Figure;

// A figure on a battlefield: its body, its shadow, and the effects of its statuses. It knows no rules, so the idle
// display uses it too.
class Puppet : public Node {
public:
    Puppet(int avatarId, ForceType side, double scale = 1);

    // Plays a clip with its sound, then loops `then`; without that the last pose stays. Its blows fall at these times.
    // It begins so many seconds into the frame.
    void play(std::string_view clip, std::string_view then = {}, std::span<const ClipBlow> = {}, double into = 0);
    void loop(std::string_view clip, double pace = 1);
    void reel(std::string_view then);  // from a heavy blow, in which it stands still for a moment
    double clipLength(std::string_view clip) const { return m_body ? m_body->clipLength(clip) : 0; }
    void mute() { m_muted = true; }                 // its clips play without their sounds
    void setStill(bool still) { m_still = still; }  // frozen in its pose
    void fall();                                    // it lies, and fades after a while
    void rise();

    // A bone's offset from the feet in field units; the middle of the body if the bone is missing.
    Point bone(std::string_view name) const;
    double headHeight() const;  // of the bars
    double chestHeight() const { return headHeight() / 2; }
    double leap() const;  // how far a skill has lifted it off the ground just now
    ForceType side() const { return m_side; }

    // The effects of statuses, by name. Each layer shows one at a time and changes to the next every second.
    enum Layer : std::uint8_t { Head, Front, Ground };
    void setStates(Layer, std::span<const std::string_view> effects);
    enum class Halo { Under, Over, Chest };  // of a boss, an awakened hero, and the chosen target
    void setHalo(std::string_view path, Halo);
    void removeHalo(std::string_view path);
    void setOnCloud(bool);
    void setInStraw(bool);  // a straw man stands in its place

    void tick(double dt);

private:
    struct State {
        Ref<Node> place;
        Ref<Skeleton> skeleton;
        std::string shown;
        std::size_t count = 0;
        double age = 0;
    };
    void showState(State&, std::string_view effect);
    void runUp(double dt);
    std::string_view moveOf(std::string_view clip) const;
    void startSound(std::string_view clip, std::span<const Skeleton::Moment> course = {});

    const HeroAvatar* m_avatar;
    ForceType m_side;
    const Figure* m_figure;
    Ref<Skeleton> m_body;
    Ref<Skeleton> m_cloud, m_straw;  // made when first needed
    Ref<Node> m_shadow;
    std::array<State, 3> m_states;
    std::vector<std::pair<std::string, Ref<Skeleton>>> m_halos;
    std::string m_sound;  // waits for its frame of the clip
    double m_soundIn = 0;
    Point m_was;           // where it stood in the last frame
    double m_runsFor = 0;  // seconds until it must have come close enough to strike
    double m_breath = 0, m_restingChest = 0;
    double m_lying = -1, m_rising = -1;  // seconds; below 0: not at all
    bool m_still = false, m_onCloud = false, m_muted = false, m_acts = false;
};

}  // namespace kx
