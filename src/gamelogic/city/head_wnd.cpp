/*
 * Fills the window where the player picks a portrait or a portrait frame, and a smaller one that
 * offers to wear a given frame. Both tabs build on one page type that keeps the selected id apart
 * from the id in use: a tap on a cell changes only the selection and the pane that describes it,
 * and a separate button sends the request. The ids in use are read from g_Self and are not set
 * here. After Event_Update_BaseInfo the window runs onData, which the frame tab overrides to keep
 * the requested frame selected.
 */
#include "gamelogic/city/head_wnd.h"

#include "gamebase/colors.h"
#include "gamecore/event.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/icons.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/player.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_city.h"
#include "platform/sprite.h"

#include <cmath>

namespace kx {

kxBaseWnd& showHeadWnd() { return open<kxHeadWnd>(); }

namespace {

const Destination kHead({"head"}, [] { showHeadWnd(); });

// One choice in the grid. The references are looked up once, after the Panel base has been built
// from the layout, so drawing a cell needs no search by name.
struct Cell : Panel {
    Cell() : Panel("layout/city/tb_set_head") {}
    Button& touch = get<Button>("touch");
    Sprite& picture = get<Sprite>("picture");
    Node &select = get("select"), &lock = get("lock");
};

// The base of both tabs: a grid of choices, and a pane that describes the selected one.
class ChoicePage : public TabPage {
public:
    // The view comes first because the grid is placed in its list node. Derived pages bind their
    // own buttons to nodes of m_view, which works because this base is complete before their
    // members are initialised.
    ChoicePage(Node& layer, std::string_view layout, GridSpec spec) : m_view(make<Panel>(layout)) {
        layer.add(m_view);
        m_grid.emplace(m_view->get("list"), spec);
    }
    void refresh() override {
        // A selection that was tapped but not requested is dropped here, and the page goes back to
        // the id in use.
        m_chosen = current();
        fill();
    }

protected:
    virtual int current() const = 0;  // the id in use
    virtual std::vector<int> choices() const = 0;
    virtual void draw(Cell&, int id) const = 0;
    virtual void refreshDetail() = 0;

    void fill() {
        m_grid->fill(choices(), [this](Cell& cell, int id) {
            draw(cell, id);
            cell.select.setVisible(id == m_chosen);
            // The id is captured by value because the handler runs long after this call. It sends
            // nothing: it stores the new selection first, so that both the pane and the redrawn
            // selection mark follow it.
            cell.touch.onTap([this, id] {
                m_chosen = id;
                refreshDetail();
                m_grid->redraw();
            });
        });
        refreshDetail();
    }
    Ref<Panel> m_view;
    int m_chosen = 0;

private:
    std::optional<Grid<Cell>> m_grid;
};

// Offers the default portrait and those of the player's heroes.
class HeadPage : public ChoicePage {
public:
    explicit HeadPage(Node& layer)
        : ChoicePage(layer, "layout/city/set_head_portraits", {.perLine = 4, .step = {140, 140}}) {
        m_change.onTap([this] {
            // Compares at the time of the tap, so a portrait that is already in use sends no
            // request.
            if (refuse(m_chosen == current(), "当前在用头像")) return;
            send(GS_Reset_HeadId_Req{.HeadId = m_chosen});
        });
    }

private:
    int current() const override { return g_Self.getHeadId(); }
    std::vector<int> choices() const override {
        constexpr int kFirst = 1;  // the default portrait
        std::vector<int> ids{kFirst};
        // Pairs compare by star first, and quality decides only between equal stars: (5, 1) and
        // (4, 9) are already told apart by 5 and 4. The default portrait is outside this ranking
        // and stays first, even if there are no heroes.
        auto rank = [](auto& hero) { return std::pair(hero.HeroBaseInfo.Star, hero.HeroBaseInfo.Quality); };
        for (auto& hero : kHeroHandler.ranked([](auto&) { return true; }, rank))
            ids.push_back(hero->HeroBaseInfo.TemplateId);
        return ids;
    }
    void draw(Cell& cell, int id) const override {
        setPicture(cell.picture, kxIconHelper::getHeroIconPath(id));
        // The cell layout is shared with the frame tab, which does need the lock. Here the list
        // holds only the default portrait and those of ranked heroes, so it is hidden.
        cell.lock.setVisible(false);
    }
    void refreshDetail() override {
        m_figure.refresh(m_chosen);
        m_change.setGrey(m_chosen == current());
    }

    kxHeroAvatar& m_figure = m_view->get<kxHeroAvatar>("figure");
    Button& m_change = m_view->get<Button>("change");
};

// Lists all portrait frames, to be unlocked or worn.
class FramePage : public ChoicePage {
public:
    explicit FramePage(Node& layer)
        : ChoicePage(layer, "layout/city/set_head_frames", {.perLine = 3, .step = {170, 155}}) {
        // The dot can stay on for good, because refreshDetail shows this button only when the
        // selected frame can be activated.
        setDot(m_activate, true);
        m_activate.onTap([this] {
            if (refuse(g_Self.isHeadFrameUnLocker(m_chosen), "此头像框已激活")) return;
            // Remembered before the request, so that onData can select this frame again when the
            // data changes. A frame without an item in the table asks for nothing.
            m_asked = m_chosen;
            if (auto item = kxHeadFrameTable.getItemId(m_chosen)) activateHeadFrame(*item);
        });
        m_wear.onTap([this] {
            // The order matters for the message: the frame in use is refused first, and the lock
            // is checked only if that test passes.
            if (refuse(m_chosen == current(), "当前在用头像框") ||
                refuse(!g_Self.isHeadFrameUnLocker(m_chosen), "此头像框未解锁"))
                return;
            m_asked = m_chosen;
            send(GS_Reset_HeadFrameId_Req{.HeadFrameId = m_chosen});
        });
    }
    void onData() override {  // The frame of the last request stays selected.
        // Until a first request is made m_asked is empty, and the frame in use is selected.
        m_chosen = m_asked.value_or(current());
        fill();
    }

private:
    int current() const override { return g_Self.getHeadFrameId(); }
    std::vector<int> choices() const override { return kxHeadFrameTable.getHeadFrameList(); }
    // Needs both conditions: the frame is still locked and the player holds an item for it.
    static bool canActivate(int id) { return !g_Self.isHeadFrameUnLocker(id) && kItemHandler.hasHeadFrameItem(id); }
    void draw(Cell& cell, int id) const override {
        setPicture(cell.picture, kxHeadFrameTable.getHeadFramePath(id));
        cell.lock.setVisible(!g_Self.isHeadFrameUnLocker(id));
        setDot(cell.touch, canActivate(id));
    }
    void refreshDetail() override {
        const HeadFrame* row = kxHeadFrameTable.getRecord(m_chosen);
        // An id without a table row leaves the pane as it was.
        if (!row) return;
        setPicture(m_view->get<Sprite>("head"), kxIconHelper::getHeroIconPath(g_Self.getHeadId()));
        setPicture(m_view->get<Sprite>("frame"), row->icon);
        auto& name = m_view->get<Label>("name");
        name.setText(row->name);
        kxUtil::setColorName(name, row->quality);
        m_view->get<Label>("desc").setText(str(row->desc, "\n", row->desc2));
        // The bonus text describes the player's best frame, not the selected one, so it stays the
        // same while the player taps through the list.
        const HeadFrame* best = kxHeadFrameTable.getRecord(g_Self.getMaxHeadFrame());
        // The small addition makes up for binary rounding before the floor: 0.29 * 100 gives
        // 28.999999999999996 as a double, which would show 28 instead of 29. A true fraction is
        // still cut, so 0.035 shows 3. A result of 0, or no row, selects the text for no bonus.
        int percent = best ? static_cast<int>(std::floor(best->rate * 100 + 1e-6)) : 0;
        m_view->get<Label>("bonus").setText(percent ? str("当前生效：上阵武将攻防血加成", percent, "%(仅生效最大加成)")
                                                    : "当前生效：无(仅生效最大加成)");
        // The two buttons never show together, since one needs a locked frame and the other an
        // unlocked one. A locked frame without its item shows neither.
        m_activate.setVisible(canActivate(m_chosen));
        m_wear.setVisible(g_Self.isHeadFrameUnLocker(m_chosen));
        m_wear.setGrey(m_chosen == current());
    }

    std::optional<int> m_asked;
    Button &m_activate = m_view->get<Button>("activate"), &m_wear = m_view->get<Button>("wear");
};

}  // namespace

kxHeadWnd::kxHeadWnd() {
    initTab({{.key = "portraits", .page = [](Node& layer, Button&) { return std::make_unique<HeadPage>(layer); }},
             {.key = "frames",
              .page = [](Node& layer, Button&) { return std::make_unique<FramePage>(layer); },
              .dot = [] { return kItemHandler.hasHeadFrameFirstNotify(); }}});
    registerEvent(*this, Event_Update_BaseInfo, [this] { onData(); });
}

kxActiveWnd::kxActiveWnd() {
    // Reads m_frame at the time of the tap, so it sends the frame set by the latest refresh.
    get<Button>("use").onTap([this] { send(GS_Reset_HeadFrameId_Req{.HeadFrameId = m_frame}); });
}

void kxActiveWnd::refresh(int itemId) {
    m_frame = kxHeadFrameTable.getHeadFrameId(itemId);
    // A frame that is already worn leaves nothing to offer, so the window hides before anything is
    // filled in.
    if (m_frame == g_Self.getHeadFrameId()) return hide();
    setPicture(get<Sprite>("head"), kxIconHelper::getHeroIconPath(g_Self.getHeadId()));
    setPicture(get<Sprite>("frame"), kxHeadFrameTable.getHeadFramePath(m_frame));
    const HeadFrame* row = kxHeadFrameTable.getRecord(m_frame);
    get<Label>("name").setText(row ? row->name : "");
}

}  // namespace kx
