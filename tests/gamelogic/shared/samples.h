/*
 * Declares four windows and one tab page that show the shared widgets at work. The widgets are
 * members tied to nodes of the layout, so the base class must have loaded the layout before they
 * are built, and refresh then fills them. The task window leaves its content to SampleTaskPage.
 */
#pragma once
#include "gamecore/event.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/costs.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/wnd_scene.h"

// Small sample windows, for the tests of the shared parts and for the gallery.
namespace kx {

struct SampleTask {
    std::string name;
    int done = 0, wanted = 0;
    Claim claim{};
};

class SampleTaskPage : public TabPage {
public:
    explicit SampleTaskPage(Node& layer) : m_view(make<Panel>("../tests/gamelogic/shared/tasks_daily")) {
        layer.add(m_view);
    }
    void refresh() override;

private:
    struct Row : Panel {
        Row() : Panel("../tests/gamelogic/shared/tasks_row") {}
        // The button is looked up once, when the row is built, and the reference is good for as
        // long as the row keeps that child.
        ClaimButton& claim = get<ClaimButton>("claim");
    };
    // Keep this in front of m_list and m_chests: members are built in the order of declaration,
    // and both reach into m_view.
    Ref<Panel> m_view;
    Grid<Row> m_list{m_view->get("list")};
    ChestBar m_chests{*m_view, {20, 40, 60, 80, 100}, Spread::Linear, 99};
};

class SampleTaskWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{.layout = "../tests/gamelogic/shared/tasks",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .name = "wndTask"};
    SampleTaskWnd();
};

class SampleUpgradeWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "../tests/gamelogic/shared/upgrade", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    void refresh();
    // The pane gets refresh as a callback, so it can have the gains and costs filled in again.
    UpgradePane pane{*this, [this] { refresh(); }};
};

class SampleRosterWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "../tests/gamelogic/shared/roster", .entrance = Entrance::BackEffect, .fullScreen = true};
    SampleRosterWnd() { createMoneyPanel({EMoneyType::HeroSoul, EMoneyType::Gold, EMoneyType::Diamond}); }
    void refresh();

private:
    struct Card : Panel {
        Card() : Panel("layout/shared/hero_card") {}
    };
    Grid<Card> m_heroes{get("heroes"), {.perLine = 6, .step = {130, 180}}};
};

class SampleSuccessWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "../tests/gamelogic/shared/success", .kind = EWinType::Pop_HideAll};
    void refresh();
    // The window is not hidden directly: hide is handed to the celebration, which calls it when it
    // has left.
    void onClose() override {
        m_success.leave([this] { hide(); });
    }

private:
    Celebration m_success{get("place"), get("content"), success(EChenggongType::StarUp)};
};

}  // namespace kx
