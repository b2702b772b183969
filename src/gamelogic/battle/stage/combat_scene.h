#pragma once
#include "gamelogic/battle/stage/camera_shake.h"
#include "gamelogic/battle/stage/close_up.h"
#include "gamelogic/battle/stage/effect_show.h"
#include "gamelogic/battle/stage/float_text.h"
#include "gamelogic/battle/stage/head_bars.h"
#include "gamelogic/battle/stage/puppet.h"

#include <deque>

namespace kx {

// A battlefield: scenery, figures, effects, floating texts, and the darkness of big skills. It knows no rules, so the
// idle display uses one too. Positions are those of the design screen.
class kxCombatScene : public Node {
public:
    kxCombatScene();
    void load(int sceneId);  // and clears the field
    void clear();

    // The node that shakes. Children with an order of ZORDER_TOP or more are drawn in front of the fighters.
    Node& field() { return *m_field; }
    // Children of the scene are drawn in front of the field, and from this order on in front of the texts too.
    static constexpr int kWordsOrder = 1;

    // ---- Fighters ----
    void addHero(const Ref<Puppet>&, const Ref<HeadBars>& = nullptr);
    void removeHero(Puppet&);
    void placeHero(Puppet&, Point, bool onTheMove = false);  // a moving unit passes in front of its line
    // Draws a fighter above the darkness, until that ends.
    void liftHero(Puppet&);
    void hideHeros();

    // ---- Effects, by their rows ----
    // These return null for id 0, and for an unknown id, which is logged. The scene owns an effect and removes it when
    // it is over. An effect faces the same way as the units of the given side.
    EffectShow* effect(int id, ForceType facing, Puppet& on, double delay = 0);
    EffectShow* blast(int id, ForceType facing, Point, double delay = 0);
    EffectShow* missile(int id, ForceType from, Point start, Point end, double seconds, bool thrown);
    void stop(EffectShow*);
    // Draws a skeleton's clip ahead, a little in each frame, so that its first showing causes no stutter.
    void preload(const std::string& path, const std::string& clip, double scale = 1, int moments = 8);
    void preload(int effectId);
    void stopPreload() { m_ahead.clear(); }

    FloatText& words() { return *m_words; }
    void darken();
    void light(Point at) { m_glow->setPosition(at + Point(0, 70)); }  // places the glow in the darkness
    void lighten();
    bool isDark() const { return m_dark; }
    // The camera moves slightly towards a place of the field, until it is light again. Who has switched off the shakes
    // is spared this, too.
    void approach(Point at);
    void shake() {
        m_shake.shake();
        m_closeUp.jolt();
    }
    Point seenAt(Point onField) const { return m_field->position() + onField * m_field->scale().x; }

    // In battle time; what is still to strike stands still while the battle is held.
    void tick(double dt, bool held = false);

private:
    struct Fighter {
        Ref<Puppet> puppet;
        Ref<HeadBars> bars;
        bool lifted = false;
    };
    struct Ahead {
        std::string path, clip;
        double share, scale;  // the moment as a share of the clip; the scale on the field
    };
    void drawSomeAhead();
    Fighter* find(const Puppet&);
    EffectShow* take(int id);
    std::vector<Ref<EffectShow>>::iterator spare(const HeroEffect*);

    Ref<Node> m_field, m_backdrop, m_front, m_heads;
    Ref<FloatText> m_words;
    Ref<Node> m_night, m_veil;  // behind all fighters; in front of those that are not lifted
    Ref<Node> m_glow;
    std::vector<Fighter> m_fighters;
    std::vector<Ref<EffectShow>> m_effects, m_spare;
    std::deque<Ahead> m_ahead;
    kxCameraShake m_shake;
    CloseUp m_closeUp;
    bool m_dark = false;
    double m_darkness = 0;  // 0 to 1
};

}  // namespace kx
