#pragma once
#include "../end_to_end.h"
#include "gamecore/combat/combat_system.h"
#include "network/ws_msg_handler.h"

namespace kx {

// An end-to-end test with fights, in which it taps every talk, ring, energy ball and ready big skill.
struct StoryEndToEnd : EndToEnd {
    struct Deeds {
        int bigSkills = 0, balls = 0, rings = 0;
    } done;
    std::function<void(const char* moment)> onMoment = [](const char*) {};  // called before each tap in a fight

    void tapAndWait(std::string_view control, double seconds = 1) {
        driver->waitFor(control);
        driver->tap(control);
        driver->run(seconds);
    }
    void closeLevelUp() {
        while (driver->find("show_celebrate/touch")) tapAndWait("show_celebrate/touch");
    }

    // The server carries the next request out, but its answer is lost with the connection.
    void loseAnswerTo(const std::function<void()>& request) {
        allowConnectionErrors();
        servers->game.trouble.closing = true;
        request();
        driver->waitFor("the loss", [] { return !g_WsMsgHandler.isConnected(); });
        servers->game.trouble = {};
        bool renewed = false;
        auto listener = make<Node>();
        registerEvent(*listener, Event_Update_GameData, [&] { renewed = true; });
        driver->waitFor("the reconnection", [&] { return renewed; });
    }

    void tapFight() {
        driver->waitFor("embattle/btnFight");
        driver->run(1.5);  // the button does not take two taps in a row
        driver->tap("embattle/btnFight");
        driver->waitFor("the fight", [] { return g_CombatSystem->isFighting(); });
    }
    // Plays the fight until its result is shown.
    void fightOn() {
        auto over = [this] { return driver->find("balance_win") || driver->find("balance_lose"); };
        driver->waitFor("the end of the fight", [&] { return act() && over(); }, 400);
        driver->run(3);
    }
    bool wins() {
        tapFight();
        fightOn();
        closeLevelUp();
        return driver->find("balance_win");
    }

private:
    // Taps by position without checking the effect, because a figure may cover the control.
    bool touches(const std::string& control, const char* moment) {
        if (!driver->find(control)) return false;
        onMoment(moment);
        if (!driver->find(control)) return false;
        driver->tapAt(driver->place(control));
        return true;
    }

    bool act() {
        driver->run(0.3);
        if (touches("show_newboss/touch", "new_boss") || touches("talk/btnTouch", "talk")) return true;
        done.rings += touches("combat/btnQte", "ring");
        done.balls += touches("combat_energyball/btnTouch", "energy");
        for (int card = 1; card <= 5; ++card)
            if (driver->find(str("card", card, "/spriteMpFull")))
                done.bigSkills += touches(str("card", card, "/btnFrame"), "big_skill_ready");
        return true;
    }
};

}  // namespace kx
