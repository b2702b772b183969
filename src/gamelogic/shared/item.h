#pragma once
#include "gamecore/player/cell_view.h"
#include "gamelogic/shared/window.h"
#include "platform/ui/button.h"

namespace kx {

class Skeleton;
class Sprite;
class StarRow;

// What touching a cell does.
enum class ItemTouch : std::uint8_t {
    Hold,     // its tip shows while a finger is on it
    Tap,      // a tap opens the tip: for lists
    Sources,  // a tap opens the where-to-get window: for costs
    None,
};

// The game's icon cell. It shows any award, item, hero, equipment or skill, described by a CellView.
class kxItem : public Button {
public:
    static constexpr float side = 110;
    explicit kxItem(ItemTouch touch = ItemTouch::Hold);

    void refresh(const CellView& view);
    void refreshAward(const Award& award, AwardLook look = {}) { refresh(view(award, look)); }
    void setItemNumber(const std::string& text);
    void setItemTouch(ItemTouch touch);
    void onTap(std::function<void()> tap);  // in place of what ItemTouch does
    // Makes a tap open the where-to-get window for `need`. The window `from` is shown again afterwards.
    void setShowGetWay(Award need, Weak<kxBaseWnd> from = {});
    void fadeOut(double duration);  // Waits a moment, fades out and hides.

private:
    void showTip();
    void openTip();
    void showGetWay();
    struct Place {
        Point at;
        Align align;
        double size, width;
    };
    Label* write(Ref<Label>& label, const std::string& text, Place place);

    Ref<Sprite> m_icon;
    Ref<Label> m_number, m_name, m_level, m_skillLevel;
    Ref<Sprite> m_fragment, m_rarity;
    Ref<StarRow> m_stars;
    Ref<Skeleton> m_light;
    decltype(CellView::tip) m_tip;
    ItemTouch m_touch = ItemTouch::None;
    Award m_need;
    Weak<kxBaseWnd> m_from;
    Point m_finger;
};

}  // namespace kx
