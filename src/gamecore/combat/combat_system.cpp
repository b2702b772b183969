/*
 * Runs one battle at a time for the player, from the server's answer to the result window.
 * startBattle() resets what the last battle left and builds a Battle; update() then feeds it time
 * in whole quanta, and the buttons reach it through input(), which does nothing without a battle.
 * Once the battle is in its Finish state, updateFinish() sends the result, repeats it while no
 * answer comes, and waits for the closing talk before it opens the window. m_report holds the
 * progress of that last phase, and the battle must stay alive until then, since each sending reads
 * the result from it.
 */
#include "gamecore/combat/combat_system.h"

#include "gamecore/audio.h"
#include "gamecore/bubble.h"
#include "gamecore/game_part.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/challenge.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/function_unlock.h"
#include "gamecore/tables/idle.h"
#include "platform/stage.h"
#include "platform/sys/random.h"
#include "platform/sys/store.h"
#include "platform/text.h"

namespace kx {
namespace {

// The battle speed is the time scale of the whole screen, and the game state may end in the middle of a battle.
void endSystem() {
    g_CombatSystem.reset();
    stage().setTimeScale(1);
}

const GamePart kPart({.name = "g_CombatSystem",
                      .during = GameState_Main,
                      .start = [] { g_CombatSystem = make<kxCombatSystem>(); },
                      .end = endSystem});

constexpr std::string_view kAuto = "_autocombat", kSpeed = "_combatspeed";
constexpr double kShortestCountdown = 60;  // seconds; a shorter one from the server is ignored
constexpr double kResultDelay = 2, kResendAfter = 2;
constexpr int kResends = 3;

// Used when there is no stage to show the battle on, so that Battle is given one in either case.
CombatStage kNoStage;

// 1 for the level of a chief, 2 for that of a leader, else 0. Boss levels cannot be skipped.
int levelSymbol(int combatType, int id) {
    // A level without a record falls through to 0 and counts as an ordinary one.
    if (combatType == COMBAT_TYPE_FORCE)
        if (const ForceLevel* level = kxForceLevelTable.getRecord(id)) return level->symbol;
    if (combatType == COMBAT_TYPE_IDLE)
        if (const IdleLevel* level = kxIdleLevelTable.getRecord(id)) return level->type;
    return 0;
}

}  // namespace

void kxCombatData::setBalanceAwards(JsonView resultInfo, JsonView awards, int rank) {
    readJson(resultInfo, balanceAckData);
    // Emptied first, so a field absent from this answer cannot keep a value from the battle
    // before.
    result = {};
    readJson(resultInfo["Result"], result);
    readJson(awards, awardList);
    awardRank = rank;
}

// ---- Start and end ----

void kxCombatSystem::startBattle(JsonView answer, int type, BattleGround ground, BattleScript* script) {
    auto role = gameData<RoleBaseInfo>();
    combatType = type;
    m_ground = std::move(ground);
    // Replaces all data of the last battle and notes the player's level as it is before the fight.
    combatData = {.backupRoleLevel = g_Self.getLevel()};
    readJson(answer, combatData.fightReadyAckData);
    isSkiped = false;
    m_uuid.clear();
    // Must be cleared for each battle: with `begun` and `shown` left set, updateFinish() would
    // return at once and this result would never be sent.
    m_report = {};
    m_quanta = 0;
    m_paused = false;
    // Modes against players always run on auto; elsewhere the saved choice decides, and an unsaved
    // one means off.
    m_autoCombat = mode().pvp || store().number(key(kAuto)) == 1;

    BattleInfo info;
    readJson(answer["BattleInfo"], info);
    BattleSetup setup{
        .playerId = role ? role->RoleId : 0, .playerLevel = g_Self.getLevel(), .autoCombat = m_autoCombat};
    readJson(answer["TrialType"], setup.trial);
    // With 100 seconds left the battle gets a countdown of 100; with 45 the setup keeps its
    // default.
    if (info.EndTm && *info.EndTm - g_CombatLinks.serverTime() >= kShortestCountdown)
        setup.countDown = *info.EndTm - g_CombatLinks.serverTime();
    if (type == COMBAT_TYPE_CAMPAIGN) setup.campaign = g_CombatLinks.campaign();
    constexpr int kGodsLesson = 1004;  // the level in which the guide shows the formation god
    constexpr double kGodsLessonEnergy = 80;
    if (!script && kForceHandler.getCurForceLevelId() == kGodsLesson && g_CombatLinks.isGuiding())
        setup.legendEnergy = kGodsLessonEnergy;
    // Decided once, at the start, by whether the diamonds suffice for one revival.
    setup.canRevive =
        type == COMBAT_TYPE_WORLDBOSS && kMoneyHandler.count(EMoneyType::Diamond) >= kWorldBossBaseTable->rebornDiamond;

    CombatStage* stage = g_CombatLinks.stage();
    m_battle = std::make_unique<Battle>(info, mode(), combatTables(), stage ? *stage : kNoStage, setup, script);
    // Must follow the creation of the battle, because setSpeed() also passes the speed on as an
    // input.
    setSpeed(store().number(key(kSpeed)) == 2 ? COMBAT_SPEED_20 : COMBAT_SPEED_10);
    g_CombatLinks.showCombat();
}

void kxCombatSystem::startTestBattle() {
    auto side = [](int hero) {
        return BattleTeam{.RoleBaseInfo = BattleRole{},
                          .Formation = BattleFormation{.FormationId = 1, .Level = 2, .ActSkill = {102, 1}},
                          .HeroList = {{.Index = 5, .TemplateId = hero, .Star = 1, .QualityLevel = 1}}};
    };
    // Drawn once per run of the program, so repeated test battles in one run use the same seed.
    static const auto seed = static_cast<std::uint32_t>(randomBetween(1000000, 99999999));
    BattleInfo info{.BattleType = static_cast<int>(EFuncType::Idle),
                    .RandomSeed = seed,
                    .MaxRound = 20,
                    .Self = {side(4013)},
                    .Enemy = {side(171)}};
    // Goes through JSON so that the test takes the same way in as an answer from the server.
    auto answer = JsonDoc::parse(str("{\"BattleInfo\":", toJson(info), "}"));
    startBattle(answer->root(), COMBAT_TYPE_LOCALTEST);
}

void kxCombatSystem::finish() { m_battle.reset(); }

void kxCombatSystem::leave() {
    // Before finish(), as resume() can only tell a battle to go on while it still exists.
    resume();
    finish();
    g_CombatLinks.hideCombat();
}

int kxCombatSystem::levelId() const {
    return static_cast<int>(combatData.fightReadyAckData.root()["LevelId"].integer().value_or(0));
}
bool kxCombatSystem::isBossLevel() const { return levelSymbol(combatType, levelId()) > 0; }

void kxCombatSystem::update(double dt) {
    if (!m_battle) return;
    constexpr double kRounding = 1e-6;  // a frame of 1/30 s is a whole number of quanta at every speed
    m_quanta += dt * Time::kQuantaPerSecond * m_speed;
    // The fraction is carried to the next frame: 2.75 gives 2 quanta and leaves 0.75. A sum of
    // 1.9999999 counts as 2 and leaves a tiny negative rest, so nothing is gained or lost over
    // time.
    int whole = static_cast<int>(m_quanta + kRounding);
    m_quanta -= whole;
    m_battle->advance(whole);
    if (m_battle->getCurrStateId() == Battle::State::Finish) updateFinish(dt);
}

// ---- Pause, speed, auto ----

void kxCombatSystem::pause() {
    // The battle is tested first, so the flag stays unset without one, and a second pause does not
    // hold twice.
    if (m_battle && !std::exchange(m_paused, true)) m_battle->hold();
}
void kxCombatSystem::resume() {
    // Here the flag is cleared first, even if the battle is already gone.
    if (std::exchange(m_paused, false) && m_battle) m_battle->goOn();
}
bool kxCombatSystem::canPause() const {
    return mode().canPause() && !g_CombatLinks.isGuiding() && !(m_battle && m_battle->script);
}

void kxCombatSystem::setSpeed(double speed) {
    m_speed = speed;
    stage().setTimeScale(speed);
    input(Input::Speed, speed);
}
void kxCombatSystem::saveSpeedConfig() const { store().set(key(kSpeed), m_speed == COMBAT_SPEED_20 ? "2" : "1"); }

void kxCombatSystem::setAutoCombat(bool on) {
    m_autoCombat = on;
    input(Input::Auto, on);
}
void kxCombatSystem::saveAutoConfig() const { store().set(key(kAuto), m_autoCombat ? "1" : "0"); }

// ---- What the player does ----

void kxCombatSystem::input(Input::Kind kind, double value) {
    if (m_battle) m_battle->input({kind, value});
}

bool kxCombatSystem::canFocus() const {
    // Without a battle the answer is no, and no bubble is shown.
    if (!m_battle || m_battle->focusRounds <= 0) return m_battle != nullptr;
    g_Bubble.bubbleInfo(str("集火冷却剩余", m_battle->focusRounds, "回合"));
    return false;
}

// Looks for the first reason against skipping; later tests run only while none is found. YES means
// no reason, NO one that lies in this fight or level, END that no fight is running or the mode
// itself forbids it. With `show` false it only answers, without a bubble or a skip.
ECommonState kxCombatSystem::skip(bool show) {
    using enum ECommonState;
    if (!m_battle || m_battle->getCurrStateId() != Battle::State::Fight) return END;
    constexpr std::string_view kSymbols[] = {"", "头目关卡无法跳过", "首领关卡无法跳过"};
    int symbol = levelSymbol(combatType, levelId());
    std::string why(mode().noSkip);
    if (why.empty()) why = combatSkip(combatType);
    if (why.empty() && m_battle->right.maxSection() > 1) why = "多波战斗无法跳过";
    if (why.empty() && symbol >= 1 && symbol <= 2) why = kSymbols[symbol];
    if (why.empty() && m_battle->left.role().FV < m_battle->right.role().FV) why = "战斗力低于对方不支持跳过";
    if (show && !why.empty()) g_Bubble.bubbleInfo(why);
    if (show && why.empty()) input(Input::Skip);
    return why.empty() ? YES : mode().noSkip.empty() ? NO : END;
}

void kxCombatSystem::reborn(const std::string& uuid) {
    // Kept for the report; an empty one tells the battle that there is no revival.
    m_uuid = uuid;
    input(Input::Revive, !uuid.empty());
}

// ---- The result ----

void kxCombatSystem::updateFinish(double dt) {
    if (!std::exchange(m_report.begun, true)) {
        isSkiped = m_battle->isSkiped;
        combatData.hurt = m_battle->left.getBigBossHitHpStat();
        setNormalSpeed();
        sendResult();  // before the talk, which a player may leave
        // Whoever runs the talk must call talkOver() at its end, because the window waits for it.
        if (m_battle->grade() > EBattleResult::Fail && g_CombatLinks.finishTalk) g_CombatLinks.finishTalk();
        else talkOver();
    }
    if (m_report.shown) return;
    if (m_report.talked) m_report.age += dt;
    m_report.sinceSent += dt;
    if (m_report.taken) {
        // The window opens two seconds after the talk, or at once after a skipped battle.
        if (!m_report.talked || m_report.age < (isSkiped ? 0 : kResultDelay)) return;
        m_report.shown = true;
        return g_CombatLinks.showBalance(mode().window);
    }
    if (g_CombatLinks.isWaiting()) m_report.sinceSent = 0;  // for an answer, or for the connection to come back
    if (m_report.sinceSent <= kResendAfter) return;
    // Allows the first sending and three more; when the fourth has also gone unanswered, the
    // player is led out, though not during the talk.
    if (m_report.sent <= kResends) return sendResult();
    if (!m_report.talked) return;
    m_report.shown = true;
    g_CombatLinks.leadOut("亲，网络异常，点击确定退出战斗界面。");
}

void kxCombatSystem::talkOver() {
    // The exchange comes last, so a call before the finish does not mark the talk as over. A
    // second call does nothing.
    if (!m_battle || !m_report.begun || std::exchange(m_report.talked, true)) return;
    bool won = m_battle->grade() > EBattleResult::Fail;
    for (kxHero* hero : m_battle->side(m_battle->winner()).living()) hero->setCurrState(kxHero::State::Win);
    g_Audio.playMusic(won ? AudioDefine::BGM_FIGHT_CHEER_WIN : AudioDefine::BGM_FIGHT_CHEER_LOSE);
}

void kxCombatSystem::sendResult() {
    ++m_report.sent;
    m_report.sinceSent = 0;
    // A test battle has no server to answer it, so its result counts as taken at once.
    if (combatType == COMBAT_TYPE_LOCALTEST) return resultTaken();
    FightReport report{.start = combatData.fightReadyAckData.root(),
                       .result = m_battle->result(),
                       .hurt = static_cast<std::int64_t>(combatData.hurt),
                       .revived = m_battle->revived};
    if (!m_uuid.empty()) report.result.UUID = m_uuid;
    g_CombatLinks.report(combatType, report);
}

}  // namespace kx
