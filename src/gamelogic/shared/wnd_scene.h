#pragma once
#include "gamebase/scene.h"
#include "gamecore/player/game_data.h"
#include "gamelogic/shared/window.h"

#include <map>

namespace kx {

struct LayoutFile;

// Describes a window class at run time. Every class that `open` is used with registers itself at start-up.
struct WndType {
    std::string_view name;  // "kxShopWnd"
    const WndDesc& desc;
    Ref<kxBaseWnd> (*make)();
    // Set for windows whose tabs depend on the server's events. The window is rebuilt when the keys change.
    std::vector<std::string> (*tabKeys)();

    static std::vector<const WndType*>& all();
    static const WndType* add(WndType type);
};

// The scene of a game state, with all the windows opened in it.
class kxWndScene : public kxScene {
public:
    kxWndScene();
    static kxWndScene& current();  // the newest; throws when there is none

    kxBaseWnd& wnd(const WndType&);  // made on first use
    kxBaseWnd* found(const WndType&) const;
    kxBaseWnd* found(std::string_view name) const;  // by its name in WndDesc

    const std::vector<kxBaseWnd*>& shown() const { return m_shown; }  // the latest comes last
    bool isVisible(const kxBaseWnd&) const;                           // shown, not covered and not fading
    bool isCovered() const;                                           // by a full-screen window
    // Draws the window that was shown last in front of the one that holds `part`, even if that lies on top.
    void liftLast(Node& part);
    EWinType strongestKind() const;  // The city hides its bars by this kind.
    virtual void onWndsChanged() {}  // one was shown or hidden
    bool isBordered() const override;

private:
    friend class kxBaseWnd;
    void frame(double frameTime);

    struct Entry {
        Ref<kxBaseWnd> wnd;
        std::vector<std::string> tabKeys;
        std::shared_ptr<const LayoutFile> layout, styles;
    };
    std::map<const WndType*, Entry> m_wnds;
    std::vector<kxBaseWnd*> m_shown;
    std::vector<Ref<kxBaseWnd>> m_turns;  // a copy for one frame's updates, which may open windows
};

template<class W>
inline const WndType* const wndType = WndType::add({
    .name = recordName<W>(),
    .desc = W::desc,
    .make = [] { return Ref<kxBaseWnd>(make<W>()); },
    .tabKeys =
        [] {
            if constexpr (requires { W::tabKeys(); }) return &W::tabKeys;
            else return nullptr;
        }(),
});

// A number or an enumerator names what a window shows, and stays true when the player's data changes.
template<class T> inline constexpr bool isName = std::is_arithmetic_v<T> || std::is_enum_v<T>;
template<class T> inline constexpr bool isName<std::optional<T>> = isName<T>;

// Shows a window of this class and fills it; an open one is only refreshed. Where another operation than `refresh`
// fills it, call that on the result.
template<class W, class... Args> W& open(const Args&... args) {
    static_assert(W::desc.onNewData != OnNewData::Refresh || (isName<Args> && ...),
                  "What it is opened with may be out of date later, so its `desc` says what becomes of it.");
    W& wnd = static_cast<W&>(kxWndScene::current().wnd(*wndType<W>));
    if (W::desc.reopen) wnd.hide();
    if (!W::desc.fillFirst) wnd.show();
    if constexpr (sizeof...(Args) > 0 || requires { wnd.refresh(); }) {
        wnd.refresh(args...);
        if constexpr ((isName<Args> && ...)) wnd.m_refresh = [&wnd, args...] { wnd.refresh(args...); };
    }
    if (W::desc.fillFirst) wnd.show();
    return wnd;
}

// The window, if it has ever been opened in this scene.
kxBaseWnd* foundWnd(const WndType&);
template<class W> W* found() { return static_cast<W*>(foundWnd(*wndType<W>)); }
// The same, but null while it is hidden.
template<class W> W* shown() {
    W* wnd = found<W>();
    return wnd && wnd->isShow() ? wnd : nullptr;
}

// Hides the window if it exists. This, `opens` and `opensIfWished` also serve as steps of an answer.
template<class W>
inline constexpr auto hide = [](const auto&...) {
    if (W* wnd = found<W>()) wnd->hide();
};
template<class W> void kxBaseWnd::hide() { kx::hide<W>(); }
template<class W> inline constexpr auto opens = [](const auto& /*answer*/) { open<W>(); };
template<class W>
inline constexpr auto opensIfWished = [](const auto& answer) {
    if (answer.wished()) open<W>();
};

}  // namespace kx
