/*
 * Keeps the windows of a scene, one for each registered class, and answers which of them can be
 * seen. `wnd` makes a window or rebuilds it when its layout or tabs have changed, while the
 * windows themselves maintain `m_shown` as they show and hide. New player data and frame updates
 * go out from here. Both can open or hide windows, so they loop over copies.
 */
#include "gamelogic/shared/wnd_scene.h"

#include "gamecore/game_part.h"
#include "gamecore/music_state.h"
#include "platform/error.h"
#include "platform/log.h"
#include "platform/ui/edit_box.h"
#include "platform/ui/layout_file.h"
#include "platform/unique.h"

#include <ranges>
#include <stdexcept>

namespace kx {
namespace {

// Set by each new scene; empty once that scene is gone, so readers must test it.
Weak<kxWndScene> g_current;

kxBaseWnd* visibleWnd(std::string_view name) {
    kxBaseWnd* wnd = g_current ? g_current->found(name) : nullptr;
    return wnd && g_current->isVisible(*wnd) ? wnd : nullptr;
}

void checkMusicWindows() {
    for (std::string_view name : musicWindows())
        if (std::ranges::none_of(WndType::all(), [=](auto* wnd) { return wnd->desc.name == name; }))
            throw std::logic_error(str("music_state.cpp names ", name, ", but no window does"));
}

// Keeps what the player has typed in a window while it is refreshed.
class TypedTexts {
public:
    // Made before the refresh and destroyed after it, when the texts are typed back. Boxes that
    // the refresh removed are skipped.
    explicit TypedTexts(Node& wnd) { find(wnd); }
    ~TypedTexts() {
        for (auto& [box, text] : m_texts)
            if (box && box->text() != text) box->type(text);
    }
    TypedTexts(const TypedTexts&) = delete;

private:
    void find(Node& node) {
        if (auto* box = dynamic_cast<EditBox*>(&node); box && box->isTyped()) m_texts.emplace_back(box, box->text());
        for (const Ref<Node>& child : node.children()) find(*child);
    }

    std::vector<std::pair<Weak<EditBox>, std::string>> m_texts;
};

const GamePart kWindows({.name = "windows", .start = [] {
                             checkMusicWindows();
                             g_MusicState.isWndVisible = visibleWnd;
                         }});

}  // namespace

// A static inside the function exists from the first call on, so registrations at start-up work in
// whatever order the files are initialised.
std::vector<const WndType*>& WndType::all() {
    static std::vector<const WndType*> all;
    return all;
}

const WndType* WndType::add(WndType type) {
    claimName("window", type.name, std::string(type.desc.layout));
    // Kept for the whole run, because the scenes use these addresses as keys.
    all().push_back(new WndType(std::move(type)));
    return all().back();
}

kxWndScene::kxWndScene() {
    g_current = this;
    setTick([this](double frameTime) { frame(frameTime); });
    registerEvent(*this, Event_Update_GameData, [this] {
        for (kxBaseWnd* wnd : std::vector(m_shown)) {
            if (!wnd->isShow()) continue;
            TypedTexts typed(*wnd);
            wnd->startAnew();
        }
    });
}

kxWndScene& kxWndScene::current() {
    if (!g_current) throw std::logic_error("there is no scene to open a window in");
    return *g_current;
}

// ---- The windows ----

kxBaseWnd& kxWndScene::wnd(const WndType& type) {
    // The reference stays valid while other windows are added, as a `std::map` does not move its
    // entries.
    Entry& entry = m_wnds[&type];
    auto tabKeys = type.tabKeys ? type.tabKeys() : std::vector<std::string>();
    // A window whose layout file was edited is rebuilt at its next opening.
    auto layout = type.desc.layout.empty() ? nullptr : layoutFile(type.desc.layout),
         styles = layoutFile("layout/styles");
    bool old = entry.tabKeys != tabKeys || entry.layout != layout || entry.styles != styles;
    // An edited layout waits until the window is hidden, but changed tab keys rebuild even a shown
    // one, which is hidden first.
    if (!entry.wnd || (old && !entry.wnd->isShow()) || entry.tabKeys != tabKeys) {
        if (entry.wnd && entry.wnd->isShow()) entry.wnd->hide();
        // Must directly precede `make`, whose constructor takes and clears it.
        kxBaseWnd::s_desc = &type.desc;
        entry = {type.make(), std::move(tabKeys), layout, styles};
    }
    return *entry.wnd;
}

kxBaseWnd* kxWndScene::found(const WndType& type) const {
    auto entry = m_wnds.find(&type);
    return entry == m_wnds.end() ? nullptr : entry->second.wnd.get();
}

kxBaseWnd* kxWndScene::found(std::string_view name) const {
    for (auto& [type, entry] : m_wnds)
        if (type->desc.name == name) return entry.wnd.get();
    auto isNamed = [name](const WndType* type) { return type->desc.name == name; };
    // A known window that is not made yet gives null silently; only a name that no class has is
    // reported.
    if (std::ranges::none_of(WndType::all(), isNamed)) echoError("no window has the name ", name);
    return nullptr;
}

kxBaseWnd* foundWnd(const WndType& type) { return g_current ? g_current->found(type) : nullptr; }

// ---- Visibility ----

bool kxWndScene::isVisible(const kxBaseWnd& wnd) const { return wnd.isShow() && wnd.visible() && !wnd.isFading(); }

bool kxWndScene::isCovered() const {
    return std::ranges::any_of(m_shown, [this](auto* wnd) { return wnd->desc().fullScreen && isVisible(*wnd); });
}

void kxWndScene::liftLast(Node& part) {
    auto layerOf = [this](Node* node) {
        while (node->parent() && node->parent() != this) node = node->parent();
        return node;
    };
    // If the holder has order 5 and the last window 0, the window gets 6. Equal orders, or both in
    // the same layer, change nothing.
    Node *holder = layerOf(&part), *last = m_shown.empty() ? holder : layerOf(m_shown.back());
    if (last != holder && last->order() < holder->order()) last->setOrder(holder->order() + 1);
}

bool kxWndScene::isBordered() const {
    auto isGround = [](const kxBaseWnd* wnd) { return wnd->visible() && (wnd->desc().fullScreen || wnd->desc().tall); };
    // Looks from the latest window back, past pop-ups that are neither full-screen nor tall.
    // Without a match the scene is bordered.
    auto front = std::ranges::find_if(m_shown | std::views::reverse, isGround);
    return front == m_shown.rend() || !(*front)->desc().tall;
}

// Hiding everything wins over hiding the shortcuts. The kind with the money panel is reported as
// `Pop_OnlyDark`, and `Pop_OnlyDark_NoHide` counts as `None`.
EWinType kxWndScene::strongestKind() const {
    auto shows = [this](EWinType kind) {
        return std::ranges::count(m_shown, kind, [](auto* wnd) { return wnd->desc().kind; }) > 0;
    };
    if (shows(EWinType::Pop_HideAll)) return EWinType::Pop_HideAll;
    if (shows(EWinType::Pop_OnlyDark) || shows(EWinType::Pop_Has_MoneyPanel_HeadPanel)) return EWinType::Pop_OnlyDark;
    return EWinType::None;
}

void kxWndScene::frame(double frameTime) {
    for (Entry& entry : m_wnds | std::views::values) m_turns.push_back(entry.wnd);
    // Tested at each window's turn, since an earlier one may have hidden it. The references keep a
    // window alive if it is rebuilt meanwhile.
    for (const Ref<kxBaseWnd>& wnd : m_turns)
        if (wnd && wnd->isShow() && wnd->visible()) guarded([&] { wnd->frame(frameTime); });
    m_turns.clear();
}

}  // namespace kx
