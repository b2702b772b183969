/*
 * Runs a battle frame by frame and lets a test look at it from outside. The constructor replaces
 * the outlets for messages and results, so that they end up in toasts and resultsSent. A test then
 * calls begin(), which returns once the first round is under way, and reads the screen or battle()
 * itself.
 */
#pragma once
#include "../in_game.h"
#include "fights.h"
#include "gamecore/bubble.h"
#include "gamelogic/battle/combat_wnd.h"
#include "platform/sys/store.h"

namespace kx {

// A test of the battle screen. Both sides have so much HP that the battle never ends by itself.
class OnTheField : public InGame {
protected:
    OnTheField() {
        // These choices are stored per account and would otherwise carry over from an earlier
        // test.
        for (const char* choice : {"_autocombat", "_combatspeed", "_shake"})
            store().set(g_CombatLinks.account() + choice, "");
        g_Bubble.show = [this](const std::string& text, auto&&...) { toasts += text + "\n"; };
        g_CombatLinks.report = [this](auto&&...) { ++resultsSent; };
        setLevel(4);  // without timed taps
    }
    // The replaced bubble writes into this object, so the former one must be back before it is
    // gone.
    ~OnTheField() override {
        g_Bubble.show = m_toast;
        g_GuideWatch = {};
    }

    // Publishes a changed copy, since the shared role is const. Leaving out vip sets it back to 0.
    static void setLevel(int level, int vip = 0) {
        RoleBaseInfo role = *gameData<RoleBaseInfo>();
        role.Level = level;
        role.VipLevel = vip;
        setGameData(std::make_shared<const RoleBaseInfo>(role));
    }

    // Starts a battle and runs it until round 1 begins.
    void begin(int combatType = COMBAT_TYPE_FORCE, int level = 0) {
        startFight(combatType, {team(own)}, {team(enemies)}, 13, level);
        until("the rounds", [] { return battle().round.accumRound > 0 && !battle().isBannerShown(); });
        driver.frame();
    }
    // Looks before the first frame, and throws after about 9000, so that a missing event fails the
    // test instead of hanging it.
    void until(std::string_view what, const std::function<bool()>& there) {
        for (int frames = 0; !there(); ++frames) {
            if (frames > 9000) throw std::runtime_error(str("never came: ", what));
            driver.frame();
        }
    }

    // Valid only while a battle exists, so after begin().
    static Battle& battle() { return *g_CombatSystem->battle(); }
    std::string text(std::string_view label) {
        auto* found = dynamic_cast<Label*>(driver.find(label));
        return found ? found->text() : "(unseen)";
    }
    double percent(std::string_view bar) { return driver.find(bar) ? driver.find(bar)->percent() : -1; }
    std::string tapToast(std::string_view control) {
        toasts.clear();
        driver.tap(control);
        return toasts;
    }

    Fighters own{.heroes = {111, 2002, 0, 131}, .god = 2, .health = 1e6};
    Fighters enemies{.heroes = {171, 121, 0, 0, 111}, .health = 1e6};
    std::string toasts;
    int resultsSent = 0;

private:
    // Initialised before the constructor's body runs, and so still the original.
    decltype(g_Bubble.show) m_toast = g_Bubble.show;
};

}  // namespace kx
