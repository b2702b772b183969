#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

struct Formation;
class kxCircleScrollView;

// All formations on a carousel. The one in front can be looked into and, if it is activated, taken into use.
class kxTechChangeWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/formation/techChange", .kind = EWinType::Pop_OnlyDark, .name = "wndTechChange"};
    kxTechChangeWnd();
    void refreCurItem();

protected:
    // Of the player's usual layout, unless the window is for another team.
    virtual int formationInUse() const;
    virtual void use(int formationId);

private:
    void onShow() override;
    const Formation* inFront() const;
    void refreshGodEquip(const Formation&);
    void turn(int by);
    void touchOnItem();
    void onSure();

    std::vector<const Formation*> m_formations;  // as their cards follow each other
    kxCircleScrollView* m_carousel;
};

}  // namespace kx
