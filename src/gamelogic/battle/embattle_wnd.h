#pragma once
#include "gamecore/combat/records.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/draw/label.h"

namespace kx {

class kxUIAnimation;

// The field before a fight: the player drags his heroes to their places, sees whom he meets and who will act when, and
// goes to battle.
class kxEmbattleWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/embattle", .fullScreen = true, .name = "wndEmbattle"};
    kxEmbattleWnd();
    // What the parameters are depends on the mode: a level, a player and his rank, a boss.
    void refresh(int mode, std::int64_t param1, int param2);

private:
    struct Place : Panel {
        explicit Place(int cell);
        void stand(int templateId, bool awake, bool open);
        const int cell;  // 1 to 9
        int hero = 0;
        kxUIAnimation& figure = get<kxUIAnimation>("figure");
        Node &on = get("on"), &awakened = get("awakened");
        Label& turn = get<Label>("turn");
    };
    struct Card;                     // of a hero on the bench
    struct Turn;                     // of whoever acts, in this order

    void onHide() override;
    void refreshRight();
    void refreshLeft();
    void refreshScene();
    void refreshSpeed();
    void onFight();

    // Places under the fingers
    void takeDrags(Place&);
    Place* placeAt(Point screen);
    bool mayStand(int cell) const;
    void drag(Point screen);
    void drop(Place* target);
    void toggle(int hero);           // onto the field, or off it

    int m_mode = 0;
    std::int64_t m_param1 = 0;
    int m_param2 = 0;
    double m_lastFightTap = -100;
    bool m_askedForTeam = false;
    std::vector<Ref<Place>> m_own, m_enemy;
    kxUIAnimation& m_dragged;
    Place* m_from = nullptr;         // under the finger since it came down
    Point m_touched;
    Grid<Turn> m_order;
    Grid<Card> m_bench;
};

}  // namespace kx
