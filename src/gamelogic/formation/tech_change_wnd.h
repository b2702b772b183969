#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

struct Formation;
class kxCircleScrollView;

// Shows all formations on a carousel. The one in front can be inspected and, if it is activated, put into use.
class kxTechChangeWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/formation/techChange", .kind = EWinType::Pop_OnlyDark, .name = "wndTechChange"};
    kxTechChangeWnd();
    void refreCurItem();

protected:
    // These act on the player's battle layout. A subclass overrides them for another team.
    virtual int formationInUse() const;
    virtual void use(int formationId);

private:
    void onShow() override;
    const Formation* inFront() const;
    void refreshGodEquip(const Formation&);
    void turn(int by);
    void touchOnItem();
    void onSure();

    std::vector<const Formation*> m_formations;  // in card order
    kxCircleScrollView* m_carousel;
};

}  // namespace kx
