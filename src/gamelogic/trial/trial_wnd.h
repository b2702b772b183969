#pragma once
#include "gamecore/player/trial.h"
#include "gamelogic/battle/line_up/embattle_cell.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// Lists the five trials and shows the selected one's objective, level, award and enemies.
class kxTrialWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/trial/trial",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .fillFirst = true,
                                  .name = "wndTrial"};
    kxTrialWnd();
    void refresh(std::optional<ETrialType> = {});
    void onTrials(ETrialType);

private:
    void onHide() override;
    void fetch() override;
    void startAnew() override;
    void choose(ETrialType);
    void onTrialsChanged();
    void refreshTiles();
    void refreshChosen();
    void refreshEnemies();
    void onFight();
    void onSweep();
    void onAdd();
    int chosenNumber() const { return static_cast<int>(m_chosen); }

    ETrialType m_chosen = ETrialType::RoundKill;
    int m_level = 0;  // of the chosen trial, when it was drawn
    std::vector<kxEmbattleRightItem*> m_enemies;
};

}  // namespace kx
