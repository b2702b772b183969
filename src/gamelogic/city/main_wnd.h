#pragma once
#include "gamelogic/city/entries.h"
#include "gamelogic/city/panorama.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

struct FunctionUnlock;

// The city screen: the panorama, with the bars of buttons in front of it.
class kxMainWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/city/main", .modal = false, .tall = true, .onNewData = OnNewData::Keep, .name = "wndMain"};
    kxMainWnd();

    void foldBars(EWinType strongest);  // Hides as many bars as the open pop-ups require.
    void setCovered(bool);              // Coming back into view refreshes the buttons and starts the building tips.
    kxMainWnd_Scene& city() { return *m_city; }

private:
    void onShow() override;
    void eachSecond();
    void refreshEntries();
    void refreshPlayer();
    void refreshNextFunction();
    void refreshStory();

    Ref<kxMainWnd_Scene> m_city;
    Button& m_peerage = get<Button>("peerage");
    std::vector<EntryBar> m_bars;
    const FunctionUnlock* m_next = nullptr;
    EWinType m_strongest{};
    int m_seconds = 0;
};

}  // namespace kx
