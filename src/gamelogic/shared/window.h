#pragma once
#include "gamecore/enums.h"
#include "gamelogic/shared/panel.h"

#include <functional>

namespace kx {

// A window of any kind but None darkens what lies below it. Pop_HideAll also hides the city's bars, Pop_OnlyDark and
// Pop_Has_MoneyPanel_HeadPanel only its shortcuts; Pop_OnlyDark_NoHide hides nothing.
enum class EWinType { None, Pop_HideAll, Pop_Has_MoneyPanel_HeadPanel, Pop_OnlyDark, Pop_OnlyDark_NoHide };

enum class Entrance : std::uint8_t {
    None,
    PopIn,       // for pop-ups
    BackEffect,  // for full-screen windows: their parts come from all sides
};

// What an open window does when the player's data is fetched anew, after a lost connection or at the turn of the day.
enum class OnNewData : std::uint8_t {
    Refresh,
    Keep,   // It tells what has happened, must lead on, or shows nothing that changes.
    Close,  // It is a question, or shows a copy of what may have changed.
};

// Describes a window class. Each class declares one as `desc`, and `open` reads it:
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
    bool onTop = false;       // above all other windows
    bool fullScreen = false;  // what lies below it need not be drawn
    bool tall = false;        // fills a narrow screen, too, which otherwise shows the theatre above and below
    bool fillFirst = false;   // refreshed before it is shown
    bool reopen = false;      // hidden before each opening, so that it restarts
    OnNewData onNewData = OnNewData::Refresh;
    std::string_view name = {};  // The music and the tutorial find it by this name: "wndShop".
};

class kxBaseWnd;
class kxMoneyPanel;
class kxWndScene;

// Callbacks through which windows reach the tutorial, which sets them.
struct GuideWatch {
    std::function<bool()> isGuiding = [] { return false; };
    std::function<void()> teachAutoFight = [] {};  // Called in a battle's first round if the speed-up is still unused.
};
inline GuideWatch g_GuideWatch;

// The base of all windows. A window is created once and kept until its scene ends. While hidden it still receives
// events, but it is not animated and takes no touches.
class kxBaseWnd : public Panel {
public:
    ~kxBaseWnd() override;

    void show();                           // A window that is already shown only becomes visible again.
    void hide();                           // Runs in full even if the window is already hidden.
    template<class W> static void hide();  // Hides another window, as kx::hide<W>() does.
    // A shown window can be invisible, for example while it is another window's previous window.
    bool isShow() const { return m_shown; }
    bool isFading() const;  // comes or goes, so that what lies below it can be seen
    // Makes `previous` invisible while this window covers it, until this one hides. Null forgets it.
    void setPrevWnd(kxBaseWnd* previous);
    // Runs once, in place of onHide, however the window is hidden.
    void setHideCallback(std::function<void()> callback) { m_hideCallback = std::move(callback); }

    void endWithWnd(Node& node) { m_ending.emplace_back(&node); }  // Stops the node's steps when the window hides.

    virtual void onClose();  // The player closes the window.
    // The player's data was fetched anew: what the window shows, offers or asks need no longer be true. Unless its
    // `desc` says otherwise, it is refreshed with the arguments of its opening, and fetches.
    virtual void startAnew();
    virtual void onUncovered() {}                           // the window that lay over it has closed
    virtual void onFrameUpdate(double) {}                   // while it is shown and visible
    Node* control(std::string_view name, int i = 1) const;  // the i-th control with this name

    const WndDesc& desc() const { return m_desc; }

protected:
    kxBaseWnd();  // Loads the layout. Windows are created by `open`.
    virtual void onShow() {}
    virtual void onHide() {}
    // Requests what the window shows beyond the player's own records. Runs when the window opens, and again at any
    // moment when the player's data was fetched anew, so the request must change nothing on the server. The answer
    // replaces records, and their events redraw the window.
    virtual void fetch() {}

    Node& panel() { return *m_panel; }  // the layout's outermost node
    void closeOutside();                // Makes a tap outside the panel close the window.
    void setSeeThrough(bool);           // Shows what lies below a full-screen window that leaves by an effect.
    // Creates the currency panel in the layout's node "layerMoney".
    kxMoneyPanel& createMoneyPanel(std::vector<EMoneyType> types);

private:
    friend class kxWndScene;
    template<class W, class... Args> friend W& open(const Args&... args);
    class BackEffect;
    void frame(double frameTime);
    void showPrevWnd(bool on);

    inline static const WndDesc* s_desc = nullptr;  // of the window that is being made
    const WndDesc& m_desc;
    kxWndScene& m_scene;
    Ref<Node> m_panel;
    Node* m_ground = nullptr;  // hides what lies below a full-screen window without an entrance
    std::unique_ptr<BackEffect> m_backEffect;
    kxMoneyPanel* m_moneyPanel = nullptr;
    Weak<kxBaseWnd> m_previous;
    std::vector<Weak<Node>> m_ending;
    std::function<void()> m_hideCallback;
    std::function<void()> m_refresh;  // with the arguments of the last opening
    bool m_shown = false;
};

}  // namespace kx
