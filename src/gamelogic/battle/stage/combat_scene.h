#pragma once
#include "gamelogic/battle/stage/camera_shake.h"
#include "gamelogic/battle/stage/effect_show.h"
#include "gamelogic/battle/stage/float_text.h"
#include "gamelogic/battle/stage/head_bars.h"
#include "gamelogic/battle/stage/puppet.h"

#include <deque>

namespace kx {

// A battlefield: scenery, and before it figures, effects and floating words, with darkness for great moments. It
// shows what it is told and knows no rules; the idle display plays on one, too. Places are those of the design
// screen, where units stand.
class kxCombatScene : public Node {
public:
    kxCombatScene();
    void load(int sceneId);  // and clears the field
    void clear();

    // Everything that trembles with the field. What windows add lies before the fighters from order ZORDER_TOP on.
    Node& field() { return *m_field; }
    // What is added to the scene itself lies before the field, and from this order on before the words, too.
    static constexpr int kWordsOrder = 1;

    // ---- Fighters ----
    void addHero(const Ref<Puppet>&, const Ref<HeadBars>& = nullptr);
    void removeHero(Puppet&);
    void placeHero(Puppet&, Point, bool onTheMove = false);  // whoever moves passes before those of his line
    // Above the darkness, until it ends.
    void liftHero(Puppet&);
    void hideHeros();

    // ---- Effects, by their rows ----
    // None for 0; an unknown id is logged. They belong to the scene and are gone when they are over.
    // They face as those of the side that they come from.
    EffectShow* effect(int id, ForceType facing, Puppet& on, double delay = 0);
    EffectShow* blast(int id, ForceType facing, Point, double delay = 0);
    EffectShow* missile(int id, ForceType from, Point start, Point end, double seconds, bool thrown);
    void stop(EffectShow*);
    // Draws a skeleton's clip ahead, a little in each frame, so that nothing halts the game when it first shows.
    void preload(const std::string& path, const std::string& clip, double scale = 1, int moments = 8);
    void preload(int effectId);
    void stopPreload() { m_ahead.clear(); }

    FloatText& words() { return *m_words; }
    void darken();
    void light(Point at) { m_glow->setPosition(at + Point(0, 70)); }  // while it is dark
    void lighten();
    bool isDark() const { return m_dark; }
    void shake() { m_shake.shake(); }

    // In battle time; missiles stand still while the battle is held.
    void tick(double dt, bool held = false);

private:
    struct Fighter {
        Ref<Puppet> puppet;
        Ref<HeadBars> bars;
        bool lifted = false;
    };
    struct Flying {
        Ref<EffectShow> show;
        bool missile;
    };
    struct Ahead {
        std::string path, clip;
        double share, scale;  // of the clip; on the field
    };
    void drawSomeAhead();
    Fighter* find(const Puppet&);
    EffectShow* take(int id);
    std::vector<Ref<EffectShow>>::iterator spare(const HeroEffect*);

    Ref<Node> m_field, m_backdrop, m_front, m_heads;
    Ref<FloatText> m_words;
    Ref<Node> m_night, m_veil;  // behind all fighters; before those who only watch
    Ref<Node> m_glow;
    std::vector<Fighter> m_fighters;
    std::vector<Flying> m_effects;
    std::vector<Ref<EffectShow>> m_spare;
    std::deque<Ahead> m_ahead;
    kxCameraShake m_shake;
    bool m_dark = false;
    double m_darkness = 0;  // 0 to 1
};

}  // namespace kx
