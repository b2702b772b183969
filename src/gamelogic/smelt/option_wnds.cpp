/*
 * Runs a window that switches between three panels and keeps each one it has made. Both refresh
 * and a tap on an option button end in onHeroOption, which tests the lock, makes the panel if
 * needed, and then clears it or lets it catch up, depending on m_onSwitch. The concrete windows
 * supply only gates, creators and that mode.
 */
#include "gamelogic/smelt/option_wnds.h"

#include "gamecore/player/fun_helper.h"
#include "gamelogic/smelt/openers.h"

namespace kx {

SmeltOptionsWnd::SmeltOptionsWnd(std::array<Option, 3> options, OnSwitch onSwitch)
    : m_options(options), m_onSwitch(onSwitch) {
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold});
    for (std::size_t i = 0; i < m_buttons.size(); ++i) m_buttons[i]->onTap([this, i] { onHeroOption(i); });
}

// Everything is hidden before the choice, because onHeroOption returns early for a locked option.
// The window then stays on the empty scene with no button selected.
void SmeltOptionsWnd::refresh(std::size_t chosen) {
    for (std::size_t i = 0; i < m_buttons.size(); ++i) {
        bool locked = kxFunHelper::isLockNoTip(m_options.at(i).gate);
        m_buttons[i]->setGrey(locked);
        m_buttons[i]->setSelected(false);
        kx::get(*m_buttons[i], "lock").setVisible(locked);
        if (SmeltPanel* panel = m_options[i].panel) {
            panel->setVisible(false);
            panel->refresh();
        }
    }
    get("emptyScene").setVisible(true);
    onHeroOption(chosen);
}

void SmeltOptionsWnd::onHeroOption(std::size_t chosen) {
    Option& option = m_options.at(chosen);
    // A refused tap leaves m_chosen and the panel on show as they were.
    if (kxFunHelper::isLockAndTip(option.gate)) return;
    m_chosen = chosen;
    bool isNew = !option.panel;
    if (isNew) {
        Ref<SmeltPanel> panel = option.create();
        get("panels").add(panel);
        // This pointer does not own the panel, which must stay under "panels" as long as the
        // window uses it.
        option.panel = panel.get();
    }
    // A new panel is refreshed even under Keep, since its base constructor cannot call the virtual
    // clear().
    if (isNew || m_onSwitch == OnSwitch::Clear) option.panel->refresh();
    else option.panel->comeBack();
    get("emptyScene").setVisible(false);
    for (std::size_t i = 0; i < m_buttons.size(); ++i) {
        m_buttons[i]->setSelected(i == chosen);
        if (SmeltPanel* panel = m_options.at(i).panel) panel->setVisible(i == chosen);
    }
}

void SmeltOptionsWnd::onUncovered() {
    // The pointer is null if the chosen option was locked and its panel never made.
    if (SmeltPanel* panel = m_options.at(m_chosen).panel) panel->comeBack();
}

kxDecomposeEquipOptions::kxDecomposeEquipOptions()
    : SmeltOptionsWnd({{{EFuncType::SmeltEquipDemerge, createDecomposeEquipChaijieWnd},
                        {EFuncType::SmeltEquipMelt, createDecomposeEquipWnd},
                        {EFuncType::SmeltEquipInherit, createEquipInheritWnd}}},
                      OnSwitch::Clear) {}

kxDecomposeHeroOptions::kxDecomposeHeroOptions()
    : SmeltOptionsWnd({{{EFuncType::SmeltHeroFrag, createDecomposeHeroWnd},
                        {EFuncType::SmeltHeroReset, createHeroResetWnd},
                        {EFuncType::SmeltHeroChuangong, createHeroChuangongWnd}}},
                      OnSwitch::Keep) {}

// The enum value is the index into the options, so both must keep the same order: Melt is 1 and
// picks createDecomposeEquipWnd.
void showDecomposeEquipOptionsWnd(EquipSmelting option) {
    open<kxDecomposeEquipOptions>(static_cast<std::size_t>(option));
}
void showDecomposeHeroOptionsWnd(HeroSmelting option) {
    open<kxDecomposeHeroOptions>(static_cast<std::size_t>(option));
}

}  // namespace kx
