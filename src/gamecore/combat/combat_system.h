#pragma once
#include "gamecore/award.h"
#include "gamecore/combat/battle.h"
#include "platform/ref.h"

namespace kx {

// Where a battle takes place, and the talks before it and after a victory; 0: none.
struct BattleGround {
    int combatSceneId = 1;
    std::vector<int> combatTalkIdList{};
};

// What the server is told of a battle that has ended.
struct FightReport {
    JsonView start;  // the answer that began the fight and names it
    BattleResult result;
    std::int64_t hurt = 0;  // damage dealt by the player's units
    bool revived = false;

    // A field of the start answer.
    template<class T = int> T get(std::string_view field) const {
        T value{};
        if (JsonView found = start[field]) readJson(found, value);
        return value;
    }
};

// What a battle needs from the layers above it, which set these functions. The defaults show and send nothing.
struct CombatLinks {
    // The network and the login
    std::function<void(int combatType, const FightReport&)> report = [](auto&&...) {};
    std::function<std::string()> account = [] { return std::string(); };  // the prefix of stored settings
    std::function<bool()> isWaiting = [] { return false; };  // for an answer, or for the connection to come back

    // The player's features
    std::function<double()> serverTime = [] { return 0.0; };
    std::function<bool()> isGuiding = [] { return false; };
    std::function<BattleSetup::Campaign()> campaign = [] { return BattleSetup::Campaign(); };

    // The windows
    std::function<CombatStage*()> stage = [] { return static_cast<CombatStage*>(nullptr); };
    std::function<void()> showCombat = [] {}, hideCombat = [] {};
    std::function<bool()> isCombatShown = [] { return false; };
    std::function<void()> finishTalk;  // plays the talk after a victory, then calls talkOver()
    std::function<void(Balance)> showBalance = [](auto) {};
    // Shows the text; the battle is left however the player closes it.
    std::function<void(const std::string& text)> leadOut = [](auto&&) {};
};
inline CombatLinks g_CombatLinks;

// What the result windows need of a battle. It is kept until the next one starts.
struct kxCombatData {
    JsonDoc fightReadyAckData;  // the answer that started the battle
    int backupRoleLevel = 0;
    double hurt = 0;         // damage dealt by the player's units, in all waves
    EBattleResult result{};  // as the server says
    JsonDoc balanceAckData;  // its ResultInfo
    std::vector<Award> awardList;
    int awardRank = 0;

    void setBalanceAwards(JsonView resultInfo, JsonView awards = {}, int rank = 0);
};

// The facade through which windows reach battles. It starts a battle from the server's answer, advances it each
// frame, passes on the player's inputs, and reports the result.
class kxCombatSystem : public Object {
public:
    void startBattle(JsonView answer, int combatType, BattleGround = {}, BattleScript* = nullptr);
    void startTestBattle();  // one against one, without a server
    void finish();           // ends the battle, whatever its state
    void leave();            // also closes its window, and all that belongs to it
    void update(double dt);  // real seconds; called by the battle window each frame
    bool isFighting() const { return g_CombatLinks.isCombatShown(); }
    Battle* battle() const { return m_battle.get(); }  // none after finish()
    const BattleMode& mode() const { return battleMode(combatType); }
    const BattleGround& ground() const { return m_ground; }
    int levelId() const;       // 0 in modes without levels
    bool isBossLevel() const;  // of the story or of the idle mode

    int combatType = COMBAT_TYPE_UNKNOWN;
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
    bool canFocus() const;                         // a refusal shows the rounds that are left
    ECommonState skip(bool show);                  // skips or shows why not; with `show` false it only answers
    void reborn(const std::string& uuid);          // the battle's new id after a revival; "" declines
    void talkOver();                               // the talk after a victory has ended
    void resultTaken() { m_report.taken = true; }  // by the server, whose verdict is in `combatData`

private:
    void updateFinish(double dt);
    void sendResult();
    std::string key(std::string_view choice) const { return g_CombatLinks.account() + std::string(choice); }

    std::unique_ptr<Battle> m_battle;
    BattleGround m_ground;
    bool m_paused = false, m_autoCombat = false;
    double m_speed = 1, m_quanta = 0;  // the fraction of a quantum left over from the last frame
    std::string m_uuid;                // in place of the record's, after a revival

    struct Report {  // of the result to the server
        bool begun = false, shown = false;
        bool talked = false;  // The talk after a victory is over, or there is none.
        int sent = 0;
        double age = 0, sinceSent = 0;
        bool taken = false;  // The server's answer has come.
    } m_report;
};
inline Ref<kxCombatSystem> g_CombatSystem;

}  // namespace kx
