#pragma once
#include "gamecore/enums.h"
#include "gamelogic/shared/panel.h"

#include <functional>

namespace kx {

// A window of any kind but None darkens what lies below it. Pop_HideAll also hides the city's bars, Pop_OnlyDark and
// Pop_Has_MoneyPanel_HeadPanel only its shortcuts; the last one changes nothing there.
enum class EWinType { None, Pop_HideAll, Pop_Has_MoneyPanel_HeadPanel, Pop_OnlyDark, Pop_OnlyDark_NoHide };

enum class Entrance : std::uint8_t {
    None,
    PopIn,       // for pop-ups
    BackEffect,  // for full-screen windows: their parts come from all sides
};

// How a window differs from others. A class of windows has one, and `open` does the rest:
//
//     class kxShopWnd : public kxTabWnd {
//     public:
//         static constexpr WndDesc desc{.layout = "layout/shop", .entrance = Entrance::BackEffect, .fullScreen = true};
//         void refresh(int shopType = 0);
//
//     open<kxShopWnd>(2);
struct WndDesc {
    std::string_view layout;
    EWinType kind = EWinType::None;
    Entrance entrance = Entrance::None;
    bool modal = true;
    bool onTop = false;          // above all other windows
    bool fullScreen = false;     // what lies below it need not be drawn
    bool fillFirst = false;      // refreshed before it is shown
    bool reopen = false;         // hidden before, so that it starts anew
    std::string_view name = {};  // by which the music and the tutorial ask for it: "wndShop"
};

class kxBaseWnd;
class kxMoneyPanel;
class kxWndScene;

// What the tutorial says and hears, once there is one.
struct GuideWatch {
    std::function<bool()> isGuiding = [] { return false; };
    std::function<void()> teachAutoFight = [] {};  // a battle's first round begins; he may now speed it up, and has not
};
inline GuideWatch g_GuideWatch;

// The base of all windows. A window is made once and kept until its scene ends. Hidden, it still hears events and is
// refreshed, but it neither moves nor keeps touches from others.
class kxBaseWnd : public Panel {
public:
    ~kxBaseWnd() override;

    void show();  // also brings back one that another window or a battle has covered, without its entrance
    void hide();  // runs every step even if it is hidden
    template<class W> static void hide();  // another one, as kx::hide<W>() does
    // Shown is not visible: a window that is another's previous one comes back with the other's end.
    bool isShow() const { return m_shown; }
    bool isFading() const;
    void setPrevWnd(kxBaseWnd* previous);  // none: forgets it
    void setShowCallback(std::function<void()> callback) {
        m_showCallback = std::move(callback);
    }  // in place of onShow
    void setHideCallback(std::function<void()> callback) { m_hideCallback = std::move(callback); }

    void endWithWnd(Node& node) { m_ending.emplace_back(&node); }  // its steps, when the window hides

    virtual void onClose();                                 // the player leaves it
    virtual void onFrameUpdate(double) {}                   // while it is shown and visible
    Node* control(std::string_view name, int i = 1) const;  // the i-th of its name

    const WndDesc& desc() const { return m_desc; }

protected:
    kxBaseWnd();  // with the layout; called by `open`
    virtual void onShow() {}
    virtual void onHide() {}

    Node& panel() { return *m_panel; }  // the layout's outermost node
    void closeOutside();                // by a tap beside the panel
    // Takes its place at the layout's "layerMoney".
    kxMoneyPanel& createMoneyPanel(std::vector<EMoneyType> types);

private:
    friend class kxWndScene;
    class BackEffect;
    void frame(double frameTime);

    inline static const WndDesc* s_desc = nullptr;  // of the window that is being made
    const WndDesc& m_desc;
    kxWndScene& m_scene;
    Ref<Node> m_panel;
    std::unique_ptr<BackEffect> m_backEffect;
    kxMoneyPanel* m_moneyPanel = nullptr;
    Weak<kxBaseWnd> m_previous;
    std::vector<Weak<Node>> m_ending;
    std::function<void()> m_showCallback, m_hideCallback;
    bool m_shown = false;
};

}  // namespace kx
