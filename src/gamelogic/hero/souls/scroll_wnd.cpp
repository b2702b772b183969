/*
 * Shows one picture scroll with its award and its heroes, and a strip of tabs to choose among the
 * scrolls. m_currTab names the scroll, and refresh redraws everything from it. Activation is a
 * round trip: onGet only sends the request, and the update event redraws the window and starts the
 * animation. The visibility of m_dark also records whether the picture is enlarged.
 */
#include "gamecore/player/hero/souls.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/hero/souls/soul_item.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_hero.h"
#include "platform/sprite.h"

namespace kx {
namespace {

constexpr Size kTabStep{200, 72};
// The point in "30." matters, because 14 / 30 in integers would be 0.
constexpr double kUnrollTime = 0.5, kRollUpTime = 14 / 30., kGreyTime = 0.5, kZoomTime = 0.2;  // seconds
constexpr Point kRolledUp{0.05, 1};  // the scale from which the window unrolls

// The tab of one picture scroll.
struct kxHeroSoulTab : Panel {
    kxHeroSoulTab() : Panel("layout/hero/tb_heroSoultab") {}

    void refresh(const HeroHuijuan& scroll, bool selected) {
        button.setTitle(scroll.name);
        button.setSelected(selected);
        get("getted").setVisible(kHeroSoulHandler.isHuijuanGetted(scroll.id));
        setDot(button, kHeroSoulHandler.hasHuijuanIdRedPoint(scroll.id));
    }

    Button& button = get<Button>("tab");
};

// Shows the picture scrolls. Each can be activated once, for an award, when all its heroes have souls.
class kxHeroSoulHuijuanWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/hero/heroSoulHuijuan", .kind = EWinType::Pop_OnlyDark, .name = "wndHeroSoulHuijuan"};

    kxHeroSoulHuijuanWnd() {
        m_picture.onTap([this] { onTitle(); });
        get<Button>("btnGet").onTap([this] { onGet(); });
        // Filled once. Later calls of redraw run this function again, which then compares with the
        // current m_currTab.
        m_tabs.fill(kxHeroHuijuanTable, [this](kxHeroSoulTab& tab, const HeroHuijuan& scroll) {
            tab.refresh(scroll, scroll.id == m_currTab);
            tab.button.onTap([this, id = scroll.id] {
                m_currTab = id;
                refresh();
            });
        });
        m_strip.setEdgeMasks({.left = &get("arrowLeft"), .right = &get("arrowRight")});
        // Checked regularly, so that the dots follow both the scrolling of the strip and changes
        // in the data.
        eachSecond(*this, [this] { markArrows(); });
        registerEvent(*this, Event_Update_HeroSoul, [this] {
            if (!isShow()) return;
            // Must be read before refresh, which sets the grey state anew. Only a picture that was
            // grey and is now obtained plays the animation, so other soul updates do not repeat
            // it.
            bool wasGrey = m_art.grey();
            refresh();
            if (wasGrey && obtained()) playActivation();
        });
    }

    void refresh() {
        const HeroHuijuan* scroll = kxHeroHuijuanTable.getRecord(m_currTab);
        if (!scroll) return;
        get<Label>("lbName").setText(scroll->name);
        get<Label>("lbDesc").setText(scroll->desc);
        fillAwards(get("awards"), scroll->awardList, {.name = false});
        setPicture(m_art, scroll->icon);
        m_art.setGrey(!obtained());
        m_heroes.fill(scroll->tids, [](kxHeroSoulItem& tile, int heroId) { tile.refreshItem(heroId); });
        // With 2 of 4 heroes active, the text ends in "(2/4)".
        get<Label>("lbCondition")
            .setText(str("激活条件  (", kHeroSoulHandler.getActiveCount(scroll->tids), "/", scroll->tids.size(), ")"));
        get("layerGet").setVisible(ready());
        get("stampGetted").setVisible(obtained());
        get("stampUnready").setVisible(!ready() && !obtained());
        m_tabs.redraw();
    }

    void onClose() override {
        // The window is hidden only when it has finished rolling up.
        playScene(panel(), steps().scaleTo(kRolledUp, kRollUpTime, Ease::inOut(2)).call([this] { hide(); }));
    }

private:
    bool obtained() const { return kHeroSoulHandler.isHuijuanGetted(m_currTab); }
    // The scroll's red dot doubles as the test of whether it can be activated.
    bool ready() const { return kHeroSoulHandler.hasHuijuanIdRedPoint(m_currTab); }

    void onShow() override {
        // The window may have been closed with the picture enlarged, so the small state is
        // restored first.
        m_dark.setVisible(false);
        m_picture.setPosition(m_place);
        m_picture.setScale(m_smallScale);
        g_Audio.playSound(AudioDefine::UI_NEWHERO);
        panel().setScale(kRolledUp);
        playScene(panel(), steps().scaleTo(Point{1, 1}, kUnrollTime, Ease::inOut(2)));
    }

    void onGet() { send(GS_HeroSoul_ActiveHuijuan_Req{.Id = m_currTab}); }

    void onTitle() {
        // A tap activates a scroll that is ready and zooms one already obtained, in or out by
        // turns. In other states it does nothing.
        if (ready()) onGet();
        else if (obtained()) playScene(m_picture, zoom(!m_dark.visible()));
    }

    // Input is blocked until the picture is enlarged, so that no other scroll can be selected meanwhile.
    void playActivation() {
        auto& effect = get<kxUIAnimation>("effect");
        effect.refreshBone(kHeroUpgradeEffect);
        effect.setAnimation("animation", false);
        // refresh has already coloured the picture, so it is made grey again for the first half
        // second. The colour then appears together with the start of the zoom.
        m_art.setGrey(true);
        playScene(m_picture, steps().wait(kGreyTime).call([this] { m_art.setGrey(false); }).then(zoom(true)));
    }

    Steps zoom(bool in) {
        Size screen = panel().size();
        // The dark layer switches at once, and then moving and scaling run side by side for
        // kZoomTime. Enlarged means centred in the panel at scale 1; small means the place and
        // scale taken from the layout.
        return steps()
            .call([this, in] { m_dark.setVisible(in); })
            .together({steps().moveTo(in ? Point{screen.width / 2, screen.height / 2} : m_place, kZoomTime),
                       steps().scaleTo(in ? 1 : m_smallScale, kZoomTime)});
    }

    // An arrow shows a red dot while a tab that is scrolled out on its side has one.
    void markArrows() {
        // The offset is negative when the strip is scrolled. At -250 with a width of 600, the
        // visible range is 250 to 850: a dot at 200 counts for the left arrow, one at 1000 for the
        // right arrow, and one at 600 for neither.
        double left = -m_strip.offset().x, right = left + m_strip.size().width;
        bool dueLeft = false, dueRight = false;
        for (const HeroHuijuan& scroll : kxHeroHuijuanTable) {
            if (!kHeroSoulHandler.hasHuijuanIdRedPoint(scroll.id)) continue;
            // Relies on ids that count from 1 in the order of the tabs: id 3 gives 600, the end of
            // the third tab.
            double dot = scroll.id * kTabStep.width;  // at the tab's right end
            dueLeft |= dot <= left;
            dueRight |= dot > right;
        }
        setDot(get("arrowLeft"), dueLeft);
        setDot(get("arrowRight"), dueRight);
    }

    kxTableViewHelper& m_strip = get<kxTableViewHelper>("strip");
    Grid<kxHeroSoulTab> m_tabs{m_strip, {.step = kTabStep}};
    Grid<kxHeroSoulItem> m_heroes{get("heroes"), {.step = {146, 200}, .scale = 0.8}};
    Button& m_picture = get<Button>("btnTitle");
    Sprite& m_art = get<Sprite>("art");
    Node& m_dark = get("layerDark");  // shown behind the enlarged picture
    // Place and scale are read from the layout before any zoom changes them. Both initialisers use
    // m_picture, which must therefore be declared earlier.
    Point m_place = m_picture.position();
    double m_smallScale = m_picture.scale().x;
    int m_currTab = 1;
};

}  // namespace

void showHeroSoulHuijuan() { open<kxHeroSoulHuijuanWnd>(); }

}  // namespace kx
