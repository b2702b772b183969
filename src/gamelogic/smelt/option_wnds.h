#pragma once
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/smelt/panel.h"

namespace kx {

// A full-screen window that shows one of three panels, each of which is unlocked separately. A panel is created when it
// is first chosen.
class SmeltOptionsWnd : public kxBaseWnd {
public:
    void refresh(std::size_t option);  // empties all panels

    // The panel of this class; null until it has been created.
    template<class P> P* optionPanel() const {
        for (const Option& option : m_options)
            if (auto* wanted = dynamic_cast<P*>(option.panel)) return wanted;
        return nullptr;
    }

protected:
    struct Option {
        EFuncType gate;
        Ref<SmeltPanel> (*create)();
        SmeltPanel* panel = nullptr;
    };
    enum class OnSwitch { Keep, Clear };  // whether switching to a panel clears its selection
    SmeltOptionsWnd(std::array<Option, 3>, OnSwitch);

private:
    void startAnew() override { refresh(m_chosen); }
    void onUncovered() override;
    void onHeroOption(std::size_t option);

    std::array<Option, 3> m_options;
    std::size_t m_chosen = 0;
    OnSwitch m_onSwitch;
    std::vector<Button*> m_buttons = getAll<Button>("option");
};

// Dismantling, melting and inheritance of equipment.
struct kxDecomposeEquipOptions : SmeltOptionsWnd {
    static constexpr WndDesc desc{
        .layout = "layout/smelt/decomposequips", .fullScreen = true, .name = "wndDecomposeEquipOptions"};
    kxDecomposeEquipOptions();
};

// Decomposing hero fragments, resetting a hero, and transferring growth between heroes.
struct kxDecomposeHeroOptions : SmeltOptionsWnd {
    static constexpr WndDesc desc{
        .layout = "layout/smelt/decomposeheros", .fullScreen = true, .name = "wndDecomposeHeroOptions"};
    kxDecomposeHeroOptions();
};

// The panel of this class, if both it and its window have been made.
template<class Wnd, class P> P* foundPanel() {
    Wnd* wnd = found<Wnd>();
    return wnd ? wnd->template optionPanel<P>() : nullptr;
}

}  // namespace kx
