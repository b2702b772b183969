#pragma once
#include "gamecore/award.h"
#include "gamecore/combat/battle.h"
#include "platform/ref.h"

namespace kx {

// What a battle asks of the parts of the game above it. Each puts itself in; until then nothing shows or is sent.
struct CombatLinks {
    // The network, and who has signed in where
    std::function<void(const std::string& request, const std::string& record)> send = [](auto&&...) {};
    std::function<std::string()> account = [] { return std::string(); };  // begins the keys of his settings

    // The player's features
    std::function<double()> serverTime = [] { return 0.0; };
    std::function<bool()> isGuiding = [] { return false; };
    std::function<BattleSetup::Campaign()> campaign = [] { return BattleSetup::Campaign(); };

    // The windows
    std::function<CombatStage*()> stage = [] { return static_cast<CombatStage*>(nullptr); };
    std::function<void()> showCombat = [] {}, hideCombat = [] {};
    std::function<bool()> isCombatShown = [] { return false; };
    std::function<void()> finishTalk;  // ends in talkOver(); unset: there is none
    std::function<void(Balance)> showBalance = [](auto) {};
    std::function<void(const std::string& text, std::function<void()> sure)> ask = [](auto&&, auto&& sure) { sure(); };
};
inline CombatLinks g_CombatLinks;

// What stays of a battle for the result windows, until the next one starts.
struct kxCombatData {
    JsonDoc fightReadyAckData;  // the answer it was started from
    int backupRoleLevel = 0;
    double hurt = 0;         // by the player's units, in all waves
    EBattleResult result{};  // as the server says
    JsonDoc balanceAckData;  // its ResultInfo
    std::vector<Award> awardList;
    int awardRank = 0;

    void setBalanceAwards(JsonView resultInfo, JsonView awards = {}, int rank = 0);
};

// The windows' only door to battles: starts them from the server's answers, lets the frames run, takes what the
// player does, and reports the result.
class kxCombatSystem : public Object {
public:
    kxCombatSystem();

    void startBattle(JsonView answer, int combatType, BattleScript* = nullptr);
    void startTestBattle();  // one against one, made up here
    void finish();           // leaves it, whatever its state
    void update(double dt);  // real seconds; the battle window's frame
    bool isFighting() const { return g_CombatLinks.isCombatShown(); }
    Battle* battle() const { return m_battle.get(); }  // none after finish()
    const BattleMode& mode() const { return battleMode(combatType); }
    int levelId() const;       // that is fought; 0 in modes without levels
    bool isBossLevel() const;  // of the story or of the idle mode

    int combatType = COMBAT_TYPE_UNKNOWN;
    int combatSceneId = 1;              // backdrop of the next battle
    std::vector<int> combatTalkIdList;  // before it, and after it is won
    bool isSkiped = false;
    kxCombatData combatData;

    void pause();
    void resume();
    bool isPaused() const { return m_paused; }
    bool canPause() const;

    void setSpeed(double);
    double getSpeed() const { return m_speed; }
    void setNormalSpeed() { setSpeed(1); }
    void saveSpeedConfig() const;
    void setAutoCombat(bool);
    bool isAutoCombat() const { return m_autoCombat; }
    void saveAutoConfig() const;

    void input(Input::Kind kind, double value = 0);
    bool canFocus() const;                 // says how long not
    ECommonState skip(bool show);          // does it, or says why not; `show` false only answers
    void reborn(const std::string& uuid);  // the server's word on the revival; "" is a no
    void talkOver();                       // the one after a won battle

private:
    void updateFinish(double dt);
    void sendResult();
    std::string key(std::string_view choice) const { return g_CombatLinks.account() + std::string(choice); }

    std::unique_ptr<Battle> m_battle;
    bool m_paused = false, m_autoCombat = false;
    double m_speed = 1, m_quanta = 0;  // what is left of the last frame's time
    std::string m_uuid;                // in place of the record's, after a revival

    struct Report {  // of the result to the server
        bool begun = false, shown = false;
        int sent = 0;
        double age = 0, sinceSent = 0;
        const BattleMode* taken = nullptr;  // by the server
    } m_report;
};
inline Ref<kxCombatSystem> g_CombatSystem;

}  // namespace kx
