/*
 * Carries a window from its layout to the screen and back. The constructor takes the description
 * waiting in `s_desc`, fits the layout to the screen and adds the dark layer. `show` lists the
 * window in its scene, attaches it and starts its entrance; `hide` stops what is running, detaches
 * it and takes it off the list. A window with a `BackEffect` leaves through `onClose`, whose
 * animation ends in `hide`. Callbacks on the way may hide the window, so `m_shown` is read again
 * after them.
 */
#include "gamelogic/shared/window.h"

#include "gamebase/layout.h"
#include "gamecore/constants.h"
#include "gamelogic/shared/money_panel.h"
#include "gamelogic/shared/title.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/color_layer.h"
#include "platform/draw/painter.h"
#include "platform/rig/skeletons.h"
#include "platform/ui/button.h"
#include "platform/ui/fingers.h"
#include "platform/ui/modal_layer.h"

#include <climits>
#include <stdexcept>

namespace kx {

static constexpr double kDark = 200;  // the opacity of the dark layer behind a pop-up

// Animates the entry and exit of a full-screen window. Its parts follow the bones of an effect, relative to their
// layout positions, while the background fades. Touches are off meanwhile.
class kxBaseWnd::BackEffect {
public:
    // Keeps each part's layout position before a bone moves it. Parts that the layout lacks are
    // skipped, so a window needs only some of the names.
    explicit BackEffect(kxBaseWnd& wnd)
        : m_wnd(wnd), m_background(wnd.get("bgSprite")), m_bones(createSkeleton(BEIJING_EFFECT)) {
        constexpr std::pair<std::string_view, std::string_view> parts[] = {{"nodeTitle", "l"},  {"layerMoney", "r2"},
                                                                           {"layerMain", "l3"}, {"layerLeft", "l2"},
                                                                           {"layerDown", "d"},  {"layerRight", "r"}};
        for (auto [name, bone] : parts)
            if (Node* part = wnd.find(name)) m_parts.push_back({part, part->position(), bone});
        m_background.setCascade(true);
        if (m_bones) wnd.add(m_bones);
    }

    // The window below stays visible until the last step: 5/30 + 17/30 + 5/30 is 0.9 seconds.
    // Hiding it sooner would leave a gap behind the half-transparent background.
    void enter() {
        m_frames = 0;
        m_wnd.setPosition({10000, 10000});  // off screen while its pictures load
        m_background.setOpacity(0);
        run(steps().wait(5 / 30.).fadeTo(255, 17 / 30.).wait(5 / 30.), [this] { m_wnd.showPrevWnd(false); });
    }

    // The window below must be back before the background fades. After 17/30 of a second `hide`
    // does the rest, and the window counts as shown until then.
    void leave() {
        m_wnd.showPrevWnd(true);
        playBones("exit");
        run(steps().wait(7 / 30.).fadeTo(0, 10 / 30.), [this] { m_wnd.hide(); });
    }

    // Called by `hide`, perhaps halfway through an entry. The position is reset because the window
    // may still be off screen, and the lock is released so that touches work again.
    void stop() {
        stopSteps(m_background);
        m_lock.reset();
        m_wnd.setPosition({});
    }

    // The counter is raised inside the condition, so it must stay the first operand there. Calls 1
    // to 4 prepare the first four layers, as far as they exist; call 5 brings the window into
    // place and starts the clip.
    void frame() {
        // While the window is off screen, load the pictures of one layer a frame.
        if (auto layers = m_wnd.panel().children();
            ++m_frames < kFirstVisibleFrame && static_cast<std::size_t>(m_frames) <= layers.size()) {
            Node& layer = *layers[static_cast<std::size_t>(m_frames) - 1];
            double opacity = layer.opacity();
            layer.setOpacity(255);
            prepare(layer);
            layer.setOpacity(opacity);
        }
        if (m_frames == kFirstVisibleFrame) {
            m_wnd.setPosition({});
            playBones("enter");
        }
        // Adds the bone's offset to the stored place, not to the current position, or the offsets
        // would pile up from frame to frame.
        for (auto& [part, place, bone] : m_parts)
            if (auto at = m_bones ? m_bones->bone(bone) : std::nullopt) part->setPosition(place + *at);
    }

    bool isFading() const { return running(m_background) > 0; }

private:
    static constexpr double kLongest = 6;  // The steps stand still while the game is paused.
    static constexpr int kFirstVisibleFrame = 5;

    void run(Steps sequence, std::function<void()> over) {
        m_lock.emplace(kLongest);
        play(m_background, sequence.call(std::move(over)).atEnd([this] { m_lock.reset(); }));
    }
    // Advances at once because `frame` reads the bones right after starting the clip.
    void playBones(std::string_view clip) {
        if (m_bones && m_bones->play(clip)) m_bones->advance(1 / 30.);
    }

    struct Part {
        Node* node;
        Point place;  // in the layout
        std::string_view bone;
    };
    kxBaseWnd& m_wnd;
    Node& m_background;
    Ref<Skeleton> m_bones;
    std::vector<Part> m_parts;
    int m_frames = 0;
    std::optional<TouchLock> m_lock;  // while it enters or leaves
};

static const WndDesc& checked(const WndDesc* desc) {
    if (!desc) throw std::logic_error("a window was made without `open`");
    return *desc;
}

// The base is initialised before the members, so `checked` still sees `s_desc` before the exchange
// clears it. Clearing it makes the next window that is built without `open` throw instead of
// taking this description.
kxBaseWnd::kxBaseWnd()
    : Panel(checked(s_desc).layout), m_desc(*std::exchange(s_desc, nullptr)), m_scene(kxWndScene::current()) {
    // The layout is centred in the design area, which is fitted to the screen.
    auto screen = make<Node>(Size(kxLayout::DESIGN_WIDTH, kxLayout::DESIGN_HEIGHT));
    screen->setCascade(true);
    m_panel = children().empty() ? make<Node>(screen->size()) : children()[0];
    m_panel->setAnchor({0.5, 0.5});
    m_panel->setPosition({screen->size().width / 2, screen->size().height / 2});
    screen->add(m_panel);
    add(screen);
    // On a narrow screen a pop-up grows into the room that it has left in the picture.
    constexpr float kMostGrowth = 1.15f, kAside = 120, kMargins = 40;  // close buttons stand out at the side
    bool popUp = m_desc.kind != EWinType::None;
    Size whole = screen->size(), own = m_panel->size();
    // The tighter direction decides. If the design area were 1280 by 720 and the panel 1000 by
    // 600, this would give min(1.16, 1.133), so the panel would grow by 1.133. A panel too large
    // for the room gets less than 1, which the clamp raises to 1.
    float growth = std::min((whole.width - kAside) / own.width, (whole.height - kMargins) / own.height);
    g_Layout.fit(*screen, popUp ? std::clamp(growth, 1.f, kMostGrowth) : 1);

    hangTitle(*this);
    if (m_desc.tall) hangEdges(*this);

    // What lies below a full-screen window must not show while its backdrop is still being printed.
    bool opaque = m_desc.fullScreen && m_desc.entrance == Entrance::None;
    if (popUp || opaque) {
        auto dark = make<ColorLayer>(Size(), Color{0, 0, 0});
        dark->setOpacity(opaque ? 255 : kDark);
        // The capture refers to the node itself, not to the local `Ref`, which is gone when the
        // callback runs later.
        g_Layout.whenMeasured(*dark, [&dark = *dark] { dark.setSize({g_Layout.FRAME_WIDTH, g_Layout.FRAME_HEIGHT}); });
        add(dark, INT_MIN);
        if (opaque) m_ground = dark.get();
    }
    if (m_desc.entrance == Entrance::BackEffect) m_backEffect = std::make_unique<BackEffect>(*this);
    if (auto* close = dynamic_cast<Button*>(find("close"))) close->onTap([this] { onClose(); });
}

// Defined here because `unique_ptr` needs the complete `BackEffect` to delete it, and the header
// only declares that class.
kxBaseWnd::~kxBaseWnd() = default;

// The window enters the scene's list before it is attached, so `onWndsChanged` already counts it.
void kxBaseWnd::show() {
    setVisible(true);
    if (m_shown) return;
    m_shown = true;
    m_scene.m_shown.push_back(this);
    int order = m_desc.onTop ? ZORDER_TOP : 0;
    if (m_desc.modal) {
        auto layer = make<ModalLayer>();
        layer->bindChild(this);
        layer->doModel(m_scene, order);
    } else {
        m_scene.add(this, order);
    }
    m_scene.onWndsChanged();
    if (!m_shown) return;  // Something that happened on the way has hidden it, such as the end of a countdown.
    if (m_backEffect) m_backEffect->enter();
    if (m_desc.entrance == Entrance::PopIn && !g_GuideWatch.isGuiding()) {
        m_panel->setScale(1.1);
        play(*m_panel, steps().scaleTo(0.95, 0.12).scaleTo(1, 0.02));
    }
    onShow();
    if (m_shown) fetch();
}

// Holds a reference to itself, since detaching and the callbacks may drop the others.
void kxBaseWnd::hide() {
    Ref<kxBaseWnd> self(this);
    for (auto& node : std::exchange(m_ending, {}))
        if (node) stopSteps(*node);
    showPrevWnd(true);
    m_previous = {};
    if (m_backEffect) m_backEffect->stop();
    // Must precede `detach`, after which the modal layer can no longer be found through the
    // parent.
    if (auto* layer = dynamic_cast<ModalLayer*>(parent())) layer->exitModel();
    detach();
    m_shown = false;
    // The callback is moved out before it runs, so one that it sets itself is kept for the next
    // hiding.
    if (auto callback = std::exchange(m_hideCallback, {})) callback();
    else onHide();
    if (m_moneyPanel) m_moneyPanel->onWealthChanged();
    // Read before the erasure. With A and B shown in that order, hiding B uncovers A, but hiding A
    // tells B nothing. A window already hidden is not in the list and uncovers none.
    bool wasInFront = !m_scene.m_shown.empty() && m_scene.m_shown.back() == this;
    std::erase(m_scene.m_shown, this);
    m_scene.onWndsChanged();
    if (wasInFront && !m_scene.m_shown.empty()) m_scene.m_shown.back()->onUncovered();
}

// During an entry the previous window is left visible; the end of the animation hides it.
void kxBaseWnd::setPrevWnd(kxBaseWnd* previous) {
    m_previous = previous;
    if (!isFading()) showPrevWnd(false);
}

void kxBaseWnd::showPrevWnd(bool on) {
    if (Ref<kxBaseWnd> previous = m_previous.get()) previous->setVisible(on);
}

bool kxBaseWnd::isFading() const {
    return (m_backEffect && m_backEffect->isFading()) || (m_ground && !m_ground->visible());
}

void kxBaseWnd::setSeeThrough(bool on) {
    if (m_ground) m_ground->setVisible(!on);
}

void kxBaseWnd::onClose() {
    if (m_backEffect && m_shown) m_backEffect->leave();
    else hide();
}

// A window to be closed returns before it fetches. `m_refresh` is empty if the opening's arguments
// could not be stored, and it may hide the window, hence the second check.
void kxBaseWnd::startAnew() {
    if (m_desc.onNewData == OnNewData::Close) return hide();
    if (m_refresh && m_desc.onNewData == OnNewData::Refresh) m_refresh();
    if (m_shown) fetch();
}

void kxBaseWnd::frame(double frameTime) {
    if (m_backEffect) m_backEffect->frame();
    onFrameUpdate(frameTime);
}

// Searches depth first, each parent before its children. All levels share the one counter `i`:
// with 2, the first match is passed over and the next one returned, even in another branch. Null
// means too few matches.
Node* kxBaseWnd::control(std::string_view name, int i) const {
    std::function<Node*(const Node&)> search = [&](const Node& node) -> Node* {
        for (auto& child : node.children()) {
            if (child->name() == name && --i == 0) return child.get();
            if (Node* inside = search(*child)) return inside;
        }
        return nullptr;
    };
    return search(*this);
}

// The place where the finger lifts decides, not where it came down.
void kxBaseWnd::closeOutside() {
    onTouch(*this, [this](TouchPhase phase, const Touch& touch) {
        if (phase == TouchPhase::Ended && !m_panel->holds(touch.at)) onClose();
        return true;
    });
}

// The node "layerMoney" owns the panel; `m_moneyPanel` only points to it so that `hide` can notify
// it.
kxMoneyPanel& kxBaseWnd::createMoneyPanel(std::vector<EMoneyType> types) {
    auto panel = make<kxMoneyPanel>(*this, std::move(types));
    m_moneyPanel = panel.get();
    Node& place = get("layerMoney");
    panel->setPosition({0, place.size().height - panel->size().height});
    place.add(panel, -1);
    return *panel;
}

}  // namespace kx
