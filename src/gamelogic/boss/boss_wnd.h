#pragma once
#include "gamecore/award.h"
#include "gamelogic/boss/damage.h"
#include "gamelogic/shared/time_label.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// The base of the bosses' full-screen windows: the boss in its scene, and a panel with the damage taken, the awards,
// the time and attempts left, and the buttons. The window's layout must hold a panel "bgSprite" and the layouts
// "layout/boss/stage" and "layout/boss/panel"; "layout/world_boss/worldboss" is an example.
class kxBossWnd : public kxBaseWnd {
protected:
    explicit kxBossWnd(Countdown);

    void showBoss(int heroId, int sceneId);
    void showTarget(const std::string& text, std::int64_t hurt, std::int64_t target, double cap = kFullestBossBar);
    void showAwards(std::span<const Award>);  // the first six
    void showCountdown(std::string_view caption, double seconds);
    void showSweep(bool offered);  // without a sweep the fight button is centred

    virtual void onFight() = 0;
    virtual void onSweep() = 0;
    virtual void onAdd() = 0;
    virtual void onRank() = 0;
    virtual void onInfo() = 0;  // the rules, or what can be won
    virtual void onBossRecord() = 0;

    Button &btnFight = get<Button>("btnFight"), &btnSweep = get<Button>("btnSweep"), &btnAdd = get<Button>("btnAdd");
    Label &lbAttempts = get<Label>("lbAttempts"), &lbNote = get<Label>("lbNote");  // the note is below the bar
    Label &lbLeft = get<Label>("lbLeft"), &lbRight = get<Label>("lbRight");        // below the countdown

private:
    void onHide() override { m_countdown.clear(); }  // or it could end during the next opening

    kxTimeLabel m_countdown;
};

}  // namespace kx
